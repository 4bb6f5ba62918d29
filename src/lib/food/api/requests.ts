import {some} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {
  type ApiEnvelope,
  getMirvakApiClient,
  MirvakApiError,
  withQuery,
} from '@/lib/api/mirvak/client'
import {isMissing} from '@/lib/api/mirvak/missing'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import {wireOf} from '@/lib/api/mirvak/wire'
import {isFoodOrder} from '@/lib/food/order'
import {idIn, recordIn, recordsOf, textIn} from '@/lib/food/read'
import type {Fulfillment} from '@/lib/food/status'
import {getOrder, getSellerOrders, readOrders} from '@/lib/orders/api/orders'
import {type PlaceHit, type Point, searchPlaces} from '@/lib/places/geocode'
import {
  type CommerceOrder,
  type OrderStatus,
  type PaymentMethod,
  readCommerceOrder,
} from '@/lib/trade/api/types'
import {type FoodItemInput, itemBody} from './bodies'
import {
  coerceItem,
  coerceMenu,
  coerceModifier,
  coerceSection,
  coerceStore,
  type FoodItem,
  type FoodMenu,
  type FoodMenuTree,
  type FoodModifier,
  type FoodStore,
  type FoodStoreMenu,
} from './records'
import {coerceSettings, type FoodSettings, settingsBody} from './settings'

const FOOD = '/api/v1/food'

/** What isn't there is an answer here, and no failure. */
async function orMissing<T>(asked: Promise<T>, otherwise: T): Promise<T> {
  try {
    return await asked
  } catch (error) {
    if (isMissing(error)) return otherwise
    throw error
  }
}

/** A reply is a list, or an object that holds it under its name. */
const rowsIn = (data: unknown, name: string) => {
  const found = recordsOf(data)
  return found.length ? found : recordsOf(wireOf(data)[name])
}

/** The kitchens around a point. */
export async function findFoodNear({lat, lng}: Point): Promise<FoodStore[]> {
  const data = await orMissing(apiCall('GET', withQuery(`${FOOD}/near`, {lat, lng})), [])
  return rowsIn(data, 'stores')
    .map(coerceStore)
    .filter(({handle}) => handle)
}

export async function readFoodMenu(handle: string): Promise<FoodStoreMenu | null> {
  const data = await orMissing(apiCall('GET', `${FOOD}/stores/${idInPath(handle)}/menu`), null)
  if (!isRecord(data)) return null
  return {
    store: coerceStore(recordIn(data, 'store') ?? {handle}),
    sections: recordsOf(data.sections).map(coerceSection),
  }
}

/** The kitchen of an order. It may go by a shorter name than its owner's handle, or by no name at all. */
export async function readKitchenOf(order: KitchenOrder): Promise<FoodStore | null> {
  const {sellerDid = '', sellerHandle = ''} = order
  const names = new Set([sellerHandle.split('.')[0], sellerHandle, sellerDid])
  for (const name of names) {
    const menu = name ? await readFoodMenu(name) : null
    if (menu?.store.sellerDid === sellerDid) return menu.store
  }
  return null
}

export type KitchenOrder = Pick<CommerceOrder, 'sellerDid' | 'sellerHandle'>

export interface FoodCheckoutRequest {
  sellerDid: string
  storeHandle: string
  items: {product_id: string; quantity: number; modifiers: string[]; note?: string}[]
  fulfillment: Fulfillment
  /** Without it, as soon as possible. */
  scheduled_for?: string
  tip_cents?: number
  /** The phone is that of a saved address: whoever brings the meal calls it where no door is found. */
  address?: {text: string; lat: number; lng: number; instructions?: string; phone?: string}
  paymentMethod: PaymentMethod
  source: 'website' | 'app'
  /** One for each intent: a known key gets the same order again. */
  requestKey?: string
}

export interface FoodCheckoutResult {
  orderId: string | null
  orderNumber: string | null
  order: CommerceOrder | null
  /** For the card sheet. */
  clientSecret: string | null
  ephemeralKey: string | null
  customerId: string | null
  /** A page in the browser that takes the payment. */
  sessionUrl: string | null
  /** The card has been charged already. */
  paid: boolean
}

export async function checkoutFood(request: FoodCheckoutRequest): Promise<FoodCheckoutResult> {
  const reply = await getMirvakApiClient().post('/api/v1/commerce/checkout', request)
  return readCheckout(reply)
}

export function readCheckout({success, data, error, message}: ApiEnvelope): FoodCheckoutResult {
  if (success === false) {
    throw new MirvakApiError(error?.message || message || 'Checkout failed', 400, error?.code)
  }
  const wire = wireOf(data)
  const isOrder = Boolean(wire.orderNumber && wire.id)
  const order = recordIn(wire, 'order') ?? (isOrder ? wire : null)
  const result: FoodCheckoutResult = {
    orderId: idIn(wire, 'orderId', 'order_id') ?? idIn(order ?? wire, 'id') ?? null,
    orderNumber: idIn(wire, 'orderNumber') ?? idIn(order ?? {}, 'orderNumber') ?? null,
    order: order as CommerceOrder | null,
    clientSecret: textIn(wire, 'clientSecret', 'client_secret'),
    ephemeralKey: textIn(wire, 'ephemeralKey', 'ephemeral_key'),
    customerId: textIn(wire, 'customerId', 'customer_id'),
    sessionUrl: textIn(wire, 'sessionUrl', 'session_url'),
    paid: wire.paid === true,
  }
  const {orderId, clientSecret, sessionUrl} = result
  // Nothing is cooked for an order that has no name.
  if (orderId || clientSecret || sessionUrl) return result
  throw new MirvakApiError('Not an order', 0, 'NETWORK_ERROR')
}

/** What an order never changes: it is not asked for again. */
const CARRIED = [
  ...(['id', 'orderNumber', 'sellerDid', 'sellerStoreName', 'sellerDisplayName'] as const),
  ...(['sellerHandle', 'buyerDid', 'total', 'currency', 'paymentMethod', 'createdAt'] as const),
]

/** The order with what the kitchen knows of it. `previous` is what was read of it before. */
export async function readFoodOrder(
  orderId: string,
  previous?: CommerceOrder | null,
): Promise<CommerceOrder> {
  const carried: Partial<CommerceOrder> = {}
  if (previous && Array.isArray(wireOf(previous).items)) {
    for (const name of CARRIED) if (previous[name]) Object.assign(carried, {[name]: previous[name]})
  }
  const isKnown = Object.keys(carried).length > 0
  const [row, order] = await Promise.allSettled([
    readFoodOrderRow(orderId),
    isKnown ? undefined : getOrder(orderId),
  ])
  const told = row.status === 'fulfilled' ? row.value : null
  if (told) {
    const below = (order.status === 'fulfilled' && order.value) || carried
    return {...below, ...told} as CommerceOrder
  }
  // Without the kitchen's part the carried fields alone would be an order that stands nowhere.
  if (isKnown && row.status === 'fulfilled') return getOrder(orderId)
  if (order.status === 'fulfilled' && order.value) return order.value
  if (row.status === 'rejected') throw row.reason
  if (order.status === 'rejected') throw order.reason
  throw new MirvakApiError('Order not found', 404)
}

/** What the kitchen knows of an order; nothing where it tells nothing. */
export async function readFoodOrderRow(orderId: string): Promise<Partial<CommerceOrder> | null> {
  const path = `${FOOD}/orders/${idInPath(orderId)}`
  const row = some(readCommerceOrder)(await apiCall('GET', path))
  return row && Object.keys(row).length ? row : null
}

const ordersIn = (data: unknown): CommerceOrder[] => readOrders(rowsIn(data, 'orders'))

export const readMyOpenFoodOrders = async () =>
  ordersIn(await apiCall('GET', `${FOOD}/orders/mine`))

export async function readKitchenOrders(scope = 'live'): Promise<CommerceOrder[]> {
  const path = withQuery(`${FOOD}/orders/kitchen`, {scope})
  const data = await orMissing(apiCall('GET', path), undefined)
  if (data !== undefined) return ordersIn(data)
  const {orders} = await getSellerOrders({limit: '100'})
  return orders.filter(isFoodOrder)
}

/** By the kitchen. */
export const moveFoodOrder = ({orderId, status}: {orderId: string; status: OrderStatus}) =>
  apiCall('PATCH', `${FOOD}/orders/${idInPath(orderId)}/status`, {status})

export async function readFoodMenuTree(): Promise<FoodMenuTree> {
  const data = await orMissing(apiCall('GET', `${FOOD}/menus`), {})
  const wire = wireOf(data)
  const one = recordIn(wire, 'menu')
  const menus = Array.isArray(data) ? data : (wire.menus ?? (one ? [one] : []))
  return {
    menus: recordsOf(menus).map(coerceMenu),
    unsectioned: recordsOf(wire.unsectioned).map(coerceItem),
  }
}

/** The thing under its name, or the reply itself. */
const changed = (data: unknown, name: string) => recordIn(wireOf(data), name) ?? wireOf(data)

interface MenuChange {
  name?: string
  is_active?: boolean
}

export async function updateFoodMenu(menuId: string, change: MenuChange): Promise<FoodMenu> {
  const {name, is_active: isActive} = change
  const data = await apiCall('PATCH', `${FOOD}/menus/${idInPath(menuId)}`, {name, isActive})
  return coerceMenu(changed(data, 'menu'))
}

export async function updateFoodModifier(
  modifierId: string,
  {name, price_delta_cents: priceDeltaCents, available}: Partial<Omit<FoodModifier, 'id'>>,
): Promise<FoodModifier> {
  const path = `${FOOD}/menus/modifiers/${idInPath(modifierId)}`
  const data = await apiCall('PATCH', path, {name, priceDeltaCents, available})
  return coerceModifier(changed(data, 'modifier'))
}

/** A first menu with its sections. */
export const seedFoodMenu = async () =>
  coerceMenu(changed(await apiCall('POST', `${FOOD}/menus/seed`, {}), 'menu'))

export const addDish = async (sectionId: string, input: FoodItemInput): Promise<FoodItem> =>
  coerceItem(
    changed(
      await apiCall('POST', `${FOOD}/menus/sections/${idInPath(sectionId)}/items`, itemBody(input)),
      'item',
    ),
  )

export const editDish = async (itemId: string, input: FoodItemInput): Promise<FoodItem> =>
  coerceItem(
    changed(
      await apiCall('PATCH', `${FOOD}/menus/items/${idInPath(itemId)}`, itemBody(input)),
      'item',
    ),
  )

export const readFoodSettings = async (): Promise<FoodSettings> =>
  coerceSettings(wireOf(await apiCall('GET', `${FOOD}/settings`)))

export const saveFoodSettings = async (settings: Partial<FoodSettings>): Promise<FoodSettings> =>
  coerceSettings(wireOf(await apiCall('PUT', `${FOOD}/settings`, settingsBody(settings))))

/** Places for the text of an address, best first, the close ones to the kitchen before others. */
export async function findFoodAddress(text: string, near?: Point): Promise<PlaceHit[]> {
  const places = await searchPlaces(text, {near})
  // The map knows the town or the district alone, and no door.
  return places[0]?.area ? [] : places.filter(({area}) => !area)
}
