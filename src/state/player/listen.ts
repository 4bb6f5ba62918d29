import type {LibraryDocument} from '@/lib/library/api/types'
import {formatTime} from '@/lib/player/time'
import {playImpact} from '@/platform/haptics'
import {useHapticsDisabled} from '../preferences'
import {useAudioPlayer, useAudioPlayerStore} from './AudioPlayerProvider'
import type {AudioTrack} from './track'

/** A document with a voice, as a list shows it. */
interface ListenEntry {
  slug: string
  audioUrl: string
  title: string
  author: string
  authorSlug: string
  durationSec: number
  avatar?: string
}

/** The document's own sound; null where it has none. */
export function trackForDoc(doc: LibraryDocument): AudioTrack | null {
  const {slug, title, audio_url: url, author_name, author_slug} = doc
  if (!url) return null
  return {
    id: slug,
    documentSlug: slug,
    url,
    title,
    author: author_name || author_slug,
    authorSlug: author_slug,
    durationStr: doc.duration || undefined,
    artworkUrl: doc.author_avatar_url || undefined,
  }
}

const trackOf = ({slug, audioUrl, durationSec, avatar, ...words}: ListenEntry): AudioTrack => ({
  ...words,
  id: slug,
  documentSlug: slug,
  url: audioUrl,
  durationStr: formatTime(durationSec),
  artworkUrl: avatar || undefined,
})

/** A moment is heard from a little before it. */
const LEAD_SECONDS = 1

/** Starts documents at a second of their own. Redraws only when another one is heard, or none. */
export function useListenFrom() {
  const player = useAudioPlayerStore()
  const heard = useAudioPlayer(({isPlaying, track}) => (isPlaying ? track?.id : undefined))
  const isStill = useHapticsDisabled()
  return {
    listenFrom(entry: ListenEntry, seconds: number) {
      if (!isStill) playImpact('Light')
      const {track, error, play, seekToSeconds} = player.get()
      // After a failure there is nothing that could seek.
      if (track?.id !== entry.slug || error) void play(trackOf(entry))
      void seekToSeconds(Math.max(0, seconds - LEAD_SECONDS))
    },
    playingHere: (slug: string) => heard === slug,
    pause: player.get().pause,
  }
}
