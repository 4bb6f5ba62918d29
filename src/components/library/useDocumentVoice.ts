import type {LibraryDocument} from '@/lib/library/api/types'
import {parseDuration} from '@/lib/player/time'
import {useAudioPlayer, useAudioPlayerStore} from '@/state/player/AudioPlayerProvider'
import {trackForDoc, useListenFrom} from '@/state/player/listen'
import {setPlayQueue, useSpineQueue} from '@/state/player/queue'
import {type AudioTrack, dubOf, ownId} from '@/state/player/track'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useLibraryLocale} from './useLibraryLocale'

/** What a text begins with when somebody wants to hear it: in the Arabic app its dub, where there is one. */
export function useFirstTrack() {
  const {isArabic} = useLibraryLocale()
  return (doc: LibraryDocument): AudioTrack | null => {
    const own = trackForDoc(doc)
    return own && isArabic && doc.audio_url_ar ? dubOf(own, doc.audio_url_ar) : own
  }
}

/**
 * The voice of a text, wherever it is started; nothing where it has none. Its dub is its voice, too.
 * `onStart` sets what follows it, which is nothing otherwise.
 */
export function useDocumentVoice(doc: LibraryDocument, onStart?: () => void) {
  const {slug} = doc
  const player = useAudioPlayerStore()
  const playHaptic = useHaptics()
  const isMine = ({track}: ReturnType<typeof player.get>) => !!track && ownId(track.id) === slug
  const isPlaying = useAudioPlayer(now => isMine(now) && now.isPlaying)
  const isLoading = useAudioPlayer(now => isMine(now) && now.isLoading)
  const error = useAudioPlayer(now => (isMine(now) && !now.isPlaying ? now.error : null))
  const {tracks} = useSpineQueue()
  const {listenFrom} = useListenFrom()
  const first = useFirstTrack()(doc)
  const own = trackForDoc(doc)
  if (!first || !own) return null

  const queue = () => {
    if (onStart) onStart()
    else if (!tracks.some(({id}) => ownId(id) === slug)) setPlayQueue([first])
  }
  return {
    isPlaying,
    isLoading,
    error,
    toggle() {
      const now = player.get()
      if (isPlaying || isLoading) return now.pause()
      playHaptic('Light')
      queue()
      void now.play(isMine(now) && now.track ? now.track : first)
    },
    /** From a moment of the text's own voice. */
    listenFrom(seconds: number) {
      queue()
      const {url = '', author, authorSlug = '', title, artworkUrl} = own
      const entry = {slug, audioUrl: url, title, author, authorSlug, avatar: artworkUrl}
      listenFrom({...entry, durationSec: parseDuration(doc.duration)}, seconds)
    },
  }
}
