import {useQueryClient} from '@tanstack/react-query'
import type {PostView} from '@/atproto/lexicon/feed'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {toClout} from '@/lib/numbers/clout'
import {useAnalytics} from '@/state/analytics/analytics'
import {currentPost, updatePostShadow} from '@/state/cache/post-shadow'
import {PENDING} from '@/state/cache/shadowed'
import {confirmed, toggle, whileSignedIn} from '@/state/cache/toggle'
import {eraseRecord, writeRecord} from '@/state/outbox/records'
import * as history from '@/state/people/queries/my-accounts/action-history'
import {findProfileQueryData} from '@/state/people/queries/profile/query'
import {useAgent} from '@/state/session'

type Press = () => Promise<string | undefined>

/**
 * `[like, unlike]` of one post. Each gives the address of the like record, or nothing. One that a later
 * press made needless rejects with an "AbortError".
 */
export function usePostLikeMutationQueue(
  post: PostView,
  via: StrongRef | undefined,
  feedDescriptor: string | undefined,
  logContext: string,
): [like: Press, unlike: Press] {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {metric} = useAnalytics()
  const {uri, cid, author} = post
  const place = {collection: 'app.zudi.feed.like', postUri: uri}
  const about = {uri, authorDid: author.did, logContext, feedDescriptor}

  const like = async () => {
    const own = agent.did ? findProfileQueryData(queryClient, agent.did) : undefined
    const {viewer} = author
    metric('post:like', {
      ...about,
      doesPosterFollowLiker: viewer && Boolean(viewer.followedBy),
      doesLikerFollowPoster: viewer && Boolean(viewer.following),
      likerClout: toClout(own?.followersCount),
      postClout: engagementClout(post),
    })
    return writeRecord(agent, place, {subject: {uri, cid}, via})
  }
  const unlike = async (likeUri: string) => {
    metric('post:unlike', about)
    await eraseRecord(agent, likeUri, uri)
  }

  const press = (isOn: boolean) => {
    const isCurrent = whileSignedIn()
    const initialState = confirmed(currentPost(post).viewer?.like)
    updatePostShadow(queryClient, uri, {likeUri: isOn ? PENDING : undefined})
    return toggle<string | undefined>(`like ${uri}`, isOn, {
      initialState,
      async runMutation(likeUri, wanted) {
        if (wanted) {
          const made = await like()
          if (isCurrent()) history.like([uri])
          return made
        }
        if (likeUri) {
          await unlike(likeUri)
          if (isCurrent()) history.unlike([uri])
        }
        return undefined
      },
      onSuccess: likeUri => updatePostShadow(queryClient, uri, {likeUri}),
    })
  }
  return [() => press(true), () => press(false)]
}

function engagementClout({likeCount, repostCount, replyCount}: PostView): number | undefined {
  if (likeCount === undefined || repostCount === undefined || replyCount === undefined) return
  return toClout(likeCount + repostCount + replyCount)
}
