import {onAppStateChange} from './app-state'

const kept = new Set<MediaStreamTrack>()

/**
 * Android takes the camera from an app that is left, and from whoever had it before another part of the
 * app, and doesn't give it back by itself: these are opened again.
 */
export function keepCamera(track: MediaStreamTrack) {
  kept.add(track)
  return track
}

export function wakeCameras() {
  for (const track of kept) {
    if (track.readyState === 'ended') kept.delete(track)
    // Who has switched it off wants to be seen no more than before.
    else if (track.enabled) {
      track.enabled = false
      track.enabled = true
    }
  }
}

onAppStateChange(state => {
  if (state === 'active') wakeCameras()
})
