import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {sentenceOf} from '@/lib/sentences/sentence'
import {isAddress, isHouseNumber, withAddresses} from '@/lib/sentences/streets'
import {townNamed} from '@/lib/sentences/towns'
import {hasArabic} from '@/lib/strings/arabic-script'
import {plainText} from '@/lib/strings/plain'
import {addressLine} from '@/lib/strings/text'
import type {Booking} from './api/record'
import type {Service} from './api/services/record'

function namesTown(address: string, town: string): boolean {
  const wanted = townNamed(town)
  return !!wanted && address.split(/[,،]/).some(part => townNamed(part.trim()) === wanted)
}

type Placed = Partial<Pick<Service, 'locationNote' | 'serviceMode' | 'seller_city'>>

/**
 * What a service that reaches people otherwise says of the way. It can have been in the shop before: nobody goes to its
 * street for a call. "It takes place on Zoom" and "عن طريق زووم" name none.
 */
export function noteOf({locationNote}: Placed): string | undefined {
  const {words} = withAddresses(sentenceOf(locationNote ?? ''))
  const isStreet = words.some(
    (_, at) =>
      isHouseNumber(words, at) || (isAddress(words, at) && (words[at - 1]?.isMark ?? true)),
  )
  return locationNote && !isStreet ? locationNote : undefined
}

/**
 * The place that a service names itself, where it isn't the customer's own. Many sellers write the street alone: a guest
 * or a driver needs its town, too.
 */
export function meetingPlace(service: Placed | undefined): string | undefined {
  const {locationNote, serviceMode = 'in_person', seller_city: town} = service ?? {}
  if (!service || !locationNote || serviceMode === 'at_customer') return undefined
  if (serviceMode !== 'in_person') return noteOf(service)
  const isWhole =
    typeof town !== 'string' ||
    // In other letters the town may stand there already, between commas.
    (hasArabic(locationNote) !== hasArabic(town) && namesTown(locationNote, town)) ||
    plainText(locationNote).includes(plainText(town.trim()))
  return isWhole ? locationNote : addressLine([locationNote.replace(/[.\s]+$/, ''), town])
}

/**
 * A service as it was when somebody booked it. Who has it done at home says where: without an address they come to the
 * shop, also once its seller goes to people. What a seller writes down, or names a price for, can lack one.
 */
export const asBooked = (
  service: Service | undefined,
  {address, customerDid, quoteRequestId}: Booking,
): Service | undefined =>
  service?.serviceMode === 'at_customer' && !address && customerDid && !quoteRequestId
    ? {...service, serviceMode: 'in_person'}
    : service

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
