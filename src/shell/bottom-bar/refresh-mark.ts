/*
 * Turns the home feed's start and end signals into one boolean. Both share a single timer, so the
 * latest signal decides when it falls.
 */
import {useEffect, useState} from 'react'
import {listenHomeFeedRefreshDone, listenHomeFeedRefreshing} from '@/state/shell/navigation/events'

const LONGEST = 4000
const AFTERGLOW = 300

/** Whether the home feed refreshes. A lost end signal can't keep the mark up for ever. */
export function useHomeRefreshing(): boolean {
  const [refreshing, setRefreshing] = useState(false)
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined
    const clearAfter = (delay: number) => {
      // The earlier timer must go first. A start at 0 would clear at 4000; an end at 1000 moves
      // that to 1300.
      clearTimeout(timer)
      timer = setTimeout(() => setRefreshing(false), delay)
    }
    const stops = [
      listenHomeFeedRefreshing(() => {
        setRefreshing(true)
        clearAfter(LONGEST)
      }),
      listenHomeFeedRefreshDone(() => clearAfter(AFTERGLOW)),
    ]
    return () => {
      clearTimeout(timer)
      for (const stop of stops) stop()
    }
  }, [])
  return refreshing
}
