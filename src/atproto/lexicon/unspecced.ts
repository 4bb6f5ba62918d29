import type {ProfileView, ProfileViewBasic} from './actor'
import type {BlockedAuthor, GeneratorView, PostView} from './feed'
import type {StarterPackView} from './graph'
import type {Nothing, Paging, Query} from './method'

export interface ThreadItemPost {
  $type: 'app.zudi.unspecced.defs#threadItemPost'
  post: PostView
  /** There are parents above this one that the answer does not hold. */
  moreParents: boolean
  /** How many replies of this post the answer does not hold. */
  moreReplies: number
  /** The post belongs to an unbroken run by the thread's first author. */
  opThread: boolean
  hiddenByThreadgate: boolean
  mutedByViewer: boolean
}

export interface ThreadItemNoUnauthenticated {
  $type: 'app.zudi.unspecced.defs#threadItemNoUnauthenticated'
}

export interface ThreadItemNotFound {
  $type: 'app.zudi.unspecced.defs#threadItemNotFound'
}

export interface ThreadItemBlocked {
  $type: 'app.zudi.unspecced.defs#threadItemBlocked'
  author: BlockedAuthor
}

/** A post of a flat thread: depth 0 is the anchor, its parents are below 0, its replies above. */
export interface ThreadItem {
  $type?: 'app.zudi.unspecced.getPostThreadV2#threadItem'
  uri: string
  depth: number
  value: ThreadItemPost | ThreadItemNoUnauthenticated | ThreadItemNotFound | ThreadItemBlocked
}

export interface OtherThreadItem {
  $type?: 'app.zudi.unspecced.getPostThreadOtherV2#threadItem'
  uri: string
  depth: number
  value: ThreadItemPost
}

export interface TrendView {
  $type?: 'app.zudi.unspecced.defs#trendView'
  topic: string
  displayName: string
  link: string
  startedAt: string
  postCount: number
  status?: 'hot' | (string & {})
  category?: string
  actors: ProfileViewBasic[]
}

export interface UnspeccedTypes {
  'app.zudi.unspecced.defs#threadItemPost': ThreadItemPost
  'app.zudi.unspecced.defs#threadItemNoUnauthenticated': ThreadItemNoUnauthenticated
  'app.zudi.unspecced.defs#threadItemNotFound': ThreadItemNotFound
  'app.zudi.unspecced.defs#threadItemBlocked': ThreadItemBlocked
  'app.zudi.unspecced.getPostThreadV2#threadItem': ThreadItem
}

export interface UnspeccedMethods {
  'app.zudi.unspecced.getPostThreadV2': Query<
    {
      anchor: string
      above?: boolean
      below?: number
      branchingFactor?: number
      sort?: 'newest' | 'oldest' | 'top' | (string & {})
      prioritizeFollowedUsers?: boolean
    },
    {
      thread: ThreadItem[]
      threadgate?: PostView['threadgate']
      /** More replies can be had from the call for the others. */
      hasOtherReplies: boolean
    }
  >
  'app.zudi.unspecced.getPostThreadOtherV2': Query<{anchor: string}, {thread: OtherThreadItem[]}>
  'app.zudi.unspecced.getConfig': Query<
    Nothing,
    {checkEmailConfirmed?: boolean; liveNow?: {did: string; domains: string[]}[]}
  >
  'app.zudi.unspecced.getPopularFeedGenerators': Query<
    {query?: string} & Paging,
    {cursor?: string; feeds: GeneratorView[]}
  >
  'app.zudi.unspecced.getSuggestedFeeds': Query<{limit?: number}, {feeds: GeneratorView[]}>
  'app.zudi.unspecced.getSuggestedStarterPacks': Query<
    {limit?: number},
    {starterPacks: StarterPackView[]}
  >
  'app.zudi.unspecced.getSuggestedUsers': Query<
    {category?: string; limit?: number},
    {actors: ProfileView[]; recId?: string}
  >
  'app.zudi.unspecced.getTrends': Query<{limit?: number}, {trends: TrendView[]}>
}
