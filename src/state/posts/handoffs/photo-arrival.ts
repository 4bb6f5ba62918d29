import {useRef, useState} from 'react'
import {useAnimatedStyle, useSharedValue} from 'react-native-reanimated'
import type {WindowRect} from '@/lib/media/window-rect'
import {
  flyPhoto,
  type PhotoFlight,
  threadPhotoRect,
  useFlyingPost,
  type ViewHandle,
} from './photo-flight'
import type {PhotoOpen} from './photo-open'

interface Options {
  /** The picture that flew into the thread, if one did. */
  photo: PhotoOpen | null
  /** Where its upper edge lies on the screen. */
  top: number
  width: number
  /** Of the corners, on the way out. */
  radius?: PhotoFlight['radius']
  /** Runs as soon as the way out has begun. */
  onLeft: () => void
}

/** A thread that a picture flew into: on leaving, the picture flies back to where it came from. */
export function usePhotoArrival({photo, top, width, radius, onLeft}: Options) {
  const hidden = useSharedValue(0)
  const view = useRef<ViewHandle>(null)
  const [landing] = useState(() => ({
    hidden,
    report(reported: ViewHandle) {
      view.current = reported
    },
  }))
  const flying = useFlyingPost(photo?.postUri)
  const hasLeft = useRef(false)
  const [leaving, setLeaving] = useState(false)
  const hiddenStyle = useAnimatedStyle(() => ({}))

  const leave = () => {
    if (!photo) return onLeft()
    if (hasLeft.current) return
    hasLeft.current = true
    setLeaving(true)
    const {postUri, thumbUri, from: tile, aspect} = photo
    const fly = (measured?: WindowRect) => {
      const from = measured?.width
        ? measured
        : threadPhotoRect({topInset: 0, headRow: top, width, aspect})
      flyPhoto({postUri, thumbUri, from, to: tile, radius})
      onLeft()
    }
    const landed = view.current?.current
    if (!landed) return fly()
    landed.measureInWindow((x, y, width, height) => fly({x, y, width, height}))
  }

  return {landing, flying, leave, leaving, hiddenStyle}
}
