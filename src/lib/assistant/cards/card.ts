/** One card of an answer. What it holds beside its type is the type's business. */
export interface AnswerCard {
  type?: unknown
  [field: string]: unknown
}

// Types, not interfaces: so each of these is an `AnswerCard` as well.

type Offer = {
  id?: string
  title?: string
  image?: string
  price?: number
  currency?: string
  sellerName?: string
  sellerHandle?: string
}

export type ProductCard = Offer & {
  type: 'product'
}
export type ServiceCard = Offer & {
  type: 'service'
  duration_minutes?: number
  /** "night" marks a stay. */
  bookingUnit?: string
}
export type StoreCard = {
  type: 'store'
  name?: string
  /** Without "@". */
  handle?: string
  sellerDid?: string
  logo?: string
  vertical?: string
  city?: string
}
export type PlaceCard = {
  type: 'place'
  id?: string
  name?: string
  city?: string
  lat?: number
  lng?: number
}
export type CardSlot = {
  startsAt: string
  endsAt: string
  resourceIds: string[]
}
/** The free times of a service on one day, in the day's own time zone. */
export type AvailabilityCard = {
  type: 'availability'
  serviceId?: string
  serviceTitle?: string
  date?: string
  tz?: string
  slots?: CardSlot[]
}
/** What waits for the user's yes: `action` names the tool to run with `args`. */
export type ConfirmationCard = {
  type: 'confirmation'
  action: string
  args?: Record<string, unknown>
  summary: {
    title?: string
    when?: string
    where?: string
    who?: string
    amount?: number
    currency?: string
  }
  note?: string
}
export type BookingCard = {
  type: 'booking'
  id?: string
  serviceTitle?: string
  startsAt?: string
  endsAt?: string
  status?: string
  /** By whose clocks it was booked, and the days of a stay. */
  timezone?: string
  bookingUnit?: string | null
  dateFrom?: string | null
  dateTo?: string | null
}
export type OrderCard = {
  type: 'order'
  id?: string
  orderNumber?: string
  status?: string
  total?: number
  currency?: string
}
export type RideCard = {
  type: 'ride'
  requestId?: string
  status?: string
}
export type MessageCard = {
  type: 'message'
  text?: string
}
type StartStoreCard = {
  type: 'start-store'
  /** The words to start from. */
  seed?: string
}

/** What a shopper acts on. */
export type BuyerCard =
  | ProductCard
  | ServiceCard
  | StoreCard
  | PlaceCard
  | AvailabilityCard
  | ConfirmationCard
  | BookingCard
  | OrderCard
  | RideCard
  | MessageCard
  | StartStoreCard

/** By which a later question recalls a card of an earlier answer. */
export interface CardRef {
  kind: string
  id?: string
  title?: string
  price?: number
  currency?: string
  status?: string
}

/** What a tap on a card asks for. */
export type VornAction =
  | {kind: 'open-product' | 'open-service' | 'open-booking' | 'open-order'; id?: string}
  | {kind: 'open-store'; handle?: string; sellerDid?: string}
  | {kind: 'open-map'; lat?: number; lng?: number}
  | {kind: 'open-ride' | 'open-orders' | 'open-products-manager' | 'open-create-listing'}
  | {kind: 'search'; q?: string}

/** What a seller's card asks to be done. */
export interface CardConfirmRequest {
  method?: string
  mutation?: string
  args?: Record<string, unknown>
  [more: string]: unknown
}
