import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {WindowRect} from '@/lib/media/window-rect'
import {navigationRef} from '@/state/shell/navigation/ref'
import type {VideoFeedSource} from './source'

export interface VideoLightboxParams {
  contentType: 'video' | 'image'
  sourceContext: VideoFeedSource
  initialPostUri: string
  /** Where the pressed tile is; null when nobody measured it. */
  thumbRect: (WindowRect & {pageX: number; pageY: number}) | null
  thumbnailUri: string | null
  /** Of the tile. */
  aspectRatio?: number
  /** A picture already carries the tile to full screen. */
  flight?: boolean
}

export interface ActiveVideoLightbox extends VideoLightboxParams {
  /** New for every opening. */
  id: number
  /** The key of the screen over which it opened. */
  screen: string | undefined
  /** Out of sight, until its screen is in front again. */
  isParked: boolean
}

const active = createStore<ActiveVideoLightbox | null>(null)
let opened = 0

/** The full-screen feed over the screen in front. */
export function openVideoLightbox(params: VideoLightboxParams) {
  const screen = navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined
  active.set({...params, id: ++opened, screen, isParked: false})
}

export const closeVideoLightbox = () => active.set(null)

const park = (isParked: boolean) =>
  active.set(now => (now && now.isParked !== isParked ? {...now, isParked} : now))

/** For whatever a clip opens, before it opens: the feed would lie above it. It comes back with its screen. */
export const parkVideoLightbox = () => park(true)
export const unparkVideoLightbox = () => park(false)

const CONTROLS = {openVideoLightbox, closeVideoLightbox, parkVideoLightbox}
/** For views; all else calls them by themselves. */
export const useVideoLightboxControls = () => CONTROLS

registerAccountReset('video lightbox', closeVideoLightbox)

export const getVideoLightbox = active.get
export const useVideoLightbox = () => ({activeVideoLightbox: active.useValue()})
