import {MAX_VIDEO_DURATION_S, MOST_REPLY_PICTURES} from '@/lib/stories/limits'
import type {MediaFile} from '@/platform/photos'
import {pickMedia} from '@/platform/photos'
import {catalogPhotoLimit, deliverCatalogPhotos} from '@/state/posts/handoffs/catalog-photos'
import {deliverPicks, type Serves, takesOnlyPhotos} from '@/state/stories/camera/serving'
import type {Shot} from '@/state/stories/publish/aside'

const QUALITY = 0.9

const shotOf = ({path, mime, width, height}: MediaFile): Shot => ({
  uri: path,
  mediaType: mime.startsWith('video/') ? 'video' : 'image',
  width,
  height,
  isTaken: false,
})

/** Android's library lets videos of any length in. A second is lost in rounding. */
const isTooLong = ({duration = 0}: MediaFile) => duration > (MAX_VIDEO_DURATION_S + 1) * 1000

interface Picked {
  /** What stands in the preview now. */
  shot?: Shot
  /** Whoever waited has it already. */
  isDelivered?: boolean
  isTooLong?: boolean
}

/** Opens the phone's library for what the camera is wanted for. */
export async function openGallery(serves: Serves | undefined, onlyVideos = false): Promise<Picked> {
  const isForReply = serves === 'reply'
  const selectionLimit =
    serves === 'catalog' ? catalogPhotoLimit() : isForReply ? MOST_REPLY_PICTURES : 1
  const files = await pickMedia({
    kinds: onlyVideos ? ['videos'] : takesOnlyPhotos(serves) ? ['images'] : ['images', 'videos'],
    selectionLimit,
    longest: MAX_VIDEO_DURATION_S,
    quality: serves === 'catalog' ? 1 : QUALITY,
  })
  if (!files.length) return {}
  if (files.some(isTooLong)) return {isTooLong: true}
  const shots = files.map(shotOf)
  if (serves === 'catalog') deliverCatalogPhotos(shots.map(({uri}) => uri))
  else if (isForReply) deliverPicks(shots)
  else return {shot: shots[0]}
  return {isDelivered: true}
}
