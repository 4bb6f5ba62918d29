import {createContext, type ReactNode, useContext, useEffect, useState} from 'react'
import {createStore, type Store, useStore} from '@/base/store'
import type {PersistedState} from '@/state/persisted'
import * as persisted from '@/state/persisted'

type Key = keyof PersistedState

/** One stored preference as views know it. */
interface Preference<K extends Key> {
  key: K
  toView: (value: PersistedState[K]) => PersistedState[K]
  /** What holds without a provider. */
  usual: Store<PersistedState[K]>
}

// biome-ignore lint/suspicious/noExplicitAny: each has the type of its own value
type Any = any

/** All in one: whatever stands around the whole app is passed at each drawing of a page. */
const Values = createContext<ReadonlyMap<Key, Store<Any>>>(new Map())
Values.displayName = 'PreferenceValues'

/** `toView` makes the view's value; what is stored is what the caller gave. */
export function createPreference<K extends Key>(
  key: K,
  toView: Preference<K>['toView'] = value => value,
): Preference<K> {
  return {key, toView, usual: createStore(toView(persisted.defaults[key]))}
}

export function PreferencesProvider({
  of,
  children,
}: {
  of: readonly Preference<Any>[]
  children: ReactNode
}) {
  const [values] = useState(
    () => new Map(of.map(({key, toView}) => [key, createStore(toView(persisted.get(key)))])),
  )
  useEffect(() => {
    const ends = of.map(({key, toView}) =>
      persisted.onUpdate(key, next => values.get(key)?.set(() => toView(next))),
    )
    return () => {
      for (const end of ends) end()
    }
  }, [of, values])
  return <Values value={values}>{children}</Values>
}

export function usePreference<K extends Key>({key, usual}: Preference<K>): PersistedState[K] {
  return useStore<PersistedState[K]>(useContext(Values).get(key) ?? usual)
}

/** The setter never changes, so a view that only sets is not redrawn by a new value. */
export function useSetPreference<K extends Key>({key, toView}: Preference<K>) {
  const value = useContext(Values).get(key)
  return (next: PersistedState[K]) => {
    if (!value) return
    value.set(() => toView(next))
    void persisted.write(key, next)
  }
}
