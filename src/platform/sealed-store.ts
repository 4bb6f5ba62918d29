import {createMMKV, deleteMMKV, type MMKV} from 'react-native-mmkv'
import {createOnce} from '@/base/once'
import type {FastStore} from './fast-store'
import {randomBytes} from './random'
import {secretStore} from './secret-store'

/** Under it the keystore has the key of all these stores. */
const KEY = 'sealed-stores'
/** Stands in every store. Whoever can't read it has another key. */
const SEAL = 'seal'

const opened = new Map<string, MMKV>()

/** AES-256 takes 32 characters. */
const newKey = () => btoa(String.fromCharCode(...randomBytes(24)))

const readKey = createOnce(async () => {
  const read = () => secretStore.getItem(KEY)
  // A keystore that was busy must not cost a whole store.
  const known = await read()
    .catch(read)
    .catch(() => null)
  if (known) return known
  const key = newKey()
  await secretStore.setItem(KEY, key)
  return key
})

function open(id: string, encryptionKey: string): MMKV {
  const store = opened.get(id) ?? createMMKV({id, encryptionKey, encryptionType: 'AES-256'})
  if (store.getString(SEAL) !== id) {
    store.clearAll()
    store.set(SEAL, id)
  }
  opened.set(id, store)
  return store
}

/**
 * Texts by key, encrypted on this phone. What can't be read any more (another phone's copy, a lost key) is
 * dropped: only what can be had again belongs here.
 */
export async function openSealedStore(id: string): Promise<Omit<FastStore, 'removeAll' | 'texts'>> {
  const store = open(id, await readKey())
  return {
    get: key => store.getString(key),
    set: (key, value) => store.set(key, value),
    remove: key => {
      store.remove(key)
    },
  }
}

/** Leaves nothing of it. An open store must not be deleted under those who hold it: it is emptied. */
export function eraseSealedStore(id: string) {
  const store = opened.get(id)
  if (store) store.clearAll()
  else deleteMMKV(id)
}
