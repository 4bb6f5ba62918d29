import {useLingui} from '@lingui/react/macro'
import type {PostView} from '@/atproto/lexicon/feed'
import type {Shadow} from '@/state/cache/shadowed'
import {useBookmarkMutation} from '@/state/posts/queries/bookmarks/mutation'
import {useHaptics} from '@/state/preferences/useHaptics'
import {noteTaste} from '@/state/shell/taste'
import * as Toast from '@/state/shell/toasts'

/** Saves a post, or takes it from the saved ones. */
export function useSavePress(post: Shadow<PostView>) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const {mutateAsync: write} = useBookmarkMutation()
  const isSaved = Boolean(post.viewer?.bookmarked)
  const failed = isSaved
    ? t`The post could not be removed from saved`
    : t`The post could not be saved`
  const press = () => {
    playHaptic('Light')
    if (!isSaved) noteTaste(post, 'saved')
    return write(isSaved ? {action: 'delete', uri: post.uri} : {action: 'create', post}).catch(
      error => Toast.showError(error, failed),
    )
  }
  return {isSaved, label: isSaved ? t`Remove from saved` : t`Save`, press}
}
