import type {Agent} from '@/atproto/agent'
import {type FeedDescriptor, parseFeed} from '@/lib/feeds/api/descriptor'
import {interestKeywords} from '@/lib/feeds/api/interest-keywords'
import {MergeFeedAPI} from '@/lib/feeds/api/merge'
import {AuthorFeedAPI} from '@/lib/feeds/api/sources/author'
import {CustomFeedAPI} from '@/lib/feeds/api/sources/custom'
import {DemoFeedAPI} from '@/lib/feeds/api/sources/demo'
import {DramaFeedAPI} from '@/lib/feeds/api/sources/drama'
import {FollowingFeedAPI} from '@/lib/feeds/api/sources/following'
import {HomeFeedAPI} from '@/lib/feeds/api/sources/home'
import {InterestFeedAPI} from '@/lib/feeds/api/sources/interest'
import {LikesFeedAPI} from '@/lib/feeds/api/sources/likes'
import {ListFeedAPI} from '@/lib/feeds/api/sources/list'
import {isMirvakFeed, MirvakFeedAPI} from '@/lib/feeds/api/sources/mirvak'
import {PostListFeedAPI} from '@/lib/feeds/api/sources/post-list'
import {SuggestedFeedAPI} from '@/lib/feeds/api/sources/suggested'
import type {TunerFn} from '@/lib/feeds/api/tuner/tuner'
import type {FeedAPI} from '@/lib/feeds/api/types'
import type {FeedParams} from './types'

interface FeedRequirements {
  feedDesc: FeedDescriptor
  feedParams: FeedParams
  feedTuners: readonly TunerFn[]
  userInterests?: string
  agent: Agent
  enableFollowingToDiscoverFallback?: boolean
  requesterDid?: string
}

/** The source that a descriptor names. */
export function createApi(requirements: FeedRequirements): FeedAPI {
  const {feedDesc, feedParams, feedTuners, userInterests, agent, requesterDid} = requirements
  const {kind, subject, filter = ''} = parseFeed(feedDesc)
  switch (kind) {
    case 'following': {
      if (feedParams.mergeFeedEnabled) {
        return new MergeFeedAPI({agent, feedParams, feedTuners, userInterests})
      }
      const {enableFollowingToDiscoverFallback: goesOn} = requirements
      return goesOn ? new HomeFeedAPI({agent}) : new FollowingFeedAPI({agent})
    }
    case 'author':
      return new AuthorFeedAPI({agent, feedParams: {actor: subject, filter}})
    case 'likes':
      return new LikesFeedAPI({agent, feedParams: {actor: subject}})
    case 'feedgen': {
      if (!isMirvakFeed(subject)) {
        return new CustomFeedAPI({agent, feedParams: {feed: subject}, userInterests})
      }
      const Source = filter === 'suggested' ? SuggestedFeedAPI : MirvakFeedAPI
      return new Source({agent, feedUri: subject, requesterDid})
    }
    case 'list':
      return new ListFeedAPI({agent, feedParams: {list: subject}})
    case 'drama':
    case 'playlist':
      return new DramaFeedAPI({agent, did: subject, id: filter})
    case 'interest':
      return new InterestFeedAPI({
        agent,
        dids: feedParams.interestDids ?? [],
        interest: subject || 'unknown',
        keywords: Object.hasOwn(interestKeywords, subject) ? interestKeywords[subject] : [subject],
        requesterDid,
      })
    case 'demo':
      return new DemoFeedAPI()
    case 'posts':
      return new PostListFeedAPI({agent, feedParams: {uris: subject.split(',')}})
  }
}
