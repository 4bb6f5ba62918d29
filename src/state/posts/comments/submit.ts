import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import {RichText} from '@/atproto/rich-text/rich-text'
import {createTyped} from '@/base/account-scope'
import type {Gif} from '@/lib/api/gifs'
import type {ImageFile} from '@/platform/photos'
import {countOwnReply} from '@/state/cache/post-shadow'
import {post} from '@/state/composer/post'
import {type ComposerEmbed, type ComposerThread, createComposerState} from '@/state/composer/state'
import {postJob} from '@/state/composer/unsent'
import {sendOrKeep} from '@/state/outbox/outbox'
import {postThreadQueryKeyRoot} from '@/state/posts/queries/thread/keys'
import {getPostLanguages} from '@/state/preferences/languages'
import {COMMENTS_THREAD_ROOT} from '@/state/queries'
import type {UsePreferencesQueryResponse} from '@/state/queries/preferences/defaults'
import {preferencesQueryKey} from '@/state/queries/preferences/query'

interface CommentPicture {
  type: 'image'
  image: ImageFile & {alt?: string}
  /** The phone has cleared its file away: its writer decides what becomes of the comment. */
  isLost?: boolean
}

export type CommentMedia = CommentPicture | {type: 'gif'; gif: Gif}

interface Written {
  text: string
  media?: CommentMedia
}

interface Comment extends Written {
  agent: Agent
  queryClient: QueryClient
  /** The post, or the comment, that it answers. */
  targetUri: string
  /** Stops a picture on its way. */
  signal?: AbortSignal
}

/** What was sent, and is not known to have gone out, by what it answers. */
const unanswered = createTyped(() => new Map<string, Written & {thread: ComposerThread}>())

/** Writes a comment as a reply post, once, also when an answer is lost and it is sent again. */
export async function submitVideoComment(comment: Comment) {
  const {agent, queryClient, targetUri, signal} = comment
  if (!targetUri.startsWith('at://')) throw new Error(`Invalid comment target: ${targetUri}`)
  const thread = threadOf(comment)
  await post(agent, queryClient, {thread, replyTo: targetUri, langs: getPostLanguages(), signal})
  unanswered.get().delete(targetUri)
  countOwnReply(queryClient, targetUri)
  await queryClient.invalidateQueries({queryKey: [postThreadQueryKeyRoot]})
  await queryClient.invalidateQueries({queryKey: [COMMENTS_THREAD_ROOT]})
}

/** The same, but without a network it is kept, and goes out by itself later. */
export async function submitOrKeep(comment: Comment, place: Parameters<typeof postJob>[1]) {
  const {agent, targetUri} = comment
  const written = {state: {...beginState(comment), thread: threadOf(comment)}}
  const send = () => submitVideoComment(comment)
  const job = postJob(written, {...place, langs: getPostLanguages()})
  const outcome = await sendOrKeep(agent.assertDid, job, send)
  // The next one under the same post is another one.
  unanswered.get().delete(targetUri)
  return outcome
}

/** With what its writer has chosen for all that they write. */
const beginState = ({queryClient}: Comment) =>
  createComposerState({
    initInteractionSettings:
      queryClient.getQueryData<UsePreferencesQueryResponse>(preferencesQueryKey)
        ?.postInteractionSettings,
  })

/** The same words and picture are the same post; changed ones take its place. */
function threadOf(comment: Comment): ComposerThread {
  const {targetUri, text, media} = comment
  const before = unanswered.get().get(targetUri)
  if (before && before.text === text && before.media === media) return before.thread
  const {thread} = beginState(comment)
  const [empty] = thread.posts
  const written = {
    ...empty!,
    id: before?.thread.posts[0]?.id ?? empty!.id,
    richtext: new RichText({text: text.trim()}),
    embed: {media: media && chosenOf(media)},
  }
  const next = {...thread, posts: [written]}
  unanswered.get().set(targetUri, {text, media, thread: next})
  return next
}

const chosenOf = (media: CommentMedia): ComposerEmbed['media'] => {
  if (media.type === 'gif') return {...media, alt: ''}
  const {alt = '', ...file} = media.image
  return {type: 'images', images: [{source: {...file, id: ''}, alt}]}
}
