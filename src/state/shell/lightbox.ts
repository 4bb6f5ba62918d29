import type {PostView} from '@/atproto/lexicon/feed'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {WindowRect} from '@/lib/media/window-rect'
import {dismissKeyboard} from '@/platform/keyboard/views'

interface Size {
  width: number
  height: number
}

export interface LightboxImageSource {
  /** The full picture, and the one that is on the screen already. */
  uri: string
  thumbUri: string
  /** Where the picture is on the screen; null when nobody measured it. */
  thumbRect: (WindowRect & {pageX: number; pageY: number}) | null
  dimensions: Size | null
  thumbDimensions: Size | null
  type: 'image' | 'circle-avi' | 'rect-avi'
  alt?: string
}

export interface LightboxContent {
  images: LightboxImageSource[]
  /** The one to show first. */
  index: number
  /** Whose pictures they are, for what can be done with the post. */
  post?: PostView
}

const active = createStore<LightboxContent | null>(null)
registerAccountReset('lightbox', () => active.set(null))

const controls = {
  openLightbox(content: LightboxContent) {
    dismissKeyboard()
    active.set(content)
  },
  /** Tells whether one was open. */
  closeLightbox() {
    const wasOpen = active.get() !== null
    active.set(null)
    return wasOpen
  },
}

export const useLightbox = () => ({activeLightbox: active.useValue()})
export const useLightboxControls = () => controls
