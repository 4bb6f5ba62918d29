/*
 * Builds an interest feed in two steps: the own backend picks the places, and `readPosts` turns
 * their addresses into posts as a guest. `peekLatest` takes the same path with a limit of one, and
 * fails where `fetch` would give an empty page.
 */
import {MIRVAK_API_URL} from '@/env'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {readPosts} from '../read-posts'
import {feedReader} from '../reader'
import type {FeedAPI, FeedAPIResponse, FeedItem, FeedRequest} from '../types'
import type {Skeleton} from './mirvak'

export interface InterestFeedOptions {
  /** Whose posts to choose from; empty for everybody's. */
  dids: string[]
  interest: string
  keywords?: string[]
  requesterDid?: string
}

export class InterestFeedAPI implements FeedAPI {
  constructor(private readonly options: InterestFeedOptions) {}

  async fetch(request: FeedRequest): Promise<FeedAPIResponse> {
    const {feed: places, cursor} = await this.fetchSkeleton(request)
    const uris = places.map(({post}) => post)
    const feed = await readPosts(feedReader().publicAgent(), uris)
    // A page without a single readable post ends the feed, even if the backend gave a cursor for
    // more.
    return {feed, cursor: feed.length ? cursor : undefined}
  }

  async peekLatest(): Promise<FeedItem> {
    const [newest] = (await this.fetch({limit: 1})).feed
    if (!newest) throw new Error('Interest feed is empty')
    return newest
  }

  private async fetchSkeleton({cursor, limit}: FeedRequest): Promise<Skeleton> {
    // Without keywords the interest stands in for them: "art" gives `["art"]`. An empty list that
    // was given stays empty.
    const {dids, interest, keywords = [interest], requesterDid} = this.options
    const path = '/xrpc/app.mirvak.feed.getInterestFeedSkeleton'
    const response = await fetch(MIRVAK_API_URL + path, {
      method: 'POST',
      headers: {'Content-Type': 'application/json'},
      body: JSON.stringify({dids, interest, keywords, cursor, limit, requesterDid}),
    })
    if (response.ok) return response.json()
    // A body that can't be read must not hide the status.
    const text = await response.text().catch(() => '')
    const {status} = response
    throw new MirvakApiError(`Interest skeleton fetch failed: ${status} ${text}`, status)
  }
}
