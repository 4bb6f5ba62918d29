import {date, flag, id, list, need, number, or, row, rows, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {apiCall, formQuery, idInPath, ifSet, plainIdInPath} from '@/lib/api/mirvak/request'
import {COMMERCE} from '@/lib/trade/api/request'
import type {Amount} from '@/lib/trade/api/types'
import {readAmount} from '@/lib/trade/api/types'
import {ensureImagesArr} from './products'

const INVENTORY = `${COMMERCE}/inventory`

export interface InventoryLocation {
  id: string
  name: string
  address?: string
  city?: string
  state?: string
  country?: string
  postalCode?: string
  isDefault?: boolean
}

const readInventoryLocation = row<InventoryLocation>({
  id: need(id),
  name: or(text, ''),
  address: text,
  city: text,
  state: text,
  country: text,
  postalCode: text,
  isDefault: flag,
})

export interface StockLevel {
  variantId?: string
  locationId: string
  onHand?: number
  /** Older replies call `onHand` so. */
  stock?: number
  committed?: number
  available?: number
}

const readStockLevel = row<StockLevel>({
  variantId: id,
  locationId: need(id),
  onHand: number,
  stock: number,
  committed: number,
  available: number,
})

export const getInventoryLocations = async (client = getMirvakApiClient()) =>
  unwrap(await client.get(`${INVENTORY}/locations`), rows(readInventoryLocation))

export const createInventoryLocation = (location: Omit<InventoryLocation, 'id'>) =>
  apiCall('POST', `${INVENTORY}/locations`, location)

/** What is null is emptied. */
export type LocationChanges = {
  [Field in keyof Omit<InventoryLocation, 'id'>]?: InventoryLocation[Field] | null
}

export const updateInventoryLocation = ({
  locationId,
  ...changes
}: LocationChanges & {locationId: string}) =>
  apiCall('PATCH', `${INVENTORY}/locations/${idInPath(locationId)}`, changes)

export const deleteInventoryLocation = (id: string) =>
  apiCall('DELETE', `${INVENTORY}/locations/${idInPath(id)}`)

export const getInventoryLevels = async (
  productId: string,
  variantId?: string,
  client = getMirvakApiClient(),
) =>
  unwrap(
    await client.get(
      formQuery(`${INVENTORY}/levels/${plainIdInPath(productId)}`, ifSet({variantId})),
    ),
    rows(readStockLevel),
  )

interface Stocked {
  productId: string
  variantId?: string
}

export const setInventoryLevel = ({
  productId,
  ...level
}: Stocked & {locationId: string; onHand: number}) =>
  apiCall('PUT', `${INVENTORY}/levels/${idInPath(productId)}`, level)

/** `quantityDelta` is a whole number other than 0. */
export const adjustInventory = (
  adjustment: Stocked & {
    locationId: string
    quantityDelta: number
    reason?: string
    requestKey?: string
  },
) => apiCall('POST', `${INVENTORY}/adjust`, adjustment)

export const transferInventory = (
  transfer: Stocked & {
    fromLocationId: string
    toLocationId: string
    quantity: number
    requestKey?: string
  },
) => apiCall('POST', `${INVENTORY}/transfer`, transfer)

export interface AdjustmentsQuery {
  productId?: string
  locationId?: string
  limit?: number
}

/** So many more or less of a thing, and why. */
export interface StockChange {
  id: string
  quantityDelta: number
  reason?: string
  createdAt: string
}

const readStockChange = row<StockChange>({
  id: need(id),
  quantityDelta: need(number),
  reason: text,
  createdAt: need(date),
})

export const getInventoryAdjustments = async (
  query: AdjustmentsQuery = {},
  client = getMirvakApiClient(),
) => {
  const path = formQuery(`${INVENTORY}/adjustments`, ifSet({...query}))
  return unwrap(await client.get(path), rows(readStockChange))
}

export const getLowStockProducts = async (threshold?: number, client = getMirvakApiClient()) =>
  ensureImagesArr(unwrap(await client.get(formQuery(`${INVENTORY}/low-stock`, {threshold}))))

export interface InventoryDashboard {
  products?: number
  lowStock?: number
  outOfStock?: number
  /** One for each currency. */
  stockValue?: Amount[]
}

const readInventoryDashboard = row<InventoryDashboard>({
  products: number,
  lowStock: number,
  outOfStock: number,
  stockValue: list(readAmount),
})

export const getInventoryDashboard = async (client = getMirvakApiClient()) =>
  unwrap(await client.get(`${INVENTORY}/dashboard`), readInventoryDashboard)
