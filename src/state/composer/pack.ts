import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {ModerationDecision} from '@/atproto/moderation/decision'
import {RichText} from '@/atproto/rich-text/rich-text'
import type {VideoState} from '@/state/video-editor/video-upload/state'
import {type ComposerEmbed, type ComposerPostState, type ComposerThread, createPost} from './state'
import type {Written} from './written'

interface PackedPost
  extends Omit<ComposerPostState, 'richtext' | 'shortenedGraphemeLength' | 'offeredLinks'> {
  text: string
  facets?: RichText['facets']
}

/** A thread as plain data, which the phone can keep. Its posts keep their ids. */
interface PackedThread extends Omit<ComposerThread, 'posts'> {
  posts: PackedPost[]
}

const plain = <T>(value: T): T => JSON.parse(JSON.stringify(value))

/** The same thread always gives the same text. */
export const packThread = ({posts, postgate, threadgate}: ComposerThread): PackedThread =>
  plain({
    postgate,
    threadgate,
    posts: posts.map(({id, richtext: {text, facets}, labels, embed: {quote, link, media}}) => {
      const embed = {quote, link, media: media && packMedia(media)}
      return {id, text, facets, labels, embed}
    }),
  })

type Media = NonNullable<ComposerEmbed['media']>

function packMedia(media: Media): Media {
  if (media.type !== 'video') return media
  const {abortController: _, ...video} = media.video
  return {...media, video: video as VideoState}
}

/** The job of a film that was on its way has ended with the app: its writer sends it once more. */
function reviveFilm(film: VideoState): VideoState {
  const abortController = new AbortController()
  if (film.status === 'done') return {...film, abortController}
  const {altText, captions, asset = null, video = null} = film
  return {
    status: 'error',
    error: film.status === 'error' ? film.error : i18n._(msg`The video was interrupted.`),
    progress: 100,
    jobId: null,
    altText,
    captions,
    asset,
    video,
    abortController,
  }
}

const unpackThread = (
  {posts, ...gates}: PackedThread,
  offeredLinks: PackedWritten['offeredLinks'],
): ComposerThread => ({
  ...gates,
  posts: posts.map(({id, text, facets, labels, embed: {media, ...links}}, at) => ({
    ...createPost(new RichText({text, facets}), {
      ...links,
      media: media?.type === 'video' ? {...media, video: reviveFilm(media.video)} : media,
    }),
    ...(offeredLinks?.[at] && {offeredLinks: offeredLinks[at]}),
    id,
    labels,
  })),
})

/** What is written, with what belongs to its post. What it sells is not part of it. */
export interface PackedWritten {
  thread: PackedThread
  /** For each post. They are no part of what goes out, by which a thread is known again. */
  offeredLinks?: (readonly string[])[]
  title?: string
  options?: Written['options']
  hasChosenGates?: boolean
  draftId?: string
  originalLocalRefs?: string[]
  loadedMedia?: [name: string, path: string][]
}

export function packWritten({state, title, options}: Written): PackedWritten {
  const {thread, hasChosenGates, draftId, originalLocalRefs, loadedMediaMap} = state
  return {
    thread: packThread(thread),
    offeredLinks: thread.posts.map(post => post.offeredLinks),
    title,
    options: options && plain(options),
    hasChosenGates,
    draftId,
    originalLocalRefs: originalLocalRefs && [...originalLocalRefs],
    loadedMedia: loadedMediaMap && [...loadedMediaMap],
  }
}

/** What covers the answered post speaks again. */
function reviveOptions(options: Written['options']): Written['options'] {
  const {replyTo} = options ?? {}
  if (!replyTo?.moderation) return options
  const {did, isMe, causes} = replyTo.moderation as ModerationDecision
  return {...options, replyTo: {...replyTo, moderation: new ModerationDecision(did, isMe, causes)}}
}

export const unpackWritten = ({
  thread,
  offeredLinks,
  title,
  options,
  originalLocalRefs,
  loadedMedia,
  ...rest
}: PackedWritten): Written => ({
  title,
  options: reviveOptions(options),
  state: {
    ...rest,
    activePostIndex: 0,
    mutableNeedsFocusActive: false,
    isDirty: true,
    originalLocalRefs: originalLocalRefs && new Set(originalLocalRefs),
    loadedMediaMap: loadedMedia && new Map(loadedMedia),
    thread: unpackThread(thread, offeredLinks),
  },
})
