import type {AsyncStore} from './async-store'
import {browserStorage} from './browser-storage'

export const asyncStore: AsyncStore = {
  getItem: async key => browserStorage.getItem(key),
  setItem: async (key, value) => browserStorage.setItem(key, value),
  removeItem: async key => browserStorage.removeItem(key),
}
