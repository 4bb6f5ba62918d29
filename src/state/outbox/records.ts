import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import {nextTid} from '@/atproto/ids/tid'
import {isRecordMissing} from '@/atproto/xrpc'
import type {RecordJob} from './jobs'
import {dropUnsent, sendOrKeep, unsentOf} from './outbox'

interface Place {
  collection: string
  /** The post that shows it. */
  postUri: string
}

/** Writes a record about a post, now or once there is a network, and gives the address that it has then. */
export async function writeRecord(agent: Agent, place: Place, record: object): Promise<string> {
  const did = agent.assertDid
  const {collection} = place
  const rkey = nextTid()
  const send = () => agent.createRecord(collection, record, rkey)
  await sendOrKeep(did, {kind: 'record', ...place, rkey, record}, send)
  return addressOf(did, {collection, rkey})
}

/** Takes it back. One that still waits does not go out; its first try may have been heard, though. */
export async function eraseRecord(agent: Agent, uri: string, postUri: string) {
  const did = agent.assertDid
  const {collection, rkey} = new AtUri(uri)
  const waiting = unsentOf(did, 'record').find(({job}) => addressOf(did, job) === uri)
  if (waiting) dropUnsent(did, waiting.id)
  const job: RecordJob = {kind: 'record', collection, rkey, postUri}
  await sendOrKeep(did, job, () => agent.deleteRecord(uri))
}

/** The line's own try. The first one may have been heard, and only its answer lost. */
export async function sendRecord(agent: Agent, {collection, rkey, record}: RecordJob) {
  const place = {repo: agent.assertDid, collection, rkey}
  if (!record) return agent.deleteRecord(addressOf(place.repo, place))
  const isThere = await agent.call('com.atproto.repo.getRecord', place).then(
    () => true,
    error => {
      if (!isRecordMissing(error)) throw error
      return false
    },
  )
  if (!isThere) await agent.createRecord(collection, record, rkey)
}

export const addressOf = (
  did: string,
  {collection, rkey}: Pick<RecordJob, 'collection' | 'rkey'>,
) => `at://${did}/${collection}/${rkey}`
