/*
 * Gives back a function that opens the lightbox with a single picture, starting from the place
 * where its frame stands.
 */
import type {RefObject} from 'react'
import type {HostInstance} from 'react-native'
import {rectOf} from '@/components/media/rect-of'
import {type LightboxImageSource, useLightboxControls} from '@/state/shell/lightbox'

/**
 * The true size isn't measured here, so a shape is assumed: 3:1 for type 'image', square for the
 * rest.
 */
const SQUARE = {width: 1000, height: 1000}
const WIDE = {width: 3000, height: 1000}

/** Shows one picture of a profile in full, growing out of where it stands. */
export function useOpenImage() {
  const {openLightbox} = useLightboxControls()
  return async (
    uri: string,
    frame: RefObject<HostInstance | null>,
    type: LightboxImageSource['type'] = 'circle-avi',
  ) => {
    // Measured at the press and before opening, as the frame may have moved since it was drawn.
    const thumbRect = await rectOf(frame)
    const dimensions = type === 'image' ? WIDE : SQUARE
    const image = {uri, thumbUri: uri, thumbRect, dimensions, thumbDimensions: null, type}
    openLightbox({images: [image], index: 0})
  }
}

export type OpenImage = ReturnType<typeof useOpenImage>
