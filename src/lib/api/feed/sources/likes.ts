/*
 * Reads one account's likes through the guest agent, and turns to `fetchMirvakPdsActorLikes` only
 * when the error counts as an app view refusal. Other errors reach the caller as they are.
 */
import {fetchMirvakPdsActorLikes, isAppViewActorRefusal} from '@/lib/api/mirvak/pdsFallback'
import {feedReader} from '../reader'
import {
  type FeedAPI,
  type FeedAPIResponse,
  type FeedItem,
  type FeedRequest,
  noPosts,
} from '../types'

/** What an account liked, read as a guest: the network shows other people's likes to nobody else. */
export class LikesFeedAPI implements FeedAPI {
  private readonly actor: string

  constructor({feedParams}: {feedParams: {actor: string}}) {
    this.actor = feedParams.actor
  }

  async fetch({cursor, limit}: FeedRequest): Promise<FeedAPIResponse> {
    try {
      const {feed, cursor: next} = await this.read({cursor, limit})
      return {feed, cursor: feed.length ? next : undefined}
    } catch (error) {
      if (!isAppViewActorRefusal(error)) throw error
      // The fallback takes no cursor and gives none, so it can only stand for the first page. A
      // refusal on a later page ends the feed instead of repeating its start.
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
      // A refusal without any like to show ends here too, with the first error.
      if (!like) throw error
      return like
    }
  }

  private async read(page: {cursor?: string; limit: number}) {
    const agent = feedReader().publicAgent()
    return (await agent.call('app.zudi.feed.getActorLikes', {actor: this.actor, ...page})).data
  }
}
