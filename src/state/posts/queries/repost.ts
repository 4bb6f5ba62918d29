import {useQueryClient} from '@tanstack/react-query'
import type {PostView} from '@/atproto/lexicon/feed'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {useAnalytics} from '@/state/analytics/analytics'
import {currentPost, updatePostShadow} from '@/state/cache/post-shadow'
import {PENDING} from '@/state/cache/shadowed'
import {confirmed, toggle} from '@/state/cache/toggle'
import {useAgent} from '@/state/session'

type Press = () => Promise<string | undefined>

/** `[repost, unrepost]` of one post. */
export function usePostRepostMutationQueue(
  post: PostView,
  via: StrongRef | undefined,
  feedDescriptor: string | undefined,
  logContext: string,
): [repost: Press, unrepost: Press] {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {metric} = useAnalytics()
  const {uri, cid, author} = post
  const about = {uri, authorDid: author.did, logContext, feedDescriptor}

  const press = (isOn: boolean) => {
    const initialState = confirmed(currentPost(post).viewer?.repost)
    updatePostShadow(queryClient, uri, {repostUri: isOn ? PENDING : undefined})
    return toggle<string | undefined>(`repost ${uri}`, isOn, {
      initialState,
      async runMutation(repostUri, wanted) {
        if (wanted) {
          metric('post:repost', about)
          return (await agent.repost(uri, cid, via)).uri
        }
        if (repostUri) {
          metric('post:unrepost', about)
          await agent.deleteRepost(repostUri)
        }
        return undefined
      },
      onSuccess: repostUri => updatePostShadow(queryClient, uri, {repostUri}),
    })
  }
  return [() => press(true), () => press(false)]
}
