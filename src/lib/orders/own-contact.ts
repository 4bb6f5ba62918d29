import {latinDigits} from '@/lib/numbers/read'
import {isPhone} from '@/lib/orders/address'
import {phoneOfAccount} from '@/lib/strings/phone-number'
import {plainText} from '@/lib/strings/plain'
import type {SavedAddress, ShippingAddress} from '@/lib/trade/api/types'

/** Whom a shop or a courier asks for. The country is that of a number without its code. */
export type Contact = Pick<ShippingAddress, 'name' | 'phone'> & {country?: string}

interface Account {
  name: string
  handle?: string
  email?: string
}

const wordsOf = (name: string) => plainText(name).split(/\s+/).filter(Boolean)

/** On a parcel, many leave one of their names out. */
function isSamePerson(one: string, other: string) {
  const names = [wordsOf(one), wordsOf(other)]
  const [few = [], all = []] = names.toSorted((a, b) => a.length - b.length)
  return few.length > 0 && few.every(word => all.includes(word))
}

/** Whether what stands with an address is that number, also as it is dialled at home. */
function isNumber(typed: string, phone: string) {
  const digits = latinDigits(typed).replace(/\D/g, '').replace(/^0+/, '')
  return isPhone(digits) && phone.endsWith(digits)
}

/**
 * The buyer, where they have named nobody else. Among their addresses are those of parents and friends: each number
 * there is that of whoever the address names.
 */
export function ownContactOf(
  {name, handle = '', email}: Account,
  addresses: readonly SavedAddress[],
): Contact | undefined {
  const phone = phoneOfAccount(email)
  if (phone) {
    const known = addresses.filter(address => isNumber(address.phone ?? '', phone))
    // Their number can stand with the addresses of others, too.
    const isOne = new Set(known.map(address => address.name)).size === 1
    return {name: name || (isOne && known[0]?.name) || handle, phone}
  }
  const own = addresses.filter(address => address.phone && isSamePerson(address.name, name))
  return own.find(({isDefault}) => isDefault) ?? own[0]
}

/** Without where they live: nobody sends anything there. */
export const contactOnly = ({name, phone, country}: Contact): Contact => ({
  name,
  phone,
  ...(country && {country}),
})
