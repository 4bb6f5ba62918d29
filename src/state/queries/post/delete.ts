import {useMutation, useQueryClient} from '@tanstack/react-query'
import {invalidateOwnRecentPosts} from '@/state/cache/own-engagement'
import {updatePostShadow} from '@/state/cache/post-shadow'
import {useAgent} from '@/state/session'

/** The post goes from every screen once it is gone from the network. */
export function usePostDeleteMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async ({uri}: {uri: string}) => {
      await agent.deletePost(uri)
    },
    onSuccess: (_, {uri}) => {
      // Else a thread that loads anew would merge it back in.
      invalidateOwnRecentPosts()
      updatePostShadow(queryClient, uri, {isDeleted: true})
    },
  })
}
