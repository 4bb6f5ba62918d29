import {useEffect, useState} from 'react'
import {backendNow} from '@/lib/api/mirvak/clock'
import {minuteClock} from '@/lib/strings/clock'
import {getCurrentState} from '@/platform/app-state'

/** With at least two digits for the minutes: "05:07". */
export const roomClock = (seconds: number) => minuteClock(seconds).padStart(5, '0')

function secondsSince(startedAt: string) {
  const since = Math.floor((backendNow() - Date.parse(startedAt)) / 1000)
  return Math.max(0, since || 0)
}

/** The count stands still while nothing runs, and begins anew with another start. */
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
  minuteClock(useSeconds(true, startedAt))

export const useDurationTimer = (active: boolean, startedAt: string | undefined) =>
  roomClock(useSeconds(active, startedAt))
