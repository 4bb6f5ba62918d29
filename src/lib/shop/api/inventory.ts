import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {readRows} from '@/lib/api/mirvak/rows'
import {apiCall, COMMERCE, formQuery, idInPath, ifSet, plainIdInPath} from '@/lib/trade/api/request'
import type {Amount} from '@/lib/trade/api/types'
import {readProducts} from './products'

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

export interface StockLevel {
  variantId?: string
  locationId: string
  onHand?: number
  /** Older replies call `onHand` so. */
  stock?: number
  committed?: number
  available?: number
}

export const getInventoryLocations = async (client = getMirvakApiClient()) =>
  readRows<InventoryLocation>(unwrap(await client.get(`${INVENTORY}/locations`)), ['id', 'name'])

export const createInventoryLocation = (location: Omit<InventoryLocation, 'id'>) =>
  apiCall<InventoryLocation>('POST', `${INVENTORY}/locations`, location)

/** What is null is emptied. */
export type LocationChanges = {
  [Field in keyof Omit<InventoryLocation, 'id'>]?: InventoryLocation[Field] | null
}

export const updateInventoryLocation = ({
  locationId,
  ...changes
}: LocationChanges & {locationId: string}) =>
  apiCall<InventoryLocation>('PATCH', `${INVENTORY}/locations/${idInPath(locationId)}`, changes)

export const deleteInventoryLocation = (id: string) =>
  apiCall('DELETE', `${INVENTORY}/locations/${idInPath(id)}`)

export const getInventoryLevels = async (
  productId: string,
  variantId?: string,
  client = getMirvakApiClient(),
) =>
  readRows<StockLevel>(
    unwrap(
      await client.get(
        formQuery(`${INVENTORY}/levels/${plainIdInPath(productId)}`, ifSet({variantId})),
      ),
    ),
    ['locationId'],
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

export const getInventoryAdjustments = async (
  query: AdjustmentsQuery = {},
  client = getMirvakApiClient(),
) => unwrap(await client.get<unknown[]>(formQuery(`${INVENTORY}/adjustments`, ifSet({...query}))))

export const getLowStockProducts = async (threshold?: number, client = getMirvakApiClient()) =>
  readProducts(unwrap(await client.get(formQuery(`${INVENTORY}/low-stock`, {threshold}))))

export interface InventoryDashboard {
  products?: number
  lowStock?: number
  outOfStock?: number
  /** One for each currency. */
  stockValue?: Amount[]
}

export const getInventoryDashboard = async (client = getMirvakApiClient()) =>
  unwrap(await client.get<InventoryDashboard>(`${INVENTORY}/dashboard`))
