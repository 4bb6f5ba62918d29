import {useIslandExpand} from '@/components/island/grow'
import {CommentsContent} from '@/components/posts/comments/CommentsContent'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import type {PostIslands} from '@/state/posts/island-bus'

type Comments = PostIslands['comments']

interface Props extends Comments {
  contentHeight: number
  /** Where the island has a second height. */
  expandedHeight?: number
}

/** A post's comments. */
export function CommentsIslandContent({contentHeight, expandedHeight, ...comments}: Props) {
  const {expanded} = useIslandExpand()
  const {height: keyboardHeight} = useReanimatedKeyboardAnimation()
  return (
    <CommentsContent
      {...comments}
      isFullScreen
      contentHeight={(expanded && expandedHeight) || contentHeight}
      keyboardHeight={keyboardHeight}
    />
  )
}
