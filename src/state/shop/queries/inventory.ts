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
import {heldOf} from '@/lib/shop/stock'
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
  useCommerceMutation(createInventoryLocation, [inventoryLocations, inventoryLevels])

const NO_ADDRESS = {address: null, city: null, state: null, country: null, postalCode: null}

/** For the form that makes a place. */
export function useSureCreateInventoryLocationMutation() {
  const isNew = useNewSince(useInventoryLocationsQuery().data)
  const {mutateAsync: change} = useUpdateInventoryLocationMutation()
  return useSureCreation(
    'stock place',
    useCreateInventoryLocationMutation(),
    async ({name}, sentAt) =>
      (await getInventoryLocations()).find(one => one.name === name && isNew(one, sentAt)),
    async ({id: locationId}, place) => {
      await change({locationId, ...NO_ADDRESS, ...place})
    },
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

/** It can be done twice. */
const setLevel = surely(setInventoryLevel)

/** How many lay there when the form was opened. */
interface Seen {
  seen?: number
}

/** A change whose answer was lost is not made again by the next try, also when the app ended meanwhile. */
const adjust = createKeyed(
  ({seen: _, ...change}: Parameters<typeof adjustInventory>[0] & Seen) => adjustInventory(change),
  keepIntent('stock'),
  nameOf,
)
const transfer = createKeyed(
  ({seen: _, ...move}: Parameters<typeof transferInventory>[0] & Seen) => transferInventory(move),
  keepIntent('moved stock'),
  nameOf,
)

/** How many lie at each place now. */
async function heldAt({productId, variantId}: {productId: string; variantId?: string}) {
  const levels = await getInventoryLevels(productId, variantId)
  const mine = levels.filter(one => one.variantId === variantId)
  return new Map(mine.map(one => [one.locationId, heldOf(one)]))
}

type Held = Awaited<ReturnType<typeof heldAt>>

const moved = (held: Held, from: string, to: string, quantity: number): Held =>
  new Map(held).set(from, (held.get(from) ?? 0) - quantity).set(to, (held.get(to) ?? 0) + quantity)

/** What was sold out can be bought again. */
const CHANGED = [inventoryAdjustments, ...PRODUCT_LISTS]

export const useSetInventoryLevelMutation = () => useCommerceMutation(setLevel, CHANGED)

export const useAdjustInventoryMutation = () => useCommerceMutation(adjust, CHANGED)

/** For the form that adds or takes out. */
export function useSureAdjustInventoryMutation() {
  const {mutateAsync: set} = useSetInventoryLevelMutation()
  return useSureCreation(
    'stock change',
    useAdjustInventoryMutation(),
    adjust.looks(async ({seen = Number.NaN, locationId, quantityDelta, ...thing}) =>
      (await heldAt(thing)).get(locationId) === seen + quantityDelta ? {seen} : undefined,
    ),
    async ({seen}, {productId, variantId, locationId, quantityDelta}) => {
      await set({productId, variantId, locationId, onHand: seen + quantityDelta})
    },
    CHANGED,
  )
}

export const useTransferInventoryMutation = () =>
  useCommerceMutation(transfer, ({productId}) => [
    [inventoryLevels, productId],
    inventoryAdjustments,
  ])

/** For the form that moves some. What was moved first is found with how many lay at each place before. */
export function useSureTransferInventoryMutation() {
  const {mutateAsync: set} = useSetInventoryLevelMutation()
  return useSureCreation(
    'stock move',
    useTransferInventoryMutation(),
    transfer.looks(
      async ({seen = Number.NaN, fromLocationId, toLocationId, quantity, ...thing}) => {
        const held = await heldAt(thing)
        const isMoved = held.get(fromLocationId) === seen - quantity
        return isMoved ? moved(held, toLocationId, fromLocationId, quantity) : undefined
      },
    ),
    async (before, {productId, variantId, fromLocationId, toLocationId, quantity}) => {
      const held = await heldAt({productId, variantId})
      for (const [locationId, onHand] of moved(before, fromLocationId, toLocationId, quantity)) {
        if (onHand !== undefined && held.get(locationId) !== onHand) {
          await set({productId, variantId, locationId, onHand})
        }
      }
    },
    [inventoryLevels, inventoryAdjustments],
  )
}

/** What was changed, and why. What is there now is `useInventoryLevelsQuery`. */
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
