import type {PostView} from '@/atproto/lexicon/feed'
import type {RichText} from '@/atproto/rich-text/rich-text'
import type {PostMenuRecord} from '@/components/post/controls/PostMenuButton'

/** What the three islands of a post are opened with, over the bus that carries them all. */
export interface PostMenuSummons {
  kind: 'post-menu'
  post: PostMenuRecord['post']
  /** Whoever has no more to tell than the post leaves it out. */
  menu?: PostMenuRecord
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
}

export type PostSummons = PostMenuSummons | ShareSummons | CommentsSummons
