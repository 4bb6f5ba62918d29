/*
 * Asks the server which posts suit an interest, then reads those posts as the reader sees them. A
 * page takes two steps: fetchSkeleton gets addresses and a cursor, and readPosts turns the
 * addresses into posts. Looking for the newest post runs the same path with a limit of one, and
 * throws when nothing comes.
 */
import type {Agent} from '@/atproto/agent'
import {fetchWithin, needsOwnForm} from '@/base/fetch-within'
import {isRecord, jsonOf} from '@/base/values'
import {MIRVAK_API_URL} from '@/env'
import {MirvakApiError, noReply} from '@/lib/api/mirvak/client'
import {readPosts} from '../read-posts'
import {readerAgent} from '../reader'
import type {FeedAPI, FeedAPIResponse, FeedItem, FeedRequest} from '../types'
import {readSkeleton, type Skeleton} from './mirvak'

interface InterestFeedOptions {
  agent: Agent
  /** Whose posts to choose from; empty for everybody's. */
  dids: string[]
  interest: string
  keywords?: string[]
  /** The reader; without it, the session's account. */
  requesterDid?: string
}

export class InterestFeedAPI implements FeedAPI {
  constructor(private readonly options: InterestFeedOptions) {}

  async fetch(request: FeedRequest): Promise<FeedAPIResponse> {
    const {feed: places, cursor} = await this.fetchSkeleton(request)
    const uris = places.map(({post}) => post)
    const feed = await readPosts(readerAgent(this.options.agent), uris)
    // If none of the named posts can be read, the cursor is dropped as well, so the feed ends.
    return {feed, cursor: feed.length ? cursor : undefined}
  }

  async peekLatest(): Promise<FeedItem> {
    const [newest] = (await this.fetch({limit: 1})).feed
    if (!newest) throw new Error('Interest feed is empty')
    return newest
  }

  private async fetchSkeleton({cursor, limit}: FeedRequest): Promise<Skeleton> {
    // Without keywords the interest stands in: 'food' alone sends ['food']. An empty array is sent
    // as it is.
    const {agent, dids, interest, keywords = [interest], requesterDid = agent.did} = this.options
    const path = '/xrpc/app.mirvak.feed.getInterestFeedSkeleton'
    const read = async (response: Response) => {
      if (response.ok) return readSkeleton(await response.json())
      // A body can be read only once, so its text serves both the check below and the message.
      const text = await response.text().catch(() => '')
      const {status} = response
      if (!isRecord(jsonOf(text)) && needsOwnForm(status)) throw noReply()
      throw new MirvakApiError(`Interest skeleton fetch failed: ${status} ${text}`, status)
    }
    return fetchWithin(MIRVAK_API_URL + path, read, {
      method: 'POST',
      headers: {'Content-Type': 'application/json'},
      body: JSON.stringify({dids, interest, keywords, cursor, limit, requesterDid}),
    })
  }
}
