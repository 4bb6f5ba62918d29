import type {Profile} from '@/atproto/lexicon/actor'
import type {MethodId} from '@/atproto/lexicon/methods'
import {isType} from '@/atproto/lexicon/types'
import {MIRVAK_SERVICE} from '@/atproto/services'
import {type CallArguments, XrpcClient} from '@/atproto/xrpc'

/** The open records of the own data server, about the accounts that live on it. */

const PAGE = 100
const MAX_PAGES = 25

const pds = new XrpcClient(MIRVAK_SERVICE)

/** Nothing when there is no answer: these reads only help out where another service has failed. */
export async function pdsGet<Id extends MethodId>(id: Id, ...args: CallArguments<Id>) {
  try {
    return (await pds.call(id, ...args)).data
  } catch {
    return
  }
}

export async function resolveOnPds(actor: string): Promise<{did: string; handle: string} | null> {
  if (actor.startsWith('did:')) {
    const repo = await pdsGet('com.atproto.repo.describeRepo', {repo: actor})
    return repo?.handle ? {did: actor, handle: repo.handle} : null
  }
  const found = await pdsGet('com.atproto.identity.resolveHandle', {handle: actor})
  return found?.did ? {did: found.did, handle: actor} : null
}

export async function profileRecord(repo: string): Promise<Profile | undefined> {
  const place = {repo, collection: 'app.zudi.actor.profile', rkey: 'self'}
  const value = (await pdsGet('com.atproto.repo.getRecord', place))?.value
  return isType(value, 'app.zudi.actor.profile') ? value : undefined
}

/** Counts up to 2,500 records. */
export async function countRecords(repo: string, collection: string): Promise<number> {
  let count = 0
  let cursor: string | undefined
  for (let page = 0; page < MAX_PAGES; page++) {
    const place = {repo, collection, limit: PAGE, cursor}
    const answer = await pdsGet('com.atproto.repo.listRecords', place)
    count += answer?.records.length ?? 0
    cursor = answer?.cursor
    if (!cursor || !answer?.records.length) break
  }
  return count
}

/** Where a file of the account can be loaded. Records are other people's: `blob` may be anything. */
export function blobUrl(did: string, blob: unknown): string | undefined {
  const link = (blob as {ref?: {$link?: unknown}} | null | undefined)?.ref?.$link
  if (typeof link !== 'string') return
  const query = `did=${encodeURIComponent(did)}&cid=${encodeURIComponent(link)}`
  return `${MIRVAK_SERVICE.replace(/\/+$/, '')}/xrpc/com.atproto.sync.getBlob?${query}`
}
