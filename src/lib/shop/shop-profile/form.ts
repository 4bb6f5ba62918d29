import {asText} from '@/base/values'
import {normalizePhone} from '@/lib/numbers/phone'
import {ABOUT_MAX, PAY_WITH_MAX, PLACE_MAX} from '@/lib/shop/limits'
import {countGraphemes} from '@/lib/strings/graphemes'
import {initialOf} from '@/lib/strings/initials'
import type {StoreProfile} from '@/lib/trade/api/types'
import {joinPlace, splitPlace} from './place'

/** The shop's public face, as its seller changes it. */
export interface ShopProfileForm {
  logoUrl: string | null
  about: string
  neighbourhood: string
  landmark: string
  whatsapp: string
  payWith: string
}

export const formOf = (store: StoreProfile | null | undefined): ShopProfileForm => ({
  logoUrl: asText(store?.logoUrl) || null,
  about: asText(store?.storeDescription),
  ...splitPlace(asText(store?.address)),
  whatsapp: asText(store?.whatsappNumber),
  payWith: asText(store?.paymentInstructions),
})

type Changed = 'logoUrl' | 'storeDescription' | 'address' | 'whatsappNumber' | 'paymentInstructions'
type ShopProfileChanges = {[Field in Changed]?: string | null}

export interface ShopProfileDiff {
  changes: ShopProfileChanges
  /** The number can't be read as one: it is left out, and the old one stays. */
  problem: 'whatsapp' | null
}

/** Differences from the store that the form was filled from. A cleared field is null. */
export function profileChanges(
  store: StoreProfile | null | undefined,
  form: ShopProfileForm,
  language: string,
): ShopProfileDiff {
  const before = formOf(store)
  const changes: ShopProfileChanges = {}
  const put = (field: Changed, from: string | null, to: string | null) => {
    if ((from || null) !== (to || null)) changes[field] = to || null
  }
  const place = (of: ShopProfileForm) => joinPlace(of.neighbourhood, of.landmark, language)
  put('logoUrl', before.logoUrl, form.logoUrl)
  put('storeDescription', before.about.trim(), form.about.trim())
  put('address', place(before), place(form))
  put('paymentInstructions', before.payWith.trim(), form.payWith.trim())
  const typed = form.whatsapp.trim()
  if (typed === before.whatsapp.trim()) return {changes, problem: null}
  const phone = typed ? normalizePhone(typed, [store?.sellerCountry, store?.country]) : null
  if (typed && !phone) return {changes, problem: 'whatsapp'}
  return {changes: {...changes, whatsappNumber: phone}, problem: null}
}

const MOST: Partial<Record<Changed, number>> = {
  storeDescription: ABOUT_MAX,
  address: PLACE_MAX,
  paymentInstructions: PAY_WITH_MAX,
}

/** Whether each changed text has room. What another editor stored may be longer, and stays. */
export const hasRoom = (changes: ShopProfileChanges) =>
  Object.entries(changes).every(
    ([field, text]) => countGraphemes(text ?? '') <= (MOST[field as Changed] ?? Infinity),
  )

/** Stands in the place of a missing logo. */
export const monogram = (name: string | null | undefined) => initialOf(name, 'M')
