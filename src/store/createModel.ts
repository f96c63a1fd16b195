import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

type Reducers<S> = Record<string, (state: S, payload: any) => S>;

type Actions<R> = {
  [K in keyof R]: R[K] extends (state: any) => any
    ? () => void
    : R[K] extends (state: any, payload: infer P) => any
      ? (payload: P) => void
      : never;
};

interface Base<S> {
  readonly name: string;
  getState(): S;
  /** Called after each change; returns the function that ends it. */
  subscribe(listener: (state: S, previous: S) => void): () => void;
  /** Back to a state that it has had. */
  restore(state: S): void;
  /** Empties what belongs to the user; called for every model when a session ends. */
  resetUser(): void;
}

export type Model<S, R, E> = Base<S> & Actions<R> & E;

interface Definition<S extends object, R extends Reducers<S>, E> {
  name: string;
  state: S;
  reducers: R;
  /** Loads from the cloud that write this model. */
  effects?: (model: Base<S> & Actions<R>) => E;
  /** Fields that don't belong to the signed-in user and outlive the session; "all" keeps the whole model. */
  survives?: readonly (keyof S)[] | 'all';
}

/** State that more than one screen shares: reducers change it at once, effects load into it. */
export function createModel<S extends object, R extends Reducers<S>, E extends object = object>(
  definition: Definition<S, R, E>,
): Model<S, R, E> {
  const { name, state: initial, reducers, effects, survives = [] } = definition;
  const container = createStore<S>(() => initial);

  const base: Base<S> = {
    name,
    getState: container.getState,
    subscribe: container.subscribe,
    restore: (state) => container.setState(state, true),
    resetUser() {
      if (survives === 'all') return;
      const current = container.getState();
      const kept = Object.fromEntries(survives.map((key) => [key, current[key]]));
      container.setState({ ...initial, ...kept } as S, true);
    },
  };
  const actions = Object.fromEntries(
    Object.entries(reducers).map(([key, reduce]) => [
      key,
      (payload: unknown) => container.setState(reduce(container.getState(), payload), true),
    ]),
  ) as Actions<R>;

  const model = Object.assign(base, actions);
  return Object.assign(model, effects?.(model)) as Model<S, R, E>;
}

/** Reads a model in a component, which redraws only when what it picks has changed. */
export function useModel<S, T>(model: Base<S>, pick: (state: S) => T): T {
  return useStore(model as unknown as Parameters<typeof useStore<any>>[0], pick as (state: unknown) => T);
}

/** The reducer that most models have: the given fields laid over the state. */
export const merge = <S extends object>(state: S, fields: Partial<S>): S => ({ ...state, ...fields });
