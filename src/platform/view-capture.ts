import type {RefObject} from 'react'
import type {HostInstance} from 'react-native'
import {captureRef, releaseCapture} from 'react-native-view-shot'

/** A picture of a mounted view: the path of a JPEG file that lasts until it is dropped, or the app ends. */
export async function captureView(
  view: RefObject<HostInstance | null>,
  quality: number,
): Promise<string | undefined> {
  try {
    return await captureRef(view as never, {format: 'jpg', quality, result: 'tmpfile'})
  } catch {
    return undefined
  }
}

/** A picture of a mounted view as a PNG file of that name: its path. */
export const captureAsPng = (
  view: RefObject<HostInstance | null>,
  fileName: string,
): Promise<string> =>
  captureRef(view as never, {fileName, format: 'png', quality: 1, result: 'tmpfile'})

/** A picture of a square view that holds one drawing, as a JPEG file of that name. */
export async function captureDrawing(
  view: RefObject<HostInstance | null>,
  {fileName, edge, quality}: {fileName: string; edge: number; quality: number},
): Promise<string | undefined> {
  try {
    const size = {width: edge, height: edge}
    return await captureRef(view as never, {...size, fileName, format: 'jpg', quality})
  } catch {
    return undefined
  }
}

export function dropCapture(file: string) {
  releaseCapture(file)
}
