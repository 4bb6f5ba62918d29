/*
 * Draws the row above the thread: the back button, then the author or a title, then the post's
 * menu. All but the back button depend on the anchor, so one can leave while the thread is still
 * loading or has failed. A post that is itself a reply gets the title "Thread" in place of its
 * author.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {Post, Threadgate} from '@/atproto/lexicon/feed'
import {useRow} from '@/components/kit/row'
import * as Layout from '@/components/Layout'
import {THREAD_HEAD_ROW} from '@/components/posts/thread/layout'
import {atoms as a, useTheme} from '@/components/theme'
import type {ThreadPostItem} from '@/state/posts/queries/thread/types'
import {AuthorHead} from './anchor/AuthorHead'
import {isThreadRoot} from './anchor/ThreadItemAnchor'
import {ThreadHeaderActions} from './ThreadHeaderActions'

interface Props {
  anchor?: ThreadPostItem
  threadgateRecord?: Threadgate
  /**
   * Added above the row and not within it, so the whole header is topInset + THREAD_HEAD_ROW high.
   * PostThread counts on that sum for where a photo lands.
   */
  topInset: number
  onBack: () => void
}

const AVATAR = 36

/** The post that begins a thread has its author up here, where they stay while one reads on. */
export function ThreadHeader({anchor, threadgateRecord, topInset, onBack}: Props) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const row = useRow()
  const post = anchor?.value.post
  return (
    <View style={[a.z_10, bg, {paddingTop: topInset}]}>
      <View style={[row, a.align_center, a.gap_xs, a.px_lg, {height: THREAD_HEAD_ROW}]}>
        <Layout.Header.BackButton
          onPress={event => {
            // The press's default action is cancelled, and leaving is left to onBack, which
            // PostThread fills with the photo arrival's own way out.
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
