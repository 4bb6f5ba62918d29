/*
 * Keeps files as blobs in one IndexedDB store, under keys made of folder and name, and hands out
 * object URLs for them. Each opened folder has its own map from name to URL, which `find` fills on
 * first use and `copyIn` right after storing. Where there is no IndexedDB, `disk` gives undefined
 * and that map alone knows the files.
 */
import {fetchWithin} from '@/base/fetch-within'
import type {KeptFiles} from './kept-files'

const DATABASE = 'mirvak-files'
const FILES = 'files'

const done = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

async function openDatabase(): Promise<IDBDatabase> {
  const request = indexedDB.open(DATABASE, 1)
  // Fires before `onsuccess`, and here only where the database is new, so the store is there once
  // `done` resolves.
  request.onupgradeneeded = () => request.result.createObjectStore(FILES)
  return done(request)
}

let database: Promise<IDBDatabase> | undefined

/** Nothing happens where a browser keeps no files: there they last as long as the page. */
async function disk<T>(
  mode: IDBTransactionMode,
  run: (files: IDBObjectStore) => IDBRequest<T>,
): Promise<T | undefined> {
  if (typeof indexedDB === 'undefined') return
  database ??= openDatabase()
  return done(run((await database).transaction(FILES, mode).objectStore(FILES)))
}

/** The address of an object dies with the page, so the browser's database keeps the bytes. */
export function openKeptFiles(folder: string): KeptFiles {
  const addresses = new Map<string, string>()
  const keyOf = (name: string) => `${folder}/${name}`
  return {
    ensure() {},
    async names() {
      const keys = (await disk('readonly', files => files.getAllKeys())) ?? []
      // `keyOf('')` ends in the slash, so folder `a` doesn't take in the keys of folder `ab`.
      const onDisk = keys.map(String).filter(key => key.startsWith(keyOf('')))
      // For folder `a`, the key `a/b.png` loses 2 characters and gives `b.png`; the set drops
      // names known from both places.
      return [...new Set([...addresses.keys(), ...onDisk.map(key => key.slice(folder.length + 1))])]
    },
    addressOf: keyOf,
    async find(name) {
      const known = addresses.get(name)
      if (known) return known
      const file = (await disk('readonly', files => files.get(keyOf(name)))) as Blob | undefined
      if (file) addresses.set(name, URL.createObjectURL(file))
      return addresses.get(name)
    },
    async copyIn(source, name) {
      const file = await fetchWithin(source, reply => reply.blob())
      await disk('readwrite', files => files.put(file, keyOf(name)))
      addresses.set(name, URL.createObjectURL(file))
    },
    async remove(name) {
      await disk('readwrite', files => files.delete(keyOf(name)))
      URL.revokeObjectURL(addresses.get(name) ?? '')
      addresses.delete(name)
    },
  }
}
