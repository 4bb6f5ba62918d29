import {getShippingRates} from '@/lib/orders/api/basket'
import {
  createShippingZone,
  deleteShippingZone,
  generateShippingLabel,
  getShippingLabel,
  getShippingTracking,
  getShippingZones,
  updateShippingZone,
} from '@/lib/orders/api/shipping'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {useNewSince, useSureCreation} from '@/state/trade/queries/sure'

const {shippingZones, shippingLabel, shippingTracking, order} = COMMERCE_QUERY_KEYS

/** How lines of the basket can be sent to a country. `contents` tells how many there are of each. */
export const useShippingRatesQuery = (itemIds: string[], contents: string, country: string) =>
  useCommerceQuery(
    ['commerce-shipping-rates', contents, country],
    () => getShippingRates(itemIds, country),
    {staleTime: 60_000, enabled: country, isOwn: true},
  )

export const useShippingZonesQuery = () =>
  useCommerceQuery([shippingZones], getShippingZones, {staleTime: 60_000, isOwn: true})

export const useCreateShippingZoneMutation = () =>
  useCommerceMutation(createShippingZone, [shippingZones])

/** For the form that makes a zone. */
export function useSureCreateShippingZoneMutation() {
  const isNew = useNewSince(useShippingZonesQuery().data)
  const {mutateAsync: change} = useUpdateShippingZoneMutation()
  return useSureCreation(
    'shipping zone',
    useCreateShippingZoneMutation(),
    async ({zoneName}, sentAt) =>
      (await getShippingZones()).find(zone => zone.zoneName === zoneName && isNew(zone, sentAt)),
    async ({id}, zone) => {
      await change({id, ...zone})
    },
    [shippingZones],
  )
}

export const useUpdateShippingZoneMutation = () =>
  useCommerceMutation(updateShippingZone, [shippingZones])

export const useDeleteShippingZoneMutation = () =>
  useCommerceMutation(deleteShippingZone, [shippingZones])

/**
 * For a backend that prints labels; the app's own road is `ShippingDialog`, with the carrier's number. So
 * are `useGenerateShippingLabelMutation` and `useShippingTrackingQuery`.
 */
export const useShippingLabelQuery = (orderId: string) =>
  useCommerceQuery([shippingLabel, orderId], () => getShippingLabel(orderId), {
    enabled: orderId,
    retry: false,
  })

export const useGenerateShippingLabelMutation = () =>
  useCommerceMutation(generateShippingLabel, orderId => [
    [shippingLabel, orderId],
    [order, orderId],
  ])

/** Where a parcel is, by its tracking number. */
export const useShippingTrackingQuery = (number: string) =>
  useCommerceQuery([shippingTracking, number], () => getShippingTracking(number), {
    enabled: number,
    refetchInterval: 300_000,
  })
