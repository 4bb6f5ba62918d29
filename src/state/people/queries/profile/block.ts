import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {currentProfile, updateProfileShadow} from '@/state/cache/profile-shadow'
import {PENDING} from '@/state/cache/shadowed'
import {confirmed, toggle} from '@/state/cache/toggle'
import {resetProfilePostsQueries} from '@/state/feeds/queries/keys'
import {RQKEY as blockedKey} from '@/state/people/queries/my-accounts/blocked'
import {postThreadQueryKeyRoot} from '@/state/posts/queries/thread/keys'
import {COMMENTS_THREAD_ROOT, CONVO_LIST_ROOT} from '@/state/queries'
import {useAgent} from '@/state/session'
import {RQKEY as profileKey} from './query'

/** The network needs a moment to take note of a block, and of its end. */
const LAG = 1000

function refreshThreads(queryClient: QueryClient) {
  for (const root of [postThreadQueryKeyRoot, COMMENTS_THREAD_ROOT]) {
    void queryClient.invalidateQueries({queryKey: [root]})
  }
}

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
    if (!wanted && !blockUri) return
    const block = wanted ? await agent.block(did) : await agent.unblock(blockUri!)
    if (block) void queryClient.invalidateQueries({queryKey: blockedKey()})
    // A block decides what the network shows of the account and its posts.
    void queryClient.invalidateQueries({queryKey: profileKey(did)})
    resetProfilePostsQueries(queryClient, did, LAG)
    // What came while the account was blocked came without its posts.
    if (!wanted) setTimeout(refreshThreads, LAG, queryClient)
    return block?.uri
  }

  const press = (isOn: boolean) => {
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
