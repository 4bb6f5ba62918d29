import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {townNamed} from '@/lib/sentences/towns'
import {hasArabic} from '@/lib/strings/arabic-script'
import {plainText} from '@/lib/strings/plain'
import {addressLine} from '@/lib/strings/text'
import type {Service} from './api/services/record'

function namesTown(address: string, town: string): boolean {
  const wanted = townNamed(town)
  return !!wanted && address.split(/[,،]/).some(part => townNamed(part.trim()) === wanted)
}

type Placed = Partial<Pick<Service, 'locationNote' | 'serviceMode' | 'seller_city'>>

/**
 * The place that a service names itself, where it isn't the customer's own. Many sellers write the street alone: a guest
 * or a driver needs its town, too.
 */
export function meetingPlace(service: Placed | undefined): string | undefined {
  const {locationNote, serviceMode = 'in_person', seller_city: town} = service ?? {}
  if (!locationNote || serviceMode === 'at_customer') return undefined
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
