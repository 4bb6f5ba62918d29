import type {Post, PostView, Threadgate} from '@/atproto/lexicon/feed'
import type {RichText} from '@/atproto/rich-text/rich-text'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {Shadow} from '@/state/cache/shadowed'
import type {FeedFeedback} from '@/state/feeds/feed-feedback/feed-feedback'
import type {PostThreadContextType} from '@/state/posts/queries/thread/context'

/** What a post's menu has to know. */
export interface PostMenuRecord {
  testID: string
  post: Shadow<PostView>
  postFeedContext?: string
  postReqId?: string
  record: Post
  richText: RichText
  timestamp: string
  threadgateRecord?: Threadgate
  onShowLess?: (interaction: {item: string; feedContext: string}) => void
  /** Where the menu was opened, for its metrics. */
  logContext: string
}

/** The islands of a post, each with what it is opened with. */
export interface PostIslands {
  comments: {
    postUri: string
    post: PostView
    autoFocusComposer?: boolean
    /** Of the feed that the post stands in: its generator hears of what is done here. */
    feedback?: FeedFeedback
  }
  share: {
    post: PostView
    richText: RichText
    /** One of the ways to share a post is to quote it. */
    onQuote?: () => void
  }
  'post-menu': {
    post: PostMenuRecord['post']
    /** Whoever has no more to tell than the post leaves it out. */
    menu?: PostMenuRecord
    feedback?: FeedFeedback
    /** The open thread that the post stands in: it shows what is changed here. */
    thread?: PostThreadContextType
  }
}

/** Without a kind, it is the comments. */
export type PostIslandSummons =
  | ({kind?: undefined} & PostIslands['comments'])
  | ({kind: 'share'} & PostIslands['share'])
  | ({kind: 'post-menu'} & PostIslands['post-menu'])

const pending = createStore<PostIslandSummons | null>(null, 'always')

export const openSpineComments = (summons: PostIslands['comments']) => pending.set(summons)
export const openSpineShare = (summons: PostIslands['share']) =>
  pending.set({...summons, kind: 'share'})
export const openSpinePostMenu = (summons: PostIslands['post-menu']) =>
  pending.set({kind: 'post-menu', ...summons})

export function closeSpineComments() {
  if (pending.get()) pending.set(null)
}

export const useSpineComments = () => pending.useValue()

registerAccountReset('post islands', closeSpineComments)
