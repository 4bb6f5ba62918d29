import {useEffect} from 'react'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {useLiveJob} from './live-job'
import {isRideShown} from './shown'

const EVERY_MS = 30_000

/** Pushes don't end a live job in this edition, so it is looked after for as long as there is one. */
export function useLiveJobFollowed() {
  const hasJob = useLiveJob() !== null
  useEffect(() => {
    if (!hasJob) return
    const look = () => {
      if (getCurrentState() !== 'active' || isRideShown()) return
      void import('./renew').then(({renewLiveJob}) => renewLiveJob())
    }
    const timer = setInterval(look, EVERY_MS)
    const appState = onAppStateChange(look)
    return () => {
      clearInterval(timer)
      appState.remove()
    }
  }, [hasJob])
}
