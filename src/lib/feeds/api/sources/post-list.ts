/*
 * Reads a fixed set of addresses in one request and gives no cursor. The first post of the last
 * successful fetch is remembered, and peekLatest answers from that memory without a request, so
 * fetch has to come first.
 */
import type {Agent} from '@/atproto/agent'
import {logger} from '@/logger'
import {POSTS_AT_ONCE} from '../read-posts'
import {readerAgent} from '../reader'
import type {FeedAPI, FeedAPIResponse, FeedItem} from '../types'

/** A few given posts, on one page. */
export class PostListFeedAPI implements FeedAPI {
  private readonly agent: Agent
  private readonly uris: string[]
  private newest?: FeedItem
  private hasFetched = false

  constructor({agent, feedParams: {uris}}: {agent: Agent; feedParams: {uris: string[]}}) {
    if (uris.length > POSTS_AT_ONCE) {
      logger.warn(`Too many URIs provided - expected ${POSTS_AT_ONCE}, got ${uris.length}`)
    }
    this.agent = agent
    // Whatever exceeds the limit of one request is cut from the end, after the warning above.
    this.uris = uris.slice(0, POSTS_AT_ONCE)
  }

  async fetch(): Promise<FeedAPIResponse> {
    const {data} = await readerAgent(this.agent).call('app.zudi.feed.getPosts', {uris: this.uris})
    const feed = data.posts.map(post => ({post}))
    this.newest = feed[0]
    // Tells a fetch that found nothing from one that never took place, as newest is undefined in
    // both cases.
    this.hasFetched = true
    return {feed}
  }

  async peekLatest(): Promise<FeedItem | undefined> {
    if (!this.hasFetched) throw new Error('Has not fetched yet')
    return this.newest
  }
}
