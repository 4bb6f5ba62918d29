/*
 * Reads and writes the gate records of threads in their author's repository. Addresses are first
 * resolved to a place, so a handle and a DID lead to the same record. Changes go through
 * upsertThreadgate, which hands the current gate to a callback and writes what it returns.
 */
import type {Agent} from '@/atproto/agent'
import type {Threadgate} from '@/atproto/lexicon/feed'
import {networkRetry} from '@/lib/async/retry'
import {MAX_HIDDEN_REPLIES} from '@/lib/posts/limits'
import {
  createThreadgateRecord,
  InvalidInteractionSettingsError,
  MaxHiddenRepliesError,
  readThreadgate,
  type ThreadgateAllowUISetting,
  threadgateAllowUISettingToAllowRecordValue,
} from '@/lib/posts/who-may-reply'
import {changeGate, placeOf, readStored} from '../gate-record'

const COLLECTION = 'app.zudi.feed.threadgate'

interface GateOf {
  agent: Agent
  /** The first post of the thread; its address may name the author by the handle. */
  postUri: string
}

/** The gate of a post; null when it has none, or one that can't be read. */
export async function getThreadgateRecord({agent, postUri}: GateOf): Promise<Threadgate | null> {
  return readThreadgate(await readStored(agent, await placeOf(agent, postUri), COLLECTION)) ?? null
}

/**
 * Replaces the whole record, so rules or hidden replies that are not passed in are lost.
 */
export async function writeThreadgateRecord({
  agent,
  postUri,
  threadgate,
}: GateOf & {threadgate: Pick<Threadgate, 'allow' | 'hiddenReplies'>}) {
  const {did, rkey, uri} = await placeOf(agent, postUri)
  const {allow, hiddenReplies} = threadgate
  const record = createThreadgateRecord({post: uri, allow, hiddenReplies})
  if (record.hiddenReplies!.length > MAX_HIDDEN_REPLIES) throw new MaxHiddenRepliesError()
  // Nobody can write into another's repository, and a record that could not be read back must not
  // be stored.
  if (did !== agent.assertDid || !readThreadgate(record)) {
    throw new InvalidInteractionSettingsError()
  }
  await networkRetry(2, () =>
    agent.call('com.atproto.repo.putRecord', {repo: did, collection: COLLECTION, rkey, record}),
  )
}

type Change = (
  current: Threadgate | null,
) => Threadgate | undefined | Promise<Threadgate | undefined>

/**
 * The callback gets null when there is no gate yet, and may return nothing to leave things as they
 * are.
 */
export async function upsertThreadgate({agent, postUri}: GateOf, change: Change): Promise<void> {
  const place = await placeOf(agent, postUri)
  if (place.did !== agent.assertDid) throw new InvalidInteractionSettingsError()
  await changeGate({
    agent,
    place,
    collection: COLLECTION,
    read: readThreadgate,
    change: current => change(current ?? null),
    write: threadgate => writeThreadgateRecord({agent, postUri: place.uri, threadgate}),
  })
}

export function updateThreadgateAllow({
  agent,
  postUri,
  allow,
}: GateOf & {allow: readonly ThreadgateAllowUISetting[]}): Promise<void> {
  const rules = threadgateAllowUISettingToAllowRecordValue(allow)
  // Keeps the hidden replies of an existing gate. The rules are undefined when everybody may reply
  // and an empty list when nobody may, so the two must not be confused.
  return upsertThreadgate({agent, postUri}, current =>
    current ? {...current, allow: rules} : createThreadgateRecord({post: postUri, allow: rules}),
  )
}
