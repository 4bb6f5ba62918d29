import {createKeyed} from '@/lib/api/mirvak/request'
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
} from '@/lib/shop/api/inventory'
import {keepIntent} from '@/state/kept-intents'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {surely, useNewSince, useSureCreation} from '@/state/trade/queries/sure'
import {PRODUCT_LISTS} from './products'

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

export const useInventoryDashboardQuery = (enabled = true) =>
  useCommerceQuery([inventoryDashboard], getInventoryDashboard, {
    staleTime: 60_000,
    isOwn: true,
    enabled,
  })

export const useCreateInventoryLocationMutation = () =>
  useCommerceMutation(createInventoryLocation, [inventoryLocations])

/** For the form that makes a place. */
export function useSureCreateInventoryLocationMutation() {
  const isNew = useNewSince(useInventoryLocationsQuery().data)
  return useSureCreation(
    'stock place',
    useCreateInventoryLocationMutation(),
    async ({name}, sentAt) =>
      (await getInventoryLocations()).some(one => one.name === name && isNew(one, sentAt)),
    [inventoryLocations],
  )
}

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

const adjustSurely = surely(adjustInventory)
const transferSurely = surely(transferInventory)
const setLevel = surely(setInventoryLevel)

/** A change whose answer was lost is not made again by the next try, also when the app ended meanwhile. */
const adjust = createKeyed(adjustSurely, keepIntent('stock'), nameOf)
const transfer = createKeyed(transferSurely, keepIntent('moved stock'), nameOf)

const changed = ({productId}: {productId: string}) => [
  [inventoryLevels, productId],
  inventoryAdjustments,
  // What was sold out can be bought again.
  ...PRODUCT_LISTS,
]

export const useSetInventoryLevelMutation = () => useCommerceMutation(setLevel, changed)

export const useAdjustInventoryMutation = () => useCommerceMutation(adjust, changed)

export const useTransferInventoryMutation = () =>
  useCommerceMutation(transfer, ({productId}) => [
    [inventoryLevels, productId],
    inventoryAdjustments,
  ])

/** For a list of every change; the app's own road is `useInventoryLevelsQuery`, what is there now. */
export const useInventoryAdjustmentsQuery = (query?: AdjustmentsQuery) =>
  useCommerceQuery([inventoryAdjustments, query], () => getInventoryAdjustments(query), {
    staleTime: 30_000,
  })

/** For a page of what runs out; the app's own road is `useInventoryDashboardQuery`. */
export const useLowStockProductsQuery = (threshold?: number, enabled = true) =>
  useCommerceQuery([lowStockProducts, threshold], () => getLowStockProducts(threshold), {
    staleTime: 60_000,
    isOwn: true,
    enabled,
  })
