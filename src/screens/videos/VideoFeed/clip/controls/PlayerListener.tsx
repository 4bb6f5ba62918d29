import {useEffect, useEffectEvent} from 'react'
import {scheduleOnUI} from 'react-native-worklets'
import type {VideoPlayer} from '@/platform/video-player'

interface Props {
  player: VideoPlayer
  /** Whole seconds, once they are known. */
  setDuration: (seconds: number) => void
  /** A worklet. */
  updateTime: (currentTime: number, duration: number) => void
  /** A time from before the video was moved counts for nothing. */
  isStale?: (currentTime: number) => boolean
}

/** Hands the player's time on to what is drawn by it. */
export function PlayerListener({player, setDuration, updateTime, isStale}: Props) {
  const hear = useEffectEvent((currentTime: number) => {
    if (isStale?.(currentTime)) return
    const {duration} = player
    if (duration !== 0) setDuration(Math.round(duration))
    scheduleOnUI(updateTime, currentTime, duration)
  })
  useEffect(() => {
    const listener = player.addListener('timeUpdate', ({currentTime}) => hear(currentTime))
    return () => listener.remove()
  }, [player])
  return null
}
