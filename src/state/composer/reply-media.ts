import {registerAccountReset} from '@/base/account-scope'

/** What the camera or the gallery gave for a reply. */
export interface ReplyMedia {
  type: 'image' | 'video'
  uri: string
  width: number
  height: number
}

/** The one reply that waits for media, and the media once they have come. */
let slot: {postUri: string; media: ReplyMedia[] | null} | null = null

/** Whoever opens the camera for a reply calls this first, and `cancelReplyMedia` if nothing comes of it. */
export function awaitReplyMedia(postUri: string) {
  slot = {postUri, media: null}
}

export const replyMediaWanted = () => slot !== null && slot.media === null

/** The first delivery counts. */
export function deliverReplyMedia(media: ReplyMedia[]) {
  if (slot && !slot.media) slot = {...slot, media}
}

export function takeReplyMedia(postUri: string): ReplyMedia[] | null {
  if (slot?.postUri !== postUri || !slot.media) return null
  const {media} = slot
  slot = null
  return media
}

export function cancelReplyMedia(postUri: string) {
  if (slot?.postUri === postUri) slot = null
}

registerAccountReset('reply media', () => {
  slot = null
})
