import type {Embed} from '@/atproto/lexicon/embed'
import {setting} from '@/env/settings'
import {logger} from '@/logger'
import {dropImage, encodeImage} from '@/platform/photos'
import {frameAt} from '@/platform/video-files'
import type {ComposerPostState} from './state'

interface Pictures {
  /** Their addresses. */
  images: string[]
  hasVideo: boolean
}

/** What a post that is out shows. For a composer that takes up what is out already; the app's doesn't. */
export function extractMediaFromEmbed(embed: Embed | undefined, did: string): Pictures {
  const media = embed?.$type === 'app.zudi.embed.recordWithMedia' ? embed.media : embed
  const images = media?.$type === 'app.zudi.embed.images' ? media.images : []
  const cids = images.flatMap(({image}) => image.ref?.$link || [])
  return {
    images: cids.map(cid => `${setting('IMAGE_CDN')}/feed_fullsize/plain/${did}/${cid}@jpeg`),
    hasVideo: media?.$type === 'app.zudi.embed.video',
  }
}

const MAX_PICTURES = 6
const MAX_WIDTH = 1200
const FILM_SECONDS = 0.5

/** Sends one picture to the shop's own server, and tells where it is. */
type Upload = (
  uri: string,
  options: {mimeType: string; fileName: string},
) => Promise<{full?: string; urls?: {full?: string}}>

/** The pictures of a post, for the thing that it sells. One that doesn't arrive is left out. */
export async function listingPictures(
  {embed: {media}}: ComposerPostState,
  upload: Upload,
): Promise<Pictures> {
  const images: string[] = []
  for (const read of sourcesOf(media).slice(0, MAX_PICTURES)) {
    try {
      const {path, width} = await read()
      const made = await encodeImage(path, {
        width: width > MAX_WIDTH ? MAX_WIDTH : undefined,
        quality: 0.85,
      })
      const fileName = `listing-${Date.now()}.jpg`
      const {urls, full} = await upload(made.path, {mimeType: 'image/jpeg', fileName})
      dropImage(made.path)
      const address = urls?.full || full
      if (address) images.push(address)
    } catch (error) {
      logger.warn('listing: a picture did not upload', {safeMessage: error})
    }
  }
  return {images, hasVideo: media?.type === 'video'}
}

type Source = () => Promise<{path: string; width: number}>

function sourcesOf(media: ComposerPostState['embed']['media']): Source[] {
  if (media?.type === 'images') {
    return media.images.map(
      ({source, transformed}) =>
        async () =>
          transformed ?? source,
    )
  }
  const uri = media?.type === 'video' && media.video.asset?.uri
  return uri ? [() => frameAt(uri, FILM_SECONDS)] : []
}
