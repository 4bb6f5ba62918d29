/*
 * Adds, swaps and removes the reader's reaction to a post, showing the result before the server
 * answers. Each change edits the cached reactions, sends its request, restores the cache on
 * failure and finally loads the server's state. A request refused with 401 may be tried once more
 * after a new registration. Where a like bridge is given, the post's like follows the reaction.
 */
import {type QueryClient, useMutation, useQueryClient} from '@tanstack/react-query'
import {useHaptics} from '@/components/controls/useHaptics'
import {getMirvakApiClient, isTokenRefused, unwrap} from '@/lib/api/mirvak/client'
import {addPostReaction, type PostReactions, removePostReaction} from '@/lib/api/mirvak/reactions'
import {logger} from '@/logger'
import {useAgent} from '@/state/session'
import type {ZizaRidEdedo} from '@/state/session/agent/agent'
import {registerAccount} from '@/state/session/backend/register'
import {currentAccount} from '@/state/session/current-account'
import {heldBy, withoutReaction, withReaction} from './edit'
import {postReactionsOptions, postReactionsQueryKey} from './query'

/** Ties a reaction to the post's like: who reacts likes the post too. */
interface LikeBridge {
  /**
   * A function, so the like is looked up at the press and not at the last render.
   */
  isLiked: () => boolean
  queueLike: () => Promise<unknown>
  queueUnlike: () => Promise<unknown>
}

type Edit = (record: PostReactions, emoji: string, did: string) => PostReactions

/**
 * A like that fails leaves the reaction as it is; this only keeps its rejection from going
 * unhandled.
 */
const ignore = () => {}

export function usePostReactionMutation(uri: string, likeBridge?: LikeBridge) {
  const queryClient = useQueryClient()
  const agent = useAgent()
  const playHaptic = useHaptics()
  const key = postReactionsQueryKey(uri)
  const did = agent.did
  const cached = () => queryClient.getQueryData<PostReactions>(key)

  /** One request with its edit of the cache, which is taken back when the request fails. */
  const change = (edit: Edit, send: (emoji: string) => Promise<unknown>) => ({
    async onMutate(emoji: string) {
      // An older load that is still under way would otherwise land on top of the edit.
      await queryClient.cancelQueries({queryKey: key})
      const snapshot = cached()
      // With nothing cached there is nothing to edit, and onError has nothing to restore either.
      if (snapshot && did) queryClient.setQueryData(key, edit(snapshot, emoji, did))
      return {snapshot}
    },
    mutationFn: (emoji: string) => send(emoji),
    onError(_error: Error, _emoji: string, before?: {snapshot?: PostReactions}) {
      if (before?.snapshot) queryClient.setQueryData(key, before.snapshot)
    },
    async onSettled() {
      await queryClient.invalidateQueries({queryKey: key})
      // A row of a list reads what is loaded, and asks for nothing by itself.
      if (!cached()) await queryClient.prefetchQuery(postReactionsOptions(uri))
    },
  })
  const renewed = (run: () => Promise<unknown>, what: string) =>
    withNewRegistration(queryClient, agent, run, what)
  const add = useMutation(
    change(withReaction, emoji =>
      renewed(async () => unwrap(await addPostReaction(uri, emoji)), 'Reaction'),
    ),
  )
  const remove = useMutation(
    change(withoutReaction, emoji =>
      renewed(async () => unwrap(await removePostReaction(uri, emoji)), 'Reaction remove'),
    ),
  )

  return {
    isAdding: add.isPending,
    isRemoving: remove.isPending,
    // Reads the cache at the moment of the call and subscribes to nothing, so it does not redraw
    // its caller.
    hasReacted: (emoji: string) => heldBy(cached()?.reactions ?? {}, did) === emoji,
    toggleReaction(emoji: string) {
      if (!did) return
      playHaptic('Light')
      // A reader holds one reaction at a time. With A held, pressing B removes A, adds B and
      // leaves an existing like alone; pressing A again only removes it and takes the like back.
      const held = heldBy(cached()?.reactions ?? {}, did)
      if (held) remove.mutate(held)
      if (held === emoji) {
        if (likeBridge?.isLiked()) likeBridge.queueUnlike().catch(ignore)
        return
      }
      add.mutate(emoji)
      if (likeBridge && !likeBridge.isLiked()) likeBridge.queueLike().catch(ignore)
    },
  }
}

/**
 * The client itself renews a token that is named as invalid or expired. Any other refusal of the sign-in,
 * and that of a reader who has no token yet, is answered here: one new registration and one more try.
 */
async function withNewRegistration(
  queryClient: QueryClient,
  {session}: ZizaRidEdedo,
  run: () => Promise<unknown>,
  what: string,
) {
  const client = getMirvakApiClient()
  // The account can be switched during any await, so both the client and the app must still stand
  // at the session this began with.
  const isCurrent = () =>
    client.getCurrentDid() === session?.did && currentAccount.get()?.did === session?.did
  try {
    // The await is needed: a bare return would let the rejection pass by the catch.
    return await run()
  } catch (error) {
    const {status, code} = error as {status?: number; code?: string}
    // Here the client has already renewed its token by itself, so another registration is not
    // tried.
    const hasBeenRenewed = isTokenRefused(error) && client.isAuthenticated()
    if (status !== 401 || hasBeenRenewed || !session || !isCurrent()) throw error
    logger.info(`${what} 401 — refreshing token via re-register`, {code, status})
    try {
      const {did, handle, accessJwt} = session
      const {token} = await registerAccount(queryClient, {did, handle, accessJwt})
      // Asked again after the wait, since the retry would otherwise go out for another account.
      if (!isCurrent()) logger.info('Reaction re-registration answered for a left account')
      else if (token) {
        logger.info(`Token refreshed, retrying ${what.toLowerCase()}`)
        return await run()
      } else logger.warn('Re-registration succeeded but no token returned')
    } catch (second) {
      logger.warn('Re-registration failed', {safeMessage: (second as Error).message})
    }
    // Whatever failed in the second attempt is only logged; the caller gets the first refusal,
    // which makes the mutation restore its snapshot.
    throw error
  }
}
