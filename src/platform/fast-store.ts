import {createMMKV} from 'react-native-mmkv'

/** Texts by key, read and written without waiting. Stores of different ids share nothing. */
export interface FastStore {
  get(key: string): string | undefined
  set(key: string, value: string): void
  remove(key: string): void
  removeAll(): void
  /** All that is kept, without its keys. */
  texts(): string[]
}

export function openFastStore(id: string): FastStore {
  const store = createMMKV({id})
  return {
    get: key => store.getString(key),
    set: (key, value) => store.set(key, value),
    remove: key => {
      store.remove(key)
    },
    removeAll: () => store.clearAll(),
    texts: () => store.getAllKeys().flatMap(key => store.getString(key) ?? []),
  }
}
