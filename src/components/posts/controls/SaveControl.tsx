import type {StyleProp, ViewStyle} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {Bookmark} from '@/components/icons/Bookmark'
import {MirvakSavedGlyph} from '@/components/icons/MirvakSavedGlyph'
import {useTheme} from '@/components/theme'
import type {Shadow} from '@/state/cache/shadowed'
import {useSavePress} from '@/state/posts/useSavePress'
import {useRequireAuth} from '@/state/session'
import {NARROW_HITSLOP, PostControlButton, PostControlButtonIcon} from './PostControlButton'

interface Props {
  post: Shadow<PostView>
  big?: boolean
  style?: StyleProp<ViewStyle>
}

export function SaveControl({post, big, style}: Props) {
  const {palette} = useTheme()
  const requireAuth = useRequireAuth()
  const {isSaved, label, press} = useSavePress(post)
  return (
    <PostControlButton
      testID="postBookmarkBtn"
      big={big}
      hitSlop={NARROW_HITSLOP}
      style={style}
      active={isSaved}
      accessibilityLabel={label}
      onPress={() => requireAuth(press)}
    >
      {isSaved ? (
        <MirvakSavedGlyph size={big ? 24 : 20} color={palette.primary_500} />
      ) : (
        <PostControlButtonIcon icon={Bookmark} />
      )}
    </PostControlButton>
  )
}
