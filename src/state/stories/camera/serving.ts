import {createComposerImage} from '@/state/composer/gallery'
import {deliverReplyMedia, type ReplyMedia} from '@/state/composer/reply-media'
import {deliverCatalogPhotos} from '@/state/posts/handoffs/catalog-photos'
import {type CommentReturnMedia, deliverCommentMedia} from '@/state/posts/handoffs/comment-return'
import type {Shot} from '@/state/stories/publish/aside'

/** Who waits for a shot. A camera that nobody waits for is a plain one. */
export type Serves = 'catalog' | 'reply' | 'comment'

export const takesOnlyPhotos = (serves: Serves | undefined) =>
  serves === 'catalog' || serves === 'comment'

export const sidesOf = ({width = 1080, height = 1920}: Pick<Shot, 'width' | 'height'>) => ({
  width,
  height,
})

const replyOf = ({uri, mediaType: type, ...sides}: Shot): ReplyMedia => ({
  type,
  uri,
  ...sidesOf(sides),
})

/** Several for a reply: a video stands alone. */
export function deliverPicks(picks: Shot[]) {
  const video = picks.find(({mediaType}) => mediaType === 'video')
  deliverReplyMedia((video ? [video] : picks).map(replyOf))
}

async function commentPhoto(shot: Shot): Promise<CommentReturnMedia | null> {
  try {
    const file = {path: shot.uri, ...sidesOf(shot), mime: 'image/jpeg'}
    return {type: 'image', image: await createComposerImage(file)}
  } catch {
    return null
  }
}

/** Hands the shot to whoever waits for it. Tells whether it was taken. */
export async function deliverShot(serves: Serves, shot: Shot): Promise<boolean> {
  if (serves === 'reply') {
    deliverReplyMedia([replyOf(shot)])
    return true
  }
  if (shot.mediaType !== 'image') return false
  if (serves === 'catalog') deliverCatalogPhotos([shot.uri])
  else deliverCommentMedia(await commentPhoto(shot))
  return true
}

/** Whoever waited goes on without one. After a shot this changes nothing. */
export function deliverNothing(serves: Serves | undefined) {
  if (serves === 'catalog') deliverCatalogPhotos(null)
  if (serves === 'reply') deliverReplyMedia([])
  if (serves === 'comment') deliverCommentMedia(null)
}
