import {createStore} from '@/base/store'

/** Which page of a feed is in front. Pages follow it by themselves: the list isn't drawn anew. */
export const createActiveIndexStore = (initial = 0) => createStore(initial)
export type ActiveIndexStore = ReturnType<typeof createActiveIndexStore>

export const useIsActiveIndex = (store: ActiveIndexStore, index: number) =>
  store.useValue(active => active === index)

export const useIsAdjacentIndex = (store: ActiveIndexStore, index: number) =>
  store.useValue(active => Math.abs(active - index) === 1)
