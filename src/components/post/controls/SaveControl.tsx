/*
 * Saves a post or removes it from the saved ones, depending on what its shadow says now. A press
 * goes through the sign-in check first, then to the bookmark mutation, and a failure ends in a
 * toast.
 */
import {useLingui} from '@lingui/react/macro'
import type {StyleProp, ViewStyle} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {useHaptics} from '@/components/controls/useHaptics'
import {Bookmark} from '@/components/icons/Bookmark'
import {MirvakSavedGlyph} from '@/components/icons/MirvakSavedGlyph'
import * as Toast from '@/components/Toast'
import {useTheme} from '@/components/theme'
import type {Shadow} from '@/state/cache/shadowed'
import {useBookmarkMutation} from '@/state/queries/bookmarks/mutation'
import {useRequireAuth} from '@/state/session'
import {noteTaste} from '@/state/shell/taste'
import {NARROW_HITSLOP, PostControlButton, PostControlButtonIcon} from './PostControlButton'

interface Props {
  post: Shadow<PostView>
  big?: boolean
  style?: StyleProp<ViewStyle>
}

export function SaveControl({post, big, style}: Props) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const requireAuth = useRequireAuth()
  const playHaptic = useHaptics()
  const {mutateAsync: write} = useBookmarkMutation()
  // A post without viewer state counts as not saved.
  const isSaved = Boolean(post.viewer?.bookmarked)
  // Chosen by the state before the press, so the message names the action that was tried.
  const failed = isSaved
    ? t`The post could not be removed from saved`
    : t`The post could not be saved`
  const press = () => {
    playHaptic('Light')
    // Noted for saving only, and without waiting for the answer to the write.
    if (!isSaved) noteTaste(post, 'saved')
    // Removing needs no more than the uri, while saving hands over the whole post. The catch
    // settles the promise, so the caller sees no rejection.
    return write(isSaved ? {action: 'delete', uri: post.uri} : {action: 'create', post}).catch(
      error => Toast.showError(error, failed),
    )
  }
  return (
    <PostControlButton
      testID="postBookmarkBtn"
      big={big}
      hitSlop={NARROW_HITSLOP}
      style={style}
      active={isSaved}
      accessibilityLabel={isSaved ? t`Remove from saved` : t`Save`}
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
