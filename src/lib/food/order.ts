import {isRecord} from '@/base/values'
import {firstOf, numberOf, type Wire, wireOf} from '@/lib/api/mirvak/wire'
import {addressLine} from '@/lib/strings/text'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {toCents} from './cents'
import {idIn, listOf, numberIn, recordIn, textIn} from './read'
import {type Fulfillment, isFoodOnlyStatus} from './status'

/** What an order tells of its food. Screens read it here, never from the record itself. */

interface FoodModifierOfLine {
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
  const name = isRecord(value) && textIn(value, 'name', 'title')
  if (!name) return []
  const priceDeltaCents = numberIn(value, 'price_delta_cents', 'priceDeltaCents') ?? 0
  return [{id: idIn(value, 'id', 'modifier_id') ?? null, name, priceDeltaCents}]
}

/** What the kitchen is to cook. */
export function foodLinesOf(order: CommerceOrder | null | undefined): FoodLine[] {
  return listOf(firstOf(wireOf(order), 'items', 'lines', 'food_items', 'foodItems')).flatMap(
    line => {
      const title = isRecord(line) && textIn(line, 'title', 'product_title', 'productTitle', 'name')
      if (!title) return []
      return {
        title,
        id: idIn(line, 'id') ?? null,
        productId: idIn(line, 'product_id', 'productId') ?? null,
        quantity: Math.max(1, numberIn(line, 'quantity', 'qty') ?? 1),
        unitPrice: numberIn(line, 'unit_price', 'unitPrice', 'price'),
        modifiers: listOf(line.modifiers).flatMap(modifierOf),
        note: textIn(line, 'note', 'notes'),
      }
    },
  )
}

/** What tells a meal from another one of the same kitchen, where there are several: its dishes. */
export function dishesBeside(order: CommerceOrder, orders: readonly CommerceOrder[]) {
  const isOther = ({id, sellerDid}: CommerceOrder) =>
    id !== order.id && sellerDid === order.sellerDid
  return orders.some(isOther) && addressLine(foodLinesOf(order).map(({title}) => title))
}

/** Food is ordered and cancelled by rules of its own. */
export const isFoodOrder = (order: CommerceOrder): boolean =>
  isFoodOnlyStatus(order.status) || foodLinesOf(order).length > 0

export type FoodDispatchState = 'finding' | 'assigned' | 'with_courier' | 'delivered' | 'stopped'

const DISPATCH: Record<string, FoodDispatchState | undefined> = {
  open: 'finding',
  assigned: 'assigned',
  picked_up: 'with_courier',
  delivered: 'delivered',
  cancelled: 'stopped',
  expired: 'stopped',
}

function dispatchIn(order: CommerceOrder | null | undefined): Wire {
  const dispatch = recordIn(wireOf(order), 'dispatch')
  return (dispatch && recordIn(dispatch, 'request')) ?? dispatch ?? {}
}

export function dispatchStateOf(order: CommerceOrder | null | undefined): FoodDispatchState | null {
  const {status} = dispatchIn(order)
  return (typeof status === 'string' && Object.hasOwn(DISPATCH, status) && DISPATCH[status]) || null
}

/** A meal that is ready, and for which no courier comes any more. */
export const isLeftWaiting = (order: CommerceOrder | null | undefined) =>
  order?.status === 'ready' && dispatchStateOf(order) === 'stopped'

export interface FoodAddress {
  text: string
  lat: number | null
  lng: number | null
  instructions?: string
}

export interface FoodOrderExtras {
  fulfillment: Fulfillment | null
  scheduledFor: string | null
  etaMinutes: number | null
  courier: {name: string | null; phone: string | null; vehicle: string | null} | null
  dispatch: FoodDispatchState | null
  /** What of the cash that the courier takes belongs to the kitchen. */
  settle: number | null
  tipCents: number | null
  deliveryFeeCents: number | null
  address: FoodAddress | null
}

function fulfillmentOf(wire: Wire): Fulfillment | null {
  const told = textIn(wire, 'fulfillment', 'fulfillment_mode')
  if (told === 'delivery' || told === 'pickup') return told
  const isFetched = wire.deliveryMethod === 'pickup' && isFoodOnlyStatus(String(wire.status))
  return isFetched ? 'pickup' : null
}

function courierIn(wire: Wire) {
  const dispatch = recordIn(wire, 'dispatch')
  return recordIn(wire, 'courier', 'driver') ?? (dispatch && recordIn(dispatch, 'courier'))
}

function courierOf(wire: Wire) {
  const courier = courierIn(wire)
  if (!courier) return null
  const name = textIn(courier, 'name', 'display_name', 'displayName')
  const phone = textIn(courier, 'phone')
  if (!name && !phone) return null
  const parts = ['vehicle', 'colour', 'plate'].flatMap(part => textIn(courier, part) ?? [])
  return {name, phone, vehicle: parts.join(' · ') || null}
}

function addressOf(wire: Wire): FoodAddress | null {
  const names = ['address', 'delivery_address', 'deliveryAddress']
  const place = recordIn(wire, ...names, 'shippingAddress', 'shipping_address')
  if (!place) return null
  const lines = ['line1', 'city'].flatMap(name => textIn(place, name) ?? [])
  const text = textIn(place, 'text') ?? addressLine(lines)
  const instructions = textIn(place, 'instructions') ?? undefined
  const lat = numberOf(place.lat)
  const lng = numberOf(place.lng)
  return text ? {text, lat, lng, ...(instructions && {instructions})} : null
}

/** What an order of food tells besides its dishes. */
export function foodOrderExtras(order: CommerceOrder | null | undefined): FoodOrderExtras {
  const wire = wireOf(order)
  const cents = (inCents: string[], inWhole: string[]) => {
    const told = numberIn(wire, ...inCents)
    const whole = told === null ? numberIn(wire, ...inWhole) : null
    return whole === null ? told : toCents(whole)
  }
  const courier = courierIn(wire)
  return {
    fulfillment: fulfillmentOf(wire),
    scheduledFor: textIn(wire, 'scheduled_for', 'scheduledFor'),
    etaMinutes:
      numberIn(wire, 'eta_minutes', 'etaMinutes') ??
      (courier && numberIn(courier, 'eta_minutes', 'etaMinutes', 'etaMin')),
    // Whoever had said yes may still be named, also once the kitchen brings it itself.
    courier: dispatchStateOf(order) === 'stopped' ? null : courierOf(wire),
    dispatch: dispatchStateOf(order),
    settle: numberIn(dispatchIn(order), 'settle'),
    tipCents: cents(['tip_cents', 'tipCents'], ['tipAmount', 'tip_amount']),
    deliveryFeeCents: cents(
      ['delivery_fee_cents', 'deliveryFeeCents'],
      ['deliveryFee', 'delivery_fee'],
    ),
    address: addressOf(wire),
  }
}
