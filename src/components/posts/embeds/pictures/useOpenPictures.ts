/*
 * Gives each picture a ref for its view, and an open function that measures those views and hands
 * all the pictures to the lightbox. Measuring is asynchronous, and the lightbox opens only when
 * every rectangle has come back.
 */
import {createRef, type RefObject, useState} from 'react'
import type {HostInstance} from 'react-native'
import type {ImageView} from '@/atproto/lexicon/embed'
import {useLightboxPost} from '@/components/media/lightbox-post'
import {rectOf} from '@/components/media/rect-of'
import {useLightboxControls} from '@/state/shell/lightbox'

type Frame = RefObject<HostInstance | null>

/** A frame for each picture, and what opens them all at full size, growing out of their frames. */
export function useOpenPictures(images: ImageView[]) {
  const {openLightbox} = useLightboxControls()
  const post = useLightboxPost()
  const [frames, setFrames] = useState<Frame[]>(() => images.map(() => createRef()))
  // Setting state during render makes React render again at once, so the new refs are there before
  // anything is attached. With fewer pictures than before the old refs stay.
  if (frames.length < images.length) setFrames(images.map(() => createRef()))
  const open = async (index: number) => {
    const rects = await Promise.all(frames.map(rectOf))
    openLightbox({
      index,
      post,
      images: images.map(({thumb, fullsize, alt, aspectRatio = null}, i) => ({
        uri: fullsize,
        thumbUri: thumb,
        thumbRect: rects[i] ?? null,
        dimensions: aspectRatio,
        thumbDimensions: null,
        type: 'image',
        alt,
      })),
    })
  }
  return {frames, open}
}
