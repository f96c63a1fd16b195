/*
 * Turns three choices, an instalment, a fuel and a vehicle type, into one query and hands back its
 * sorted rows with their loading state. A swipe moves picked at once, while asked follows after a
 * pause; only asked enters the query. The query's JSON is the key of the answer, so a changed
 * choice asks anew. Until the type tree is known, failure and reload are those of the tree
 * instead.
 */
import { useEffect, useState } from 'react';
import { reqMileageRank, type ActivityInstalment } from '@/api/activity';
import { accepted } from '@/core/reply';
import { useAnswer } from '@/core/useAnswer';
import { useModel } from '@/store/createModel';
import { activityModel } from '@/store/models/activityModel';
import { byRank, firstShown } from './rankingRules';
import type { TypeChoice } from './TypeView';

/** A swipe across several cards asks only for the one that it ends on. */
const SETTLE_MS = 600;

/** The ranking of one instalment, fuel and vehicle type. */
export function useRanking(instalments: ActivityInstalment[]) {
  const tree = useModel(activityModel, ({ vehicleTypeTree }) => vehicleTypeTree);
  const types = useAnswer(() => activityModel.loadVehicleTypeTree(), '');
  const [picked, pickInstalment] = useState(() => firstShown(instalments));
  // Starts equal to picked, so the first ranking is asked for without the pause.
  const [asked, setAsked] = useState(picked);
  const [chosen, setChosen] = useState<TypeChoice>({ fuel: 0, vehicle: 0 });

  useEffect(() => {
    if (picked === asked) return;
    const timer = setTimeout(() => setAsked(picked), SETTLE_MS);
    return () => clearTimeout(timer);
  }, [picked, asked]);

  const id = instalments[asked]?.id;
  const { fuelType, vehicleTypeList } = tree[chosen.fuel] ?? {};
  const vehicleType = vehicleTypeList?.[chosen.vehicle]?.vehicleType;
  // Compared with undefined, not by truthiness, so that 0 still counts as a value.
  const query =
    id !== undefined && fuelType !== undefined && vehicleType !== undefined
      ? { id, fuelType, vehicleType }
      : undefined;
  const ranking = useAnswer(async () => {
    if (!query) return undefined;
    const rows = byRank(accepted(await reqMileageRank(query), '加载失败'));
    // The rows keep the unit that they came with until others take their place.
    return { rows, fuelType };
  }, JSON.stringify(query));

  const chooseTypes = (next: TypeChoice) => {
    // The same choice leaves the key as it was, so nothing would be asked without the explicit
    // reload. With a swipe still pending, setAsked below ends the wait instead.
    const isSame = next.fuel === chosen.fuel && next.vehicle === chosen.vehicle && picked === asked;
    setAsked(picked);
    setChosen(next);
    if (isSame) void ranking.reload();
  };

  const hasTree = tree.length > 0;
  // A tree already in the store is enough, even if loading it again fails; an empty one counts
  // only after a load has ended well.
  const isKnown = hasTree || (!types.failed && !types.busy);
  const result = !isKnown
    ? { failed: types.failed && !types.busy, reload: types.reload }
    : query
      ? { ...ranking.data, failed: ranking.failed && !ranking.busy, reload: ranking.reload }
      : { rows: [], failed: false, reload: types.reload };
  return {
    tree,
    chosen,
    chooseTypes,
    picked,
    pickInstalment,
    ...result,
    busy: picked !== asked || (!!query && ranking.busy),
  };
}
