import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import {retry} from '@/lib/async/retry'

/** Where a post is: its record key is also that of its gates. */
export async function placeOf(agent: Agent, postUri: string) {
  const {host, collection, rkey} = new AtUri(postUri)
  const did = host.startsWith('did:') ? host : (await agent.resolveHandle({handle: host})).data.did
  return {did, rkey, uri: `at://${did}/${collection}/${rkey}`}
}

export type Place = Awaited<ReturnType<typeof placeOf>>

const isMissing = (error: unknown) => String(error).includes('Could not locate record:')

/** Whatever stands in a gate's place; nothing when the repository has no such record. */
export async function readStored(
  agent: Agent,
  {did, rkey}: Place,
  collection: string,
): Promise<unknown> {
  try {
    const read = () => agent.call('com.atproto.repo.getRecord', {repo: did, collection, rkey})
    const {data} = await retry(2, error => !isMissing(error), read)
    return data.value
  } catch (error) {
    if (isMissing(error)) return
    throw error
  }
}
