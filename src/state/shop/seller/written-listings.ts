import {createTyped, whileSamePerson} from '@/base/account-scope'
import type {Store} from '@/base/store'
import {type ListingForm, NEW_LISTING} from '@/lib/shop/listings/form'
import {keepTyped} from '@/state/kept-typed'
import type {Shot} from './listing-photos'

/** A listing that is being written, as far as it has come. */
export interface WrittenListing {
  form: ListingForm
  /** The form as it was opened. */
  before: ListingForm
  isStockTouched: boolean
  /** Photos that have not arrived yet. */
  uploading: Shot[]
}

type All = {[key: string]: WrittenListing | undefined}

const written = createTyped<All>(() => ({}))
keepTyped('listings', written, {isWorthKeeping: () => true})

/** A new one is kept for the store that it goes to. */
export const listingKey = (productId?: string, projectId = '') =>
  productId ?? `${NEW_LISTING} ${projectId}`

export const getWrittenListing = (key: string) => written.get()[key]

export const forgetListing = (key: string) => written.set(({[key]: _gone, ...rest}) => rest)

/** Keeps a form up to date here, for as long as its writer has the phone. Returns what ends that. */
export function followListing(
  key: string,
  form: Pick<Store<unknown>, 'subscribe'>,
  read: () => WrittenListing | undefined,
) {
  const isWriters = whileSamePerson()
  return form.subscribe(() => {
    if (!isWriters()) return
    const now = read()
    if (now) written.set(all => ({...all, [key]: now}))
    else if (getWrittenListing(key)) forgetListing(key)
  })
}
