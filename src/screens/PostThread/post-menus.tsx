/*
 * Turns a post and its record into the data that the post menu takes, and draws that menu in two
 * forms. Both components call useMenuOf first and draw nothing when it gives nothing, so a deleted
 * post loses its button and its long-press menu alike.
 */
import {View} from 'react-native'
import type {Post, PostView, Threadgate} from '@/atproto/lexicon/feed'
import {RichText} from '@/atproto/rich-text/rich-text'
import type {DialogControl} from '@/components/Dialog'
import * as Menu from '@/components/Menu'
import {PostMenuButton, type PostMenuRecord} from '@/components/post/controls/PostMenuButton'
import {PostMenuItems} from '@/components/post/menu/PostMenuItems'
import {atoms as a} from '@/components/theme'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'

interface Props {
  post: PostView
  record: Post
  threadgateRecord?: Threadgate
}

/** What the menus of the thread's main post know of it; nothing once it is deleted. */
function useMenuOf({post, record, threadgateRecord}: Props) {
  const shadowed = usePostShadow(post)
  // The shadow wins over the post that came in as a prop: a post marked as deleted there has no
  // menu even while the thread still holds it.
  if (shadowed === POST_TOMBSTONE) return
  return {
    post: shadowed,
    record,
    richText: new RichText({text: record.text, facets: record.facets}),
    timestamp: shadowed.indexedAt,
    threadgateRecord,
    logContext: 'PostThreadItem',
  } satisfies Partial<PostMenuRecord>
}

export function ThreadHeaderActions({glass, ...props}: Props & {glass?: boolean}) {
  const menu = useMenuOf(props)
  return (
    menu && (
      <View style={a.flex_row}>
        <PostMenuButton testID="postDropdownBtn" glass={glass} {...menu} />
      </View>
    )
  )
}

interface LightboxPostMenuProps extends Props {
  control: DialogControl
  /**
   * Until this is true the menu's root is there for the control, but without its items; they stay
   * from then on.
   */
  hasBeenOpen: boolean
}

/** The same menu, for a long press on the post. Its items come with the first press. */
export function LightboxPostMenu({control, hasBeenOpen, ...props}: LightboxPostMenuProps) {
  const menu = useMenuOf(props)
  return (
    menu && (
      <Menu.Root control={control}>
        {hasBeenOpen && <PostMenuItems testID="longPressPostMenu" {...menu} />}
      </Menu.Root>
    )
  )
}
