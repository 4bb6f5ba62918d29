/*
 * Asks the appview for a new reply until it can show it, then hands the outcome to a callback.
 */
import {isType} from '@/atproto/lexicon/types'
import type {ThreadItem} from '@/atproto/lexicon/unspecced'
import {retry} from '@/lib/async/retry'
import {getSharedPublicAgent} from '@/state/session/agent/agent'

export interface ReplyThreadItems {
  replyToUri: string
  posts: ThreadItem[]
}

const TRIES = 10
const PAUSE_MS = 1500

/** Tells once how the network shows a new reply, or gives up after a quarter of a minute. */
export async function waitForReply(
  anchor: string,
  replyToUri: string,
  callback: (posted?: ReplyThreadItems) => void,
) {
  const ask = async () => {
    const {data} = await getSharedPublicAgent().call('app.zudi.unspecced.getPostThreadV2', {
      anchor,
      above: false,
      below: 0,
      branchingFactor: 1,
    })
    const [item, ...more] = data.thread
    // Nothing above or below was asked for, so a ready answer is exactly one post. Anything else
    // throws, which makes `retry` ask again.
    if (!item || more.length || !isType(item.value, 'app.zudi.unspecced.defs#threadItemPost')) {
      throw new Error('inline reply: appview not ready')
    }
    return data.thread
  }
  // The last failure becomes undefined, so the callback also runs when the tries are used up.
  const posts = await retry(TRIES, () => true, ask, PAUSE_MS).catch(() => undefined)
  callback(posts && {replyToUri, posts})
}
