import {CommentsContent} from '@/components/comments/CommentsContent'
import {useIslandExpand} from '@/components/island/grow'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import type {CommentsSummons} from './summons'

interface Props extends Omit<CommentsSummons, 'kind'> {
  contentHeight: number
  /** Where the island has a second height. */
  expandedHeight?: number
}

/** Scrolled further than this, the comments take the island's second height. */
const GROW_AT = 24

/** A post's comments. Reading on makes the island grow. */
export function CommentsIslandContent({contentHeight, expandedHeight, ...comments}: Props) {
  const {expanded, expand} = useIslandExpand()
  const {height: keyboardHeight} = useReanimatedKeyboardAnimation()
  return (
    <CommentsContent
      {...comments}
      isFullScreen
      contentHeight={(expanded && expandedHeight) || contentHeight}
      keyboardHeight={keyboardHeight}
      onDisableDrag={() => {}}
      onScroll={({nativeEvent}) => {
        if (!expanded && expandedHeight && nativeEvent.contentOffset.y > GROW_AT) expand()
      }}
    />
  )
}
