import {createTyped} from '@/base/account-scope'
import {type AddressDraft, draftOf, EMPTY_ADDRESS} from '@/lib/orders/address'
import type {SavedAddress} from '@/lib/trade/api/types'

export interface Writing {
  draft: AddressDraft
  /** What it began with, which tells it from the next one. */
  first: AddressDraft
  /** The address that is changed; none for a new one. */
  saved?: SavedAddress
  /** The backend has it. */
  isSent?: boolean
}

/** What stands in the form. A new address that was closed half way is there when it is opened again. */
export const writing = createTyped<Writing | undefined>(() => undefined)

const begin = (first: AddressDraft, saved?: SavedAddress) =>
  writing.set({first, draft: first, saved})

export function writeNew(country: string | undefined) {
  const open = writing.get()
  if (open && !open.saved && !open.isSent) return
  begin({...EMPTY_ADDRESS, country: country?.toUpperCase() ?? ''})
}

export const change = (saved: SavedAddress) => begin(draftOf(saved), saved)

export const write = (typed: Partial<AddressDraft>) =>
  writing.set(now => now && {...now, draft: {...now.draft, ...typed}})

/** Tells whether the form is done with. What was typed since it was sent changes the address that is there now. */
export function sent({first, draft}: Writing, saved: SavedAddress): boolean {
  const now = writing.get()
  // Another address is in the form by now.
  if (now?.first !== first) return false
  const isSent = now.draft === draft
  // The first address becomes the default by itself: that is no change of the buyer's.
  const {isDefault} = draft
  writing.set({...now, ...(isSent ? {isSent} : {saved: {...saved, isDefault}})})
  return isSent
}
