/*
 * Pages through the posts of one list, whose address is fixed when the object is made. The
 * request's cursor and limit go along with it, and the answer comes back unchanged.
 */
import type {Agent} from '@/atproto/agent'
import type {FeedAPI, FeedAPIResponse, FeedItem, FeedRequest} from '../types'

export class ListFeedAPI implements FeedAPI {
  private readonly agent: Agent
  private readonly list: string

  constructor({agent, feedParams}: {agent: Agent; feedParams: {list: string}}) {
    this.agent = agent
    this.list = feedParams.list
  }

  async fetch(request: FeedRequest): Promise<FeedAPIResponse> {
    const {list} = this
    return (await this.agent.call('app.zudi.feed.getListFeed', {list, ...request})).data
  }

  async peekLatest(): Promise<FeedItem | undefined> {
    return (await this.fetch({limit: 1})).feed[0]
  }
}
