/*
 * Pins a post by rewriting the user's profile, and shows the change through post shadows before
 * the profile is even read. The profile then tells which post was pinned until now, so that its
 * shadow can be cleared as well. After the write, two of the author's feeds are marked as
 * outdated. An error on the way ends in the `catch`, which turns the shadows round again and shows
 * a message, so callers see the mutation succeed either way.
 */
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useMutation, useQueryClient} from '@tanstack/react-query'
import {logger} from '@/logger'
import {updatePostShadow} from '@/state/cache/post-shadow'
import {RQKEY} from '@/state/feeds/queries/keys'
import {useProfileUpdateMutation} from '@/state/people/queries/profile/edit'
import {useAgent} from '@/state/session'
import * as Toast from '@/state/shell/toasts'

interface Change {
  postUri: string
  postCid: string
  action: 'pin' | 'unpin'
}

/** Puts a post at the top of the user's profile, or takes it down. It shows at once, and never fails. */
export function usePinnedPostMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {mutateAsync: updateProfile} = useProfileUpdateMutation()

  return useMutation({
    async mutationFn({postUri, postCid, action}: Change) {
      const pinned = action === 'pin'
      const show = (uri: string, pinned: boolean) => updatePostShadow(queryClient, uri, {pinned})
      // Set only when another post's pin was hidden, so that the `catch` knows whether there is
      // one to bring back.
      let before: string | undefined
      show(postUri, pinned)
      try {
        const {did} = agent
        if (!did) throw new Error('Not signed in')
        const {data: profile} = await agent.getProfile({actor: did})
        const current = profile.pinnedPost?.uri
        // If the post is already the pinned one, clearing `current` would undo the pin that was
        // shown a moment ago.
        if (pinned && current && current !== postUri) {
          before = current
          show(before, false)
        }
        await updateProfile({
          profile,
          updates: ({pinnedPost, ...rest}) => {
            if (pinned) return {...rest, pinnedPost: {uri: postUri, cid: postCid}}
            // Another post may have been pinned elsewhere since.
            return pinnedPost?.uri === postUri ? rest : {...rest, pinnedPost}
          },
          // A pin counts as written when the profile names this post, an unpin when it names
          // another or none.
          checkCommitted: answer =>
            !!answer && (answer.data.pinnedPost?.uri === postUri) === pinned,
        })
        Toast.show(i18n._(pinned ? msg`Pinned to your profile` : msg`Unpinned from your profile`))
        for (const filter of ['posts_and_author_threads', 'posts_with_replies']) {
          void queryClient.invalidateQueries({queryKey: RQKEY(`author|${did}|${filter}`)})
        }
      } catch (error) {
        Toast.show(i18n._(msg`The post could not be pinned`))
        logger.error('Failed to pin post', {message: String(error)})
        show(postUri, !pinned)
        if (before) show(before, true)
      }
    },
  })
}
