import {parseUrl} from '@/lib/links/urls'
import type {EmbedPlayerParams} from '@/lib/strings/embed-player'

const YOUTUBE = 'youtube.com'

/** A player stays on its own page; those of YouTube may move within their site. */
export function isPlayerRequestAllowed(
  address: string,
  {playerUri, source}: Pick<EmbedPlayerParams, 'playerUri' | 'source'>,
): boolean {
  if (address === playerUri) return true
  const url = source.startsWith('youtube') ? parseUrl(address) : undefined
  if (url?.protocol !== 'https:') return false
  return url.hostname === YOUTUBE || url.hostname.endsWith(`.${YOUTUBE}`)
}

interface Box {
  left: number
  top: number
  width: number
  height: number
}

interface Screen {
  width: number
  height: number
  topInset: number
  bottomInset: number
}

/** Whether anything of a box lies in the part of the window that the reader sees. */
export function isBoxInView({left, top, width, height}: Box, screen: Screen): boolean {
  'worklet'
  const isUnderneath = top <= screen.height - screen.bottomInset && top + height >= screen.topInset
  // The page beside may have come in front, in a row of pages that one swipes through.
  return isUnderneath && left < screen.width && left + width > 0
}
