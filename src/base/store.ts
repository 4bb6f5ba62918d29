import {useSyncExternalStore} from 'react'

export interface Store<T> {
  get(): T
  /** Replaces the value, or makes the new one from the current. */
  set(next: T | ((current: T) => T)): void
  subscribe(listener: (value: T) => void): () => void
  /** The value, or what `select` takes from it, followed by a view. `select` must not build new objects. */
  useValue(): T
  useValue<S>(select: (value: T) => S): S
}

/**
 * A module-level value that views can follow. Listeners hear of changes only, or of every `set`
 * where a repeated value means something (a press of the tab that is already open).
 */
export function createStore<T>(initial: T, notify: 'change' | 'always' = 'change'): Store<T> {
  let value = initial
  const listeners = new Set<(value: T) => void>()
  const subscribe = (listener: (value: T) => void) => {
    listeners.add(listener)
    return () => {
      listeners.delete(listener)
    }
  }
  return {
    get: () => value,
    set(next) {
      const before = value
      value = typeof next === 'function' ? (next as (current: T) => T)(before) : next
      if (notify === 'change' && Object.is(before, value)) return
      for (const listener of [...listeners]) listener(value)
    },
    subscribe,
    useValue<S>(select?: (value: T) => S) {
      const snapshot = () => (select ? select(value) : value) as S
      return useSyncExternalStore(subscribe, snapshot, snapshot)
    },
  }
}

/** Says nothing, for a view that has no words to follow just now. */
export const QUIET = createStore('')

type Followed<T> = Pick<Store<T>, 'get' | 'subscribe'>

/**
 * Follows a store that a view made or was given. The compiler keeps nothing of a view that calls `useValue` of such a
 * one: it can't tell that it is the same hook each time.
 */
export function useStore<T>(store: Followed<T>): T
export function useStore<T, S>(store: Followed<T>, select: (value: T) => S): S
export function useStore<T, S>({subscribe, get}: Followed<T>, select?: (value: T) => S) {
  const snapshot = () => (select ? select(get()) : get())
  return useSyncExternalStore<T | S>(subscribe, snapshot, snapshot)
}
