import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createLastWish} from '@/base/last-wish'
import {createOnceEach} from '@/base/once'
import {createStore} from '@/base/store'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {isCancelledError} from '@/lib/errors/kinds'
import {
  bidOnDelivery,
  type CourierState,
  deliveryBidOf,
  readCourier,
  setCourierOnline,
} from '@/lib/rides/api/courier'
import type {OpenDelivery} from '@/lib/rides/api/ride'
import {pointOnTheRoad, whereAmI} from '@/lib/rides/drive/where'
import type {HapticStyle} from '@/platform/haptics'
import {DELIVERY_GONE, DELIVERY_OFFERED, MEAL_CANCELLED, NOT_OFFERED, NOT_SWITCHED} from './lines'
import {answered, beginsToTellCancelled} from './meals'
import {noteOnline, noteWork} from './online'
import {createRefresh} from './refresh'

interface CourierDeskState extends CourierState {
  isLoaded: boolean
  /** Some reading worked: who is no courier then is none. */
  isKnown: boolean
  isTrouble: boolean
  /** Without the phone's position nobody finds the courier. */
  needsPlace: boolean
}

export interface CourierHands {
  haptic: (style: HapticStyle) => void
  toast: (text: MessageDescriptor, type: 'success' | 'info' | 'warning' | 'error') => void
}

const START: CourierDeskState = {
  isLoaded: false,
  isKnown: false,
  isTrouble: false,
  needsPlace: false,
  requests: [],
  deliveries: [],
}

/** The work of somebody who brings meals. The screen draws its state. */
export function createCourierDesk({haptic, toast}: CourierHands, everyMs?: number) {
  const store = createStore(START)
  let isClosed = false
  const offers = createOnceEach<void>()

  const now = store.get
  const set = (change: Partial<CourierDeskState>) => {
    if (!isClosed) store.set(state => ({...state, ...change}))
  }

  const {refresh, rest, wake, settled, wasHeard, during, end} = createRefresh({
    async pass(isCurrent) {
      const at = now().courier?.online ? await pointOnTheRoad() : undefined
      const answer = await readCourier(at).catch(error => {
        if (isCurrent()) set({isLoaded: true})
        throw error
      })
      if (!isCurrent()) return true
      const {deliveries, requests} = now()
      const line = answer.courier?.online && answered(requests, answer)
      set({courier: undefined, ...answer, isLoaded: true, isKnown: true})
      if (line) toast(line, 'info')
      if (beginsToTellCancelled(deliveries, answer.deliveries)) toast(MEAL_CANCELLED, 'info')
      if (answer.courier?.online === false) noteOnline(undefined)
      if (answer.courier?.online || answer.deliveries.length) noteWork()
      return true
    },
    onTrouble: isTrouble => set({isTrouble}),
    everyMs,
  })

  /** What the switch shows: the last press. */
  const isWished = (online: boolean) => now().courier?.online === online

  const sendOnline = createLastWish(async (online: boolean) => {
    const at = online ? await whereAmI() : undefined
    if (online && !at) {
      if (!isWished(online)) return
      set({courier: {online: false}, needsPlace: true})
      return toast(msg`To go online, your phone has to know where you are.`, 'warning')
    }
    if (online) noteOnline('courier')
    await setCourierOnline(at ? {online: true, ...at} : {online: false})
    if (online) return
    noteOnline(undefined)
    if (isWished(online)) set({requests: []})
  })

  async function toggleOnline() {
    const {courier} = now()
    if (!courier) return
    haptic('Light')
    const online = !courier.online
    set({courier: {online}, needsPlace: false})
    await during(() => sendOnline(online)).catch(error => {
      // Each press hears of the last one.
      if (!isWished(online)) return
      set({courier: {online: !online}})
      // Whoever has the phone by now has switched nothing.
      if (!isCancelledError(error)) toast(NOT_SWITCHED, 'error')
    })
  }

  const bid = ({id}: OpenDelivery, price: number, etaMin: number) =>
    offers(id, async () => {
      haptic('Light')
      const change = (next: (all: OpenDelivery[]) => OpenDelivery[]) =>
        set({requests: next(now().requests)})
      try {
        await during(() => bidOnDelivery({requestId: id, price, etaMin}))
        const sent = deliveryBidOf({price, etaMin})
        change(all => all.map(one => (one.id === id ? {...one, bid: sent} : one)))
        toast(DELIVERY_OFFERED, 'success')
      } catch (error) {
        if (isCancelledError(error)) return
        const isGone = error instanceof MirvakApiError && error.status === 404
        if (!isGone) {
          const isThere = () => now().requests.some(one => one.id === id && one.bid)
          const wasSent = await wasHeard(error, isThere)
          return wasSent ? toast(DELIVERY_OFFERED, 'success') : toast(NOT_OFFERED, 'error')
        }
        change(all => all.filter(one => one.id !== id))
        toast(DELIVERY_GONE, 'info')
      }
    })

  return {
    get: now,
    subscribe: store.subscribe,
    refresh,
    rest,
    wake,
    toggleOnline,
    bid,

    /** Settles once everything was read anew. */
    reload() {
      refresh()
      return settled()
    },

    /** The meal is in other hands now. */
    drop(id: string) {
      set({deliveries: now().deliveries.filter(one => one.id !== id)})
      refresh()
    },

    close() {
      isClosed = true
      end()
    },
  }
}

export type CourierDesk = ReturnType<typeof createCourierDesk>
