import type {PostView} from '@/atproto/lexicon/feed'
import type {RichText} from '@/atproto/rich-text/rich-text'
import type {PostMenuRecord} from '@/components/post/controls/PostMenuButton'
import type {FeedFeedback} from '@/state/feed-feedback/feed-feedback'
import type {PostThreadContextType} from '@/state/queries/usePostThread/context'

/** What the three islands of a post are opened with, over the bus that carries them all. */
export interface PostMenuSummons {
  kind: 'post-menu'
  post: PostMenuRecord['post']
  /** Whoever has no more to tell than the post leaves it out. */
  menu?: PostMenuRecord
  /** Of the feed that the post stands in: its generator hears of what is done here. */
  feedback?: FeedFeedback
  /** The open thread that the post stands in: it shows what is changed here. */
  thread?: PostThreadContextType
}

export interface ShareSummons {
  kind: 'share'
  post: PostView
  richText: RichText
}

export interface CommentsSummons {
  kind?: undefined
  postUri: string
  post: PostView
  autoFocusComposer?: boolean
  feedback?: FeedFeedback
}

export type PostSummons = PostMenuSummons | ShareSummons | CommentsSummons
