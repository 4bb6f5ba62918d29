import {createOnceEach} from '@/base/once'
import type {FastStore} from './fast-store'

/**
 * The browser's own database, which has room for more than its text storage. It is read whole when a store is
 * opened, and written behind the scenes. Nothing is encrypted here.
 */
const NAME = 'sealed-stores'
const TEXTS = 'texts'

const opened = new Map<string, Map<string, string>>()
const once = createOnceEach<Map<string, string>>()
let database: Promise<IDBDatabase | undefined> | undefined

/** Nothing where there is none (tests of rules, private windows): then a store lives as long as the page. */
function openDatabase() {
  database ??= new Promise(resolve => {
    if (!('indexedDB' in globalThis)) return resolve(undefined)
    const request = indexedDB.open(NAME)
    request.onupgradeneeded = () => request.result.createObjectStore(TEXTS)
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => resolve(undefined)
  })
  return database
}

const textsOf = (from: IDBDatabase, mode: IDBTransactionMode) =>
  from.transaction(TEXTS, mode).objectStore(TEXTS)

/** All keys of a store: a list stands behind every text. */
const allOf = (id: string) => IDBKeyRange.bound([id], [id, []])

async function write(change: (texts: IDBObjectStore) => void) {
  const found = await openDatabase()
  if (found) change(textsOf(found, 'readwrite'))
}

async function read(id: string): Promise<Map<string, string>> {
  const found = await openDatabase()
  const texts = new Map<string, string>()
  opened.set(id, texts)
  if (!found) return texts
  const from = textsOf(found, 'readonly')
  const keys = from.getAllKeys(allOf(id))
  const values = from.getAll(allOf(id))
  await new Promise(resolve => {
    from.transaction.oncomplete = resolve
    from.transaction.onerror = resolve
    from.transaction.onabort = resolve
  })
  for (const [at, key] of keys.result.entries()) {
    texts.set((key as [string, string])[1], values.result[at])
  }
  return texts
}

export async function openSealedStore(id: string): Promise<Omit<FastStore, 'removeAll' | 'texts'>> {
  const texts = opened.get(id) ?? (await once(id, () => read(id)))
  return {
    get: key => texts.get(key),
    set(key, value) {
      texts.set(key, value)
      void write(all => all.put(value, [id, key]))
    },
    remove(key) {
      texts.delete(key)
      void write(all => all.delete([id, key]))
    },
  }
}

export function eraseSealedStore(id: string) {
  opened.get(id)?.clear()
  void write(all => all.delete(allOf(id)))
}
