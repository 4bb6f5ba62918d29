/*
 * Likes a post or takes the like back, with the result shown before the server answers. A press
 * changes the post's shadow, then hands the work to `toggle` under a key made from the post's
 * address. That runs the mutation, which writes or erases the record, and `onSuccess` puts the
 * outcome into the shadow. The two single mutations also report the press as a metric, ahead of
 * their request.
 */
import {useQueryClient} from '@tanstack/react-query'
import type {PostView} from '@/atproto/lexicon/feed'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {toClout} from '@/lib/numbers/clout'
import {useAnalytics} from '@/state/analytics/analytics'
import {currentPost, updatePostShadow} from '@/state/cache/post-shadow'
import {PENDING} from '@/state/cache/shadowed'
import {confirmed, toggle, whileSignedIn} from '@/state/cache/toggle'
import {outdateLikesOf} from '@/state/feeds/queries/keys'
import {eraseRecord, writeRecord} from '@/state/outbox/records'
import * as history from '@/state/people/queries/my-accounts/action-history'
import {findProfileQueryData} from '@/state/people/queries/profile/query'
import {useAgent} from '@/state/session'

type Press = () => Promise<string | undefined>

/** Writes the like of a post, and gives the address of its record. */
export function usePostLikeMutation(
  {author, ...post}: PostView,
  feedDescriptor: string | undefined,
  logContext: string,
) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {metric} = useAnalytics()
  return async ({uri, cid, via}: {uri: string; cid: string; via?: StrongRef}) => {
    // The user's own profile is looked up in the cache and not requested, so `likerClout` is
    // worked out from an undefined count when it isn't there.
    const own = agent.did ? findProfileQueryData(queryClient, agent.did) : undefined
    const {viewer} = author
    // Without a `viewer` the two follow flags stay undefined, which says "not known" where false
    // would say "does not follow".
    metric('post:like', {
      uri,
      authorDid: author.did,
      logContext,
      feedDescriptor,
      doesPosterFollowLiker: viewer && Boolean(viewer.followedBy),
      doesLikerFollowPoster: viewer && Boolean(viewer.following),
      likerClout: toClout(own?.followersCount),
      postClout: engagementClout(post),
    })
    const place = {collection: 'app.zudi.feed.like', postUri: uri}
    return writeRecord(agent, place, {subject: {uri, cid}, via})
  }
}

export function usePostUnlikeMutation(
  {author}: PostView,
  feedDescriptor: string | undefined,
  logContext: string,
) {
  const agent = useAgent()
  const {metric} = useAnalytics()
  return async ({postUri, likeUri}: {postUri: string; likeUri: string}) => {
    metric('post:unlike', {uri: postUri, authorDid: author.did, logContext, feedDescriptor})
    await eraseRecord(agent, likeUri, postUri)
  }
}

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
  const queryClient = useQueryClient()
  const {did} = useAgent()
  const like = usePostLikeMutation(post, feedDescriptor, logContext)
  const unlike = usePostUnlikeMutation(post, feedDescriptor, logContext)
  const {uri, cid} = post

  const press = (isOn: boolean) => {
    // Taken at the time of the press and asked again once the request is through, so that a like
    // isn't put into the history after the session has changed.
    const isCurrent = whileSignedIn()
    // This has to come before the shadow is updated, since it should tell how the post stood ahead
    // of this press.
    const initialState = confirmed(currentPost(post).viewer?.like)
    // The record has no address yet, so `PENDING` marks the post as liked until `onSuccess`
    // replaces it with the real one.
    updatePostShadow(queryClient, uri, {likeUri: isOn ? PENDING : undefined})
    return toggle<string | undefined>(`like ${uri}`, isOn, {
      initialState,
      async runMutation(likeUri, wanted) {
        if (wanted) {
          const made = await like({uri, cid, via})
          if (isCurrent()) history.like([uri])
          return made
        }
        // With no address there is no record to erase: the request and the history entry are both
        // skipped, and the result is still "not liked".
        if (likeUri) {
          await unlike({postUri: uri, likeUri})
          if (isCurrent()) history.unlike([uri])
        }
        return undefined
      },
      onSuccess(likeUri) {
        updatePostShadow(queryClient, uri, {likeUri})
        void outdateLikesOf(queryClient, did)
      },
    })
  }
  return [() => press(true), () => press(false)]
}

type Counts = Pick<PostView, 'likeCount' | 'repostCount' | 'replyCount'>

function engagementClout({likeCount, repostCount, replyCount}: Counts): number | undefined {
  // One unknown count makes the whole sum unknown, while a zero counts as a number: 3, 0 and 2
  // give `toClout(5)`, but 3, undefined and 2 give undefined.
  if (likeCount === undefined || repostCount === undefined || replyCount === undefined) return
  return toClout(likeCount + repostCount + replyCount)
}
