import {
  type AdjustmentsQuery,
  adjustInventory,
  createInventoryLocation,
  deleteInventoryLocation,
  getInventoryAdjustments,
  getInventoryDashboard,
  getInventoryLevels,
  getInventoryLocations,
  getLowStockProducts,
  setInventoryLevel,
  transferInventory,
  updateInventoryLocation,
} from '@/lib/api/mirvak/commerce/inventory'
import {createKeyedApart} from '@/lib/api/mirvak/commerce/request'
import {useCommerceMutation, useCommerceQuery} from './hooks'
import {COMMERCE_QUERY_KEYS} from './keys'

const nameOf = ({productId, variantId = ''}: {productId: string; variantId?: string}) =>
  `${productId} ${variantId}`

const {
  inventoryLocations,
  inventoryLevels,
  inventoryAdjustments,
  inventoryDashboard,
  lowStockProducts,
} = COMMERCE_QUERY_KEYS

export const useInventoryLocationsQuery = () =>
  useCommerceQuery([inventoryLocations], getInventoryLocations, {staleTime: 60_000, isOwn: true})

export const useInventoryDashboardQuery = () =>
  useCommerceQuery([inventoryDashboard], getInventoryDashboard, {staleTime: 60_000, isOwn: true})

export const useCreateInventoryLocationMutation = () =>
  useCommerceMutation(createInventoryLocation, [inventoryLocations])

export const useUpdateInventoryLocationMutation = () =>
  useCommerceMutation(updateInventoryLocation, [inventoryLocations])

export const useDeleteInventoryLocationMutation = () =>
  useCommerceMutation(deleteInventoryLocation, [inventoryLocations])

export const useInventoryLevelsQuery = (productId: string, variantId?: string) =>
  useCommerceQuery(
    [inventoryLevels, productId, variantId],
    () => getInventoryLevels(productId, variantId),
    {staleTime: 30_000, enabled: productId},
  )

export const useSetInventoryLevelMutation = () =>
  useCommerceMutation(setInventoryLevel, ({productId}) => [
    [inventoryLevels, productId],
    lowStockProducts,
  ])

/** Keyed, and kept beyond the page: a change whose answer was lost is not made again by the next try. */
const adjust = createKeyedApart(adjustInventory, nameOf)
const transfer = createKeyedApart(transferInventory, nameOf)

export const useAdjustInventoryMutation = () =>
  useCommerceMutation(adjust, ({productId}) => [
    [inventoryLevels, productId],
    inventoryAdjustments,
    lowStockProducts,
  ])

export const useTransferInventoryMutation = () =>
  useCommerceMutation(transfer, ({productId}) => [
    [inventoryLevels, productId],
    inventoryAdjustments,
  ])

export const useInventoryAdjustmentsQuery = (query?: AdjustmentsQuery) =>
  useCommerceQuery([inventoryAdjustments, query], () => getInventoryAdjustments(query), {
    staleTime: 30_000,
  })

export const useLowStockProductsQuery = (threshold?: number, enabled = true) =>
  useCommerceQuery([lowStockProducts, threshold], () => getLowStockProducts(threshold), {
    staleTime: 60_000,
    isOwn: true,
    enabled,
  })
