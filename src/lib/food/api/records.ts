import {isInstant, trimmedOrNull} from '@/base/values'
import {firstOf, numberOf, type Wire} from '@/lib/api/mirvak/wire'
import {idIn, listOf, numberIn, recordIn, recordsOf, textIn} from '@/lib/food/read'

/** A kitchen as buyers see it. */
export interface FoodStore {
  sellerDid: string
  handle: string
  name: string
  logo: string | null
  distance_km: number | null
  open_now: boolean
  eta_minutes: number | null
  delivery: {fee_cents: number; minimum_cents: number; radius_km: number} | null
  fulfillment: {delivery: boolean; pickup: boolean} | null
  delivers_here: boolean | null
  lead_minutes: number | null
  allow_scheduled?: boolean
  scheduled_lead_minutes: number | null
  tips: {enabled: boolean; presets_cents: number[]} | null
  place: FoodStorePlace
  rating: number | null
  currency: string | null
  accepting_orders?: boolean
  /** When an order for later can be ready, as instants. */
  times: string[]
}

interface FoodStorePlace {
  address: string | null
  phone: string | null
  lat: number | null
  lng: number | null
}

/** An option that a dish comes with. */
export interface FoodModifier {
  id: string
  name: string
  /** On top of the dish's price. */
  price_delta_cents: number
  available: boolean
}

export interface FoodModifierGroup {
  id: string
  name: string
  required: boolean
  min: number
  /** See `groupPickBounds`. */
  max: number
  modifiers: FoodModifier[]
}

/** A dish. */
export interface FoodItem {
  id: string
  product_id?: string
  section_id?: string
  title: string
  description: string | null
  /** In the currency's own unit. */
  price: number
  currency: string
  image: string | null
  prep_time_minutes: number | null
  available: boolean
  sort_order?: number
  modifier_groups: FoodModifierGroup[]
}

export interface FoodSection {
  id: string
  menu_id?: string
  name: string
  sort_order?: number
  items: FoodItem[]
}

export interface FoodStoreMenu {
  store: FoodStore
  sections: FoodSection[]
}

export interface FoodMenu {
  id: string
  name: string
  is_active: boolean
  sections: FoodSection[]
}

/** The seller's menus, and the dishes that stand in no section. */
export interface FoodMenuTree {
  menus: FoodMenu[]
  unsectioned: FoodItem[]
}

const booleanOf = (value: unknown) => (typeof value === 'boolean' ? value : undefined)
const orderIn = (wire: Wire) => numberIn(wire, 'sort_order', 'sortOrder', 'position') ?? undefined

export function coerceStore(wire: Wire): FoodStore {
  const sellerDid = textIn(wire, 'sellerDid', 'seller_did') ?? ''
  const place = recordIn(wire, 'place') ?? {}
  const accepting = firstOf(wire, 'accepting_orders', 'accepting')
  return {
    sellerDid,
    handle: textIn(wire, 'handle', 'storefront_slug', 'storefrontSlug') ?? sellerDid,
    name: textIn(wire, 'name', 'storeName', 'store_name', 'handle') ?? '',
    logo: textIn(wire, 'logo', 'logoUrl', 'logo_url'),
    distance_km: numberIn(wire, 'distance_km', 'distanceKm'),
    // A kitchen that doesn't say is open; one that says null is closed.
    open_now: wire.open_now === undefined || Boolean(wire.open_now),
    eta_minutes: numberIn(wire, 'eta_minutes', 'etaMinutes'),
    delivery: deliveryOf(recordIn(wire, 'delivery')),
    fulfillment: waysOf(recordIn(wire, 'fulfillment')),
    delivers_here: booleanOf(wire.delivers_here) ?? null,
    lead_minutes: numberIn(wire, 'lead_minutes', 'asap_lead_minutes'),
    allow_scheduled: booleanOf(wire.allow_scheduled),
    scheduled_lead_minutes: numberIn(wire, 'scheduled_lead_minutes'),
    tips: tipsOf(recordIn(wire, 'tips')),
    place: {
      address: textIn(wire, 'address') ?? textIn(place, 'address'),
      phone: textIn(wire, 'phone') ?? textIn(place, 'phone'),
      lat: numberIn(wire, 'lat') ?? numberIn(place, 'lat'),
      lng: numberIn(wire, 'lng') ?? numberIn(place, 'lng'),
    },
    rating: numberIn(place, 'rating') ?? numberIn(wire, 'rating'),
    currency: textIn(wire, 'currency'),
    accepting_orders: accepting === undefined ? undefined : Boolean(accepting),
    times: listOf(wire.times).filter(isInstant),
  }
}

const deliveryOf = (wire: Wire | null): FoodStore['delivery'] =>
  wire && {
    fee_cents: numberIn(wire, 'fee_cents') ?? 0,
    minimum_cents: numberIn(wire, 'minimum_cents') ?? 0,
    radius_km: numberIn(wire, 'radius_km') ?? 0,
  }

const waysOf = (wire: Wire | null): FoodStore['fulfillment'] =>
  wire && {delivery: wire.delivery !== false, pickup: wire.pickup !== false}

/** The numbers of a list of tips that are some. */
export const tipsIn = (value: unknown) =>
  listOf(value)
    .map(numberOf)
    .filter((cents): cents is number => cents !== null && cents >= 0)

const tipsOf = (wire: Wire | null): FoodStore['tips'] =>
  wire && {enabled: Boolean(wire.enabled), presets_cents: tipsIn(wire.presets)}

export const coerceModifier = (wire: Wire): FoodModifier => ({
  id: idIn(wire, 'id') ?? '',
  name: textIn(wire, 'name', 'title') ?? '',
  price_delta_cents: numberIn(wire, 'price_delta_cents', 'priceDeltaCents') ?? 0,
  available: wire.available === undefined || Boolean(wire.available),
})

export const coerceGroup = (wire: Wire): FoodModifierGroup => ({
  id: idIn(wire, 'id') ?? '',
  name: textIn(wire, 'name', 'title') ?? '',
  required: Boolean(wire.required),
  min: numberIn(wire, 'min') ?? 0,
  max: numberIn(wire, 'max') ?? 0,
  modifiers: recordsOf(wire.modifiers).map(coerceModifier),
})

export const coerceItem = (wire: Wire): FoodItem => ({
  id: idIn(wire, 'id') ?? '',
  product_id: idIn(wire, 'product_id', 'productId'),
  section_id: idIn(wire, 'section_id', 'sectionId', 'menu_section_id'),
  title: textIn(wire, 'title', 'name') ?? '',
  description: textIn(wire, 'description'),
  price: numberIn(wire, 'price') ?? 0,
  currency: textIn(wire, 'currency') ?? '',
  image: textIn(wire, 'image') ?? trimmedOrNull(listOf(wire.images)[0]),
  prep_time_minutes: numberIn(wire, 'prep_time_minutes', 'prepTimeMinutes'),
  available:
    wire.available === undefined || wire.available === null
      ? wire.status === undefined || wire.status === 'active'
      : Boolean(wire.available),
  sort_order: orderIn(wire),
  modifier_groups: recordsOf(firstOf(wire, 'modifier_groups', 'modifierGroups')).map(coerceGroup),
})

export const coerceSection = (wire: Wire): FoodSection => ({
  id: idIn(wire, 'id') ?? '',
  menu_id: idIn(wire, 'menu_id', 'menuId'),
  name: textIn(wire, 'name') ?? '',
  sort_order: orderIn(wire),
  items: recordsOf(wire.items).map(coerceItem),
})

export const coerceMenu = (wire: Wire): FoodMenu => ({
  id: idIn(wire, 'id') ?? '',
  name: textIn(wire, 'name') ?? '',
  is_active: Boolean(firstOf(wire, 'is_active', 'isActive') ?? true),
  sections: recordsOf(wire.sections).map(coerceSection),
})
