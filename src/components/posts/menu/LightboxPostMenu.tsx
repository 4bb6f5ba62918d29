import type {Post, PostView, Threadgate} from '@/atproto/lexicon/feed'
import type {DialogControl} from '@/components/Dialog'
import * as Menu from '@/components/Menu'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import {readableText} from '@/state/composer/sound-notice'
import type {PostMenuRecord} from '@/state/posts/island-bus'
import {PostMenuItems} from './PostMenuItems'

interface MenuOf {
  post: PostView
  record: Post
  threadgateRecord?: Threadgate
}

/** What the menu of a post in a thread knows of it; nothing once the post is deleted. */
export function useMenuOf({post, record, threadgateRecord}: MenuOf, logContext = 'PostThreadItem') {
  const shadowed = usePostShadow(post)
  if (shadowed === POST_TOMBSTONE) return
  return {
    post: shadowed,
    record,
    richText: readableText(record),
    timestamp: shadowed.indexedAt,
    threadgateRecord,
    logContext,
  } satisfies Partial<PostMenuRecord>
}

interface Props extends MenuOf {
  control: DialogControl
  hasBeenOpen: boolean
  logContext?: string
}

/**
 * A post's menu in a sheet of its own: for a long press, and where the spine's island would close what the
 * post stands in. Its items come with the first press.
 */
export function LightboxPostMenu({control, hasBeenOpen, logContext, ...props}: Props) {
  const menu = useMenuOf(props, logContext)
  return (
    menu && (
      <Menu.Root control={control}>
        {hasBeenOpen && <PostMenuItems testID="longPressPostMenu" {...menu} />}
      </Menu.Root>
    )
  )
}
