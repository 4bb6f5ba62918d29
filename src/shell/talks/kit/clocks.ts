import {useEffect, useState} from 'react'
import {getCurrentState} from '@/platform/app-state'

const two = (part: number) => String(part).padStart(2, '0')

/** Minutes without end, and seconds: "61:05". */
export const miniClock = (seconds: number) => `${Math.floor(seconds / 60)}:${two(seconds % 60)}`

/** The same with at least two digits for the minutes: "05:07". */
export const roomClock = (seconds: number) =>
  `${two(Math.floor(seconds / 60))}:${two(seconds % 60)}`

function secondsSince(startedAt: string) {
  const since = Math.floor((Date.now() - Date.parse(startedAt)) / 1000)
  return Math.max(0, since || 0)
}

/** It stands still while nothing runs, and begins anew with another start. */
function useSeconds(isRunning: boolean, startedAt: string | undefined) {
  const [seconds, setSeconds] = useState(0)
  useEffect(() => {
    if (!startedAt) return setSeconds(0)
    if (!isRunning) return
    const tick = () => {
      // A talk goes on in a pocket, where nobody reads the time.
      if (getCurrentState() !== 'background') setSeconds(secondsSince(startedAt))
    }
    tick()
    const timer = setInterval(tick, 1000)
    return () => clearInterval(timer)
  }, [isRunning, startedAt])
  return seconds
}

export const useMiniDuration = (startedAt: string | undefined) =>
  miniClock(useSeconds(true, startedAt))

export const useDurationTimer = (active: boolean, startedAt: string | undefined) =>
  roomClock(useSeconds(active, startedAt))
