import {useEffect, useState} from 'react'
import {backendNow} from '@/lib/api/mirvak/clock'
import {getCurrentState} from '@/platform/app-state'

/** Milliseconds since an ISO time, told anew each second; 0 without one. */
export function useElapsed(startedAt: string | undefined): number {
  const [now, setNow] = useState(backendNow)
  useEffect(() => {
    // A live goes on in a pocket, where nobody reads the time.
    const timer = setInterval(() => {
      if (getCurrentState() !== 'background') setNow(backendNow())
    }, 1000)
    return () => clearInterval(timer)
  }, [])
  const start = Date.parse(startedAt ?? '')
  return Number.isNaN(start) ? 0 : now - start
}
