/*
 * Reads an account's posts page by page from the network, with a second way for the first page
 * when the network refuses the account.
 */
import type {Agent} from '@/atproto/agent'
import type {AuthorFeedFilter} from '@/atproto/lexicon/feed'
import {fetchMirvakPdsAuthorFeedBuilt, isAppViewActorRefusal} from '@/lib/api/mirvak/pdsFallback'
import {
  type FeedAPI,
  type FeedAPIResponse,
  type FeedItem,
  type FeedRequest,
  noPosts,
} from '../types'

interface AuthorFeedParams {
  actor: string
  filter: AuthorFeedFilter
}

/** What an account posted and reposted. One that the network refuses is read where it lives. */
export class AuthorFeedAPI implements FeedAPI {
  private readonly agent: Agent
  private readonly params: AuthorFeedParams

  constructor({agent, feedParams}: {agent: Agent; feedParams: AuthorFeedParams}) {
    this.agent = agent
    this.params = feedParams
  }

  async fetch({cursor, limit}: FeedRequest): Promise<FeedAPIResponse> {
    // Pins are asked for on the first page only.
    const includePins = !cursor
    try {
      return await this.read({cursor, limit, includePins})
    } catch (error) {
      if (!isAppViewActorRefusal(error)) throw error
      // The second way gives a single page without a cursor, so starting it in the middle of a
      // list could repeat posts already shown.
      if (cursor) return noPosts()
      const feed = await fetchMirvakPdsAuthorFeedBuilt(this.params.actor, limit)
      // With nothing found there either, the caller gets the network's own refusal instead of an
      // empty list.
      if (!feed.length) throw error
      return {feed}
    }
  }

  async peekLatest(): Promise<FeedItem | undefined> {
    return (await this.read({limit: 1})).feed[0]
  }

  private async read(page: {cursor?: string; limit: number; includePins?: boolean}) {
    return (await this.agent.call('app.zudi.feed.getAuthorFeed', {...this.params, ...page})).data
  }
}
