import type {CameraShutter} from '@/state/shell/spine/camera-seat'
import {SHUTTER_BOX, SHUTTER_SIZE} from './ShutterButton'

export const MODES_H = 44
const LEAST_FOOT = 8

interface Room {
  width: number
  height: number
  /** What the phone's own bars take. */
  bottom: number
}

/**
 * The viewfinder is upright, 9 to 16, at the top of the window. The foot stands below it, or over it
 * where the window is short.
 */
export function placeCamera({width, height, bottom}: Room) {
  const high = Math.min(height, Math.round((width * 16) / 9))
  const wide = Math.min(width, Math.round((high * 9) / 16))
  const foot = Math.max(bottom, LEAST_FOOT)
  const middle = height - foot - MODES_H - SHUTTER_BOX / 2
  const shutter: CameraShutter = {
    x: (width - SHUTTER_SIZE) / 2,
    y: middle - SHUTTER_SIZE / 2,
    size: SHUTTER_SIZE,
  }
  return {
    finder: {left: (width - wide) / 2, top: 0, width: wide, height: high},
    shutter,
    foot,
    /** What is left under the viewfinder. */
    below: height - high,
  }
}
