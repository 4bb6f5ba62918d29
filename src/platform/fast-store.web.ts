import {browserStorage} from './browser-storage'
import type {FastStore} from './fast-store'

export function openFastStore(id: string): FastStore {
  const prefix = `${id}/`
  return {
    get: key => browserStorage.getItem(prefix + key) ?? undefined,
    set: (key, value) => browserStorage.setItem(prefix + key, value),
    remove: key => browserStorage.removeItem(prefix + key),
    removeAll() {
      for (const key of browserStorage.keys()) {
        if (key.startsWith(prefix)) browserStorage.removeItem(key)
      }
    },
  }
}
