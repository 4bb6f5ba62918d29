import type {Agent} from '@/atproto/agent'
import type {PostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {getThreadHandoff} from '@/state/posts/handoffs/thread-handoff'
import {placeOf} from '@/state/posts/queries/gate-record'
import type {AnyThreadItem} from '../types'

/**
 * Like mutes, it is private what an account has saved, and which threads it wants to hear no more of. Its
 * own service is asked about the main post, at the same time as the thread is loaded.
 */
export async function ownMarksOf(agent: Agent, anchor: string) {
  const own = await readOwn(agent, anchor)
  const {bookmarked, threadMuted} = own?.viewer ?? {}
  const mark = <Item extends AnyThreadItem>(item: Item): Item => {
    const {value} = item
    if (!isType(value, 'app.zudi.unspecced.defs#threadItemPost')) return item
    const {post} = value
    const viewer = {
      ...post.viewer,
      threadMuted,
      ...(post.uri === own?.uri && {bookmarked}),
    }
    return {...item, value: {...value, post: {...post, viewer}}}
  }
  return <Data extends {thread: AnyThreadItem[]}>(data: Data): Data =>
    bookmarked || threadMuted ? {...data, thread: data.thread.map(mark)} : data
}

/** A thread is shown without its marks rather than not at all. */
async function readOwn(agent: Agent, anchor: string): Promise<PostView | undefined> {
  if (!agent.hasSession) return
  try {
    // The thread waits for the answer: whoever came from the post's row need not ask for its address first.
    const {uri} = getThreadHandoff(anchor) ?? (await placeOf(agent, anchor))
    const {data} = await agent.call('app.zudi.feed.getPosts', {uris: [uri]})
    return data.posts[0]
  } catch {
    return
  }
}
