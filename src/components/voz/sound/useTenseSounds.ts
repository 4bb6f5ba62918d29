/*
 * Returns a function that plays the sting at once and the drum DRUM_AFTER_MS later. Both hang on
 * one `stop` in a ref, which cancels a waiting drum and closes the players. It runs before a new
 * round, when `enabled` falls and on unmount.
 */
import {useCallback, useEffect, useRef} from 'react'
import {messageOf} from '@/lib/errors/log'
import {DRUM_AFTER_MS, DRUM_VOLUME, STING_VOLUME} from '@/lib/voz/look/tension'
import {logger} from '@/logger'
import {openPlayer, type Player} from '@/platform/audio-player'
import {guarded} from './guarded'
import {DRUM, STING} from './sounds'

/** What is heard as the last stage of a match begins: a sting, and a drum after it. */
export function useTenseSounds(enabled: boolean, holdsAudio = false) {
  const stop = useRef<() => void>(undefined)
  useEffect(() => {
    if (enabled) return () => stop.current?.()
  }, [enabled])

  return useCallback(() => {
    stop.current?.()
    if (!enabled) return
    // The list stays open: the drum's player joins it later, and the same `stop` closes it. A
    // sound that failed is undefined here.
    const players = [playOnce(STING, STING_VOLUME, holdsAudio)]
    const timer = setTimeout(() => {
      players.push(playOnce(DRUM, DRUM_VOLUME, holdsAudio))
    }, DRUM_AFTER_MS)
    stop.current = () => {
      stop.current = undefined
      clearTimeout(timer)
      for (const player of players) guarded(() => player?.close())
    }
  }, [enabled, holdsAudio])
}

function playOnce(sound: number, volume: number, holdsAudio: boolean): Player | undefined {
  try {
    const player = openPlayer(sound, () => {}, {holdsAudio})
    player.setVolume(volume)
    player.play()
    return player
  } catch (error) {
    logger.warn('sig: a sound unavailable', {safeMessage: messageOf(error)})
    return undefined
  }
}
