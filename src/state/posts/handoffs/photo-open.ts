import {useEffect, useState} from 'react'
import type {WindowRect} from '@/lib/media/window-rect'

/** The picture from which a page was opened. */
export interface PhotoOpen {
  postUri: string
  thumbUri: string
  from: WindowRect
  /** Width divided by height. */
  aspect: number
}

let pending: PhotoOpen | null = null

export function setPhotoOpen(record: PhotoOpen) {
  pending = record
}

/** For the page that opens, by its record key or address. A record for another page stays. */
export function takePhotoOpen(routeKey: string): PhotoOpen | null {
  const taken = findPhotoOpen(routeKey)
  if (taken) pending = null
  return taken
}

function findPhotoOpen(routeKey: string) {
  const segment = routeKey.split('/').at(-1)
  return segment && pending?.postUri.endsWith(`/${segment}`) ? pending : null
}

/**
 * The same for a page as it opens; without a key, no picture flew into it. React may begin to draw a page
 * more than once: the record is taken when the page is there.
 */
export function usePhotoOpen(routeKey: string | null): PhotoOpen | null {
  const [photo] = useState(() => routeKey && findPhotoOpen(routeKey))
  useEffect(() => {
    if (routeKey) takePhotoOpen(routeKey)
  }, [routeKey])
  return photo || null
}
