/*
 * Keeps three islands mounted and lets the one current summons decide which of them has something
 * to show. The summons comes from a shared bus, and closing clears it there, whichever island was
 * open. An island whose kind does not match gets null.
 */
import {useLingui} from '@lingui/react/macro'
import {useWindowDimensions} from 'react-native'
import {Island} from '@/components/island/Island'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {closeSpineComments, useSpineComments} from '@/state/shell/spine/island-bus'
import {CommentsIslandContent} from './CommentsIslandContent'
import {SpinePostMenuIsland} from './SpinePostMenuIsland'
import {SpineShareIsland} from './SpineShareIsland'
import type {PostSummons} from './summons'

/** A post's menu, its ways to be shared and its comments, each in an island that grows out of the bar. */
export function PostIslands() {
  const {t} = useLingui()
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  // A summons for comments carries no kind, so the last island takes whatever has none. A new sort
  // of summons needs a kind of its own, or it would open as comments.
  const summons = useSpineComments() as PostSummons | null
  const onClose = closeSpineComments
  // Six tenths of the window: 480 points of 800.
  const contentHeight = Math.round(window.height * 0.6)
  // The second height leaves out the safe areas: 800 with insets of 50 and 30 gives 720.
  const expandedHeight = window.height - insets.top - insets.bottom
  return (
    <>
      <Island
        of={summons?.kind === 'post-menu' ? summons : null}
        name="post menu"
        label={t`Post options`}
        testID="postMenuIsland"
        onClose={onClose}
      >
        {({post, menu}, close) => <SpinePostMenuIsland post={post} menu={menu} onClose={close} />}
      </Island>
      <Island
        of={summons?.kind === 'share' ? summons : null}
        name="share"
        label={t`Share`}
        testID="shareIsland"
        onClose={onClose}
      >
        {({post, richText}, close) => (
          <SpineShareIsland post={post} richText={richText} onClose={close} />
        )}
      </Island>
      <Island
        of={summons && !summons.kind ? summons : null}
        name="comments"
        label={t`Comments`}
        testID="commentsIsland"
        onClose={onClose}
        height={contentHeight}
        fullHeight={expandedHeight}
      >
        {({postUri, post, autoFocusComposer}) => (
          <CommentsIslandContent
            {...{postUri, post, autoFocusComposer, contentHeight, expandedHeight}}
          />
        )}
      </Island>
    </>
  )
}
