import { reqDeptList, type DeptNode } from '@/api/fleet';
import { Refusal } from '@/core/reply';
import { isYounger } from '@/core/time';
import { useAnswer, type AnswerOptions } from '@/core/useAnswer';
import { fleetModel } from '@/store/models/fleetModel';

type DeptId = DeptNode['id'];

/** A department with how much belongs to it and to everything below it. */
export interface CountedDept extends DeptNode {
  count: number;
  children: CountedDept[];
}

/** How many of these belong to each department itself, by its id as text. */
export function countByDepartment(members: { deptId?: DeptId }[]) {
  const numbers = new Map<string, number>();
  for (const { deptId } of members) numbers.set(String(deptId), (numbers.get(String(deptId)) ?? 0) + 1);
  return numbers;
}

/** `numbers` holds each department's own, by its id as text. */
export function countDepartments(tree: DeptNode[], numbers: Map<string, number>): CountedDept[] {
  return tree.map((node) => {
    const children = countDepartments(node.children ?? [], numbers);
    const below = children.reduce((sum, { count }) => sum + count, 0);
    return { ...node, children, count: (numbers.get(String(node.id)) ?? 0) + below };
  });
}

/** The departments from the top to this one; nothing when the tree doesn't hold it. Ids match as text. */
export function pathTo<T extends DeptNode>(tree: T[] | undefined, id: DeptId | undefined): T[] | undefined {
  for (const node of tree ?? []) {
    if (String(node.id) === String(id)) return [node];
    const rest = pathTo(node.children as T[] | undefined, id);
    if (rest) return [node, ...rest];
  }
  return undefined;
}

/** A department's id, then those of everything below it. */
export const idsUnder = (node: DeptNode): DeptId[] => [node.id, ...(node.children ?? []).flatMap(idsUnder)];

/** The department tree, or one department with everything below it; nothing when it can't be had. */
async function loadDepartments(deptId?: DeptId): Promise<DeptNode[] | undefined> {
  const { code, data } = await reqDeptList(deptId);
  return code === 200 ? data : undefined;
}

const FRESH_MS = 300000;

/** The department tree as some screen has loaded it lately, else from the cloud. */
export async function recentDepartments() {
  const { cachedDeptList, cacheTimestamp } = fleetModel.getState();
  const isFresh = !!cachedDeptList?.length && isYounger(cacheTimestamp, FRESH_MS);
  return isFresh ? cachedDeptList : loadDepartments();
}

async function departmentsFrom(load: Promise<DeptNode[] | undefined>) {
  const tree = await load;
  if (!tree) throw new Refusal('获取部门信息失败！');
  return tree;
}

/** The fleet's departments for a screen; `recent` takes them as some screen has loaded them lately. */
export const useDepartments = ({
  recent,
  ...options
}: AnswerOptions<DeptNode[]> & { recent?: boolean } = {}) =>
  useAnswer(() => departmentsFrom(recent ? recentDepartments() : loadDepartments()), '', options);

/** One department as the tree has it; without an id there is nothing to ask for. */
export function useDepartment(id: DeptId | undefined, options?: AnswerOptions<DeptNode | undefined>) {
  const { to, data } = useAnswer(
    async () => (id ? pathTo(await departmentsFrom(loadDepartments(id)), id)?.at(-1) : undefined),
    String(id),
    options,
  );
  return to === String(id) ? data : undefined;
}
