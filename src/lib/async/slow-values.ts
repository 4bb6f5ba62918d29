import {useEffect, useRef, useState} from 'react'

/** True for so long at most: for loaders that must not stay, or not go at once. */
export function useDelayedLoading(delay: number, initial = true): boolean {
  const [loading, setLoading] = useState(initial)
  useEffect(() => {
    if (!loading) return
    const timer = setTimeout(() => setLoading(false), delay)
    return () => clearTimeout(timer)
  }, [loading, delay])
  return loading
}

/**
 * Whether something was known within the time that a page waits for it; nothing while it waits. The answer
 * stays for as long as the page is seen, so that what was drawn by it keeps its place.
 */
export function useInTime(isKnown: boolean, limit: number, isSeen = true): boolean | undefined {
  const [inTime, decide] = useState<boolean | undefined>(isKnown || undefined)
  if (isKnown && !inTime && (inTime === undefined || !isSeen)) decide(true)
  useEffect(() => {
    if (inTime !== undefined) return
    const timer = setTimeout(() => decide(before => before ?? false), limit)
    return () => clearTimeout(timer)
  }, [inTime, limit])
  return inTime
}

/** A copy of the value that changes at most once per interval. */
export function useThrottledValue<T>(value: T, interval: number): T {
  const latest = useRef(value)
  const [copy, setCopy] = useState(value)
  useEffect(() => {
    latest.current = value
  }, [value])
  useEffect(() => {
    const timer = setInterval(() => setCopy(() => latest.current), interval)
    return () => clearInterval(timer)
  }, [interval])
  return copy
}

/** The value as it is once it has not changed for so long: the words of a search, after the last key. */
export function useDebouncedValue<T>(value: T, delay: number): T {
  const [settled, settle] = useState(value)
  useEffect(() => {
    const timer = setTimeout(() => settle(() => value), delay)
    return () => clearTimeout(timer)
  }, [value, delay])
  return settled
}
