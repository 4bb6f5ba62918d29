/*
 * Returns a function that starts a quote's document, opens the player and, after a short wait,
 * moves to the quote's second. The timer is kept in a ref, so a later press can replace it.
 */
import {useEffect, useRef} from 'react'
import type {LibraryQuote} from '@/lib/library/api/types'
import {useAudioPlayerStore} from '@/state/player/AudioPlayerProvider'
import {useHaptics} from '@/state/preferences/useHaptics'

/** The player needs a moment before it can be moved. */
const SEEK_AFTER = 600
const TITLE = 40

/** Plays a document from the moment at which a quote is said. */
export function usePlayQuote() {
  const player = useAudioPlayerStore()
  const haptic = useHaptics()
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // Leaving the page within the wait cancels the seek, though the sound goes on.
  useEffect(() => () => clearTimeout(timer.current), [])
  return ({document_slug: slug, audio_url: url, ...quote}: LibraryQuote) => {
    if (!url || !slug) return
    haptic('Light')
    void player.get().play({
      id: slug,
      url,
      documentSlug: slug,
      author: quote.author_name || '',
      title: quote.document_title || quote.text_en.slice(0, TITLE),
      authorSlug: quote.author_slug || undefined,
    })
    const from = quote.audio_start_sec ?? 0
    // Cleared even when the new quote starts at 0, or the seek of an earlier press could still
    // move it.
    clearTimeout(timer.current)
    if (from > 0) {
      timer.current = setTimeout(() => {
        // The store is read again here, since the track may have changed during the wait.
        const {track, seekToSeconds} = player.get()
        if (track?.id === slug) void seekToSeconds(from)
      }, SEEK_AFTER)
    }
    player.get().expand()
  }
}
