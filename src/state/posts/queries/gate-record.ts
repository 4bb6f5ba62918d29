import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import {isRecordMissing} from '@/atproto/xrpc'
import {createSerial} from '@/base/serial'
import {retry} from '@/lib/async/retry'
import {InvalidInteractionSettingsError} from '@/lib/posts/who-may-reply'

/** Where a post is: its record key is also that of its gates. */
export async function placeOf(agent: Agent, postUri: string) {
  const {host, collection, rkey} = new AtUri(postUri)
  const did = await agent.didOf(host)
  return {did, rkey, uri: `at://${did}/${collection}/${rkey}`}
}

type Place = Awaited<ReturnType<typeof placeOf>>

/** Whatever stands in a gate's place; nothing when the repository has no such record. */
export async function readStored(
  agent: Agent,
  {did, rkey}: Place,
  collection: string,
): Promise<unknown> {
  try {
    const read = () => agent.call('com.atproto.repo.getRecord', {repo: did, collection, rkey})
    const {data} = await retry(2, error => !isRecordMissing(error), read)
    return data.value
  } catch (error) {
    if (isRecordMissing(error)) return
    throw error
  }
}

const inLine = createSerial()

interface GateChange<Gate> {
  agent: Agent
  place: Place
  collection: string
  /** The stored gate, if it can be read. */
  read: (stored: unknown) => Gate | undefined
  /** Gives nothing when there is nothing to write. */
  change: (current: Gate | undefined) => Gate | undefined | Promise<Gate | undefined>
  write: (gate: Gate) => Promise<void>
}

/**
 * Reads a gate, changes it and writes it back, one change at a time. A gate that can't be read is left as
 * it is: a new one would drop the rules that it holds, and let everybody in.
 */
export async function changeGate<Gate>({
  agent,
  place,
  collection,
  read,
  change,
  write,
}: GateChange<Gate>): Promise<void> {
  await inLine(`${collection} ${place.uri}`, async () => {
    const stored = await readStored(agent, place, collection)
    const current = read(stored)
    if (stored !== undefined && !current) throw new InvalidInteractionSettingsError()
    const gate = await change(current)
    if (gate) await write(gate)
  })
}
