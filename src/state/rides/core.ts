import {whileSamePerson} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {type RoadState, readRequest, readRide} from '@/lib/rides/api/ride'
import type {HapticStyle} from '@/platform/haptics'
import {noteRequest} from './booked'
import {lastRide, noteLastDriver} from './last-ride'
import {setLiveJob} from './live-job'
import {followedOf, next, type RideEvent, type RideState, START} from './next'
import {createPolling} from './polling'
import {type Answered, awaitRoad, withoutBlockedBids} from './renew'

/** What the flow does to the page, and in its name. */
export interface RideHands {
  haptic: (style: HapticStyle) => void
  expand: () => void
  /** Closes the page. */
  leave: () => void
  /** For the assistant's conversation that opened the page. */
  note: (role: 'user' | 'assistant', text: string) => void
  finish: (text: string) => void
  money: (amount: number, currency?: string) => string
  time: (at: string) => string
  /** The rider's cancel did not get through, or was refused for the reason `why`. */
  onStands: (why?: string) => void
  /** What was asked for has failed after the page was closed. */
  onFailed: (words: string) => void
  /** Whether the rider blocks somebody. */
  isBlocked: (did: string) => boolean
}

export interface Pace {
  pollMs?: number
  /** Between the attempts to withdraw something. */
  pauses?: number[]
}

const POLL_MS = 3000
/** Nothing happens to a ride for later until shortly before: it is asked about so many times less often. */
const LATER = 10

type Followed = ReturnType<typeof followedOf>

const lookAt = async ({ride, request = ''}: NonNullable<Followed>): Promise<RideEvent> =>
  ride
    ? {is: 'ride read', answer: await readRide(ride)}
    : {is: 'request read', answer: await readRequest(request)}

/** Holds the ride, does what its rules say, and asks the backend about what runs. */
export function createCore(hands: RideHands, {pollMs = POLL_MS, pauses}: Pace) {
  const store = createStore(START)
  const isRiders = whileSamePerson()
  let isClosed = false
  let followed: Followed
  const polling = createPolling(
    () => (store.get().step === 'scheduled' ? pollMs * LATER : pollMs),
    isTrouble => set({isTrouble}),
  )
  /** Looks after a ride for later that stands beside the places. */
  const waiting = createPolling(
    () => pollMs * LATER,
    () => {},
  )

  const welcome = <Answer extends Answered>(answer: Answer) =>
    withoutBlockedBids(answer, hands.isBlocked)

  const set = (change: Partial<RideState>) => {
    if (!isClosed) store.set(state => ({...state, ...change}))
  }
  const rest = () => {
    followed = undefined
    polling.stop()
  }

  function follow() {
    const target = followedOf(store.get())
    if (target?.ride === followed?.ride && target?.request === followed?.request) return
    rest()
    followed = target
    if (!target) return set({isTrouble: false})
    void polling.start(async isCurrent => {
      const event = await lookAt(target)
      if (isCurrent()) tell(event)
      return isCurrent()
    })
  }

  function withoutBlocked(event: RideEvent): RideEvent {
    switch (event.is) {
      case 'asked':
        return {...event, answer: welcome(event.answer)}
      case 'request read':
      case 'request opened':
        return {...event, answer: welcome(event.answer)}
      case 'road read':
        return {...event, road: welcome(event.road)}
      default:
        return event
    }
  }

  function tell(event: RideEvent) {
    if (isClosed) return
    if (event.is === 'request read' || event.is === 'request opened') noteRequest(event.answer)
    const {state, job, note, finish, expands} = next(store.get(), withoutBlocked(event))
    if (expands) hands.expand()
    store.set(state)
    if (job !== undefined) setLiveJob(job)
    if (state.rideId) lastRide.note(state.rideId)
    else if (state.step === 'arrived') {
      lastRide.forget()
      if (state.chosen) noteLastDriver(state.chosen)
    }
    if (note) hands.note('assistant', note)
    if (finish) hands.finish(finish)
    follow()
  }

  return {
    hands,
    standing: {onStands: hands.onStands, pauses},
    now: store.get,
    subscribe: store.subscribe,
    set,
    tell,
    rest,
    poll: polling.start,
    wait: waiting.start,
    isClosed: () => isClosed,
    /** For whoever has closed the page: they wait for nothing that failed, unless it stands on the road all the same. */
    async failLeft(words: string, stands?: (road: RoadState) => boolean) {
      const road = stands && (await awaitRoad(isRiders, pauses))
      if (isRiders() && !(road && stands(road))) hands.onFailed(words)
    },
    close() {
      isClosed = true
      polling.end()
      waiting.end()
    },
  }
}

export type Core = ReturnType<typeof createCore>
