/*
 * Hands on the timeline of the agent's service page by page, its cursor unchanged. Looking for the
 * newest post is a function of its own, which needs an agent but no feed object.
 */
import type {Agent} from '@/atproto/agent'
import type {FeedAPI, FeedAPIResponse, FeedItem, FeedRequest} from '../types'

export async function peekTimeline(agent: Agent): Promise<FeedItem | undefined> {
  const {data} = await agent.call('app.zudi.feed.getTimeline', {limit: 1})
  return data.feed[0]
}

export class FollowingFeedAPI implements FeedAPI {
  private readonly agent: Agent

  constructor({agent}: {agent: Agent}) {
    this.agent = agent
  }

  async fetch({cursor, limit}: FeedRequest): Promise<FeedAPIResponse> {
    return (await this.agent.call('app.zudi.feed.getTimeline', {cursor, limit})).data
  }

  peekLatest() {
    return peekTimeline(this.agent)
  }
}
