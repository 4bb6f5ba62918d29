/*
 * Turns a feed generator's answer into posts: the skeleton is fetched and checked, its addresses
 * are read as posts, and each post gets its context back. The checking of skeletons is exported,
 * so other sources can use it for their own answers.
 */
import type {Agent} from '@/atproto/agent'
import {MIRVAK_FEED_GENERATOR_DID} from '@/atproto/built-in-feeds'
import {atUri, list, need, row, text} from '@/atproto/lexicon/read'
import {fetchWithin, needsOwnForm} from '@/base/fetch-within'
import {MIRVAK_API_URL} from '@/env'
import {MirvakApiError, noReply, promised, readEnvelope, withQuery} from '@/lib/api/mirvak/client'
import {readPosts} from '../read-posts'
import type {FeedAPI, FeedAPIResponse, FeedItem, FeedRequest} from '../types'

/** A feed as a list of addresses, before the posts are read. */
export interface Skeleton {
  feed: {post: string; feedContext?: string}[]
  cursor?: string
  reqId?: string
}

/**
 * A place needs a valid address, while a context that is no text is merely dropped.
 */
const readPlaces = list(row<Skeleton['feed'][number]>({post: need(atUri), feedContext: text}))

/** What names no post is left out. An answer without a list is none; null is an empty one. */
const skeleton = row<Skeleton>({
  feed: need(value => (value === null ? [] : readPlaces(value))),
  cursor: text,
  reqId: text,
})
export const readSkeleton = promised(skeleton)

/**
 * The closing slash keeps a longer identifier with the same beginning from matching.
 */
export const isMirvakFeed = (feedUri: string) =>
  feedUri.startsWith(`at://${MIRVAK_FEED_GENERATOR_DID}/`)

interface MirvakFeedOptions {
  agent: Agent
  feedUri: string
  /** The reader; without it, the session's account. */
  requesterDid?: string
}

/** The feeds of the own feed generator. */
export class MirvakFeedAPI implements FeedAPI {
  private readonly agent: Agent
  private readonly feedUri: string
  private readonly requesterDid?: string

  /**
   * The account is taken when the object is made, so a later change of session does not alter it.
   */
  constructor({agent, feedUri, requesterDid = agent.did}: MirvakFeedOptions) {
    this.agent = agent
    this.feedUri = feedUri
    this.requesterDid = requesterDid
  }

  /**
   * SuggestedFeedAPI overrides this step, and fetch calls it through the object, so only the
   * origin of the places changes there.
   */
  async _fetchSkeleton({cursor, limit}: FeedRequest): Promise<Skeleton> {
    const {feedUri: feed, requesterDid} = this
    const path = '/xrpc/app.zudi.feed.getFeedSkeleton'
    const url = MIRVAK_API_URL + withQuery(path, {feed, cursor, limit, requesterDid})
    return fetchWithin(url, async response => {
      if (response.ok) return readSkeleton(await response.json())
      const {status} = response
      // A body that is no JSON must not hide the failure itself; the status then decides which
      // error is thrown.
      const told = readEnvelope(await response.json().catch(() => undefined))
      if (!told && needsOwnForm(status)) throw noReply()
      throw new MirvakApiError(told?.message || `Feed skeleton fetch failed: ${status}`, status)
    })
  }

  async fetch(request: FeedRequest): Promise<FeedAPIResponse> {
    const {feed, cursor, reqId} = await this._fetchSkeleton(request)
    const items = await readPosts(
      this.agent,
      feed.map(({post}) => post),
    )
    // Contexts are found by address, not by position, since fewer posts than places may come back.
    // If an address occurs twice, its last context counts.
    const contexts = new Map(feed.map(({post, feedContext}) => [post, feedContext]))
    // The cursor ends with an empty skeleton, not with an empty reading: three places without a
    // readable post still lead on.
    return {
      cursor: feed.length ? cursor : undefined,
      feed: items.map(({post}) => ({post, feedContext: contexts.get(post.uri), reqId})),
    }
  }

  async peekLatest(): Promise<FeedItem | undefined> {
    return (await this.fetch({limit: 1})).feed[0]
  }
}
