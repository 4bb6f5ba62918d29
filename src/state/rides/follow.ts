import {useEffect} from 'react'
import {flag} from '@/atproto/lexicon/read'
import {whileSamePerson} from '@/base/account-scope'
import {firstScreen} from '@/base/first-screen'
import {IS_GAMES_APP} from '@/env'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {currentAccount} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'
import {useBookedRides} from './booked'
import {getLiveJob, useLiveJob} from './live-job'
import {mayRideOf, noteRide} from './may-ride'
import {isRideShown} from './shown'

const EVERY_MS = 30_000

/** Asks what runs or is booked. Where nothing is, the note of it goes. */
async function look(did: string) {
  if (getCurrentState() !== 'active' || isRideShown()) return
  const isNoted = account.get(mayRideOf(did)) !== undefined
  const isRiders = whileSamePerson()
  const {renewLiveJob} = await import('./renew')
  if (!isRiders()) return
  const isOver = await renewLiveJob()
  // What was asked for meanwhile has left a note of its own.
  if (isOver && isNoted && isRiders()) account.remove(mayRideOf(did))
}

/**
 * Each start of the app, and each return to it, looks for a ride: it may have been booked on another phone. Pushes
 * don't end a live job in this edition, so one is looked after until the backend has none any more. The job itself is
 * forgotten with the app, or when others take their turn on the phone: a note says that there may be one.
 */
export function useLiveJobFollowed() {
  // Guests have no rides.
  const did = currentAccount.useValue(current => current?.did) ?? ''
  const hasJob = useLiveJob() !== null
  const hasBooked = useBookedRides().length > 0
  const [mayRide] = useStorage(account, mayRideOf(did), flag)
  useEffect(() => {
    if ((hasJob || hasBooked) && !mayRide) noteRide()
  }, [hasJob, hasBooked, mayRide])

  useEffect(() => {
    if (!did || IS_GAMES_APP) return
    let isHere = true
    const lookNow = () => {
      if (isHere) void look(did)
    }
    if (!getLiveJob()) void firstScreen().then(lookNow)
    const appState = onAppStateChange(lookNow)
    return () => {
      isHere = false
      appState.remove()
    }
  }, [did])

  useEffect(() => {
    if (!mayRide) return
    const timer = setInterval(() => void look(did), EVERY_MS)
    return () => clearInterval(timer)
  }, [did, mayRide])
}
