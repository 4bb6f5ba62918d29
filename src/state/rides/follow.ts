import {useEffect} from 'react'
import {flag} from '@/atproto/lexicon/read'
import {firstScreen} from '@/base/first-screen'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {currentAccount} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'
import {getLiveJob, useLiveJob} from './live-job'
import {mayRideOf, noteRide} from './may-ride'
import {isRideShown} from './shown'

const EVERY_MS = 30_000

/**
 * Pushes don't end a live job in this edition, so it is looked after until the backend has none any more. The
 * job itself is forgotten with the app, or when others take their turn on the phone: a note says that there
 * may be one.
 */
export function useLiveJobFollowed() {
  // Guests have no rides.
  const did = currentAccount.useValue(current => current?.did) ?? ''
  const hasJob = useLiveJob() !== null
  const [mayRide] = useStorage(account, mayRideOf(did), flag)
  useEffect(() => {
    if (hasJob && !mayRide) noteRide()
  }, [hasJob, mayRide])

  useEffect(() => {
    if (!mayRide) return
    let isFollowed = true
    const look = async () => {
      if (!isFollowed || getCurrentState() !== 'active' || isRideShown()) return
      const {renewLiveJob} = await import('./renew')
      const isOver = await renewLiveJob()
      if (isOver && isFollowed) account.remove(mayRideOf(did))
    }
    if (!getLiveJob()) void firstScreen().then(look)
    const timer = setInterval(look, EVERY_MS)
    const appState = onAppStateChange(look)
    return () => {
      isFollowed = false
      clearInterval(timer)
      appState.remove()
    }
  }, [did, mayRide])
}
