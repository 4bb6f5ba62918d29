/*
 * Keeps several stores in the browser's one storage by putting the id before each key.
 */
import {browserStorage} from './browser-storage'
import type {FastStore} from './fast-store'

export function openFastStore(id: string): FastStore {
  // The slash keeps a store `chat` from taking in the keys of `chats`.
  const prefix = `${id}/`
  // These still carry the prefix, so they go to the storage as they are.
  const keys = () => browserStorage.keys().filter(key => key.startsWith(prefix))
  return {
    get: key => browserStorage.getItem(prefix + key) ?? undefined,
    set: (key, value) => browserStorage.setItem(prefix + key, value),
    remove: key => browserStorage.removeItem(prefix + key),
    removeAll() {
      for (const key of keys()) browserStorage.removeItem(key)
    },
    texts: () => keys().flatMap(key => browserStorage.getItem(key) ?? []),
  }
}
