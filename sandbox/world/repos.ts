import {recordCid} from '@/atproto/ids/cid'
import type {AnyRecord, BlobRef} from '@/atproto/lexicon/repo'
import {fileCid} from './ids'

export type Stored<Value = AnyRecord> = {
  uri: string
  cid: string
  did: string
  collection: string
  rkey: string
  value: Value
  /** When it was written here, which is what lists are sorted by. */
  indexedAt: string
}

/** The record as the kind that its collection says. */
export const typed = <Value>(stored: Stored) => stored as unknown as Stored<Value>

export type StoredFile = {
  mimeType: string
  /** Uploaded bytes, or a picture that is drawn when somebody looks at it. */
  content: Uint8Array | Drawing
}

/** The first words of its name say what it shows, the last one tells it from others like it. */
export type Drawing = {name: string; width: number; height: number}

type Listener = (record: Stored, change: 'written' | 'deleted') => void

/** The records and files of all accounts, wherever they are hosted. */
export class Repos {
  private readonly records = new Map<string, Stored>()
  private readonly collections = new Map<string, Map<string, Stored>>()
  private readonly files = new Map<string, StoredFile>()
  private readonly listeners: Listener[] = []

  /** Told of every change, before the change is answered. */
  watch(listener: Listener) {
    this.listeners.push(listener)
  }

  get(uri: string) {
    return this.records.get(uri)
  }

  /** Records in the order of their keys. */
  list(did: string, collection: string): Stored[] {
    const records = [...(this.collections.get(`${did}/${collection}`)?.values() ?? [])]
    return records.sort((a, b) => (a.rkey < b.rkey ? -1 : 1))
  }

  collectionsOf(did: string) {
    return [...this.collections.keys()]
      .filter(key => key.startsWith(`${did}/`))
      .map(key => key.slice(did.length + 1))
  }

  put<Value extends {$type: string}>(
    did: string,
    collection: string,
    rkey: string,
    record: Value,
    at = new Date(),
  ) {
    const value = record as unknown as AnyRecord
    this.delete(`at://${did}/${collection}/${rkey}`)
    const uri = `at://${did}/${collection}/${rkey}`
    let cid = ''
    const stored: Stored = {
      uri,
      /** Made when it is first asked for: the seeded world has thousands of records. */
      get cid() {
        cid ||= recordCid(value)
        return cid
      },
      did,
      collection,
      rkey,
      value,
      indexedAt: at.toISOString(),
    }
    const key = `${did}/${collection}`
    const records = this.collections.get(key) ?? new Map<string, Stored>()
    this.collections.set(key, records.set(rkey, stored))
    this.records.set(uri, stored)
    for (const listener of this.listeners) listener(stored, 'written')
    return stored
  }

  delete(uri: string) {
    const stored = this.records.get(uri)
    if (!stored) return
    this.records.delete(uri)
    this.collections.get(`${stored.did}/${stored.collection}`)?.delete(stored.rkey)
    for (const listener of this.listeners) listener(stored, 'deleted')
  }

  deleteAll(did: string) {
    for (const collection of this.collectionsOf(did)) {
      for (const {uri} of this.list(did, collection)) this.delete(uri)
    }
  }

  addFile(bytes: Uint8Array, mimeType: string): BlobRef {
    return this.keep(fileCid(bytes), {mimeType, content: bytes}, bytes.length)
  }

  /** A scene that is drawn when it is asked for; as a film, it moves. */
  addPicture(name: string, width: number, height: number, mimeType = 'image/jpeg'): BlobRef {
    const content = {name, width, height}
    return this.keep(fileCid(`picture ${name}`), {mimeType, content}, 180_000)
  }

  file(cid: string) {
    return this.files.get(cid)
  }

  private keep(cid: string, file: StoredFile, size: number): BlobRef {
    this.files.set(cid, file)
    return {$type: 'blob', ref: {$link: cid}, mimeType: file.mimeType, size}
  }
}
