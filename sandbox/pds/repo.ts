import {nextTid} from '@/atproto/ids/tid'
import type {Write, WriteResult} from '@/atproto/lexicon/repo'
import {XrpcError} from '../http/errors'
import {account, type Call, type Family, guest, open} from '../http/xrpc'
import {pageBy} from '../world/paging'
import type {Stored} from '../world/repos'
import {checkRecord} from './record-rules'
import {accountOf, didDocument, serviceOf} from './session'

const MAX_FILE_BYTES = 50_000_000
const MAX_WRITES = 200

const bad = (message: string) => new XrpcError('InvalidRequest', message)

/** The signed-in account's own repository, which the request must name. */
function ownRepo(call: Call): string {
  const {did, handle, status} = accountOf(call)
  const repo = call.input.text('repo')
  if (repo !== did && repo !== handle) {
    throw new XrpcError('AuthenticationRequired', 'Authentication Required', 401)
  }
  if (status) throw new XrpcError('AccountTakedown', 'Account has been taken down', 401)
  return did
}

/** An account that is hosted here, named by DID or handle. */
function repoOf({world, service, input}: Call) {
  const repo = input.text('repo')
  const found = world.accounts.find(repo)
  if (!found || serviceOf(found) !== service) throw bad(`Could not find repo: ${repo}`)
  if (found.status) throw new XrpcError('RepoTakendown', `Repo has been taken down: ${repo}`)
  return found
}

function write({world}: Call, did: string, collection: string, rkey: string, value: unknown) {
  const {uri, cid} = world.repos.put(did, collection, rkey, checkRecord(collection, rkey, value))
  return {uri, cid, validationStatus: 'valid' as const}
}

function checkSwap(call: Call, stored: Stored | undefined) {
  const expected = call.input.all.swapRecord
  if (expected !== undefined && expected !== (stored?.cid ?? null)) {
    throw new XrpcError('InvalidSwap', `Record was at ${stored?.cid ?? 'null'}`)
  }
}

const createRecord = account(call => {
  const did = ownRepo(call)
  const rkey = call.input.textOr('rkey', nextTid())
  return write(call, did, call.input.text('collection'), rkey, call.input.record('record'))
})

const putRecord = account(call => {
  const did = ownRepo(call)
  const collection = call.input.text('collection')
  const rkey = call.input.text('rkey')
  checkSwap(call, call.world.repos.get(`at://${did}/${collection}/${rkey}`))
  return write(call, did, collection, rkey, call.input.record('record'))
})

const deleteRecord = account(call => {
  const uri = `at://${ownRepo(call)}/${call.input.text('collection')}/${call.input.text('rkey')}`
  checkSwap(call, call.world.repos.get(uri))
  call.world.repos.delete(uri)
  return {}
})

/** All writes are checked before the first is carried out: they succeed or fail together. */
const applyWrites = account(call => {
  const did = ownRepo(call)
  const writes = call.input.list('writes') as Write[]
  if (writes.length > MAX_WRITES) throw bad(`Too many writes. Max: ${MAX_WRITES}`)
  const keys = writes.map(({$type, ...one}) => {
    const rkey = one.rkey ?? nextTid()
    if (typeof one.collection !== 'string') throw bad('A write without a collection')
    if ('value' in one) checkRecord(one.collection, rkey, one.value)
    else if ($type !== 'com.atproto.repo.applyWrites#delete') throw bad(`Unknown write: ${$type}`)
    const uri = `at://${did}/${one.collection}/${rkey}`
    if ($type === 'com.atproto.repo.applyWrites#create' && call.world.repos.get(uri)) {
      throw bad(`There is already a record: ${uri}`)
    }
    return rkey
  })
  const results = writes.map((one, index): WriteResult => {
    if (one.$type === 'com.atproto.repo.applyWrites#delete') {
      call.world.repos.delete(`at://${did}/${one.collection}/${one.rkey}`)
      return {$type: 'com.atproto.repo.applyWrites#deleteResult'}
    }
    return {
      $type: `${one.$type}Result`,
      ...write(call, did, one.collection, keys[index], one.value),
    }
  })
  return {results}
})

/** For its own accounts a server asks the network for records of repositories that live elsewhere. */
const getRecord = guest(call => {
  const {input, world, viewer} = call
  const {did} = (viewer && world.accounts.find(input.text('repo'))) || repoOf(call)
  const uri = `at://${did}/${input.text('collection')}/${input.text('rkey')}`
  const stored = world.repos.get(uri)
  if (!stored) throw new XrpcError('RecordNotFound', `Could not locate record: ${uri}`)
  return {uri, cid: stored.cid, value: stored.value}
})

const listRecords = open(call => {
  const {input, world} = call
  const records = world.repos.list(repoOf(call).did, input.text('collection'))
  if (!input.flag('reverse')) records.reverse()
  const page = pageBy(records, input, record => record.rkey)
  return {
    cursor: page.cursor,
    records: page.items.map(({uri, cid, value}) => ({uri, cid, value})),
  }
})

const describeRepo = open(call => {
  const found = repoOf(call)
  return {
    handle: found.handle,
    did: found.did,
    didDoc: didDocument(found, call.world.addresses[call.service]),
    collections: call.world.repos.collectionsOf(found.did),
    handleIsCorrect: true,
  }
})

const uploadBlob = account(async call => {
  accountOf(call)
  const mimeType = call.http.req.header('content-type')
  if (!mimeType) throw bad('Request encoding (Content-Type) required but not provided')
  const bytes = new Uint8Array(await call.http.req.arrayBuffer())
  if (!bytes.length) throw bad('A request body is expected but none was provided')
  if (bytes.length > MAX_FILE_BYTES) throw new XrpcError('BlobTooLarge', 'This file is too large')
  return {blob: call.world.repos.addFile(bytes, mimeType)}
})

export const repo: Family = {
  'com.atproto.repo.createRecord': createRecord,
  'com.atproto.repo.putRecord': putRecord,
  'com.atproto.repo.deleteRecord': deleteRecord,
  'com.atproto.repo.applyWrites': applyWrites,
  'com.atproto.repo.getRecord': getRecord,
  'com.atproto.repo.listRecords': listRecords,
  'com.atproto.repo.describeRepo': describeRepo,
  'com.atproto.repo.uploadBlob': uploadBlob,
}
