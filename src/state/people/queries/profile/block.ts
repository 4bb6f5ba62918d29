import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {until} from '@/lib/async/retry'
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

/** A block decides what the network shows of the account and its posts. */
function refreshAfter(queryClient: QueryClient, did: string) {
  void queryClient.invalidateQueries({queryKey: profileKey(did)})
  resetProfilePostsQueries(queryClient, did, LAG)
}

/** Writes the block of an account, and gives the address of its record. */
export function useProfileBlockMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return async ({did}: {did: string}) => {
    if (!agent.did) throw new Error('Not signed in')
    const {uri} = await agent.block(did)
    void queryClient.invalidateQueries({queryKey: blockedKey()})
    refreshAfter(queryClient, did)
    return uri
  }
}

export function useProfileUnblockMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return async ({did, blockUri}: {did: string; blockUri: string}) => {
    if (!agent.did) throw new Error('Not signed in')
    await agent.unblock(blockUri)
    void until(
      5,
      LAG,
      answer => !!answer && !answer.data.viewer?.blocking,
      () => agent.getProfile({actor: did}),
    ).then(() => {
      refreshAfter(queryClient, did)
      // What came while the account was blocked came without its posts.
      setTimeout(refreshThreads, LAG, queryClient)
    })
  }
}

/** `[block, unblock]` of one account. */
export function useProfileBlockMutationQueue(
  profile: AnyProfileView,
): [block: Press, unblock: Press] {
  const queryClient = useQueryClient()
  const block = useProfileBlockMutation()
  const unblock = useProfileUnblockMutation()
  const {did} = profile

  const press = (isOn: boolean) => {
    const initialState = confirmed(currentProfile(profile).viewer?.blocking)
    updateProfileShadow(queryClient, did, {blockingUri: isOn ? PENDING : undefined})
    return toggle<string | undefined>(`block ${did}`, isOn, {
      initialState,
      async runMutation(blockUri, wanted) {
        if (wanted) return block({did})
        if (blockUri) await unblock({did, blockUri})
        return undefined
      },
      onSuccess(blockingUri) {
        updateProfileShadow(queryClient, did, {blockingUri})
        void queryClient.invalidateQueries({queryKey: [CONVO_LIST_ROOT]})
      },
    })
  }
  return [() => press(true), () => press(false)]
}
