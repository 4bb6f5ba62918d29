import type {RefObject} from 'react'
import type {HostInstance} from 'react-native'

/** A browser takes no pictures of its page. */
export async function captureView(
  _view: RefObject<HostInstance | null>,
  _quality: number,
): Promise<string | undefined> {
  return undefined
}

export function dropCapture(_file: string) {}
