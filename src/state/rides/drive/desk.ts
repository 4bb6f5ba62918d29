import {i18n, type MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {createTyped, registerAccountReset} from '@/base/account-scope'
import {createOnce, createOnceEach} from '@/base/once'
import {createStore} from '@/base/store'
import {isMissing} from '@/lib/api/mirvak/missing'
import {backendWords} from '@/lib/errors/texts'
import {
  bidOnDelivery,
  type CourierDelivery,
  deliveryBidOf,
  readCourier,
} from '@/lib/rides/api/courier'
import {
  type ApplicationField,
  becomeDriver,
  callOffRide,
  isNetworkTrouble,
  type LostRequest,
  moveRide,
  type OpenDelivery,
  type OpenRide,
  offerRide,
  type Ride,
  type RideProvider,
  type RideStage,
  readDriver,
  readDriverRequests,
  readRide,
  setDriverDeliveries,
  setDriverOnline,
} from '@/lib/rides/api/ride'
import {
  type Answers,
  answersOf,
  applicationOf,
  firstOpen,
  NO_ANSWERS,
  questionsOf,
} from '@/lib/rides/drive/application'
import {pointOnTheRoad, whereAmI} from '@/lib/rides/drive/where'
import type {HapticStyle} from '@/platform/haptics'
import {DELIVERY_GONE, DELIVERY_OFFERED, LOST, NOT_MOVED, NOT_OFFERED, NOT_SWITCHED} from './lines'
import {noteOnline} from './online'
import {createRefresh} from './refresh'

/** The sign-up, one question at a time. */
export interface DriveForm {
  answers: Answers
  question: ApplicationField
}

export interface DriveState {
  /** The first reading is over, whatever came of it. */
  isLoaded: boolean
  /** Some reading worked: who is no driver then is none. */
  isKnown: boolean
  /** The backend can't be reached: what is shown may be old. */
  isTrouble: boolean
  provider?: RideProvider
  gaps: ApplicationField[]
  ride?: Ride
  requests: OpenRide[]
  deliveries: OpenDelivery[]
  /** The meals that this driver brings. */
  own: CourierDelivery[]
  form?: DriveForm
  isSending: boolean
  /** What happened last. */
  line?: string
  /** Without the phone's position nobody finds the driver. */
  needsPlace: boolean
}

export interface DriveHands {
  haptic: (style: HapticStyle) => void
  money: (amount: number, currency?: string) => string
}

const START: DriveState = {
  isLoaded: false,
  isKnown: false,
  isTrouble: false,
  gaps: [],
  requests: [],
  deliveries: [],
  own: [],
  isSending: false,
  needsPlace: false,
}

/** Somebody waits for this driver. */
export const hasWork = ({ride, own}: DriveState) => ride !== undefined || own.length > 0

/** What somebody tells of themselves to sign up, until it is sent. */
const typed = createTyped(() => NO_ANSWERS)

const formOf = (answers: Answers): DriveForm => ({
  answers,
  question: firstOpen(answers) ?? 'vehicle',
})

/** The lost requests that this driver has heard of, whichever page told it. */
const told = new Set<string>()
registerAccountReset('told rides', () => told.clear())

const MOST_TOLD = 200
const OFFERED = msg`Your offer is with the rider, who chooses now.`

const isApproved = (provider?: RideProvider): provider is RideProvider =>
  provider?.status === 'approved'

/** The work of a driver from the sign-up to the fare. The page draws its state. */
export function createDriveDesk({haptic, money}: DriveHands, everyMs?: number) {
  const store = createStore(START)
  let isClosed = false
  let rideId: string | undefined
  const offers = createOnceEach<void>()

  const now = store.get
  const set = (change: Partial<DriveState>) => {
    if (!isClosed) store.set(state => ({...state, ...change}))
  }
  const tell = (line: string) => set({line})
  const setProvider = (change: Partial<RideProvider>) => {
    const {provider} = now()
    if (provider) set({provider: {...provider, ...change}})
  }

  async function load(isCurrent: () => boolean): Promise<boolean> {
    const {provider, ride, gaps} = await readDriver().catch(error => {
      if (isCurrent()) set({isLoaded: true})
      throw error
    })
    if (!isCurrent()) return false
    const before = rideId
    rideId = ride?.id
    const {provider: known, form, isKnown} = now()
    set({isLoaded: true, isKnown: true, provider, ride, gaps})
    if (provider?.online === false) noteOnline(undefined)
    if (!provider && !form) set({form: formOf(typed.get())})
    if (provider) typed.set(NO_ANSWERS)
    // Signed up meanwhile, with the assistant or on another phone.
    if (provider && !known) set({form: undefined})
    if (isKnown && known && !isApproved(known) && isApproved(provider)) tellApproved()
    if (before && !ride) void explainEnd(before)
    // What was said of the offer is over.
    if (ride && before !== ride.id) set({line: undefined})
    const drives = isApproved(provider) && provider.kind === 'driver'
    await Promise.all([
      loadOwn(drives, isCurrent),
      drives && provider.online && loadRequests(isCurrent),
    ])
    return true
  }

  /** A meal stays in the hands of a driver who takes no more of them. */
  async function loadOwn(drives: boolean, isCurrent: () => boolean) {
    if (!drives) return set({own: []})
    const answer = await readCourier().catch(() => undefined)
    if (!answer || !isCurrent()) return
    const {own} = now()
    const isNew = answer.deliveries.some(({id}) => own.every(one => one.id !== id))
    set({own: answer.deliveries, ...(isNew && {line: undefined})})
  }

  async function loadRequests(isCurrent: () => boolean) {
    const {requests, deliveries, lost} = await readDriverRequests(await pointOnTheRoad())
    if (!isCurrent()) return
    set({requests: requests.map(one => ({...one, named: named.get(one.id)})), deliveries})
    sayLost(lost)
  }

  function sayLost(list: LostRequest[]) {
    for (const {requestId, reason} of list) {
      const key = `${requestId}:${reason}`
      if (told.has(key)) continue
      told.add(key)
      if (told.size > MOST_TOLD) told.clear()
      const line = LOST[reason]
      if (line) tell(i18n._(line))
    }
  }

  const tellApproved = () => tell(i18n._(msg`You can start. Go online when you are ready.`))

  /** Why a ride that ran a moment ago no longer does. */
  async function explainEnd(id: string) {
    const {ride} = await readRide(id).catch(error => {
      // The next reading asks again: somebody waits for their fare.
      if (isNetworkTrouble(error)) rideId ??= id
      return {ride: undefined}
    })
    if (ride?.status === 'done') {
      const fare = money(ride.fare ?? 0, ride.currency)
      tell(i18n._(msg`The trip is over. You get ${fare} in cash.`))
    } else if (ride?.cancelled_by === 'rider') {
      tell(i18n._(msg`The rider has cancelled the ride.`))
    } else if (ride?.cancelled_by === 'system') {
      tell(i18n._(msg`The ride was cancelled.`))
    }
  }

  const {refresh, settled, wasHeard, during, end} = createRefresh({
    pass: load,
    onTrouble: isTrouble => set({isTrouble}),
    everyMs,
  })

  const apply = createOnce(async (answers: Answers) => {
    set({isSending: true})
    haptic('Medium')
    try {
      await during(async () => {
        const {provider, gaps} = await becomeDriver(applicationOf(answers))
        set({provider, gaps, form: undefined, line: undefined})
        if (isApproved(provider)) tellApproved()
      })
    } catch (error) {
      const failure = msg`Your details did not go through. Please try again.`
      tell(backendWords(error) ?? i18n._(failure))
    }
    set({isSending: false})
  })

  const toggleOnline = createOnce(async () => {
    const {provider} = now()
    if (!provider) return
    haptic('Light')
    const online = !provider.online
    setProvider({online})
    set({needsPlace: false, line: undefined})
    await during(async () => {
      const at = online ? await whereAmI() : undefined
      if (online && !at) {
        setProvider({online: false})
        return set({needsPlace: true})
      }
      if (online) noteOnline('driver')
      const {withdrawn} = await setDriverOnline(at ? {online: true, ...at} : {online: false})
      if (online) return
      noteOnline(undefined)
      set({requests: [], deliveries: []})
      if (withdrawn > 0) {
        const line = msg`${plural(withdrawn, {
          one: '# of your offers was withdrawn.',
          other: '# of your offers were withdrawn.',
        })}`
        tell(i18n._(line))
      }
    }).catch(() => {
      setProvider({online: !online})
      tell(i18n._(NOT_SWITCHED))
    })
  })

  const toggleFood = createOnce(async () => {
    const {provider} = now()
    if (!provider) return
    haptic('Light')
    const deliveries = !provider.deliveries
    setProvider({deliveries})
    set({line: undefined})
    if (!deliveries) set({deliveries: []})
    await during(() => setDriverDeliveries(deliveries)).catch(() => {
      setProvider({deliveries: !deliveries})
      tell(i18n._(NOT_SWITCHED))
    })
  })

  /** An offer that failed, unless it `isThere` after all. */
  async function refused(error: unknown, isThere: () => boolean, sent: MessageDescriptor) {
    const wasSent = await wasHeard(error, isThere)
    tell(wasSent ? i18n._(sent) : (backendWords(error) ?? i18n._(NOT_OFFERED)))
  }

  /** The prices that went out, by the request: its list tells only that there is an offer. */
  const named = new Map<string, number>()
  const answer = ({id}: OpenRide, price: number, etaMin: number) =>
    offers(id, async () => {
      haptic('Light')
      named.set(id, price)
      const change = (next: (all: OpenRide[]) => OpenRide[]) =>
        set({requests: next(now().requests)})
      try {
        await during(() => offerRide({requestId: id, price, etaMin}))
        change(all => all.map(one => (one.id === id ? {...one, bid: true, named: price} : one)))
        tell(i18n._(OFFERED))
      } catch (error) {
        const isThere = () => now().requests.some(one => one.id === id && one.bid)
        if (!isMissing(error)) return refused(error, isThere, OFFERED)
        change(all => all.filter(one => one.id !== id))
        tell(i18n._(msg`This rider is no longer looking.`))
      }
    })

  const bidFood = ({id}: OpenDelivery, price: number, etaMin: number) =>
    offers(id, async () => {
      haptic('Light')
      const change = (next: (all: OpenDelivery[]) => OpenDelivery[]) =>
        set({deliveries: next(now().deliveries)})
      try {
        await during(() => bidOnDelivery({requestId: id, price, etaMin}))
        const bid = deliveryBidOf({price, etaMin})
        change(all => all.map(one => (one.id === id ? {...one, bid} : one)))
        tell(i18n._(DELIVERY_OFFERED))
      } catch (error) {
        const isThere = () => now().deliveries.some(one => one.id === id && one.bid)
        if (!isMissing(error)) return refused(error, isThere, DELIVERY_OFFERED)
        change(all => all.filter(one => one.id !== id))
        tell(i18n._(DELIVERY_GONE))
      }
    })

  function tellCalledOff({status}: Ride) {
    const isBefore = status === 'accepted' || status === 'arriving'
    const line = isBefore
      ? msg`You have cancelled the ride. The rider is looking for another driver.`
      : msg`You have ended the trip early.`
    tell(i18n._(line))
  }

  const moveOn = createOnce(async (stage: RideStage | 'cancel') => {
    const {ride} = now()
    if (!ride) return
    haptic('Medium')
    set({line: undefined})
    try {
      await during(async () => {
        if (stage !== 'cancel') return moveRide(ride.id, stage)
        await callOffRide(ride.id)
        rideId = undefined
        tellCalledOff(ride)
      })
    } catch (error) {
      const isOver = stage === 'cancel' || stage === 'done'
      const isMoved = () => (isOver ? now().ride?.id !== ride.id : now().ride?.status === stage)
      if (!(await wasHeard(error, isMoved))) tell(backendWords(error) ?? i18n._(NOT_MOVED))
      else if (stage === 'cancel') tellCalledOff(ride)
    }
    await settled()
  })

  return {
    get: now,
    subscribe: store.subscribe,
    refresh,
    apply,
    toggleOnline,
    toggleFood,
    answer,
    bidFood,
    moveOn,

    say(field: ApplicationField, text: string) {
      const {form, provider} = now()
      if (!form) return
      const answers = {...form.answers, [field]: text}
      set({form: {...form, answers}})
      if (!provider) typed.set(answers)
    },

    /** To the first question that is still open; with all answered they are sent. */
    next() {
      const {form} = now()
      if (!form) return
      const question = firstOpen(form.answers)
      if (!question) return void apply(form.answers)
      set({form: {...form, question}, line: undefined})
    },

    ask(question: ApplicationField) {
      const {form} = now()
      if (form) set({form: {...form, question}, line: undefined})
    },

    fixAnswers() {
      const {provider} = now()
      if (!provider) return
      set({form: formOf(answersOf(provider)), line: undefined})
    },

    /** One question back. Who only puts something right leaves the form as it was. */
    backInForm() {
      const {form, provider} = now()
      if (!form) return
      const all = questionsOf(form.answers)
      const before = all[all.indexOf(form.question) - 1]
      if (provider) set({form: undefined})
      else if (before) set({form: {...form, question: before}})
    },

    /** Settles once everything was read anew. */
    reload() {
      refresh()
      return settled()
    },

    /** The meal is in other hands now. */
    dropOwn(id: string) {
      set({own: now().own.filter(one => one.id !== id)})
      refresh()
    },

    close() {
      isClosed = true
      end()
    },
  }
}

export type DriveDesk = ReturnType<typeof createDriveDesk>
