import {useLingui} from '@lingui/react/macro'
import {textOrNull} from '@/base/values'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {wayToShop} from '@/lib/shop/shop-profile/place'
import {isolated} from '@/lib/strings/text'
import {useHouseOf} from '@/state/shop/house'

/** How far a seller who comes to people's homes goes; nothing where it isn't told. */
export function useReach(service: Service | undefined): string | undefined {
  const {t, i18n} = useLingui()
  const {shop} = useHouseOf(service)
  if (!service) return undefined
  const {serviceMode, serviceAreaKm: km} = readServiceArchetype(service)
  if (serviceMode !== 'at_customer' || !km) return undefined
  const town = (shop && wayToShop(shop)) || textOrNull(service.seller_city)
  const place = town && isolated(town)
  const distance = i18n.number(km)
  return place
    ? t`The seller comes up to ${distance} km from ${place}.`
    : t`The seller comes up to ${distance} km.`
}
