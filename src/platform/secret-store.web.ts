import {browserStorage} from './browser-storage'
import type {SecretStore} from './secret-store'

/** A browser has no keystore: here, and only here, secrets lie in its plain storage. */
const place = (key: string) => `preview-secrets/${key}`

export const secretStore: SecretStore = {
  getItem: async key => browserStorage.getItem(place(key)),
  setItem: async (key, value) => browserStorage.setItem(place(key), value),
  removeItem: async key => browserStorage.removeItem(place(key)),
}
