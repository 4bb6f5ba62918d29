/*
 * Turns one button into like or unlike, depending on what the post shows now, with its label, its
 * haptic and its error message. Only a new like is also reported to the feed, the progress guide
 * and the reader's taste.
 */
import {useLingui} from '@lingui/react/macro'
import type {PostView} from '@/atproto/lexicon/feed'
import type {Shadow} from '@/state/cache/shadowed'
import {useFeedFeedbackContext} from '@/state/feeds/feed-feedback/feed-feedback'
import {ProgressGuideAction, useProgressGuideControls} from '@/state/feeds/progress-guide'
import {type ServedAs, useReport} from '@/state/feeds/useReport'
import {usePostLikeMutationQueue} from '@/state/posts/queries/like'
import {useHaptics} from '@/state/preferences/useHaptics'
import {noteTaste} from '@/state/shell/taste'
import * as Toast from '@/state/shell/toasts'

/** Likes a post that fills the screen, or takes the like back. */
export function useLikePress(post: Shadow<PostView>, served: Omit<ServedAs, 'uri'> = {}) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const {feedDescriptor} = useFeedFeedbackContext()
  const {captureAction} = useProgressGuideControls()
  const report = useReport({uri: post.uri, ...served})
  const [like, unlike] = usePostLikeMutationQueue(post, undefined, feedDescriptor, 'ImmersiveVideo')
  // A like still under way, shown as "pending", counts too, so a second press takes it back.
  const isLiked = Boolean(post.viewer?.like)
  const failed = isLiked ? t`Your like could not be removed` : t`The post could not be liked`
  const press = () => {
    playHaptic('Light')
    // These run at the press, before the outcome of the request is known.
    if (!isLiked) {
      report('interactionLike')
      captureAction(ProgressGuideAction.Like)
      noteTaste(post, 'liked')
    }
    // The error ends in a toast, so a caller need not catch it.
    return (isLiked ? unlike() : like()).catch(error => Toast.showError(error, failed))
  }
  return {isLiked, label: isLiked ? t`Unlike` : t`Like`, press}
}
