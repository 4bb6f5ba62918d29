/*
 * Blocks or unblocks one account and keeps the caches in step. A press first writes the wished
 * state into the profile shadow, then hands the request to a toggle named after the account's DID.
 * On success the shadow gets the URI that the request gave, and the list of conversations is asked
 * for again.
 */
import {useQueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {currentProfile, updateProfileShadow} from '@/state/cache/profile-shadow'
import {PENDING} from '@/state/cache/shadowed'
import {confirmed, toggle} from '@/state/cache/toggle'
import {CONVO_LIST_ROOT} from '@/state/queries'
import {RQKEY as blockedKey} from '@/state/queries/my-accounts/blocked'
import {resetProfilePostsQueries} from '@/state/queries/post-feed/keys'
import {useAgent} from '@/state/session'
import {RQKEY} from './query'

type Press = () => Promise<string | undefined>

/** `[block, unblock]` of one account. */
export function useProfileBlockMutationQueue(
  profile: AnyProfileView,
): [block: Press, unblock: Press] {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {did} = profile

  const change = async (blockUri: string | undefined, wanted: boolean) => {
    if (!agent.did) throw new Error('Not signed in')
    // Without the URI of a block record there is nothing to delete, so no request goes out and no
    // query is invalidated.
    if (!wanted && !blockUri) return
    const block = wanted ? await agent.block(did) : await agent.unblock(blockUri!)
    if (block) void queryClient.invalidateQueries({queryKey: blockedKey()})
    // A block decides what the network shows of the account and its posts.
    void queryClient.invalidateQueries({queryKey: RQKEY(did)})
    resetProfilePostsQueries(queryClient, did, 1000)
    return block?.uri
  }

  const press = (isOn: boolean) => {
    // Read before the next line puts the wished state into the shadow, or it would no longer be
    // what was there before the press.
    const initialState = confirmed(currentProfile(profile).viewer?.blocking)
    updateProfileShadow(queryClient, did, {blockingUri: isOn ? PENDING : undefined})
    return toggle<string | undefined>(`block ${did}`, isOn, {
      initialState,
      runMutation: change,
      onSuccess(blockingUri) {
        updateProfileShadow(queryClient, did, {blockingUri})
        void queryClient.invalidateQueries({queryKey: [CONVO_LIST_ROOT]})
      },
    })
  }
  return [() => press(true), () => press(false)]
}
