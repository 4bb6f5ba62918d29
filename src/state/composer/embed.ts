/*
 * Turns what was chosen in the composer into the embed of a published post, uploading files on the
 * way. resolveEmbed looks up the quote and the media at the same time and then joins them.
 * resolveMedia takes pictures, film or GIF first and a link's card only if there is none of them.
 * The film must have been sent before; here only its captions are uploaded. The signal goes along
 * to the uploads, while tell reports what is under way.
 */
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {MediaEmbed} from '@/atproto/lexicon/embed'
import type {Post} from '@/atproto/lexicon/feed'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {createGIFDescription} from '@/lib/link-meta/gif-description'
import {logger} from '@/logger'
import {uploadImage} from '@/state/people/queries/profile/upload-image'
import {fetchResolveGifQuery, fetchResolveLinkQuery} from '@/state/queries/resolve-link'
import type {VideoState} from '@/state/video-editor/video-upload/state'
import {compressImage} from './gallery'
import type {ComposerEmbed, ComposerPostState} from './state'

type Embed = NonNullable<Post['embed']>
type Media = MediaEmbed

export interface Sending {
  /** Hears in a few words what is being done. */
  tell: (progress: string) => void
  /** Stops files on their way. */
  signal?: AbortSignal
}

/** What a post carries besides its text. Pictures and GIFs come before the card of a link. */
export async function resolveEmbed(
  agent: Agent,
  queryClient: QueryClient,
  {embed}: ComposerPostState,
  sending: Sending,
): Promise<Embed | undefined> {
  // The choice is renamed so that it can be told apart from the media that came of it, which may
  // be undefined although something was chosen.
  const {quote, link, media: chosen} = embed
  // If either side fails, the whole embed fails, so a post does not go out without its quote or
  // its pictures.
  const [record, media] = await Promise.all([
    quote && resolveRecord(agent, queryClient, quote.uri),
    resolveMedia(agent, queryClient, embed, sending),
  ])
  if (record) {
    const quoted = {$type: 'app.zudi.embed.record' as const, record}
    return media ? {$type: 'app.zudi.embed.recordWithMedia', record: quoted, media} : quoted
  }
  // A link to a record gets no card from resolveMedia, so it is looked at once more and embedded
  // like a quote. This is skipped if any media was chosen, even if nothing came of it. With a
  // quote present this point is not reached, as a post holds one record.
  if (media || chosen || !link) return media
  const found = await fetchResolveLinkQuery(queryClient, agent, link.uri)
  return found.type === 'record'
    ? {$type: 'app.zudi.embed.record', record: found.record}
    : undefined
}

/** The post behind the address of a quote. */
export async function resolveRecord(
  agent: Agent,
  queryClient: QueryClient,
  address: string,
): Promise<StrongRef> {
  const found = await fetchResolveLinkQuery(queryClient, agent, address)
  // Feeds, lists and other records are refused here, while a plain link in resolveEmbed may lead
  // to any record.
  if (found.type !== 'record' || found.kind !== 'post') throw new Error('Expected a post')
  return found.record
}

export async function resolveMedia(
  agent: Agent,
  queryClient: QueryClient,
  {media, link}: ComposerEmbed,
  {tell, signal}: Sending,
): Promise<Media | undefined> {
  const uploadThumb = async (thumb: {source: {path: string; mime: string}} | undefined) => {
    if (!thumb) return
    tell(i18n._(msg`Sending the picture of the link…`))
    return uploadImage(agent, thumb.source, signal)
  }
  if (media?.type === 'images') {
    logger.debug('Uploading images', {count: media.images.length})
    tell(i18n._(msg`Sending the pictures…`))
    // The pictures are compressed and sent side by side but keep their order. One that fails
    // rejects them all.
    const images = await Promise.all(
      media.images.map(async (picture, i) => {
        logger.debug(`Compressing image #${i}`)
        // The sides are those of the compressed picture, not of the one that was picked. What
        // remains in file is what uploadImage takes.
        const {width, height, ...file} = await compressImage(picture)
        logger.debug(`Uploading image #${i}`)
        const image = await uploadImage(agent, file, signal)
        // Records hold whole numbers only.
        const aspectRatio = {width: Math.round(width), height: Math.round(height)}
        return {image, alt: picture.alt, aspectRatio}
      }),
    )
    return {$type: 'app.zudi.embed.images', images}
  }
  if (media?.type === 'video') return embedVideo(agent, media.video, signal)
  if (media?.type === 'gif') {
    // A GIF goes out as a card with an address. Its alt text has no field of its own there, so it
    // is worked into the description.
    const {uri, title, thumb} = await fetchResolveGifQuery(queryClient, agent, media.gif)
    const description = createGIFDescription(title, media.alt)
    const external = {uri, title, description, thumb: await uploadThumb(thumb)}
    return {$type: 'app.zudi.embed.external', external}
  }
  if (!link) return
  const found = await fetchResolveLinkQuery(queryClient, agent, link.uri)
  // Undefined here tells resolveEmbed that the link may be a record.
  if (found.type !== 'external') return
  const {uri, title, description, thumb} = found
  return {
    $type: 'app.zudi.embed.external',
    external: {uri, title, description, thumb: await uploadThumb(thumb)},
  }
}

/** The film itself went up while the post was written. */
async function embedVideo(
  agent: Agent,
  state: VideoState,
  signal: AbortSignal | undefined,
): Promise<Media | undefined> {
  // A film in any other state has no finished blob to refer to, so it gives no embed.
  if (state.status !== 'done') return
  const {asset, video, pendingPublish, altText} = state
  const captions = await Promise.all(
    state.captions
      .filter(({lang}) => lang !== '')
      .map(async ({lang, file}) => {
        // The captions can still change after the film was sent, so they are uploaded only now.
        const bytes = new TextEncoder().encode(file.text)
        const {data} = await agent.uploadBlob(bytes, {encoding: 'text/vtt', signal})
        return {lang, file: data.blob}
      }),
  )
  const width = Math.round(asset.width)
  const height = Math.round(asset.height)
  // Checked after rounding: 0.4 becomes 0 and counts as no side. NaN fails the comparison too. The
  // film is then sent without an aspect ratio instead of with an invalid one.
  const hasSides = width > 0 && height > 0
  if (!hasSides) {
    // Hides the rounded values on purpose of the log, which shows what the asset really said.
    const {width, height} = asset
    logger.error(`Invalid aspect ratio - got { width: ${width}, height: ${height} }`)
  }
  return {
    $type: 'app.zudi.embed.video',
    video: pendingPublish.blobRef,
    alt: altText || undefined,
    captions: captions.length ? captions : undefined,
    aspectRatio: hasSides ? {width, height} : undefined,
    presentation: video.mimeType === 'image/gif' ? 'gif' : 'default',
  }
}
