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

export function dropCapture(file: string) {
  releaseCapture(file)
}
