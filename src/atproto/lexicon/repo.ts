import type {Nothing, Procedure, Query} from './method'

/** One version of one record. */
export interface StrongRef {
  $type?: 'com.atproto.repo.strongRef'
  uri: string
  cid: string
}

/** An uploaded file, as records hold it. */
export interface BlobRef {
  $type: 'blob'
  ref: {$link: string}
  mimeType: string
  size: number
}

export interface RepoRef {
  $type?: 'com.atproto.admin.defs#repoRef'
  did: string
}

/** Any record: its `$type` names its kind. */
export interface AnyRecord {
  $type: string
  [field: string]: unknown
}

interface WriteCreate {
  $type: 'com.atproto.repo.applyWrites#create'
  collection: string
  rkey?: string
  value: object
}

interface WriteUpdate {
  $type: 'com.atproto.repo.applyWrites#update'
  collection: string
  rkey: string
  value: object
}

export interface WriteDelete {
  $type: 'com.atproto.repo.applyWrites#delete'
  collection: string
  rkey: string
}

export type Write = WriteCreate | WriteUpdate | WriteDelete

export interface WriteResult {
  $type: string
  uri?: string
  cid?: string
  validationStatus?: 'valid' | 'unknown'
}

export interface StoredRecord {
  uri: string
  cid: string
  value: unknown
}

interface WriteOptions {
  /** Absent lets the server check the kinds that it knows. */
  validate?: boolean
  swapCommit?: string
}

export interface RepoTypes {
  'com.atproto.repo.strongRef': StrongRef
  'com.atproto.admin.defs#repoRef': RepoRef
  'com.atproto.repo.applyWrites#create': WriteCreate
  'com.atproto.repo.applyWrites#update': WriteUpdate
  'com.atproto.repo.applyWrites#delete': WriteDelete
}

export interface RepoMethods {
  'com.atproto.repo.applyWrites': Procedure<
    {repo: string; writes: Write[]} & WriteOptions,
    {commit?: {cid: string; rev: string}; results?: WriteResult[]}
  >
  'com.atproto.repo.createRecord': Procedure<
    {repo: string; collection: string; rkey?: string; record: object} & WriteOptions,
    {uri: string; cid: string}
  >
  'com.atproto.repo.putRecord': Procedure<
    {
      repo: string
      collection: string
      rkey: string
      record: object
      /** The version that is replaced; null when there must be none. Else the server refuses. */
      swapRecord?: string | null
    } & WriteOptions,
    {uri: string; cid: string}
  >
  'com.atproto.repo.deleteRecord': Procedure<
    {repo: string; collection: string; rkey: string; swapRecord?: string; swapCommit?: string},
    Nothing
  >
  'com.atproto.repo.getRecord': Query<
    {repo: string; collection: string; rkey: string; cid?: string},
    {uri: string; cid?: string; value: unknown}
  >
  'com.atproto.repo.listRecords': Query<
    {repo: string; collection: string; limit?: number; cursor?: string; reverse?: boolean},
    {cursor?: string; records: StoredRecord[]}
  >
  'com.atproto.repo.describeRepo': Query<
    {repo: string},
    {
      handle: string
      did: string
      didDoc: unknown
      collections: string[]
      handleIsCorrect: boolean
    }
  >
  /** The body is the file itself; its media type goes with the call as `encoding`. */
  'com.atproto.repo.uploadBlob': Procedure<Blob | Uint8Array | ArrayBuffer, {blob: BlobRef}>
}
