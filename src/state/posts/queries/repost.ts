/*
 * Puts a repost on a post or takes it back, and shows the change before the server has answered. A
 * press marks the post's shadow, then hands the work to `toggle`, which reaches the two plain
 * mutations through `runMutation`. The state that passes between them is the address of the repost
 * record, or undefined when there is none. A success writes that address to the shadow and
 * outdates the posts of the signed-in account.
 */
import {useQueryClient} from '@tanstack/react-query'
import type {PostView} from '@/atproto/lexicon/feed'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {useAnalytics} from '@/state/analytics/analytics'
import {currentPost, updatePostShadow} from '@/state/cache/post-shadow'
import {PENDING} from '@/state/cache/shadowed'
import {confirmed, toggle} from '@/state/cache/toggle'
import {outdatePostsOf} from '@/state/feeds/queries/keys'
import {useAgent} from '@/state/session'

type Press = () => Promise<string | undefined>

/** Writes the repost of a post, and gives the address of its record. */
export function usePostRepostMutation(
  {author}: PostView,
  feedDescriptor: string | undefined,
  logContext: string,
) {
  const agent = useAgent()
  const {metric} = useAnalytics()
  return async ({uri, cid, via}: {uri: string; cid: string; via?: StrongRef}) => {
    metric('post:repost', {uri, authorDid: author.did, logContext, feedDescriptor})
    return (await agent.repost(uri, cid, via)).uri
  }
}

export function usePostUnrepostMutation(
  {author}: PostView,
  feedDescriptor: string | undefined,
  logContext: string,
) {
  const agent = useAgent()
  const {metric} = useAnalytics()
  return async ({postUri, repostUri}: {postUri: string; repostUri: string}) => {
    metric('post:unrepost', {uri: postUri, authorDid: author.did, logContext, feedDescriptor})
    await agent.deleteRepost(repostUri)
  }
}

/** `[repost, unrepost]` of one post. */
export function usePostRepostMutationQueue(
  post: PostView,
  via: StrongRef | undefined,
  feedDescriptor: string | undefined,
  logContext: string,
): [repost: Press, unrepost: Press] {
  const queryClient = useQueryClient()
  const {did} = useAgent()
  const repost = usePostRepostMutation(post, feedDescriptor, logContext)
  const unrepost = usePostUnrepostMutation(post, feedDescriptor, logContext)
  const {uri, cid} = post

  const press = (isOn: boolean) => {
    // Read this before the shadow changes: afterwards the post would show `PENDING` or nothing,
    // and the address that an unrepost has to delete would be lost.
    const initialState = confirmed(currentPost(post).viewer?.repost)
    // A new record has no address until the server answers, so `PENDING` holds its place until
    // `onSuccess`.
    updatePostShadow(queryClient, uri, {repostUri: isOn ? PENDING : undefined})
    return toggle<string | undefined>(`repost ${uri}`, isOn, {
      initialState,
      async runMutation(repostUri, wanted) {
        if (wanted) return repost({uri, cid, via})
        // Without an address there is no record to delete: no request and no metric go out, and
        // the state ends as undefined.
        if (repostUri) await unrepost({postUri: uri, repostUri})
        return undefined
      },
      onSuccess(repostUri) {
        updatePostShadow(queryClient, uri, {repostUri})
        void outdatePostsOf(queryClient, did)
      },
    })
  }
  return [() => press(true), () => press(false)]
}
