import type {Agent} from '@/atproto/agent'
import type {Postgate} from '@/atproto/lexicon/feed'
import {createSerial} from '@/base/serial'
import {networkRetry} from '@/lib/async/retry'
import {placeOf, readStored} from '../gate-record'
import {InvalidInteractionSettingsError} from '../threadgate/rules'
import {readPostgate} from './rules'

export const POSTGATE_COLLECTION = 'app.zudi.feed.postgate'

interface GateOf {
  agent: Agent
  /** The gated post; its address may name the author by the handle. */
  postUri: string
}

const inLine = createSerial()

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

/**
 * Reads the gate, changes it and writes it back, one change at a time. A gate that can't be read is left
 * as it is: a new one would drop the rules that it holds.
 */
export async function upsertPostgate({agent, postUri}: GateOf, update: Change): Promise<void> {
  const place = await placeOf(agent, postUri)
  await inLine(place.uri, async () => {
    const stored = await readStored(agent, place, POSTGATE_COLLECTION)
    const current = readPostgate(stored)
    if (stored !== undefined && !current) throw new InvalidInteractionSettingsError()
    const postgate = await update(current)
    if (postgate) await writePostgateRecord({agent, postUri: place.uri, postgate})
  })
}
