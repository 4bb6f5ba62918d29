/*
 * Opens the win music ahead of time and returns a function that plays it. The player lives only
 * while `enabled`, `armed` and `allowed` all hold; when one falls, it is let go and fades if it is
 * playing.
 */
import {useCallback, useEffect, useRef} from 'react'
import {messageOf} from '@/lib/errors/log'
import {logger} from '@/logger'
import {openPlayer, type Player} from '@/platform/audio-player'
import {guarded} from './guarded'
import {WIN_MUSIC} from './sounds'

const WIN_MUSIC_VOLUME = 0.85
const WIN_MUSIC_FADE_MS = 300
const FADE_STEPS = 10

/** The music of a win. It plays once for as long as the match stays `armed`, and fades when it is let go. */
export function useWinMusic(enabled: boolean, holdAudio: boolean, armed: boolean, allowed = true) {
  const player = useRef<Fading>(undefined)
  const hasPlayed = useRef(false)
  const isLive = enabled && armed && allowed

  useEffect(() => {
    // Only disarming resets this, so switching `enabled` off and on opens a new player but doesn't
    // replay the music.
    if (!armed) hasPlayed.current = false
  }, [armed])

  useEffect(() => {
    if (!isLive) return
    const made = openFading(holdAudio)
    player.current = made
    return () => {
      player.current = undefined
      made?.letGo()
    }
  }, [isLive, holdAudio])

  return useCallback(() => {
    if (!player.current || hasPlayed.current) return
    hasPlayed.current = true
    player.current.play()
  }, [])
}

interface Fading {
  play(): void
  letGo(): void
}

function openFading(holdsAudio: boolean): Fading | undefined {
  let player: Player
  let isPlaying = false
  try {
    player = openPlayer(
      WIN_MUSIC,
      status => {
        isPlaying = status.isPlaying
      },
      {holdsAudio},
    )
    player.setVolume(WIN_MUSIC_VOLUME)
  } catch (error) {
    logger.warn('sig: the win music unavailable', {safeMessage: messageOf(error)})
    return
  }
  const close = () => guarded(() => player.close())
  return {
    play() {
      // Set by hand, since the status may report later; letting go right after would otherwise
      // skip the fade.
      isPlaying = true
      guarded(() => {
        void player.seek(0)
        player.play()
      })
    },
    letGo() {
      if (!isPlaying) return close()
      let step = 0
      const timer = setInterval(() => {
        step++
        // Ten steps, 30 ms apart: the first sets 0.85 * 0.9 = 0.765, the tenth 0, and then the
        // player closes.
        guarded(() => player.setVolume(WIN_MUSIC_VOLUME * Math.max(0, 1 - step / FADE_STEPS)))
        if (step < FADE_STEPS) return
        clearInterval(timer)
        close()
      }, WIN_MUSIC_FADE_MS / FADE_STEPS)
    },
  }
}
