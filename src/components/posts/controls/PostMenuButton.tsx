import {useLingui} from '@lingui/react/macro'
import {memo} from 'react'
import {GlassCircle} from '@/components/glass/buttons'
import {DotGrid_Stroke2_Corner0_Rounded as DotGrid} from '@/components/icons/DotGrid'
import {useTheme} from '@/components/theme'
import {useFeedFeedbackContext} from '@/state/feeds/feed-feedback/feed-feedback'
import {openSpinePostMenu, type PostMenuRecord} from '@/state/posts/island-bus'
import {usePostThreadContext} from '@/state/posts/queries/thread/context'
import {PostControlButton, PostControlButtonIcon} from './PostControlButton'

/** Opens a post's menu in the spine's island. */
export const PostMenuButton = memo(function PostMenuButton({
  glass = false,
  ...menu
}: PostMenuRecord & {glass?: boolean}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const feedback = useFeedFeedbackContext()
  const thread = usePostThreadContext()
  const label = t`Post options`
  const open = () => openSpinePostMenu({post: menu.post, menu, feedback, thread})
  if (glass) {
    return (
      <GlassCircle label={label} testID={menu.testID} onPress={open}>
        <DotGrid width={20} style={atoms.text} />
      </GlassCircle>
    )
  }
  return (
    <PostControlButton testID={menu.testID} accessibilityLabel={label} onPress={open}>
      <PostControlButtonIcon icon={DotGrid} />
    </PostControlButton>
  )
})
