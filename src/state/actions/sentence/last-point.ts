import {useEffect} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {Point} from '@/lib/places/geocode'
import {currentPoint, YOUNG_MS} from '@/lib/places/here'
import {useAppState} from '@/platform/app-state'
import {getLocationPermission} from '@/platform/location'

const PATIENCE_MS = 1000

/** Not looked up yet, none, or a point. */
type Last = Point | null | undefined

const last = createStore<Last>(undefined)
let lookedAt = 0

/** Nobody is asked for their location here. */
async function pointNow(): Promise<Point | null> {
  if ((await getLocationPermission()) !== 'granted') return null
  return (await currentPoint()) ?? null
}

/** No sentence waits long for it: until the phone has found itself, there is no point. */
function look() {
  const startedAt = Date.now()
  lookedAt = startedAt
  const settle = (point: Last) => {
    if (lookedAt === startedAt) last.set(point)
  }
  const timer = setTimeout(() => settle(last.get() ?? null), PATIENCE_MS)
  void pointNow()
    .catch(() => null)
    .then(point => {
      clearTimeout(timer)
      settle(point)
    })
}

/** Where the phone is, as far as it may tell. */
export function useLastKnownPoint(): Last {
  const point = last.useValue()
  const isAwake = useAppState() === 'active'
  useEffect(() => {
    // Who could not tell may be allowed to by now.
    const lasts = last.get() === null ? PATIENCE_MS : YOUNG_MS
    if (isAwake && Date.now() - lookedAt > lasts) look()
  }, [isAwake])
  return point
}

registerAccountReset('last known point', () => {
  last.set(undefined)
  // Whoever waits for it stays, whichever account they serve.
  if (lookedAt) look()
})
