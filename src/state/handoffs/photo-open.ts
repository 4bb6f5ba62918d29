import type {WindowRect} from './photo-flight'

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
  const segment = routeKey.split('/').at(-1)
  if (!pending || !segment || !pending.postUri.endsWith(`/${segment}`)) return null
  const taken = pending
  pending = null
  return taken
}
