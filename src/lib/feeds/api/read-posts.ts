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
  const groups = Array.from({length: Math.ceil(uris.length / POSTS_AT_ONCE)}, (_, i) =>
    uris.slice(i * POSTS_AT_ONCE, (i + 1) * POSTS_AT_ONCE),
  )
  const answers = await Promise.allSettled(
    groups.map(group => agent.call('app.zudi.feed.getPosts', {uris: group})),
  )
  const posts = new Map<string, PostView>()
  for (const answer of answers) {
    if (answer.status === 'rejected') continue
    for (const post of answer.value.data.posts) posts.set(post.uri, post)
  }
  const failure = answers.find(({status}) => status === 'rejected') as PromiseRejectedResult
  if (failure && answers.every(({status}) => status === 'rejected')) throw failure.reason
  return uris.flatMap(uri => {
    const post = posts.get(uri)
    return post ? [{post}] : []
  })
}
