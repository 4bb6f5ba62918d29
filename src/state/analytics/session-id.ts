import {useEffect} from 'react'
import {number, text} from '@/atproto/lexicon/read'
import {createStore} from '@/base/store'
import {onAppStateChange} from '@/platform/app-state'
import {randomUUID} from '@/platform/random'
import {device} from '@/storage'

const ID = ['nativeSessionId']
const LAST_EVENT = ['nativeSessionIdLastEventAt']
const LIFETIME = 5 * 60 * 1000

/** A visit ends when the app was away for five minutes. */
export const isSessionIdExpired = (lastEventAt: number | undefined) =>
  lastEventAt !== undefined && Date.now() - lastEventAt >= LIFETIME

const isExpired = () => isSessionIdExpired(device.get(LAST_EVENT, number))
const touch = () => device.set(LAST_EVENT, Date.now())

function createId() {
  const id = randomUUID()
  device.set(ID, id)
  return id
}

function resumeId() {
  const stored = device.get(ID, text)
  const isKept = stored && device.get(LAST_EVENT) !== undefined && !isExpired()
  const id = isKept ? stored : createId()
  touch()
  return id
}

const initial = resumeId()
const current = createStore(initial)

/** For events that belong to the start; the app's own road is `getSessionId`. */
export const getInitialSessionId = () => initial
export const getSessionId = current.get

/** The id that groups the events of a visit. While a view uses it, it is renewed after a long absence. */
export function useSessionId(): string {
  useEffect(() => {
    const subscription = onAppStateChange(state => {
      if (state === 'active' && isExpired()) current.set(createId())
      touch()
    })
    return () => subscription.remove()
  }, [])
  return current.useValue()
}
