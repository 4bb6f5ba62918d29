import type {CommerceOrder, OrderStatus} from './commerce/types'
import {firstOf, isRecord, jsonOf, numberOf, objectOf, type Wire} from './wire'

/** The names under which replies carry what a kitchen is to cook. */
const LINES = ['items', 'lines', 'food_items', 'foodItems']

const listOf = (value: unknown): unknown[] => {
  const list = typeof value === 'string' ? jsonOf(value) : value
  return Array.isArray(list) ? list : []
}

const textOf = (wire: Wire, ...names: string[]): string | null =>
  names
    .map(name => wire[name])
    .find((value): value is string => typeof value === 'string' && value.trim() !== '') ?? null

const numberIn = (wire: Wire, ...names: string[]) => numberOf(firstOf(wire, ...names))

const recordIn = (wire: Wire, ...names: string[]): Wire | null =>
  names.map(name => objectOf(wire[name])).find(Boolean) ?? null

const wireOf = (order: CommerceOrder | null | undefined) => (order ?? {}) as unknown as Wire

/** Only orders of food stand so. */
const FOOD_ONLY: string[] = ['received', 'preparing', 'ready', 'picked_up', 'out_for_delivery']
export const isFoodOnlyStatus = (status: string) => FOOD_ONLY.includes(status)

/** Food is ordered and cancelled by rules of its own. */
export const isFoodOrder = (order: CommerceOrder): boolean =>
  isFoodOnlyStatus(order.status) || LINES.some(name => listOf(wireOf(order)[name]).length > 0)

type Role = 'success' | 'danger' | 'warning' | 'info' | 'purple'

const ROLES: {[Status in OrderStatus]?: Role} = {
  ...{pending: 'warning', received: 'warning', paid: 'info', confirmed: 'info'},
  ...{preparing: 'info', ready: 'success', out_for_delivery: 'purple', picked_up: 'purple'},
  ...{delivered: 'success', completed: 'success', cancelled: 'danger', refunded: 'danger'},
  ...{partially_refunded: 'danger', disputed: 'danger', dispute_won: 'danger'},
  ...{dispute_lost: 'danger', payment_failed: 'danger'},
}

export const foodStatusRole = (status: string): Role =>
  (Object.hasOwn(ROLES, status) && ROLES[status as OrderStatus]) || 'info'

export type Fulfillment = 'delivery' | 'pickup'

/** The kitchen's next step. */
export function nextFoodStatus(
  status: string,
  fulfillment?: Fulfillment | null,
): OrderStatus | undefined {
  switch (status) {
    case 'received':
    case 'paid':
      return 'preparing'
    case 'preparing':
      return 'ready'
    case 'ready':
      return fulfillment === 'pickup' ? 'picked_up' : 'out_for_delivery'
    case 'out_for_delivery':
      return 'delivered'
    case 'picked_up':
    case 'delivered':
      return 'completed'
  }
}

export interface FoodModifierOfLine {
  id: string | null
  name: string
  priceDeltaCents: number
}

export interface FoodLine {
  id: string | null
  productId: string | null
  title: string
  /** At least 1. */
  quantity: number
  unitPrice: number | null
  modifiers: FoodModifierOfLine[]
  note: string | null
}

function modifierOf(value: unknown): FoodModifierOfLine[] {
  if (typeof value === 'string' && value.trim()) {
    return [{id: null, name: value, priceDeltaCents: 0}]
  }
  const name = isRecord(value) && textOf(value, 'name', 'title')
  if (!name) return []
  const priceDeltaCents = numberIn(value, 'price_delta_cents', 'priceDeltaCents') ?? 0
  return [{id: textOf(value, 'id', 'modifier_id'), name, priceDeltaCents}]
}

/** What the kitchen is to cook. */
export function foodLinesOf(order: CommerceOrder | null | undefined): FoodLine[] {
  return listOf(firstOf(wireOf(order), ...LINES)).flatMap(line => {
    const title = isRecord(line) && textOf(line, 'title', 'product_title', 'productTitle', 'name')
    if (!title) return []
    return {
      ...{title, id: textOf(line, 'id'), productId: textOf(line, 'product_id', 'productId')},
      quantity: Math.max(1, numberIn(line, 'quantity', 'qty') ?? 1),
      unitPrice: numberIn(line, 'unit_price', 'unitPrice', 'price'),
      modifiers: listOf(line.modifiers).flatMap(modifierOf),
      note: textOf(line, 'note', 'notes'),
    }
  })
}

export type FoodDispatchState = 'finding' | 'assigned' | 'with_courier' | 'delivered' | 'stopped'

const DISPATCH: Record<string, FoodDispatchState | undefined> = {
  ...{open: 'finding', assigned: 'assigned', picked_up: 'with_courier', delivered: 'delivered'},
  ...{cancelled: 'stopped', expired: 'stopped'},
}

export function dispatchStateOf(order: CommerceOrder | null | undefined): FoodDispatchState | null {
  const dispatch = recordIn(wireOf(order), 'dispatch')
  const status = (dispatch && recordIn(dispatch, 'request')?.status) ?? dispatch?.status
  return (typeof status === 'string' && Object.hasOwn(DISPATCH, status) && DISPATCH[status]) || null
}

export interface FoodOrderExtras {
  fulfillment: Fulfillment | null
  scheduledFor: string | null
  etaMinutes: number | null
  courier: {name: string | null; phone: string | null; vehicle: string | null} | null
  dispatch: FoodDispatchState | null
  tipCents: number | null
  deliveryFeeCents: number | null
  address: {text: string; lat: number | null; lng: number | null; instructions?: string} | null
}

function fulfillmentOf(wire: Wire): Fulfillment | null {
  const told = textOf(wire, 'fulfillment', 'fulfillment_mode')
  if (told === 'delivery' || told === 'pickup') return told
  const isFetched = wire.deliveryMethod === 'pickup' && isFoodOnlyStatus(String(wire.status))
  return isFetched ? 'pickup' : null
}

function courierOf(wire: Wire) {
  const dispatch = recordIn(wire, 'dispatch')
  const courier = recordIn(wire, 'courier', 'driver') ?? (dispatch && recordIn(dispatch, 'courier'))
  const [name, phone] = [
    courier && textOf(courier, 'name', 'display_name', 'displayName'),
    courier && textOf(courier, 'phone'),
  ]
  if (!courier || (!name && !phone)) return null
  const parts = ['vehicle', 'colour', 'plate'].flatMap(part => textOf(courier, part) ?? [])
  return {name, phone, vehicle: parts.join(' · ') || null}
}

function addressOf(wire: Wire): FoodOrderExtras['address'] {
  const names = ['address', 'delivery_address', 'deliveryAddress']
  const place = recordIn(wire, ...names, 'shippingAddress', 'shipping_address')
  if (!place) return null
  const lines = ['line1', 'city'].flatMap(name => textOf(place, name) ?? [])
  const text = textOf(place, 'text') ?? lines.join(', ')
  const instructions = textOf(place, 'instructions') ?? undefined
  const [lat, lng] = [numberOf(place.lat), numberOf(place.lng)]
  return text ? {text, lat, lng, ...(instructions && {instructions})} : null
}

/** What an order of food tells besides its dishes. */
export function foodOrderExtras(order: CommerceOrder | null | undefined): FoodOrderExtras {
  const wire = wireOf(order)
  const cents = (inCents: string[], inWhole: string[]) => {
    const told = numberIn(wire, ...inCents)
    const whole = told === null ? numberIn(wire, ...inWhole) : null
    return whole === null ? told : Math.round(whole * 100)
  }
  const courier = recordIn(wire, 'courier')
  return {
    fulfillment: fulfillmentOf(wire),
    scheduledFor: textOf(wire, 'scheduled_for', 'scheduledFor'),
    etaMinutes:
      numberIn(wire, 'eta_minutes', 'etaMinutes') ??
      (courier && numberIn(courier, 'eta_minutes', 'etaMinutes', 'etaMin')),
    courier: courierOf(wire),
    dispatch: dispatchStateOf(order),
    tipCents: cents(['tip_cents', 'tipCents'], ['tipAmount', 'tip_amount']),
    deliveryFeeCents: cents(
      ['delivery_fee_cents', 'deliveryFeeCents'],
      ['deliveryFee', 'delivery_fee'],
    ),
    address: addressOf(wire),
  }
}
