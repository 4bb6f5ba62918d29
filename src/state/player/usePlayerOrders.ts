import {useAudioPlayerStore, useAudioTimeStore} from '@/state/player/AudioPlayerProvider'
import {neighbourTrack} from '@/state/player/queue'
import {ownId} from '@/state/player/track'

/** What the buttons of every player do. They ask for track and time at a press, and never redraw for them. */
export function usePlayerOrders() {
  const player = useAudioPlayerStore()
  const time = useAudioTimeStore()
  return {
    toggle() {
      const {track, isPlaying, isLoading, pause, play} = player.get()
      if (isPlaying || isLoading) pause()
      else if (track) void play(track)
    },
    skip(seconds: number) {
      const {positionMs, durationMs} = time.get()
      const target = positionMs / 1000 + seconds
      const end = durationMs / 1000 || target
      void player.get().seekToSeconds(Math.min(target, end))
    },
    /** To the next track of the queue, or the one before. A dub stands where its document does. */
    step(by: 1 | -1) {
      const {track, play} = player.get()
      const next = track && neighbourTrack(ownId(track.id), by)
      if (next) void play(next)
    },
  }
}
