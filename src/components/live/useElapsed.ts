import {useEffect, useState} from 'react'

/** Milliseconds since an ISO time, told anew each second; 0 without one. */
export function useElapsed(startedAt: string | undefined): number {
  const [now, setNow] = useState(Date.now)
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 1000)
    return () => clearInterval(timer)
  }, [])
  const start = Date.parse(startedAt ?? '')
  return Number.isNaN(start) ? 0 : now - start
}
