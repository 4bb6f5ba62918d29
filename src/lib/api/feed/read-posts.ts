import type {Agent} from '@/atproto/agent'
import type {PostView} from '@/atproto/lexicon/feed'
import type {FeedItem} from './types'

/** As many posts as the network gives at once. */
export const POSTS_AT_ONCE = 25

/**
 * The posts of these addresses, in their order. Those that are gone are left out, and so is a group
 * that can't be read; only when nothing could be read is that a failure.
 */
export async function readPosts(agent: Agent, uris: readonly string[]): Promise<FeedItem[]> {
  const posts = new Map<string, PostView>()
  let answers = 0
  let failure: unknown
  for (let start = 0; start < uris.length; start += POSTS_AT_ONCE) {
    const group = uris.slice(start, start + POSTS_AT_ONCE)
    try {
      const {data} = await agent.call('app.zudi.feed.getPosts', {uris: group})
      for (const post of data.posts) posts.set(post.uri, post)
      answers++
    } catch (error) {
      failure = error
    }
  }
  if (failure && !answers) throw failure
  return uris.flatMap(uri => {
    const post = posts.get(uri)
    return post ? [{post}] : []
  })
}
