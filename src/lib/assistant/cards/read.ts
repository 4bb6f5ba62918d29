import {ifText, isRecord, jsonOf} from '@/base/values'
import type {AnswerCard, AvailabilityCard, BuyerCard, CardSlot, MessageCard} from './card'

type Kind = 'text' | 'number' | 'record' | 'slots' | 'summary'

const OFFER = {
  id: 'text',
  title: 'text',
  image: 'text',
  price: 'number',
  currency: 'text',
  sellerName: 'text',
  sellerHandle: 'text',
} as const
const SUMMARY = {
  title: 'text',
  when: 'text',
  where: 'text',
  who: 'text',
  amount: 'number',
  currency: 'text',
} as const

const FIELDS: Record<BuyerCard['type'], Record<string, Kind>> = {
  product: OFFER,
  service: {...OFFER, duration_minutes: 'number', bookingUnit: 'text'},
  store: {
    name: 'text',
    handle: 'text',
    sellerDid: 'text',
    logo: 'text',
    vertical: 'text',
    city: 'text',
  },
  place: {id: 'text', name: 'text', city: 'text', lat: 'number', lng: 'number'},
  availability: {serviceId: 'text', serviceTitle: 'text', date: 'text', tz: 'text', slots: 'slots'},
  confirmation: {args: 'record', summary: 'summary', note: 'text'},
  booking: {
    id: 'text',
    serviceTitle: 'text',
    startsAt: 'text',
    endsAt: 'text',
    status: 'text',
    timezone: 'text',
    bookingUnit: 'text',
    dateFrom: 'text',
    dateTo: 'text',
  },
  order: {id: 'text', orderNumber: 'text', status: 'text', total: 'number', currency: 'text'},
  ride: {requestId: 'text', status: 'text'},
  message: {text: 'text'},
  'start-store': {seed: 'text'},
}

const READ: Record<Kind, (value: unknown) => unknown> = {
  // Ids can be numbers.
  text: value => (typeof value === 'number' ? String(value) : ifText(value)),
  number: value => (Number.isFinite(value) ? value : undefined),
  record: value => (isRecord(value) ? value : undefined),
  slots: readSlots,
  // Without one it is no buyer card, and stays what it is.
  summary: value => (isRecord(value) ? checked(value, SUMMARY) : value),
}

/** The same record without those of the named fields that hold something else than they should. */
function checked<T extends Record<string, unknown>>(given: T, kinds: Record<string, Kind>): T {
  const next: Record<string, unknown> = {...given}
  for (const [name, kind] of Object.entries(kinds)) {
    if (!(name in given)) continue
    const value = READ[kind](given[name])
    if (value === undefined) delete next[name]
    else next[name] = value
  }
  return next as T
}

/**
 * The cards of an answer, or of a kept message, which can hold them as JSON text. A view can draw their
 * fields without asking what they are. Read a list once and keep it: what became of a card is remembered
 * by its record.
 */
export function readCards(value: unknown): AnswerCard[] {
  const list = typeof value === 'string' ? jsonOf(value) : value
  if (!Array.isArray(list)) return []
  return list.filter(isRecord).map(card => {
    const isKnown = typeof card.type === 'string' && Object.hasOwn(FIELDS, card.type)
    return isKnown ? checked(card, FIELDS[card.type as BuyerCard['type']]) : card
  })
}

/** Lines of text can travel among the cards; they belong to the answer's words. */
export function splitMessages(cards: readonly AnswerCard[]) {
  const lines = cards.filter((card): card is MessageCard & AnswerCard => card.type === 'message')
  return {
    cards: cards.filter(card => card.type !== 'message'),
    text: lines.flatMap(({text}) => (text ? [text] : [])).join('\n\n'),
  }
}

/** Those that a conversation keeps with an answer. */
export const cardsToKeep = (cards: readonly AnswerCard[]) =>
  cards.filter(({type}) => type === 'product' || type === 'service')

const firstOf = (record: Record<string, unknown>, names: string[]) =>
  names.map(name => record[name]).find(value => value !== undefined && value !== null)

/** Times as a tool gives them: in camel or in snake case. */
export function readSlots(value: unknown): CardSlot[] {
  if (!Array.isArray(value)) return []
  return value.filter(isRecord).flatMap(slot => {
    const startsAt = slot.startsAt ?? slot.starts_at
    const endsAt = slot.endsAt ?? slot.ends_at
    if (typeof startsAt !== 'string' || typeof endsAt !== 'string') return []
    const ids = firstOf(slot, [
      'resourceIds',
      'resource_ids',
      'availableResourceIds',
      'available_resource_ids',
    ])
    return [{startsAt, endsAt, resourceIds: Array.isArray(ids) ? ids.map(String) : []}]
  })
}

/** The card that a tool forgot to make of the times that it found. */
export const availabilityFrom = (
  result: unknown,
  about: Pick<AvailabilityCard, 'serviceId' | 'serviceTitle' | 'date' | 'tz'>,
): AvailabilityCard => ({
  type: 'availability',
  ...about,
  slots: isRecord(result) ? readSlots(result.slots) : [],
})

/** The hold that a tool's result, or the arguments of a confirmation, speak of. */
export function holdIdOf(value: unknown): string | undefined {
  if (!isRecord(value)) return undefined
  const held = isRecord(value.hold) ? value.hold.id : undefined
  const id = firstOf({...value, held}, ['hold_id', 'holdId', 'held', 'id'])
  if (typeof id === 'number') return String(id)
  return typeof id === 'string' && id ? id : undefined
}
