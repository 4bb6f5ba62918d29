import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

const STYLIST = msg`Serves customers`

const ROLES: ReadonlyMap<string, MessageDescriptor> = new Map([
  ['owner', msg`Owner`],
  ['admin', msg`Administrator`],
  ['stylist', STYLIST],
  ['viewer', msg`May only look`],
  ['orders_manager', msg`Looks after the orders`],
  ['products_manager', msg`Looks after the products`],
])

/** What somebody is in a store that they work for. */
export const staffRoleLabel = (role: string, translate: (label: MessageDescriptor) => string) =>
  translate(ROLES.get(role) ?? STYLIST)
