/*
 * Ties the shared audio player to one document: playing, loading and error count only while the
 * player's track belongs to that document. Both ways to start, toggling and listening from a given
 * second, first see to the queue and then hand the track to the player.
 */
import {useLibraryLocale} from '@/components/library/useLibraryLocale'
import type {LibraryDocument} from '@/lib/library/api/types'
import {parseDuration} from '@/lib/player/time'
import {useAudioPlayer, useAudioPlayerStore} from '@/state/player/AudioPlayerProvider'
import {trackForDoc, useListenFrom} from '@/state/player/listen'
import {setPlayQueue, useSpineQueue} from '@/state/player/queue'
import {dubOf, ownId} from '@/state/player/track'

/** The voice of the text that is open; nothing where it has none. Its dub is its voice, too. */
export function useVoice(doc: LibraryDocument) {
  const {isArabic} = useLibraryLocale()
  const player = useAudioPlayerStore()
  const {slug, audio_url_ar: dub} = doc
  const isMine = ({track}: ReturnType<typeof player.get>) => !!track && ownId(track.id) === slug
  const isPlaying = useAudioPlayer(now => isMine(now) && now.isPlaying)
  const isLoading = useAudioPlayer(now => isMine(now) && now.isLoading)
  const error = useAudioPlayer(now => (isMine(now) && !now.isPlaying ? now.error : null))
  const {tracks} = useSpineQueue()
  const {listenFrom} = useListenFrom()

  const own = trackForDoc(doc)
  // Every hook has run by here, so leaving early keeps their order the same between renders.
  if (!own) return null
  const queue = () => {
    // A queue that already holds the document stays as it is, neighbours included; otherwise it
    // becomes this one track.
    if (!tracks.some(({id}) => id === slug)) setPlayQueue([own])
  }
  return {
    isPlaying,
    isLoading,
    error,
    toggle() {
      const now = player.get()
      if (isPlaying) return now.pause()
      queue()
      // Counts only where the player holds another track or none.
      const first = isArabic && dub ? dubOf(own, dub) : own
      void now.play(isMine(now) && now.track ? now.track : first)
    },
    listenFrom(seconds: number) {
      queue()
      const {url = '', author, authorSlug = '', title, artworkUrl} = own
      const entry = {slug, audioUrl: url, title, author, authorSlug, avatar: artworkUrl}
      listenFrom({...entry, durationSec: parseDuration(doc.duration)}, seconds)
    },
  }
}
