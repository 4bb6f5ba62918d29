/*
 * Draws the bar above a thread: the way back, then the author or a title, then the post's menu.
 * The anchor post decides what is shown, and while there is none only the back button and an empty
 * title appear. The menu is a component of its own, which follows the post's local shadow and can
 * be used apart from the bar.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {Post, PostView, Threadgate} from '@/atproto/lexicon/feed'
import {RichText} from '@/atproto/rich-text/rich-text'
import {useKitRTL} from '@/components/kit/direction'
import * as Layout from '@/components/Layout'
import {PostMenuButton} from '@/components/post/controls/PostMenuButton'
import {atoms as a, useTheme} from '@/components/theme'
import {THREAD_HEAD_ROW} from '@/components/thread/layout'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import type {ThreadPostItem} from '@/state/queries/usePostThread/types'
import {AuthorHead} from './AuthorHead'
import {isThreadRoot} from './ThreadItemAnchor'

interface Props {
  anchor?: ThreadPostItem
  threadgateRecord?: Threadgate
  topInset: number
  onBack: () => void
}

const AVATAR = 36

/** The post that begins a thread has its author up here, where they stay while one reads on. */
export function ThreadHeader({anchor, threadgateRecord, topInset, onBack}: Props) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  // The order is turned by hand for right-to-left, so that the back button stays on the leading
  // side.
  const row = useKitRTL() ? a.flex_row_reverse : a.flex_row
  // Undefined until the anchor has loaded. The title text checks it too, so "Thread" does not
  // flash up before it is known whether the author belongs there.
  const post = anchor?.value.post
  return (
    <View style={[a.z_10, bg, {paddingTop: topInset}]}>
      <View style={[row, a.align_center, a.gap_xs, a.px_lg, {height: THREAD_HEAD_ROW}]}>
        <Layout.Header.BackButton
          onPress={event => {
            // Cancels the event's default so that onBack decides where the way back leads.
            event.preventDefault()
            onBack()
          }}
        />
        {post && isThreadRoot(post) ? (
          <AuthorHead post={post} moderation={anchor.moderation} avatarSize={AVATAR} />
        ) : (
          <Layout.Header.Content>
            <Layout.Header.TitleText>{post && t`Thread`}</Layout.Header.TitleText>
          </Layout.Header.Content>
        )}
        {post && (
          <ThreadHeaderActions
            post={post}
            record={post.record as Post}
            threadgateRecord={threadgateRecord}
          />
        )}
      </View>
    </View>
  )
}

interface ActionsProps {
  post: PostView
  /**
   * The post's record, already cast to its type by the caller; the text and facets for the menu
   * are read from it.
   */
  record: Post
  threadgateRecord?: Threadgate
  glass?: boolean
}

export function ThreadHeaderActions({post, record, threadgateRecord, glass}: ActionsProps) {
  // The shadow lays local changes over the post, so the menu acts on its present state, not on the
  // one first loaded.
  const shadowed = usePostShadow(post)
  // A post deleted meanwhile has no menu, though the rest of the bar remains.
  if (shadowed === POST_TOMBSTONE) return null
  return (
    <View style={a.flex_row}>
      <PostMenuButton
        testID="postDropdownBtn"
        post={shadowed}
        record={record}
        richText={new RichText({text: record.text, facets: record.facets})}
        timestamp={shadowed.indexedAt}
        threadgateRecord={threadgateRecord}
        logContext="PostThreadItem"
        glass={glass}
      />
    </View>
  )
}
