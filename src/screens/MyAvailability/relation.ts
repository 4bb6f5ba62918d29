/*
 * Turns the relation code of a store member into words in the reader's language, with a general
 * phrase for codes that aren't in the table.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

/**
 * The key type admits undefined so that a missing relation can be looked up as it is.
 */
const LABELS = new Map<string | undefined, MessageDescriptor>([
  ['admin', msg`Administrator`],
  ['products_manager', msg`Looks after the products`],
  ['orders_manager', msg`Looks after the orders`],
  ['stylist', msg`Serves customers`],
])

/** What somebody is in a store that they work for. */
export const relationLabel = (
  relation: string | undefined,
  translate: (message: MessageDescriptor) => string,
) => translate(LABELS.get(relation) ?? msg`On the team`)
