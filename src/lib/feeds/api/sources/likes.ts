/*
 * Reads an account's likes through the guest agent, then reads the posts again through the
 * reader's agent to put in what that reader may see. When the network refuses the account, one
 * page comes from fetchMirvakPdsActorLikes instead. Other errors are passed on.
 */
import type {Agent} from '@/atproto/agent'
import {fetchMirvakPdsActorLikes, isAppViewActorRefusal} from '@/lib/api/mirvak/pdsFallback'
import {isPostView} from '@/lib/records/post'
import {readPosts} from '../read-posts'
import {feedReader} from '../reader'
import {
  type FeedAPI,
  type FeedAPIResponse,
  type FeedItem,
  type FeedRequest,
  noPosts,
} from '../types'

/** What an account liked. The network shows other people's likes to guests alone. */
export class LikesFeedAPI implements FeedAPI {
  private readonly agent: Agent
  private readonly actor: string

  constructor({agent, feedParams}: {agent: Agent; feedParams: {actor: string}}) {
    this.agent = agent
    this.actor = feedParams.actor
  }

  async fetch({cursor, limit}: FeedRequest): Promise<FeedAPIResponse> {
    try {
      const {feed, cursor: next} = await this.read({cursor, limit})
      // The cursor depends on the guest's answer, so a page that the second reading empties can
      // still lead on.
      return {feed: await asSeenBy(this.agent, feed), cursor: feed.length ? next : undefined}
    } catch (error) {
      if (!isAppViewActorRefusal(error)) throw error
      // The substitute has a single page without a cursor, so a request for a later page ends the
      // feed.
      if (cursor || !this.actor) return noPosts()
      return {feed: await fetchMirvakPdsActorLikes(this.actor, limit)}
    }
  }

  async peekLatest(): Promise<FeedItem | undefined> {
    try {
      return (await this.read({limit: 1})).feed[0]
    } catch (error) {
      const [like] = isAppViewActorRefusal(error)
        ? await fetchMirvakPdsActorLikes(this.actor, 1)
        : []
      // Reached for other errors, and also when the substitute has no like to show.
      if (!like) throw error
      return like
    }
  }

  private async read(page: {cursor?: string; limit: number}) {
    const agent = feedReader().publicAgent()
    return (await agent.call('app.zudi.feed.getActorLikes', {actor: this.actor, ...page})).data
  }
}

/**
 * A guest's answer knows nothing of the reader's own likes, mutes and blocks, so the posts are read once
 * more. A thread of which a part is missing then is left out.
 */
async function asSeenBy(agent: Agent, feed: FeedItem[]): Promise<FeedItem[]> {
  if (!agent.hasSession || !feed.length) return feed
  const around = ({reply}: FeedItem) => [reply?.root, reply?.parent].filter(isPostView)
  const uris = feed.flatMap(item => [item.post, ...around(item)].map(({uri}) => uri))
  // Roots and parents recur within a thread, so each address is asked for once.
  const items = await readPosts(agent, [...new Set(uris)])
  const posts = new Map(items.map(({post}) => [post.uri, post]))
  // Fields of the second reading win; those that only the first view has stay.
  const seen = <View extends {uri: string}>(view: View): View => {
    const post = posts.get(view.uri)
    return post ? {...view, ...post} : view
  }
  return feed.flatMap(item => {
    const post = posts.get(item.post.uri)
    if (!post) return []
    // With the root read but the parent not, the post stays and loses its reply context. Parts
    // that are no post views are not counted.
    const isWhole = around(item).every(({uri}) => posts.has(uri))
    const {reply} = item
    return {
      ...item,
      post,
      reply:
        reply && isWhole
          ? {...reply, root: seen(reply.root), parent: seen(reply.parent)}
          : undefined,
    }
  })
}
