import type {Agent} from '@/atproto/agent'
import type {Postgate} from '@/atproto/lexicon/feed'
import {networkRetry} from '@/lib/async/retry'
import {readPostgate} from '@/lib/posts/who-may-quote'
import {changeGate, placeOf, readStored} from '../gate-record'

export const POSTGATE_COLLECTION = 'app.zudi.feed.postgate'

interface GateOf {
  agent: Agent
  /** The gated post; its address may name the author by the handle. */
  postUri: string
}

/** The gate of a post; nothing when it has none, or one that can't be read. */
export async function getPostgateRecord({agent, postUri}: GateOf): Promise<Postgate | undefined> {
  return readPostgate(await readStored(agent, await placeOf(agent, postUri), POSTGATE_COLLECTION))
}

export async function writePostgateRecord({
  agent,
  postUri,
  postgate,
}: GateOf & {postgate: Postgate}): Promise<void> {
  const {rkey} = await placeOf(agent, postUri)
  const place = {repo: agent.assertDid, collection: POSTGATE_COLLECTION, rkey}
  await networkRetry(2, () =>
    agent.call('com.atproto.repo.putRecord', {...place, record: postgate}),
  )
}

type Change = (
  current: Postgate | undefined,
) => Postgate | undefined | Promise<Postgate | undefined>

export async function upsertPostgate({agent, postUri}: GateOf, change: Change): Promise<void> {
  const place = await placeOf(agent, postUri)
  await changeGate({
    agent,
    place,
    collection: POSTGATE_COLLECTION,
    read: readPostgate,
    change,
    write: postgate => writePostgateRecord({agent, postUri: place.uri, postgate}),
  })
}
