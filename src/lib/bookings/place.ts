import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {townNamed} from '@/lib/sentences/towns'
import {wayToShop} from '@/lib/shop/shop-profile/place'
import {hasArabic} from '@/lib/strings/arabic-script'
import {plainText} from '@/lib/strings/plain'
import {addressLine} from '@/lib/strings/text'
import type {StoreProfile} from '@/lib/trade/api/types'
import type {Service} from './api/services/record'

function namesTown(address: string, town: string): boolean {
  const wanted = townNamed(town)
  return !!wanted && address.split(/[,،]/).some(part => townNamed(part.trim()) === wanted)
}

type Placed = Partial<Pick<Service, 'locationNote' | 'serviceMode' | 'seller_city'>>

/**
 * Where one goes for it: to the shop, if the service names no other place. Many sellers write the street alone:
 * a guest or a driver needs its town, too.
 */
export function meetingPlace(
  service: Placed | undefined,
  shop?: Pick<StoreProfile, 'address' | 'city'>,
): string | undefined {
  const {locationNote, serviceMode = 'in_person', seller_city: town} = service ?? {}
  if (!locationNote) {
    return (service && serviceMode === 'in_person' && shop && wayToShop(shop)) || undefined
  }
  const isWhole =
    serviceMode !== 'in_person' ||
    typeof town !== 'string' ||
    // In other letters the town may stand there already, between commas.
    (hasArabic(locationNote) !== hasArabic(town) && namesTown(locationNote, town)) ||
    plainText(locationNote).includes(plainText(town.trim()))
  return isWhole ? locationNote : addressLine([locationNote.replace(/[.\s]+$/, ''), town])
}

/** How a service reaches whoever books it. */
export function serviceModeWord(mode: string | null | undefined, i18n: I18n): string {
  switch (mode) {
    case 'remote':
      return i18n._(msg`Online`)
    case 'phone':
      return i18n._(msg`By phone`)
    case 'at_customer':
      return i18n._(msg`At your place`)
    default:
      return i18n._(msg`In person`)
  }
}
