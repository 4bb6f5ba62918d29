/*
 * Turns a feed descriptor, a text whose parts are split by "|", into the object that loads the
 * posts of that feed. Loading the module also hands the feed reader its languages, public agent
 * and taste texts, so these are in place before `createApi` can run. The home timeline is settled
 * first, by the feed parameters and the fallback flag. Every other descriptor goes by its first
 * part, and an unknown kind ends at the following feed.
 */
import type {Agent} from '@/atproto/agent'
import {interestKeywords} from '@/lib/api/feed/interest-keywords'
import {MergeFeedAPI} from '@/lib/api/feed/merge'
import {setFeedReader} from '@/lib/api/feed/reader'
import {AuthorFeedAPI} from '@/lib/api/feed/sources/author'
import {CustomFeedAPI} from '@/lib/api/feed/sources/custom'
import {DemoFeedAPI} from '@/lib/api/feed/sources/demo'
import {DramaFeedAPI} from '@/lib/api/feed/sources/drama'
import {FollowingFeedAPI} from '@/lib/api/feed/sources/following'
import {HomeFeedAPI} from '@/lib/api/feed/sources/home'
import {InterestFeedAPI} from '@/lib/api/feed/sources/interest'
import {LikesFeedAPI} from '@/lib/api/feed/sources/likes'
import {ListFeedAPI} from '@/lib/api/feed/sources/list'
import {isMirvakFeed, MirvakFeedAPI} from '@/lib/api/feed/sources/mirvak'
import {PostListFeedAPI} from '@/lib/api/feed/sources/post-list'
import {SuggestedFeedAPI} from '@/lib/api/feed/sources/suggested'
import type {TunerFn} from '@/lib/api/feed/tuner/tuner'
import type {FeedAPI} from '@/lib/api/feed/types'
import {remapRizazadFeed} from '@/lib/constants'
import {getAppLanguageAsContentLanguage, getContentLanguages} from '@/state/preferences/languages'
import {getSharedPublicAgent} from '@/state/session/agent/agent'
import {tasteTexts} from '@/state/shell/taste'
import type {FeedDescriptor, FeedParams} from './types'

setFeedReader({
  contentLanguages: getContentLanguages,
  appLanguage: getAppLanguageAsContentLanguage,
  publicAgent: getSharedPublicAgent,
  tasteTexts,
})

interface FeedRequirements {
  feedDesc: FeedDescriptor
  feedParams: FeedParams
  feedTuners: readonly TunerFn[]
  userInterests?: string
  agent: Agent
  enableFollowingToDiscoverFallback?: boolean
  requesterDid?: string
}

/** The source that a descriptor names. What is no descriptor stands for the home timeline. */
export function createApi(requirements: FeedRequirements): FeedAPI {
  const {feedDesc, feedParams, feedTuners, userInterests, agent, requesterDid} = requirements
  const [kind, field = '', flag] = feedDesc.split('|')
  if (feedDesc === 'following') {
    // Merging wins over the fallback to discover, which is looked at only when merging is off.
    if (feedParams.mergeFeedEnabled) {
      return new MergeFeedAPI({agent, feedParams, feedTuners, userInterests})
    }
    const {enableFollowingToDiscoverFallback: goesOn} = requirements
    return goesOn ? new HomeFeedAPI({agent}) : new FollowingFeedAPI({agent})
  }
  switch (kind) {
    case 'author':
      return new AuthorFeedAPI({agent, feedParams: {actor: field, filter: flag}})
    case 'likes':
      return new LikesFeedAPI({feedParams: {actor: field}})
    case 'feedgen': {
      // The test below judges the address after the remapping, so a remapped feed can change its
      // source here. "open" keeps the address as it was given.
      const feedUri = flag === 'open' ? field : remapRizazadFeed(field)
      if (!isMirvakFeed(feedUri)) {
        return new CustomFeedAPI({agent, feedParams: {feed: feedUri}, userInterests})
      }
      const Source = flag === 'suggested' ? SuggestedFeedAPI : MirvakFeedAPI
      return new Source({agent, feedUri, requesterDid})
    }
    case 'list':
      return new ListFeedAPI({agent, feedParams: {list: field}})
    case 'drama':
    case 'playlist':
      return new DramaFeedAPI({agent, did: field})
    case 'interest':
      // `Object.hasOwn` keeps a field such as "constructor" from finding an inherited member. An
      // interest without a keyword list is searched by its own name.
      return new InterestFeedAPI({
        dids: feedParams.interestDids ?? [],
        interest: field || 'unknown',
        keywords: Object.hasOwn(interestKeywords, field) ? interestKeywords[field] : [field],
        requesterDid,
      })
    case 'demo':
      return new DemoFeedAPI()
    case 'posts':
      return new PostListFeedAPI({feedParams: {uris: field.split(',')}})
    default:
      return new FollowingFeedAPI({agent})
  }
}
