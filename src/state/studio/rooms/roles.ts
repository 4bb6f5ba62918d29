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

const RELATIONS = ['admin', 'products_manager', 'orders_manager', 'stylist']

/** What somebody is to a shop whose hours they keep. A role that is not known tells of the team alone. */
export const relationLabel = (relation: string, translate: (label: MessageDescriptor) => string) =>
  RELATIONS.includes(relation)
    ? staffRoleLabel(relation, translate)
    : translate(msg`Works in the team`)
