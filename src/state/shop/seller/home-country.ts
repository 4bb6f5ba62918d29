import {getSavedAddresses} from '@/lib/orders/api/addresses'
import {searchPlaces} from '@/lib/places/geocode'
import {hasNoCurrency} from '@/lib/shop/listings/seller-currency'
import type {StoreProfile} from '@/lib/trade/api/types'
import {usePlaceMemory} from '@/state/places/memory'
import {STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/trade/queries/hooks'

async function countryOf(town?: string) {
  const [found] = town ? await searchPlaces(town, {scope: 'area', limit: 1}) : []
  if (found?.countryCode) return found.countryCode
  const addresses = await getSavedAddresses()
  return (addresses.find(({isDefault}) => isDefault) ?? addresses[0])?.country ?? null
}

/**
 * Where somebody lives, as far as they said so: the country of their town, else the one their parcels go to.
 * It is asked for only where their store tells no currency.
 */
export function useHomeCountry(store?: StoreProfile): string | null | undefined {
  const {city} = usePlaceMemory()
  return useCommerceQuery(['home-country', city], () => countryOf(city), {
    staleTime: STALE.MINUTES.FIVE,
    enabled: hasNoCurrency(store),
    isOwn: true,
  }).data
}
