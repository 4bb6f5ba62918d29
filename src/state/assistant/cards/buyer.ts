import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createStore, type Store} from '@/base/store'
import {backendDate} from '@/lib/api/mirvak/clock'
import {isBuyerCard} from '@/lib/assistant/cards/buyer'
import type {
  AnswerCard,
  AvailabilityCard,
  BuyerCard,
  CardSlot,
  ConfirmationCard,
  ServiceCard,
} from '@/lib/assistant/cards/card'
import {availabilityFrom, holdIdOf} from '@/lib/assistant/cards/read'
import {isByQuoteOnly, readServiceArchetype} from '@/lib/bookings/api/archetype'
import {knownBookings} from '@/lib/bookings/api/bookings'
import {deleteHold} from '@/lib/bookings/api/holds'
import type {Booking} from '@/lib/bookings/api/record'
import {getService} from '@/lib/bookings/api/services/services'
import {findMade, isRefusal} from '@/lib/bookings/made'
import {askPlaceZone} from '@/lib/bookings/place-zone'
import {UNKNOWN_ZONE} from '@/lib/bookings/when'
import {madeWords} from '@/lib/bookings/words'
import {textOf} from '@/lib/errors/texts'
import {getBuyerOrders} from '@/lib/orders/api/orders'
import {announce} from '@/platform/accessibility'
import {type CardOutcome, cardRun} from '@/state/assistant/card-runs'
import {todayIn} from '@/state/assistant/tools/clock'
import {runTool} from '@/state/assistant/tools/run'
import {BOOKINGS_SCOPE} from '@/state/bookings/queries/bookings'
import {typeBooking} from '@/state/bookings/typed'
import {CLOCKS_MS, keepIntent} from '@/state/kept-intents'
import {AFTER_A_SALE} from '@/state/orders/queries/after-sale'
import {queryClient} from '@/state/queries/client'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {catchTapsUntilRest} from '@/state/shell/layers'
import * as Toast from '@/state/shell/toasts'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {spanText} from './buyer-texts'

const buyersOf = (cards: readonly unknown[]): BuyerCard[] => cards.filter(isBuyerCard)
const firstOf = <Type extends BuyerCard['type']>(cards: readonly AnswerCard[], type: Type) =>
  buyersOf(cards).find((card): card is Extract<BuyerCard, {type: Type}> => card.type === type)

/** Tools are always told one. */
const zoneOf = async (serviceId: unknown) => (await askPlaceZone(serviceId)) ?? UNKNOWN_ZONE

/** Looks for the free times of a service. They stay with its card. */
export async function loadTimes(card: ServiceCard) {
  const {outcome} = cardRun(card)
  if (outcome.get().state === 'running') return
  outcome.set({state: 'running'})
  try {
    const tz = await zoneOf(card.id)
    const date = todayIn(tz)
    const {cards, result} = await runTool('get_availability', {service_id: card.id, date, tz})
    const about = {serviceId: card.id, serviceTitle: card.title, date, tz}
    const times = firstOf(cards, 'availability') ?? availabilityFrom(result, about)
    outcome.set({state: 'done', cards: [times]})
  } catch (error) {
    const message = textOf(error, i18n._(msg`The times could not be loaded.`))
    outcome.set({state: 'failed', message})
  }
}

/** Which of a day's times somebody wants, and what came of it. */
interface Choice {
  startsAt?: string
  isHolding?: boolean
  confirmation?: ConfirmationCard
  error?: string
}

const choices = new WeakMap<object, Store<Choice>>()

export function choiceOf(card: AvailabilityCard): Store<Choice> {
  const known = choices.get(card)
  if (known) return known
  const store = createStore<Choice>({})
  choices.set(card, store)
  return store
}

const isRunning = (card?: ConfirmationCard) =>
  card && cardRun(card).outcome.get().state === 'running'

/**
 * Who comes to people, or calls them, has to know where, and who names a price, for what: a card doesn't ask for it. Nor
 * does it take a payment.
 */
async function asksForMore(serviceId: string) {
  const service = await getService(serviceId)
  const {serviceMode: mode} = readServiceArchetype(service)
  const {paymentMode = 'on_arrival'} = service
  const isElsewhere = mode === 'at_customer' || mode === 'phone'
  return isElsewhere || isByQuoteOnly(service) || paymentMode !== 'on_arrival'
}

/**
 * Keeps a time for the user until they say yes, or it runs out. What needs more than that is booked on its page, which
 * opens for whoever still looks at the times.
 */
export async function holdSlot(card: AvailabilityCard, slot: CardSlot, isInSight = () => true) {
  const choice = choiceOf(card)
  const {isHolding, confirmation: earlier} = choice.get()
  if (isHolding || isRunning(earlier)) return
  if (earlier && unsure.has(earlier) && !(await isFree(earlier))) return
  const {startsAt, endsAt, resourceIds = []} = slot
  choice.set({startsAt, isHolding: true})
  const couldNot = i18n._(msg`This time could not be kept for you.`)
  try {
    const {serviceId} = card
    if (serviceId && (await asksForMore(serviceId))) {
      choice.set({})
      if (!isInSight()) return
      typeBooking(serviceId, {day: card.date, slot: startsAt})
      return openInFront('BookService', {serviceId})
    }
    const wanted = {
      service_id: serviceId,
      starts_at: startsAt,
      ends_at: endsAt,
      resource_ids: resourceIds,
    }
    const timezone = await zoneOf(serviceId)
    const {cards, result} = await runTool('hold_slot', wanted, {timezone})
    const confirmation = firstOf(cards, 'confirmation') ?? confirmationOf(card, slot, result)
    choice.set(confirmation ? {startsAt, confirmation} : {error: couldNot})
    // The question stands below all times: whoever listens would take it for done.
    if (confirmation) announce(i18n._(msg`Not booked yet: your yes is still missing.`))
  } catch (error) {
    choice.set({error: textOf(error, couldNot)})
  }
}

/** For a tool that kept the time and made no card of it. */
function confirmationOf(
  {serviceId, serviceTitle, tz}: AvailabilityCard,
  {startsAt, endsAt}: CardSlot,
  result: unknown,
): ConfirmationCard | undefined {
  const hold_id = holdIdOf(result)
  if (!hold_id) return undefined
  return {
    type: 'confirmation',
    action: 'create_booking',
    args: {hold_id, service_id: serviceId, starts_at: startsAt, ends_at: endsAt},
    summary: {title: serviceTitle, when: spanText(startsAt, endsAt, i18n.locale, tz)},
  }
}

interface Confirmed {
  /** The tool that has run. */
  action: string
  cards: BuyerCard[]
}

const listeners = new Set<(confirmed: Confirmed) => void>()

/** Hears of everything that was confirmed on a card. Returns what ends it. */
export function onCardConfirmed(listener: (confirmed: Confirmed) => void) {
  listeners.add(listener)
  return () => {
    listeners.delete(listener)
  }
}

const TOUCHED: {[action: string]: readonly (string | readonly unknown[])[]} = {
  create_booking: BOOKINGS_SCOPE,
  create_order: [KEYS.basket, KEYS.basketSummary, ...AFTER_A_SALE],
}

const CONFIRM_MS = 45_000

/** Since when a card was confirmed without an answer: nobody knows whether it was done. */
const unsure = new WeakMap<ConfirmationCard, string>()

const bookingCard = (booking: Booking): BuyerCard => ({
  type: 'booking',
  id: booking.id,
  serviceTitle: booking.serviceTitle ?? '',
  startsAt: booking.startsAt,
  endsAt: booking.endsAt,
  status: booking.status,
  timezone: booking.timezone,
  bookingUnit: booking.bookingUnit,
  dateFrom: booking.dateFrom,
  dateTo: booking.dateTo,
})

/** Those that the buyer has heard of: a card that has no answer made none of them. */
const knownOrders = new Set<string>()

/** What a card has made since then, as further cards; nothing where it has made nothing. */
async function madeBy({action, args}: ConfirmationCard, heldAt: string) {
  if (action === 'create_order') {
    const since = Date.parse(heldAt) - CLOCKS_MS
    const {orders} = await getBuyerOrders()
    const made = orders.find(
      ({id, productId, createdAt}) =>
        productId === String(args?.product_id) &&
        Date.parse(createdAt) > since &&
        !knownOrders.has(id),
    )
    if (!made) return undefined
    knownOrders.add(made.id)
    return {cards: [], words: msg`It was ordered already.`}
  }
  const holdId = holdIdOf(args)
  if (action !== 'create_booking' || !holdId) return undefined
  const about = {serviceId: String(args?.service_id), startsAt: String(args?.starts_at)}
  const made = await findMade({holdId, heldAt, ...about})
  return made && {cards: [bookingCard(made)], words: msg`It was booked already.`}
}

/**
 * Whether something else may take the place of a card. One that has done its work although its answer was lost
 * says so instead.
 */
async function isFree(card: ConfirmationCard): Promise<boolean> {
  const heldAt = unsure.get(card)
  if (!heldAt) return true
  const {outcome} = cardRun(card)
  outcome.set({state: 'running'})
  try {
    const made = await madeBy(card, heldAt)
    unsure.delete(card)
    if (!made) {
      outcome.set({state: 'idle'})
      return true
    }
    // The next wish for the same thing is a new one.
    keepYes({action: card.action, args: card.args}, thingOf(card)).end()
    giveWay(card, {state: 'done', cards: made.cards})
    Toast.show(i18n._(made.words), {type: 'success'})
  } catch (error) {
    outcome.set({state: 'failed', message: textOf(error, i18n._(msg`That did not work.`))})
  }
  return false
}

/** How many views show a card right now. */
const shown = new WeakMap<object, number>()

export function noteShown(card: object) {
  const change = (by: number) => shown.set(card, (shown.get(card) ?? 0) + by)
  change(1)
  return () => void change(-1)
}

/** The card's buttons go, and what slides into their place takes no tap that was meant for them. */
function giveWay(card: ConfirmationCard, outcome: CardOutcome) {
  if (shown.get(card)) catchTapsUntilRest()
  cardRun(card).outcome.set(outcome)
}

/** A view hands on the language that it is drawn in. */
export function doneLine(action: string, language = i18n): string {
  if (action === 'create_booking') return language._(msg`Booked.`)
  return action === 'create_order' ? language._(msg`Ordered.`) : language._(msg`Done.`)
}

const keepYes = keepIntent('yes')
const thingOf = ({action, args}: ConfirmationCard) =>
  `${action} ${args?.hold_id ?? args?.product_id ?? ''}`

/**
 * Does what the card asks the user to confirm: once, however often the button is pressed, and also when the
 * answer was lost, the app ended, and somebody asks for the same again.
 */
export async function confirmCard(card: ConfirmationCard) {
  const {outcome} = cardRun(card)
  const {state} = outcome.get()
  if (state !== 'idle' && state !== 'failed') return
  const {action} = card
  // Not every backend knows an order by its key.
  if (action === 'create_order' && unsure.has(card) && !(await isFree(card))) return
  outcome.set({state: 'running'})
  let end = () => {}
  const since = unsure.get(card) ?? backendDate()
  const refreshLists = () => {
    if (Object.hasOwn(TOUCHED, action)) void refresh(queryClient, TOUCHED[action] as string[])
  }
  // Whoever has gone on to something else still hears what became of it.
  const isLeft = () => !shown.get(card)
  try {
    // On a full phone it fails, and nothing is sent.
    const kept = keepYes({action, args: card.args}, thingOf(card))
    const {requestKey} = kept
    end = kept.end
    const args = {...card.args, confirmed: true}
    const timezone = await zoneOf(card.args?.service_id)
    const reply = await runTool(action, args, {timeoutMs: CONFIRM_MS, requestKey, timezone})
    const cards = buyersOf(reply.cards)
    unsure.delete(card)
    end()
    for (const made of cards) {
      if (made.type === 'booking' && made.id) knownBookings.add(made.id)
      if (made.type === 'order' && made.id) knownOrders.add(made.id)
    }
    giveWay(card, {state: 'done', cards})
    refreshLists()
    for (const listener of [...listeners]) listener({action, cards})
    const {status, serviceTitle = ''} = firstOf(cards, 'booking') ?? {}
    const words =
      status === 'pending_confirmation'
        ? i18n._(madeWords({status, serviceTitle}))
        : doneLine(action)
    if (isLeft()) Toast.show(words, {type: 'success'})
    else announce(words)
  } catch (error) {
    const message = textOf(error, i18n._(msg`That did not work.`))
    if (isRefusal(error)) {
      unsure.delete(card)
      end()
    } else {
      unsure.set(card, since)
      refreshLists()
    }
    outcome.set({state: 'failed', message})
    if (isLeft()) Toast.showError(error, message)
  }
}

/** Gives the kept time back, too. */
export async function dismissCard(card: ConfirmationCard) {
  const {outcome} = cardRun(card)
  const {state} = outcome.get()
  if (state !== 'idle' && state !== 'failed') return
  if (unsure.has(card) && !(await isFree(card))) return
  giveWay(card, {state: 'dismissed'})
  const id = card.args?.hold_id
  if (card.action === 'create_booking' && typeof id === 'string') deleteHold(id).catch(() => {})
}
