import type {Agent} from '@/atproto/agent'
import {tidOf} from '@/atproto/ids/tid'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {keepIntent} from '@/state/kept-intents'

/**
 * A record that people make by hand, such as a list. Its key outlives the app: where that ended before the answer
 * came, the same wish finds what it made.
 */
export async function makeOnce(
  agent: Agent,
  collection: string,
  wish: object,
  make: (rkey: string) => Promise<StrongRef>,
): Promise<StrongRef> {
  const {requestKey, since, isAgain, end} = keepIntent(collection)(wish)
  const rkey = tidOf(requestKey, since)
  const found = isAgain && (await agent.findRecord({repo: agent.assertDid, collection, rkey}))
  const made = found || (await make(rkey))
  end()
  return made
}
