import {soundAddress} from '@/lib/player/sound-address'
import type {PendingSound, SoundRecord} from '@/lib/sounds/api/sounds'
import {parkVideoLightbox} from '@/state/videos/lightbox'
import {clipPush} from '@/state/videos/video-strip/clip-navigation'

/** What the story camera needs of the sound that it records to. */
export interface CameraSound {
  soundId: string
  soundTitle: string
  soundAudioUrl: string
  soundDurationMs: number
}

const LONGEST_TITLE = 60
const LONGEST_NAME = 100

/** Undefined as long as there is nothing to hear. `original` names sounds that have no name at all. */
export function cameraSound(
  sound: SoundRecord | PendingSound | null | undefined,
  fallbackTitle: string,
  original: string,
): CameraSound | undefined {
  const soundAudioUrl = sound?.audioUrl || soundAddress(sound)
  if (!sound || !soundAudioUrl) return
  const {id, title, durationMs} = sound as SoundRecord
  return {
    soundId: id,
    soundTitle: title || fallbackTitle.slice(0, LONGEST_TITLE) || original,
    soundAudioUrl,
    soundDurationMs: durationMs ?? 0,
  }
}

/** How a sound is called that is being taken out of a post. */
export const nameForExtraction = (fallbackTitle: string, original: string) =>
  fallbackTitle.slice(0, LONGEST_NAME) || original

export function openCameraWith(sound: CameraSound) {
  parkVideoLightbox()
  clipPush('StoryCamera', {mode: 'story', ...sound})
}
