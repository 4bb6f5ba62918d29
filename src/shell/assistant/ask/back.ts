import type {RefObject} from 'react'
import {Dimensions, type HostInstance} from 'react-native'
import {rectOf} from '@/components/media/rect-of'
import type {WindowRect} from '@/lib/media/window-rect'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {type AskOrigin, askOrigin, backAsk, getAsk} from '@/state/assistant/threads'
import {flyPhoto} from '@/state/posts/handoffs/photo-flight'
import {closeField} from '@/state/search/search'
import {returnToSearchPage} from '@/state/search/strip-search'
import {catchSecondTap} from '@/state/shell/layers'
import {openVideoLightbox} from '@/state/videos/lightbox'

interface Size {
  width: number
  height: number
}

/** Where a clip takes off that can't be seen. */
const middleOf = ({width, height}: Size): WindowRect => ({
  x: width * 0.3,
  y: height * 0.36,
  width: width * 0.4,
  height: height * 0.28,
})

/** From where the clip flies back: from its picture, as long as a part of that is on the screen. */
export function takeOffRect(picture: WindowRect | null, screen: Size): WindowRect {
  if (!picture || picture.width <= 0) return middleOf(screen)
  const {x, y, width, height} = picture
  return y + height > 0 && y < screen.height ? {x, y, width, height} : middleOf(screen)
}

function returnToClip({post, thumbUri}: AskOrigin, picture: WindowRect | null) {
  const screen = Dimensions.get('window')
  const from = takeOffRect(picture, screen)
  const to = {x: 0, y: 0, width: screen.width, height: screen.height}
  if (thumbUri) flyPhoto({postUri: post.uri, thumbUri, from, to})
  openVideoLightbox({
    contentType: 'video',
    sourceContext: {type: 'uris', uris: [post.uri], posts: [post]},
    initialPostUri: post.uri,
    thumbRect: {...from, pageX: from.x, pageY: from.y},
    thumbnailUri: thumbUri || null,
    flight: true,
  })
}

/** One step back in the thread. From the first one to where the ask was opened from. */
export async function goBack(clip: RefObject<HostInstance | null>) {
  const origin = askOrigin()
  // The picture goes with the thread.
  const picture = origin && getAsk().depth === 1 ? await rectOf(clip) : null
  if (!getAsk().open || backAsk() !== 'closed') return
  catchSecondTap()
  dismissKeyboard()
  closeField()
  if (origin) returnToClip(origin, picture)
  else returnToSearchPage()
}
