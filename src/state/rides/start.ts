import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {timeout} from '@/lib/async/wait'
import {findPlaces, type Point} from '@/lib/places/geocode'
import {labelAt, locate, YOUNG_MS} from '@/lib/places/here'
import {pointIn} from '@/lib/places/label'
import type {RidePlace} from '@/lib/rides/places'
import {isHereNamed} from '@/lib/sentences/doors'
import {hearTime} from '@/lib/sentences/hear'
import {nameAndMore} from '@/lib/sentences/left'
import {settleWithin} from '@/platform/settle'
import {takeHandover} from '@/state/messages/inbox-island/sentence'
import type {HubPages} from '@/state/shell/hub/entries'
import type {RideFlow} from './flow'
import {readWantedRoad} from './give-up'
import {lastRide} from './last-ride'
import {getLiveJob} from './live-job'
import {takeRideDestination, takeRideRequest} from './open'

/** A backend that is slower has nothing to go on with. */
const ROAD_MS = 6000
/** So long nobody is asked for a place, in case a ride runs already. */
const GLANCE_MS = 700

type Params = Pick<HubPages['ride'], 'to' | 'requestId'>

interface Options extends Params {
  flow: RideFlow
  /** Where to look for a place while nobody knows where the rider is. */
  centre: () => Promise<Point>
  roadMs?: number
}

/** The first place for these words; nothing when there is none. Fails when the geocoder does. */
export async function lookUp(text: string, near: Point): Promise<RidePlace | undefined> {
  const [hit] = await findPlaces(text, {limit: 1, near})
  return hit && {label: hit.label || text, lat: hit.lat, lng: hit.lng, from: 'search'}
}

async function locateRider(flow: RideFlow): Promise<RidePlace | undefined> {
  const found = await locate()
  if (!flow.isClosed()) flow.set({isLocationOff: found.status === 'denied'})
  if (found.status !== 'done') return undefined
  const address = await labelAt(found.point, '')
  const label = address || i18n._(msg`Where you are`)
  const measuredAt = Date.now()
  return {label, isUnnamed: !address, ...found.point, from: 'device', measuredAt}
}

/** Once more, for somebody who has allowed it meanwhile. */
export async function findRider(flow: RideFlow) {
  const pickup = await locateRider(flow)
  if (pickup && !flow.isClosed() && flow.get().step === 'from') flow.set({pickup, isEditing: false})
}

/** For somebody who comes back to the page, and may be somewhere else by now. A place that they chose stays. */
export async function renewRider(flow: RideFlow) {
  const {step, pickup} = flow.get()
  if ((step !== 'from' && step !== 'to') || pickup?.from !== 'device') return
  if (Date.now() - (pickup.measuredAt ?? 0) < YOUNG_MS) return
  await flow.renewPickup(locateRider(flow))
}

/** Finds out where the rider is and what they have running, side by side. */
export async function startRide({flow, to, centre, roadMs = ROAD_MS, ...params}: Options) {
  let isFixed = false
  const set: RideFlow['set'] = change => {
    if (!flow.isClosed()) flow.set(change)
  }

  // What is handed over is taken at once: whoever opens the page next has nothing to do with it.
  const requestId = takeRideRequest() ?? params.requestId
  const handover = takeHandover('ride')
  const destination = takeRideDestination()
  const given = typeof to === 'string' ? {label: to} : to
  const heard = given?.lat === undefined ? (given?.label ?? destination) : destination

  async function resume(): Promise<boolean> {
    if (requestId && (await flow.resumeRequest(requestId))) return true
    const road = await settleWithin(roadMs, readWantedRoad(), undefined)
    if (flow.isClosed()) return false
    if (road) return flow.takeUp(road) || (!handover && !heard && !given && flow.showEnd())
    flow.awaitRoad()
    return false
  }

  /** The hour for which a ride was said. It is seen before it is booked, and one that is not understood is chosen. */
  function takeHour(said: string, places: string): boolean {
    const {at, isWhenOpen} = hearTime(said, new Date(), places)
    const scheduledFor = at?.value.iso
    if (scheduledFor) set({scheduledFor})
    return scheduledFor !== undefined || isWhenOpen
  }

  /** What a sentence said: with both places, and no hour, the drivers are asked at once. */
  async function takePlaces() {
    const [pickup, drop] = await Promise.all(
      (handover?.places ?? []).slice(0, 2).map(async ({text, lat, lng}) => {
        if (!text) return undefined
        if (isHereNamed(text)) return locateRider(flow)
        const said: RidePlace = {label: text, lat, lng, from: 'search'}
        if (lat !== undefined && lng !== undefined) return said
        return (await lookUp(text, await centre()).catch(() => undefined)) ?? said
      }),
    )
    if (flow.isClosed()) return
    if (pickup) {
      isFixed = true
      set({pickup, step: 'to'})
    }
    if (drop) set({drop})
    const names = handover?.places.map(({text}) => text).join(', ')
    const isLater = takeHour(handover?.rest ?? '', names ?? '')
    if (pickup && drop && !isLater) await flow.askRoad()
  }

  async function takeDestination(position?: Point) {
    const goOn = () => position && flow.get().step === 'from' && set({step: 'to'})
    if (given?.lat !== undefined && given.lng !== undefined) {
      set({drop: {...given, from: 'search'}})
      return goOn()
    }
    if (!heard) return
    const [name, more] = nameAndMore(heard, false)
    const drop = await lookUp(name, position ?? (await centre())).catch(() => undefined)
    // Somebody may have said where to meanwhile, or be on the way.
    if (!drop || isFixed || flow.get().drop) return
    set({drop})
    takeHour(more, name)
    goOn()
  }

  const resumed = resume().then(async isRunning => {
    isFixed = isRunning
    if (!isRunning && handover) await takePlaces()
  })
  const mayRun =
    requestId !== undefined ||
    getLiveJob() !== null ||
    handover !== null ||
    lastRide.get() !== undefined
  const pickup = await locateRider(flow)
  await Promise.race([resumed, timeout(mayRun ? roadMs : GLANCE_MS)])
  if (isFixed || flow.isClosed()) return resumed
  // Who did not wait says by themselves where they are.
  if (flow.get().step === 'locating') set({pickup, step: 'from'})
  await Promise.all([resumed, takeDestination(pointIn(pickup))])
}
