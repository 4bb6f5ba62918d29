import {plainText} from '@/lib/strings/plain'
import {addressLine} from '@/lib/strings/text'
import type {StoreProfile} from '@/lib/trade/api/types'

/** A neighbourhood and a landmark in one line, as the shop's address keeps them. */
interface ShopPlace {
  neighbourhood: string
  landmark: string
}

const tidy = (text: unknown) =>
  String(text ?? '')
    .replace(/\s+/g, ' ')
    .trim()

const DASH = ' — '
const COMMA = /[,،]/

export function splitPlace(address: unknown): ShopPlace {
  const text = tidy(address)
  const dash = text.indexOf(DASH)
  const at = dash < 0 ? text.search(COMMA) : dash
  if (at < 0) return {neighbourhood: text, landmark: ''}
  const landmark = text.slice(at + (dash < 0 ? 1 : DASH.length))
  return {neighbourhood: text.slice(0, at).trim(), landmark: landmark.trim()}
}

/** What `splitPlace` reads back as the same two parts; null for an empty place. */
export function joinPlace(neighbourhood: string, landmark: string, language: string) {
  const first = tidy(neighbourhood).replace(/(?<= )—(?= )/g, '-')
  const second = tidy(landmark)
  if (!first || !second) return first || second || null
  const isMixed = COMMA.test(first) || second.includes(DASH)
  const between = isMixed ? DASH : language.startsWith('ar') ? '، ' : ', '
  return first + between + second
}

export type ShopAddress = Pick<StoreProfile, 'address' | 'city'>

/** Whether its address leads to it: some write the town alone. */
export const hasStreet = ({address, city}: ShopAddress) =>
  !!tidy(address) && plainText(tidy(address)) !== plainText(tidy(city))

/** Where somebody finds the shop who may live elsewhere: its address need not name the town. */
export function wayToShop({address, city}: ShopAddress): string {
  const line = tidy(address)
  const town = tidy(city)
  return plainText(line).includes(plainText(town)) ? line : addressLine([line, town])
}
