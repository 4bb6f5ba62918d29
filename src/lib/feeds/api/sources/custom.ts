/*
 * Reads pages of a feed generator, through the agent for a signed-in reader and straight from the
 * public service for a guest. CustomFeedAPI chooses between the two by whether the agent has a
 * DID, then cuts the page and settles its cursor. The mixed timeline calls readCustomFeed directly
 * and so gets the cursor as the feed sent it.
 */
import type {Agent} from '@/atproto/agent'
import {acceptLabelersHeader} from '@/atproto/labelers'
import {readAnswer} from '@/atproto/lexicon/answers'
import {PUBLIC_APPVIEW} from '@/atproto/services'
import {fetchWithin} from '@/base/fetch-within'
import {withForeignBlobsFixed} from '@/lib/api/mirvak/blobHosts'
import {withQuery} from '@/lib/api/mirvak/client'
import {acceptLanguage, feedReader} from '../reader'
import {createZudiTopicsHeader, isRizazadOwnedFeed} from '../topics'
import {
  type FeedAPI,
  type FeedAPIResponse,
  type FeedItem,
  type FeedRequest,
  noPosts,
} from '../types'

interface CustomFeedOptions {
  agent: Agent
  feedParams: {feed: string}
  userInterests?: string
}

/** One page of a feed generator, for a signed-in reader. At most `limit` items, whatever it sends. */
export async function readCustomFeed(
  {agent, feedParams: {feed}, userInterests}: CustomFeedOptions,
  {cursor, limit}: FeedRequest,
): Promise<FeedAPIResponse> {
  // The reader's interests go along only to feeds that pass this check; other feeds are sent the
  // languages alone.
  const topics = isRizazadOwnedFeed(feed) ? createZudiTopicsHeader(userInterests) : {}
  const headers = {...acceptLanguage(), ...topics}
  const {data} = await agent.call('app.zudi.feed.getFeed', {feed, cursor, limit}, {headers})
  return {...data, feed: data.feed.slice(0, limit)}
}

export class CustomFeedAPI implements FeedAPI {
  constructor(private readonly options: CustomFeedOptions) {}

  async fetch(request: FeedRequest): Promise<FeedAPIResponse> {
    const page = this.options.agent.did
      ? await readCustomFeed(this.options, request)
      : await this.readAsGuest(request)
    // A guest's page has not been cut yet, unlike the one from readCustomFeed.
    const feed = page.feed.slice(0, request.limit)
    // An empty page loses its cursor, so a feed that keeps sending cursors without posts still
    // comes to an end.
    return {feed, cursor: feed.length ? page.cursor : undefined}
  }

  async peekLatest(): Promise<FeedItem | undefined> {
    const {agent, feedParams} = this.options
    const params = {...feedParams, limit: 1}
    const {data} = await agent.call('app.zudi.feed.getFeed', params, {headers: acceptLanguage()})
    return data.feed[0]
  }

  /** A feed that has nothing in the reader's language is shown in any. */
  private async readAsGuest(request: FeedRequest): Promise<FeedAPIResponse> {
    // The second round runs only if the first was refused, could not be read or held no posts.
    for (const lang of [feedReader().appLanguage(), '']) {
      // The request's cursor and limit go into the address beside the feed and the language.
      const query = {...this.options.feedParams, ...request, lang}
      const response = await fetchWithin(
        PUBLIC_APPVIEW.replace(/\/+$/, '') + withQuery('/xrpc/app.zudi.feed.getFeed', query),
        withForeignBlobsFixed,
        {
          headers: {'Accept-Language': lang, 'atproto-accept-labelers': acceptLabelersHeader()},
        },
      )
      // A refusal moves on to the next round, and after the last one looks like an empty feed. An
      // error thrown by the fetch itself ends the loop and reaches the caller.
      if (!response.ok) continue
      const answer = await response.json()
      const page = readAnswer('app.zudi.feed.getFeed', answer)
      if (page?.feed.length) return page
    }
    return noPosts()
  }
}
