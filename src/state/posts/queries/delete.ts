import {type QueryClient, useMutation, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {AtUri} from '@/atproto/ids/at-uri'
import type {Post} from '@/atproto/lexicon/feed'
import {isRecordMissing} from '@/atproto/xrpc'
import {isNetworkError} from '@/lib/errors/kinds'
import {findPosts} from '@/state/cache/finders'
import {invalidateOwnRecentPosts} from '@/state/cache/own-engagement'
import {countOwnReply, updatePostShadow} from '@/state/cache/post-shadow'
import {RQKEY as PROFILE_RQKEY} from '@/state/people/queries/profile/query'
import {optimisticallyDeleteBookmark} from '@/state/posts/queries/bookmarks/query'
import {useAgent} from '@/state/session'
import {SOUNDS_RQKEY} from '@/state/sounds/queries/keys'

/** Whether its own server says that it has no such post. */
const isGone = (agent: Agent, uri: string) =>
  agent
    .getPost({repo: agent.assertDid, rkey: new AtUri(uri).rkey})
    .then(() => false, isRecordMissing)

/** A post that is gone from the network goes from every screen. */
export function takeOffScreens(queryClient: QueryClient, did: string, uri: string) {
  // Else a thread that loads anew would merge it back in.
  invalidateOwnRecentPosts()
  optimisticallyDeleteBookmark(queryClient, {uri})
  const [view] = findPosts(queryClient, uri)
  const answered = (view?.record as Post | undefined)?.reply?.parent.uri
  if (answered) countOwnReply(queryClient, answered, -1)
  updatePostShadow(queryClient, uri, {isDeleted: true})
  // They count it.
  for (const queryKey of [PROFILE_RQKEY(did), SOUNDS_RQKEY]) {
    void queryClient.invalidateQueries({queryKey})
  }
}

export function usePostDeleteMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    async mutationFn({uri}: {uri: string}) {
      try {
        await agent.deletePost(uri)
      } catch (error) {
        // Perhaps only the answer was lost.
        if (!isNetworkError(error) || !(await isGone(agent, uri))) throw error
      }
    },
    onSuccess: (_, {uri}) => takeOffScreens(queryClient, agent.assertDid, uri),
  })
}
