import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {having, list, or} from '@/atproto/lexicon/read'
import {HANDLE_SUFFIX} from '@/atproto/services'
import {isRecord, trimmed} from '@/base/values'
import {getMirvakApiClient, unwrap, withQuery} from '@/lib/api/mirvak/client'
import {forceLTR} from '@/lib/strings/text'
import {COMMERCE} from '@/lib/trade/api/request'
import {isPlaceholderStoreName} from '@/lib/trade/shop-name'

/** Somebody who offers products or services. */
export interface Stall {
  sellerDid: string
  name: string
  handle: string | null
  avatar: string | null
  city: string | null
  country: string | null
  /** Takes cash on delivery. */
  codEnabled: boolean
  productCount: number
  serviceCount: number
  offeringCount: number
  hasHours: boolean
  /** Nothing when the stall doesn't say. */
  openNow: boolean | null
}

const textOrNull = (value: unknown) => (value ? String(value) : null)
const countOf = (value: unknown) => Number(value ?? 0) || 0

function stallOf(raw: unknown): Stall | undefined {
  if (!isRecord(raw)) return
  const productCount = countOf(raw.productCount)
  const serviceCount = countOf(raw.serviceCount)
  return {
    sellerDid: String(raw.sellerDid ?? ''),
    name: trimmed(raw.name),
    handle: textOrNull(raw.handle),
    avatar: textOrNull(raw.avatar),
    city: trimmed(raw.city) || null,
    country: trimmed(raw.country) || null,
    codEnabled: raw.codEnabled === true,
    productCount,
    serviceCount,
    offeringCount: countOf(raw.offeringCount ?? productCount + serviceCount),
    hasHours: raw.hasHours === true,
    openNow: typeof raw.openNow === 'boolean' ? raw.openNow : null,
  }
}

/** Those who have something to offer, in a city or everywhere. Guests and members see the same. */
export async function getStalls(
  {city}: {city?: string | null} = {},
  client = getMirvakApiClient(),
): Promise<Stall[]> {
  const path = withQuery(`${COMMERCE}/stalls`, {city: city?.trim()})
  const readStalls = having({stalls: or(list(stallOf), [])})
  return unwrap(await client.getNoAuth(path), readStalls).stalls.filter(
    ({sellerDid, offeringCount}) => sellerDid !== '' && offeringCount > 0,
  )
}

/** A handle as a name: the own domain goes without saying. */
export function shortHandle(handle?: string | null): string | null {
  const whole = (handle ?? '').trim()
  if (whole === 'handle.invalid') return null
  const short = whole.endsWith(HANDLE_SUFFIX) ? whole.slice(0, -HANDLE_SUFFIX.length) : whole
  return short ? forceLTR(`@${short.toLowerCase()}`) : null
}

export interface StallIdentity {
  label: string
  fromHandle: boolean
  /** It has neither a name of its own nor a handle to be known by. */
  anonymous: boolean
}

export function stallIdentity({name, handle}: Pick<Stall, 'name' | 'handle'>): StallIdentity {
  const label = name.trim()
  if (!isPlaceholderStoreName(label)) return {label, fromHandle: false, anonymous: false}
  const short = shortHandle(handle)
  if (short) return {label: short, fromHandle: true, anonymous: false}
  return {label: label || i18n._(msg`Store`), fromHandle: false, anonymous: true}
}

/** Stalls with a name first, then those that offer most. */
export function rankStalls(stalls: Stall[]): Stall[] {
  return stalls
    .map(stall => ({stall, ...stallIdentity(stall)}))
    .sort(
      (a, b) =>
        Number(a.anonymous) - Number(b.anonymous) ||
        b.stall.offeringCount - a.stall.offeringCount ||
        a.label.localeCompare(b.label),
    )
    .map(({stall}) => stall)
}
