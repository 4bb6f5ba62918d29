import {createStore, type Store, useStore} from '@/base/store'
import type {PersistedState} from '@/state/persisted'
import * as persisted from '@/state/persisted'

/**
 * One stored preference as views know it. `toView` makes the view's value; what is stored is what the caller gave. It is
 * taken from the phone's record when somebody first asks: by then that has been read.
 */
export function createPreference<K extends keyof PersistedState, Seen = PersistedState[K]>(
  key: K,
  toView: (value: PersistedState[K]) => Seen = value => value as Seen,
) {
  let made: Store<Seen> | undefined
  const show = () => made?.set(() => toView(persisted.get(key)))
  const store = () => {
    if (!made) {
      made = createStore(toView(persisted.get(key)))
      persisted.onUpdate(key, show)
    }
    return made
  }
  return {
    get: () => store().get(),
    useValue: () => useStore(store()),
    set(next: PersistedState[K]) {
      void persisted.write(key, next)
      show()
    },
  }
}
