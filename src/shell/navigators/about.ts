/*
 * Finds the line that ComingScreen shows under a title. A line for the route itself comes first,
 * then the one for its section, then the words for an empty address. The descriptors are
 * translated by the caller, so this module needs no language.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {type RouteName, SECTIONS} from '@/state/shell/routes/table'

const seats: {[name in RouteName]?: MessageDescriptor} = {
  Orders: msg`Every order and booking that is waiting for you, in one list.`,
}

const sections: {[section in keyof typeof SECTIONS]?: MessageDescriptor} = {
  people: msg`Get to know the people behind the posts.`,
  posts: msg`The whole conversation, from the first word to the last reply.`,
  feeds: msg`Feeds and lists that people made, to read the way you like.`,
  search: msg`Find people, posts, shops and all that they offer.`,
  messages: msg`What people write to you, and what happens with your orders.`,
  films: msg`Videos, stories and live shows from the people you follow.`,
  buying: msg`Things made by people you can talk to, on their way to your door.`,
  bookings: msg`An hour with somebody who knows their craft.`,
  sales: msg`Your orders and your money, from the first tap to the payout.`,
  catalogue: msg`All that you offer, with its prices, its stock and its hours.`,
  business: msg`Your customers, your team and your plans, close at hand.`,
  storefront: msg`Your shop window, the way you want it to be seen.`,
  library: msg`Books to read and to listen to.`,
  settings: msg`Set up the app the way you like it.`,
  moderation: msg`Decide what you see, and who can reach you.`,
  games: msg`Sit down at a table and play.`,
}

/** A page's purpose, in one line. */
export function aboutOf(name: RouteName): MessageDescriptor {
  // The order of `sections` decides: a name that is in both `films` and `library` gets the line
  // for films. A route whose section has no line here finds no key, and ends at the last fallback
  // unless `seats` has it.
  const section = Object.keys(sections).find(key => name in SECTIONS[key as never])
  return seats[name] ?? sections[section as never] ?? msg`There is nothing at this address.`
}
