/*
 * Reports the main post's counts and states to the thread's reply bar, together with the actions
 * behind its buttons, and draws nothing itself but the share dialog. The post is first merged with
 * its local shadow, so a like or a save made elsewhere in the app reaches the bar too. An action
 * changes the post, the changed post renders again, and the effect then hands out fresh values and
 * actions.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {attempt} from '@/base/attempt'
import * as Dialog from '@/components/Dialog'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {SharePostDialog} from '@/components/posts/menu/SharePostDialog'
import * as Toast from '@/components/Toast'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import type {Shadow} from '@/state/cache/shadowed'
import type {ThreadReplyActions, ThreadReplyPost} from '@/state/posts/handoffs/thread-reply'
import {useBookmarkMutation} from '@/state/posts/queries/bookmarks/mutation'
import {usePostLikeMutationQueue} from '@/state/posts/queries/like'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useRequireAuth} from '@/state/session'

type OnFace = (face: ThreadReplyPost, actions: ThreadReplyActions) => void

interface Props {
  post: PostView
  onFace: OnFace
}

/** Tells what the thread's reply bar shows of the main post, and what its buttons do. */
export function ThreadBarPost({post, onFace}: Props) {
  const shadowed = usePostShadow(post)
  // A deleted post ends here, before the hooks in `Face` that need a real one, and nothing is
  // reported for it.
  return shadowed === POST_TOMBSTONE ? null : <Face post={shadowed} onFace={onFace} />
}

function Face({post, onFace}: {post: Shadow<PostView>; onFace: OnFace}) {
  const {t} = useLingui()
  const requireAuth = useRequireAuth()
  const playHaptic = useHaptics()
  const sharing = Dialog.useDialogControl()
  const {mutateAsync: bookmark} = useBookmarkMutation()
  const [queueLike, queueUnlike] = usePostLikeMutationQueue(
    post,
    undefined,
    undefined,
    'PostThreadItem',
  )
  const {uri, viewer, likeCount: likes = 0, replyCount: replies = 0} = post
  const saves = post.bookmarkCount ?? 0
  const liked = Boolean(viewer?.like)
  const saved = Boolean(viewer?.bookmarked)

  const toggleLike = async () => {
    playHaptic('Light')
    await attempt(liked ? queueUnlike : queueLike, Toast.showError)
  }
  const toggleSaved = async () => {
    playHaptic('Light')
    await attempt(async () => {
      // The message stands after the await and inside the same attempt: if the request fails, it
      // is skipped and the error is shown instead.
      await bookmark(saved ? {action: 'delete', uri} : {action: 'create', post})
      if (saved) {
        Toast.show(
          <Toast.Outer>
            <Toast.Icon icon={Trash} />
            <Toast.Text>{t`Removed from saved`}</Toast.Text>
          </Toast.Outer>,
        )
      } else Toast.show(t`Saved`, {type: 'success'})
    }, Toast.showError)
  }

  // The bar is told of what it shows, not of each redraw.
  useEffect(() => {
    // The actions remember `liked` and `saved` from the render that made them. Once a like has
    // landed, `liked` flips, the effect runs again, and the next tap gets the action that takes it
    // back.
    onFace(
      {liked, likes, replies, saved, saves},
      {
        like: () => requireAuth(toggleLike),
        save: () => requireAuth(toggleSaved),
        share: sharing.open,
      },
    )
  }, [liked, saved, likes, replies, saves])
  return <SharePostDialog control={sharing} post={post} />
}
