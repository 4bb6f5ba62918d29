/*
 * Turns the thread in the composer into the draft that is stored on the server, and tells beside
 * it which file belongs to which name. Pictures and films stand in the record by a path only; the
 * map returned with it leads from each such path to where the file lies now, so a caller needs
 * both halves. The posts are converted side by side and all write into that one map. Of the steps
 * shown here, only looking up a quote is waited for.
 */
import type {Draft, DraftImage, DraftPost, DraftRecord, DraftVideo} from '@/atproto/lexicon/draft'
import {resolveLink} from '@/lib/api/resolve'
import {threadgateAllowUISettingToAllowRecordValue} from '@/lib/posts/who-may-reply'
import {Logger} from '@/logger'
import {getDeviceId} from '@/state/analytics/device-id'
import type {ComposerImage} from '@/state/composer/gallery'
import type {ComposerPostState, ComposerState} from '@/state/composer/state'
import {createPublicAgent} from '@/state/session/agent/agent'
import type {VideoState} from '@/state/video-editor/video-upload/state'
import {getDeviceName} from './device-name'
import {serializeGif} from './gif'
import {newImagePath, newVideoPath} from './media/paths'

const logger = Logger.create(Logger.Context.Drafts)

/** The files to keep, by the names that a draft's record gives them. */
export type LocalRefPaths = Map<string, string>

const localRef = (path: string) =>
  ({$type: 'app.zudi.draft.defs#draftEmbedLocalRef', path}) as const

export async function composerStateToDraft({
  thread,
}: Pick<ComposerState, 'thread'>): Promise<{draft: Draft; localRefPaths: LocalRefPaths}> {
  // Passed to every post and filled as a side effect by serializeImages and serializeVideo.
  const localRefPaths: LocalRefPaths = new Map()
  // Keeps the order of the thread whichever post is ready first. If one lookup of a quote throws,
  // the whole conversion fails and no draft comes out.
  const posts = await Promise.all(
    thread.posts.map(post => postDraftToServerPost(post, localRefPaths)),
  )
  const draft: Draft = {
    $type: 'app.zudi.draft.defs#draft',
    deviceId: getDeviceId(),
    deviceName: getDeviceName().slice(0, 100),
    posts,
  }
  const threadgateAllow = threadgateAllowUISettingToAllowRecordValue(thread.threadgate)
  if (threadgateAllow) draft.threadgateAllow = threadgateAllow
  const {embeddingRules} = thread.postgate
  // An empty list of rules is left out just like a missing one.
  if (embeddingRules?.length) draft.postgateEmbeddingRules = embeddingRules
  return {draft, localRefPaths}
}

async function postDraftToServerPost(
  {richtext, labels, embed}: ComposerPostState,
  files: LocalRefPaths,
): Promise<DraftPost> {
  const {media, quote, link} = embed
  const post: DraftPost = {$type: 'app.zudi.draft.defs#draftPost', text: richtext.text}
  if (labels.length) {
    const values = labels.map(val => ({val}))
    post.labels = {$type: 'com.atproto.label.defs#selfLabels', values}
  }
  if (media?.type === 'images') post.embedImages = serializeImages(media.images, files)
  if (media?.type === 'video') {
    const video = serializeVideo(media.video, files)
    if (video) post.embedVideos = [video]
  }
  if (media?.type === 'gif') {
    const gif = serializeGif(media)
    if (gif) post.embedExternals = [gif]
  }
  // A GIF and a link share the field embedExternals. The link is written only if no media was
  // chosen, so the two never overwrite each other here.
  if (!media && link) {
    post.embedExternals = [{$type: 'app.zudi.draft.defs#draftEmbedExternal', uri: link.uri}]
  }
  // Without a quote nothing is looked up. An address that leads to something other than a record
  // leaves the post without embedRecords, and the rest of it is still saved.
  const record = quote && (await resolveQuote(quote.uri))
  if (record) post.embedRecords = [record]
  return post
}

function serializeImages(images: readonly ComposerImage[], files: LocalRefPaths): DraftImage[] {
  return images.map(({source, transformed, localRefPath, alt}) => {
    const sourcePath = (transformed ?? source).path
    // The file that was kept is not the one that was cropped since.
    const isReusing = localRefPath !== undefined && !transformed
    // A picture that came out of a draft keeps its name as long as it was not edited. Once it has
    // a transformed file it gets a new name, so the old name never stands for two different
    // pictures.
    const path = isReusing ? localRefPath : newImagePath()
    // A reused name is entered too, so the map covers each picture of the draft and not just the
    // new ones.
    files.set(path, sourcePath)
    logger.debug('serializing image', {localRefPath: path, isReusing, sourcePath})
    return {
      $type: 'app.zudi.draft.defs#draftEmbedImage',
      localRef: localRef(path),
      ...(alt && {alt}),
    }
  })
}

function serializeVideo(
  {video, altText: alt, captions: all}: VideoState,
  files: LocalRefPaths,
): DraftVideo | undefined {
  // Without a file there is nothing to refer to, and the post is saved without its film.
  if (!video) return
  // The record has no field for the type of the film. The path is made from the type, and
  // restore.ts reads it back from there, so the fallback also decides what a film of unknown type
  // is restored as.
  const path = newVideoPath(video.mimeType || 'video/mp4')
  files.set(path, video.uri)
  // Captions for which no language was chosen yet are dropped. The others go into the record as
  // text, not as files.
  const captions = all
    .filter(({lang}) => lang)
    .map(({lang, file}) => ({
      $type: 'app.zudi.draft.defs#draftEmbedCaption' as const,
      lang,
      content: file.text,
    }))
  return {
    $type: 'app.zudi.draft.defs#draftEmbedVideo',
    localRef: localRef(path),
    ...(alt && {alt}),
    ...(captions.length && {captions}),
  }
}

async function resolveQuote(address: string): Promise<DraftRecord | undefined> {
  const found = await resolveLink(createPublicAgent(), address)
  if (found.type !== 'record') return
  return {$type: 'app.zudi.draft.defs#draftEmbedRecord', record: found.record}
}
