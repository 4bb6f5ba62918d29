import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

const LABELS = {
  home: msg`Home page`,
  product: msg`Product page`,
  collection: msg`Collection page`,
  cart: msg({message: 'Basket', context: 'A page of a web store'}),
  about: msg({message: 'About', context: 'A page of a web store'}),
  contact: msg({message: 'Contact', context: 'A page of a web store'}),
  blog: msg({message: 'Blog', context: 'A page of a web store'}),
  page: msg`Page of your own`,
}

/** The pages that a web store has. */
export const PAGE_KEYS = Object.keys(LABELS) as (keyof typeof LABELS)[]

/** What a page is called; one that is in no table, by its key. */
export const pageLabel = (key: string, translate: (words: MessageDescriptor) => string) =>
  Object.hasOwn(LABELS, key) ? translate(LABELS[key as keyof typeof LABELS]) : key
