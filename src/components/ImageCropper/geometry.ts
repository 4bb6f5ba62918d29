export interface Size {
  width: number
  height: number
}

/** How the picture lies under the frame: enlarged, and its centre moved from the frame's. */
export interface Placing {
  zoom: number
  x: number
  y: number
}

const MAX_ZOOM = 6

/** Points a pixel when the picture just covers the frame. */
export function coverScale(picture: Size, frame: Size) {
  'worklet'
  return Math.max(frame.width / picture.width, frame.height / picture.height)
}

/** The nearest placing that leaves no part of the frame empty. */
export function keepCovered({zoom, x, y}: Placing, picture: Size, frame: Size): Placing {
  'worklet'
  const kept = Math.min(MAX_ZOOM, Math.max(1, zoom))
  const scale = coverScale(picture, frame) * kept
  const reachX = (picture.width * scale - frame.width) / 2
  const reachY = (picture.height * scale - frame.height) / 2
  return {
    zoom: kept,
    x: Math.min(reachX, Math.max(-reachX, x)),
    y: Math.min(reachY, Math.max(-reachY, y)),
  }
}

/** What shows in the frame, in the picture's pixels. */
export function cropOf({zoom, x, y}: Placing, picture: Size, frame: Size) {
  const scale = coverScale(picture, frame) * zoom
  const width = Math.min(picture.width, Math.round(frame.width / scale))
  const height = Math.min(picture.height, Math.round(frame.height / scale))
  const start = (edge: number, part: number, moved: number) =>
    Math.round(Math.min(edge - part, Math.max(0, (edge - part) / 2 - moved / scale)))
  return {
    originX: start(picture.width, width, x),
    originY: start(picture.height, height, y),
    width,
    height,
  }
}
