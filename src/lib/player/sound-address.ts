import {SOUND_STREAM_URL} from '@/env'
import type {SoundRecord} from '@/lib/sounds/api/sounds'

type Playable = Pick<SoundRecord, 'id' | 'status' | 'audioKey' | 'audioUrl'>

/** Where a sound plays from: its file, or else its stream. Undefined as long as it can't be heard. */
export function soundAddress(sound: Playable | null | undefined): string | undefined {
  if (sound?.status !== 'ready' || !sound.audioKey) return
  const {id, audioUrl} = sound
  const address = audioUrl || `${SOUND_STREAM_URL}/api/v1/sounds/${encodeURIComponent(id)}/stream`
  return /^https?:\/\//i.test(address) ? address : undefined
}
