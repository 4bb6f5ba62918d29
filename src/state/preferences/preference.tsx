import {type Context, createContext, type ReactNode, useContext, useEffect, useState} from 'react'
import type {PersistedState} from '@/state/persisted'
import * as persisted from '@/state/persisted'

type Key = keyof PersistedState

/** One stored preference as views know it. */
interface Preference<K extends Key> {
  key: K
  toView: (value: PersistedState[K]) => PersistedState[K]
  StateContext: Context<PersistedState[K]>
  SetContext: Context<(value: PersistedState[K]) => void>
}

/** `toView` makes the view's value; what is stored is what the caller gave. */
export function createPreference<K extends Key>(
  key: K,
  name: string,
  toView: Preference<K>['toView'] = value => value,
): Preference<K> {
  const StateContext = createContext(toView(persisted.defaults[key]))
  const SetContext = createContext<(value: PersistedState[K]) => void>(() => {})
  StateContext.displayName = `${name}StateContext`
  SetContext.displayName = `${name}SetContext`
  return {key, toView, StateContext, SetContext}
}

/** The setter never changes, so a view that only sets is not redrawn by a new value. */
export function PreferenceProvider<K extends Key>({
  of: {key, toView, StateContext, SetContext},
  children,
}: {
  of: Preference<K>
  children: ReactNode
}) {
  const [value, setValue] = useState(() => toView(persisted.get(key)))
  const [set] = useState(() => (next: PersistedState[K]) => {
    setValue(() => toView(next))
    void persisted.write(key, next)
  })
  useEffect(() => persisted.onUpdate(key, next => setValue(() => toView(next))), [key, toView])
  return (
    <StateContext value={value}>
      <SetContext value={set}>{children}</SetContext>
    </StateContext>
  )
}

export function usePreference<K extends Key>({StateContext}: Preference<K>): PersistedState[K] {
  return useContext(StateContext)
}

export function useSetPreference<K extends Key>({SetContext}: Preference<K>) {
  return useContext(SetContext)
}
