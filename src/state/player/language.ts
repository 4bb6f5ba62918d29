import type {LibraryDocument} from '@/lib/library/api/types'
import {type AudioTrack, dubOf, isDub, ownId} from '@/state/player/track'

/** "en" is the document's own language, whichever that is. */
export type PlayerLanguage = 'en' | 'ar'

/** What has to play for a language; nothing where the voice stays as it is. */
export function trackIn(
  language: PlayerLanguage,
  track: AudioTrack,
  {audio_url, audio_url_ar}: Pick<LibraryDocument, 'audio_url' | 'audio_url_ar'>,
): AudioTrack | null {
  if (language === 'ar') return audio_url_ar ? dubOf(track, audio_url_ar) : null
  return isDub(track.id) ? {...track, id: ownId(track.id), url: audio_url ?? undefined} : null
}
