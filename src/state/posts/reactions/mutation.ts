/*
 * Gives and takes back the reader's emoji on a post, first in the cache and then by request, and
 * moves the post's like along with it. Both mutations are built by `change` and edit the one cache
 * entry of that post. A reader holds one emoji at a time, so a switch is a removal and an
 * addition.
 */
import {t} from '@lingui/core/macro'
import {useMutation, useQueryClient} from '@tanstack/react-query'
import {unwrap} from '@/lib/api/mirvak/client'
import {addPostReaction, type PostReactions, removePostReaction} from '@/lib/posts/api/reactions'
import {heldBy, withoutReaction, withReaction} from '@/lib/posts/reactions'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useAgent} from '@/state/session'
import * as Toast from '@/state/shell/toasts'
import {postReactionsQueryKey} from './query'

/** Ties a reaction to the post's like: who reacts likes the post too. */
interface LikeBridge {
  isLiked: () => boolean
  queueLike: () => Promise<unknown>
  queueUnlike: () => Promise<unknown>
}

type Edit = (record: PostReactions, emoji: string, did: string) => PostReactions

const ignore = () => {}

export function usePostReactionMutation(uri: string, likeBridge?: LikeBridge) {
  const queryClient = useQueryClient()
  const agent = useAgent()
  const playHaptic = useHaptics()
  const key = postReactionsQueryKey(uri)
  const did = agent.did
  // Read at the moment of a press, so that it sees the latest edit and not the one from the last
  // render.
  const cached = () => queryClient.getQueryData<PostReactions>(key)

  /** One request with its edit of the cache, which is taken back when the request fails. */
  const change = (edit: Edit, failed: () => string, send: (emoji: string) => Promise<unknown>) => ({
    async onMutate(emoji: string) {
      // A load still under way could otherwise land after the edit and overwrite it with an older
      // answer.
      await queryClient.cancelQueries({queryKey: key})
      const snapshot = cached()
      // Without a loaded entry there is nothing to edit or to put back.
      if (snapshot && did) queryClient.setQueryData(key, edit(snapshot, emoji, did))
      return {snapshot}
    },
    mutationFn: (emoji: string) => send(emoji),
    onError(error: Error, _emoji: string, before?: {snapshot?: PostReactions}) {
      if (before?.snapshot) queryClient.setQueryData(key, before.snapshot)
      Toast.showError(error, failed())
    },
    // The promise is returned, so the mutation counts as pending until the mounted queries have
    // loaded anew.
    onSettled: () => queryClient.invalidateQueries({queryKey: key}),
  })
  const add = useMutation(
    change(
      withReaction,
      () => t`Your emoji did not arrive. Please try again.`,
      async emoji => unwrap(await addPostReaction(uri, emoji)),
    ),
  )
  const remove = useMutation(
    change(
      withoutReaction,
      () => t`Your emoji could not be removed`,
      async emoji => unwrap(await removePostReaction(uri, emoji)),
    ),
  )

  return {
    isAdding: add.isPending,
    isRemoving: remove.isPending,
    /** Gives the emoji and its like, and never takes one back. It settles once the emoji stands. */
    async react(emoji: string) {
      if (!did) return
      const held = heldBy(cached()?.reactions ?? {}, did)
      // From 🔥 to 😂, the removal is sent without waiting and the addition is awaited. With the
      // same emoji neither is sent, and only a missing like is added. If the addition fails, this
      // rejects before the like.
      if (held && held !== emoji) remove.mutate(held)
      if (held !== emoji) await add.mutateAsync(emoji)
      if (likeBridge && !likeBridge.isLiked()) likeBridge.queueLike().catch(ignore)
    },
    hasReacted: (emoji: string) => heldBy(cached()?.reactions ?? {}, did) === emoji,
    toggleReaction(emoji: string) {
      if (!did) return
      playHaptic('Light')
      const held = heldBy(cached()?.reactions ?? {}, did)
      if (held === emoji) {
        // Noted before the unlike is queued: afterwards it could no longer be told whether a
        // failed removal has a like to restore.
        const wasLiked = likeBridge?.isLiked()
        if (wasLiked) likeBridge?.queueUnlike().catch(ignore)
        // An emoji that stays keeps its like.
        remove.mutateAsync(held).catch(() => wasLiked && likeBridge?.queueLike().catch(ignore))
        return
      }
      if (held) remove.mutate(held)
      add.mutate(emoji)
      if (likeBridge && !likeBridge.isLiked()) likeBridge.queueLike().catch(ignore)
    },
  }
}
