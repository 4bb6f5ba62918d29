import {useLingui} from '@lingui/react/macro'
import {useWindowDimensions} from 'react-native'
import {Island} from '@/components/island/Island'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {closeSpineComments, useSpineComments} from '@/state/posts/island-bus'
import {CommentsIslandContent} from './CommentsIslandContent'
import {WithFeedFeedback} from './WithFeedFeedback'

/** The comments of a post, over whatever shows it. */
export function CommentsIsland() {
  const {t} = useLingui()
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const summons = useSpineComments()
  const contentHeight = Math.round(window.height * 0.6)
  const expandedHeight = window.height - insets.top - insets.bottom
  return (
    <Island
      of={summons && !summons.kind ? summons : null}
      name="comments"
      label={t`Comments`}
      testID="commentsIsland"
      onClose={closeSpineComments}
      height={contentHeight}
      fullHeight={expandedHeight}
    >
      {({postUri, post, autoFocusComposer, feedback}) => (
        <WithFeedFeedback feedback={feedback}>
          <CommentsIslandContent
            postUri={postUri}
            post={post}
            autoFocusComposer={autoFocusComposer}
            contentHeight={contentHeight}
            expandedHeight={expandedHeight}
          />
        </WithFeedFeedback>
      )}
    </Island>
  )
}
