import {createTyped} from '@/base/account-scope'
import type {FoodStore} from '@/lib/food/api/records'
import {type BasketLine, withoutOrdered} from '@/lib/food/basket'
import {ELSEWHERE_KM} from '@/lib/food/limits'
import type {Fulfillment} from '@/lib/food/status'
import type {Contact} from '@/lib/orders/own-contact'
import type {Point} from '@/lib/places/geocode'
import {kmApart} from '@/lib/places/label'
import {withCode} from '@/lib/strings/phone-number'
import {isSpineInboxOpen, openSpineInbox} from '@/state/messages/inbox-island/inbox'
import {clearForHubPages} from '@/state/messages/inbox-island/stage'
import {hubEntries, pushHubPage} from '@/state/shell/hub/entries'

export type EatStep =
  {name: 'places'} | {name: 'menu'} | {name: 'checkout'} | {name: 'live'; orderId: string}

/** Where the food is to go, or around which point one looks for it. */
export interface EatSpot extends Point {
  /** Missing as long as nobody knows the place's words. */
  text?: string
  /** Good for looking around, and nowhere to deliver to. */
  isTown?: boolean
  /** When the phone was there; absent for a place that somebody named, which stays. 0: nobody knows when. */
  measuredAt?: number
  /** Whom the courier can call at this door. */
  phone?: string
}

/** How somebody wants the meal. It stays while they go back for one more dish. */
export interface FoodWishes {
  /** Without one, the first that the kitchen offers. */
  way?: Fulfillment
  /** An instant; nothing for as soon as possible. */
  time?: string
  /** In the currency's own unit. */
  tip: number
  pay: 'cod' | 'card'
  /** Which of the places it goes to: "saved:" and the id of an address, "spot" or "picked". */
  source?: string
  picked?: EatSpot
  /** For the courier. */
  instructions: string
  /** Whom the courier calls at a door that has no number of its own. */
  phone?: string
  /** The door that they are about. */
  saidOf?: Point
}

interface Eat {
  step: EatStep
  kitchen: FoodStore | null
  lines: readonly BasketLine[]
  wishes: FoodWishes
  spot: EatSpot | null
  /** The pages in the browser where meals are paid, by their orders. */
  payPages: {readonly [orderId: string]: string}
}

const NO_WISHES: FoodWishes = {tip: 0, pay: 'cod', instructions: ''}

const REST: Eat = {
  step: {name: 'places'},
  kitchen: null,
  lines: [],
  spot: null,
  payPages: {},
  wishes: NO_WISHES,
}

/** What the eat page holds. It outlives the page: whoever comes back finds the basket as it was. */
const store = createTyped(() => REST)

export const useFood = () => store.useValue()
export const getFood = store.get
export const changeFood = (change: Partial<Eat>) => store.set(now => ({...now, ...change}))

export const changeWishes = (change: Partial<FoodWishes>) =>
  store.set(now => ({...now, wishes: {...now.wishes, ...change}}))

/** Takes a place that somebody named. Who names a door wants the meal there, whatever address they saved. */
export function nameSpot(spot: EatSpot) {
  changeFood({spot})
  if (!spot.isTown) changeWishes({source: 'spot'})
}

/** The time, the tip and the way to pay are of one kitchen, the place is the buyer's. */
const wishesElsewhere = ({
  source,
  picked,
  instructions,
  saidOf,
  phone,
}: FoodWishes): FoodWishes => ({
  ...NO_WISHES,
  source,
  picked,
  instructions,
  saidOf,
  phone,
})

/** Whom the courier calls: the buyer, until they say otherwise. Those who are on a visit have a number from home. */
export const phoneOf = ({phone}: FoodWishes, buyer: Contact | undefined): string =>
  phone ?? withCode(buyer?.phone ?? '', buyer?.country)

/** What the courier is told of a door: the floor of another one would lead them astray. */
export const instructionsAt = ({instructions, saidOf}: FoodWishes, drop: Point | undefined) =>
  saidOf && drop && kmApart(saidOf, drop) > ELSEWHERE_KM ? '' : instructions

/** What of the wishes can still be had: much can have changed while the basket lay there. */
export const possibleWishes = (
  {tips, allow_scheduled, open_now, times}: FoodStore,
  wishes: FoodWishes,
  takesCards: boolean,
  now: number,
): FoodWishes => ({
  ...wishes,
  tip: tips?.enabled ? wishes.tip : 0,
  time:
    allow_scheduled && (open_now || times.length) && wishes.time && Date.parse(wishes.time) > now
      ? wishes.time
      : undefined,
  pay: takesCards ? wishes.pay : 'cod',
})

/** An order stands. Its basket is empty after that; what was put into one meanwhile stays, and so does the page. */
export function endBasket(
  ordered: readonly BasketLine[],
  orderId: string | null,
  sessionUrl?: string,
) {
  const {lines, wishes, payPages} = store.get()
  if (orderId && sessionUrl) changeFood({payPages: {...payPages, [orderId]: sessionUrl}})
  if (lines !== ordered) return changeFood({lines: withoutOrdered(lines, ordered)})
  changeFood({
    lines: [],
    wishes: wishesElsewhere(wishes),
    step: orderId ? {name: 'live', orderId} : {name: 'places'},
  })
}

/** Shows the eat page as it was left. */
export function openFood() {
  clearForHubPages()
  if (!isSpineInboxOpen()) openSpineInbox({page: 'eat'})
  else if (hubEntries().at(-1)?.route.name !== 'eat') pushHubPage({name: 'eat'})
}

/** Shows an order that was placed, as it goes on. */
export function openEatOrder(orderId: string) {
  if (!orderId) return
  changeFood({step: {name: 'live', orderId}})
  openFood()
}

/** Takes up a kitchen. A basket never mixes two; the same one keeps its own. */
export function holdKitchen(kitchen: FoodStore) {
  const {kitchen: before, lines, wishes} = store.get()
  const isOther = before !== null && before.handle !== kitchen.handle
  changeFood({
    kitchen,
    step: {name: 'menu'},
    lines: isOther ? [] : lines,
    wishes: isOther ? wishesElsewhere(wishes) : wishes,
  })
}

/** Shows a kitchen's menu. `near` is the buyer's place where none is held yet. */
export function openEatKitchen(kitchen: FoodStore, near?: EatSpot | null) {
  if (!kitchen.handle) return
  const {lines, wishes} = store.get()
  // Without a basket an hour is that of an earlier meal, which nobody ordered.
  if (!lines.length) changeFood({wishes: wishesElsewhere(wishes)})
  holdKitchen(kitchen)
  // What is no town was the phone's place when the page that leads here was opened.
  if (near && !store.get().spot) changeFood({spot: near.isTown ? near : {measuredAt: 0, ...near}})
  openFood()
}
