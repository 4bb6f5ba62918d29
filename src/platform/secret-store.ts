import * as SecureStore from 'expo-secure-store'

/** Small secrets, encrypted with a key that the phone's keystore holds. */
export interface SecretStore {
  getItem(key: string): Promise<string | null>
  setItem(key: string, value: string): Promise<void>
  removeItem(key: string): Promise<void>
}

/** The keystore takes letters, digits, ".", "-" and "_" only. */
const safeKey = (key: string) =>
  key.replace(/[^A-Za-z0-9.-]/g, char => `_${char.codePointAt(0)!.toString(16)}_`)

export const secretStore: SecretStore = {
  getItem: key => SecureStore.getItemAsync(safeKey(key)),
  setItem: (key, value) => SecureStore.setItemAsync(safeKey(key), value),
  removeItem: key => SecureStore.deleteItemAsync(safeKey(key)),
}
