import {onAppStateChange} from './app-state'

const kept = new Set<MediaStreamTrack>()
/** By then the phone has closed what was on the screen. */
const CLOSED_MS = 300
let viewfinders = 0

/**
 * Android takes the camera from an app that is left, and from whoever had it before another part of the
 * app, and doesn't give it back by itself: these are opened again.
 */
export function keepCamera(track: MediaStreamTrack) {
  kept.add(track)
  return track
}

export function wakeCameras() {
  if (viewfinders) return
  for (const track of kept) {
    if (track.readyState === 'ended') kept.delete(track)
    // Who has switched it off wants to be seen no more than before.
    else if (track.enabled) {
      track.enabled = false
      track.enabled = true
    }
  }
}

/** The camera is a viewfinder's while one is open; then a live or a call gets its picture back. */
export function lendCamera() {
  viewfinders += 1
  return () => {
    viewfinders -= 1
    setTimeout(wakeCameras, CLOSED_MS)
  }
}

onAppStateChange(state => {
  if (state === 'active') wakeCameras()
})
