import {onAppStateChange} from './app-state'

const kept = new Set<MediaStreamTrack>()
/** By then the phone has closed what was on the screen. */
const CLOSED_MS = 300
/** The viewfinder that was opened after all of them. */
let lentTo: object | undefined

/**
 * Android takes the camera from an app that is left, and from whoever had it before another part of the
 * app, and doesn't give it back by itself: these are opened again.
 */
export function keepCamera(track: MediaStreamTrack) {
  kept.add(track)
  lentTo = undefined
  return track
}

export function wakeCameras() {
  if (lentTo) return
  for (const track of kept) {
    if (track.readyState === 'ended') kept.delete(track)
    // Who has switched it off wants to be seen no more than before.
    else if (track.enabled) {
      track.enabled = false
      track.enabled = true
    }
  }
}

/** A viewfinder has the camera until it closes: then a live or a call gets its picture back. */
export function lendCamera() {
  const viewfinder = {}
  lentTo = viewfinder
  return () => {
    if (lentTo === viewfinder) lentTo = undefined
    setTimeout(wakeCameras, CLOSED_MS)
  }
}

onAppStateChange(state => {
  if (state === 'active') wakeCameras()
})
