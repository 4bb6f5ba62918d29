import AsyncStorage from '@react-native-async-storage/async-storage'

/** The phone's asynchronous key-value store, for records too large to hold up the screen. */
export interface AsyncStore {
  getItem(key: string): Promise<string | null>
  setItem(key: string, value: string): Promise<void>
  removeItem(key: string): Promise<void>
}

export const asyncStore: AsyncStore = {
  getItem: key => AsyncStorage.getItem(key),
  setItem: (key, value) => AsyncStorage.setItem(key, value),
  removeItem: key => AsyncStorage.removeItem(key),
}
