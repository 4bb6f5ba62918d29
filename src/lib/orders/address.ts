import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {latinDigits} from '@/lib/numbers/read'
import type {SavedAddress, ShippingAddress} from '@/lib/trade/api/types'

/** An address while it is written: every field holds a text. */
export interface AddressDraft extends Required<ShippingAddress> {
  /** What the buyer calls it. */
  label: string
  isDefault: boolean
}

export type AddressField = keyof ShippingAddress

export const EMPTY_ADDRESS: AddressDraft = {
  name: '',
  line1: '',
  line2: '',
  city: '',
  state: '',
  postalCode: '',
  country: '',
  phone: '',
  label: '',
  isDefault: false,
}

/** A saved address as the form takes it. What it lacks is empty. */
export function draftOf(address: Partial<SavedAddress>): AddressDraft {
  const texts = Object.entries(EMPTY_ADDRESS).map(([field, empty]) => [
    field,
    address[field as keyof AddressDraft] ?? empty,
  ])
  return Object.fromEntries(texts)
}

/** Marks that steer the writing direction come along with pasted numbers. */
const UNSEEN = /[\u200E\u200F\u202A-\u202E\u2066-\u2069]/g

const tidy = (text: string) => text.replace(UNSEEN, '').trim().replace(/\s+/g, ' ')

/** What is written, without blanks around it, and with digits that every courier reads. */
function written(draft: AddressDraft): AddressDraft {
  return {
    name: tidy(draft.name),
    line1: tidy(draft.line1),
    line2: tidy(draft.line2),
    city: tidy(draft.city),
    state: tidy(draft.state),
    postalCode: latinDigits(tidy(draft.postalCode)).toUpperCase(),
    country: draft.country.toUpperCase(),
    phone: latinDigits(tidy(draft.phone)),
    label: tidy(draft.label),
    isDefault: draft.isDefault,
  }
}

/** The address as it is sent: what was left empty is left out. */
export function shippingAddressOf(draft: AddressDraft): ShippingAddress {
  const {label: _, isDefault: __, ...address} = written(draft)
  const {line2, state, postalCode, ...needed} = address
  return {
    ...needed,
    ...(line2 && {line2}),
    ...(state && {state}),
    ...(postalCode && {postalCode}),
  }
}

/** What a draft would change in a saved address. A field that was emptied is an empty text. */
export function changesOf(saved: SavedAddress, draft: AddressDraft): Partial<AddressDraft> {
  const before = draftOf(saved)
  const changed = Object.entries(written(draft)).filter(
    ([field, value]) => value !== before[field as keyof AddressDraft],
  )
  return Object.fromEntries(changed)
}

/** Countries whose postal codes are so many digits and nothing else. */
const POSTAL_DIGITS = new Map(
  'MA5 DZ5 TN4 SN5 FR5 ES5 IT5 DE5 BE4 CH4 AT4 DK4 NO4 FI5 TR5 IN6'
    .split(' ')
    .map(entry => [entry.slice(0, 2), Number(entry.slice(2))]),
)

export const postalDigits = (country: string) => POSTAL_DIGITS.get(country.toUpperCase())

/** Less can't be rung. */
const LEAST_PHONE_DIGITS = 6

export const isPhone = (phone?: string) =>
  latinDigits(phone ?? '').replace(/\D/g, '').length >= LEAST_PHONE_DIGITS

/** What an order says of its buyer: where they live, whom the shop hands it to, or their name alone. */
export type BuyerDetails = 'address' | 'contact' | 'name'

/** Whether something can be sent there. */
export const isAddressComplete = (address?: Partial<ShippingAddress> | null) =>
  !!address &&
  [address.name, address.line1, address.city, address.country].every(text => text?.trim()) &&
  isPhone(address.phone)

export type AddressErrors<Text = string> = {[Field in AddressField]?: Text}

/** What is wrong with a field is forgotten as soon as somebody mends it. */
export const without = <Errors extends object>(errors: Errors, fields: string[]) =>
  Object.fromEntries(Object.entries(errors).filter(([field]) => !fields.includes(field))) as Errors

/** What is wrong with what an order says of whoever fetches it. */
export function contactProblems(draft: AddressDraft): AddressErrors<MessageDescriptor> {
  const {name, phone} = written(draft)
  return {
    ...(!name && {name: msg`Enter who will pick it up.`}),
    ...(!isPhone(phone) && {phone: msg`Enter a phone number that the shop can call.`}),
  }
}

/** What is wrong with each field, in words for whoever fills it in. */
export function addressProblems(draft: AddressDraft): AddressErrors<MessageDescriptor> {
  const problems: AddressErrors<MessageDescriptor> = {}
  const {name, line1, city, country, phone, postalCode} = written(draft)
  if (!name) problems.name = msg`Enter who will receive it.`
  if (!isPhone(phone)) problems.phone = msg`Enter a phone number that the courier can call.`
  if (!line1) problems.line1 = msg`Enter the street and the number.`
  if (!city) problems.city = msg`Enter the city.`
  const digits = postalDigits(country)
  if (digits && postalCode && !new RegExp(`^\\d{${digits}}$`).test(postalCode.replace(/\s/g, ''))) {
    problems.postalCode = msg`Postal codes there have ${digits} digits.`
  }
  if (!country) problems.country = msg`Choose a country.`
  return problems
}

/** The fields of an address that the backend refused, with its own words for each. */
export function refusedFields(error: unknown): AddressErrors {
  if (!(error instanceof MirvakApiError) || !Array.isArray(error.details)) return {}
  const refused = error.details.flatMap(({path, message}) => {
    const field = [path].flat().join('.').split('.').at(-1) ?? ''
    return Object.hasOwn(EMPTY_ADDRESS, field) ? [[field, message || error.message]] : []
  })
  return Object.fromEntries(refused)
}
