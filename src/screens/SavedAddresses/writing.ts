import {createTyped} from '@/base/account-scope'
import {type AddressDraft, draftOf, EMPTY_ADDRESS} from '@/components/trade/address-form/rules'
import type {SavedAddress} from '@/lib/api/mirvak/commerce/types'

interface Writing {
  draft: AddressDraft
  /** The address that is changed; none for a new one. */
  saved?: SavedAddress
  /** The backend has it. */
  isSent?: boolean
}

/** What stands in the form. A new address that was closed half way is there when it is opened again. */
export const writing = createTyped<Writing | undefined>(() => undefined)

export function writeNew(country: string | undefined) {
  const open = writing.get()
  if (open && !open.saved && !open.isSent) return
  writing.set({draft: {...EMPTY_ADDRESS, country: country?.toUpperCase() ?? ''}})
}

export const change = (saved: SavedAddress) => writing.set({saved, draft: draftOf(saved)})

export const write = (typed: Partial<AddressDraft>) =>
  writing.set(now => now && {...now, draft: {...now.draft, ...typed}})

export const sent = () => writing.set(now => now && {...now, isSent: true})
