import type {Agent} from '@/atproto/agent'
import {RichText} from '@/atproto/rich-text/rich-text'
import {Logger} from '@/logger'
import {copyToCache} from '@/platform/video-files'
import {retryFilm} from '@/state/composer/films'
import {isFromElsewhere, loadDraftMedia} from '@/state/composer/queries/drafts/media'
import {type ComposerPostState, composerReducer, postReducer} from '@/state/composer/state'
import {getWritten, isWorthKeeping, write} from '@/state/composer/written'
import {readVideo} from '@/state/video-editor/video-upload/asset'
import {mimeToExt} from '@/state/video-editor/video-upload/mime'
import type {VideoAsset} from '@/state/video-editor/video-upload/state'
import {readBeside, textBelow} from './beside'
import {draftToComposerPosts, extractLocalRefs, type RestoredVideo} from './restore'
import type {DraftSummary} from './summary'

const logger = Logger.create(Logger.Context.Drafts)

interface Options {
  agent: Agent
  metric: (event: string, payload: Record<string, unknown>) => void
  /** A reply has neither title nor sale: all that the draft says is its text. */
  isReply?: boolean
}

/**
 * Puts a draft in the place of what is written under a key. Its films are read before, and made ready
 * again after: until then, nothing else can be saved in their place.
 */
export async function openDraft(at: string, summary: DraftSummary, options: Options) {
  const {id, draft, createdAt} = summary
  const {agent, metric, isReply = false} = options
  logger.debug('loading draft for editing', {draftId: id})
  const {loadedMedia} = await loadDraftMedia(draft)
  const localRefs = extractLocalRefs(draft)
  logger.debug('draft loaded', {
    draftId: id,
    loadedMediaCount: loadedMedia.size,
    localRefCount: localRefs.size,
  })
  const {posts, restoredVideos} = await draftToComposerPosts(draft, loadedMedia)
  const films = await Promise.all(
    restoredVideos.map(([index, video]) => readFilm(posts[index]!.id, video)),
  )
  const written = getWritten(at)
  // Whoever wrote on in the meantime keeps what they wrote.
  if (!written || isWorthKeeping(written)) return

  const pictures = posts.flatMap(({embed: {media}}) =>
    media?.type === 'images' ? media.images : [],
  )
  const isWhole = pictures.length + films.filter(Boolean).length === loadedMedia.size
  // Saved from here, it would lose the media that lie on the other phone, or can't be read just now.
  const isBorrowed = !isWhole || (isFromElsewhere(draft) && localRefs.size > 0)
  const beside = isReply ? {} : readBeside(agent.did ?? '', id)
  const below = beside.title && textBelow(beside.title, posts[0]!.richtext.text)
  if (below !== undefined) posts[0] = withText(posts[0]!, below)
  const state = composerReducer(written.state, {
    type: 'restore_from_draft',
    draftId: isBorrowed ? undefined : id,
    posts,
    threadgateAllow: draft.threadgateAllow,
    postgateEmbeddingRules: draft.postgateEmbeddingRules,
    loadedMedia,
    originalLocalRefs: isBorrowed ? new Set() : localRefs,
  })
  write(at, {
    ...written,
    state,
    title: below === undefined ? undefined : beside.title,
    listing: beside.listing,
    options: isReply ? written.options : {...written.options, ...beside.sound},
  })
  const has = (type: 'images' | 'gif') => posts.some(({embed}) => embed.media?.type === type)
  metric('draft:load', {
    draftAgeMs: Date.now() - Date.parse(createdAt),
    hasText: posts.some(({richtext}) => richtext.text.trim() !== ''),
    hasImages: has('images'),
    hasVideo: restoredVideos.length > 0,
    hasGif: has('gif'),
    postCount: posts.length,
  })
  for (const film of films) if (film) restoreFilm(at, film, agent)
  // All that is there is what the draft says.
  const opened = getWritten(at)
  if (opened) write(at, {...opened, state: {...opened.state, isDirty: false}})
}

function withText(post: ComposerPostState, text: string) {
  const richtext = new RichText({text})
  richtext.detectFacetsWithoutResolution()
  return postReducer(post, {type: 'update_richtext', richtext})
}

interface Film {
  postId: string
  video: RestoredVideo
  asset: VideoAsset
}

/** From a copy: the draft keeps its own file, whatever becomes of the post. */
async function readFilm(postId: string, video: RestoredVideo): Promise<Film | undefined> {
  const {uri, mimeType, altText, captions} = video
  logger.debug('restoring video from draft', {
    postId,
    uri,
    altText,
    captionCount: captions.length,
  })
  try {
    const name = `draft-video-${Date.now()}-${postId}.${mimeToExt(mimeType)}`
    const copy = await copyToCache(uri, name)
    logger.debug('restoreVideo: copied to temp file', {source: uri, copy})
    return {postId, video, asset: await readVideo({uri: copy, mimeType})}
  } catch (error) {
    logger.error('Failed to restore video from draft', {postId, error})
  }
}

function restoreFilm(at: string, {postId, video, asset}: Film, agent: Agent) {
  const captions = video.captions.map(({lang, content}) => ({
    lang,
    file: {name: `${lang}.vtt`, text: content},
  }))
  retryFilm({at, postId}, {asset, altText: video.altText, captions}, agent)
}
