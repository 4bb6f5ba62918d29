import {useEffect, useState} from 'react'

const STEP_MS = 30_000

/** The time, kept up while `on`. */
export function useNow(on: boolean): number {
  const [now, setNow] = useState(Date.now)
  useEffect(() => {
    if (!on) return
    const timer = setInterval(() => setNow(Date.now()), STEP_MS)
    return () => clearInterval(timer)
  }, [on])
  return now
}
