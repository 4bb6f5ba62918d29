/*
 * Words the three posts that a shop can open with. `buildOpeningPosts` hands the same input to
 * three writers: the first chooses by vertical, the second by the titles and by whether the shop
 * is one that gets booked, and the last has one text for all. Each text ends in the link, and
 * nothing is stored or sent here.
 */
import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Vertical} from '@/lib/business/api/projects'

interface Input {
  /**
   * The caller's translator: the posts come out in the language that is active when they are
   * built.
   */
  _: I18n['_']
  vertical: Vertical
  shopName: string
  /** The first two things on offer; either may be missing. */
  itemTitles: readonly (string | undefined)[]
  /** The shop's address. */
  link: string
}

const SERVES: readonly Vertical[] = ['salon', 'spa', 'freelancer']

/** Three posts with which a shop can open, ready to be sent. */
export const buildOpeningPosts = (input: Input) => [
  firstPost(input),
  secondPost(input),
  lastPost(input),
]

/**
 * Lingui's macro makes placeholders of the variable names, so renaming `shopName` or `link`
 * changes the message that translations are matched by.
 */
function firstPost({_, vertical, shopName, link}: Input) {
  switch (vertical) {
    case 'salon':
    case 'spa':
      return _(msg`${shopName} is open! Choose a time that suits you, and book it here: ${link}`)
    case 'restaurant':
      return _(msg`The kitchen is warm: ${shopName} is open. See what there is to eat: ${link}`)
    case 'stay':
      return _(msg`The door is open at ${shopName}. Look at the rooms and stay a night: ${link}`)
    case 'freelancer':
      return _(msg`I work for myself now, as ${shopName}. See what I can do for you: ${link}`)
    case 'creator':
      return _(msg`What I make has a home now: ${shopName}. Come and look around: ${link}`)
    default:
      return _(msg`${shopName} is open today! Come and look around: ${link}`)
  }
}

/**
 * The first title decides: if only the second is given, the post is the one for no titles.
 */
function secondPost({_, vertical, shopName, itemTitles: [item1, item2], link}: Input) {
  const serves = SERVES.includes(vertical)
  if (item1 && item2) {
    if (serves) return _(msg`${item1} or ${item2}? Book either at ${shopName}: ${link}`)
    // A restaurant has its own words only with two titles; with one or none it shares the text of
    // a stay.
    if (vertical === 'restaurant')
      return _(msg`On the menu at ${shopName}: ${item1}, ${item2} and more. Order here: ${link}`)
    return _(msg`First at ${shopName}: ${item1} and ${item2}. Have a look: ${link}`)
  }
  if (item1) {
    return serves
      ? _(msg`You can book this at ${shopName} now: ${item1}. Find your time here: ${link}`)
      : _(msg`First at ${shopName}: ${item1}. Have a look: ${link}`)
  }
  return serves
    ? _(msg`Tell me what you need, and ${shopName} finds a time for you: ${link}`)
    : _(msg`The shelves of ${shopName} fill up day by day. Keep an eye on them: ${link}`)
}

const lastPost = ({_, shopName, link}: Input) =>
  _(
    msg`If you like what ${shopName} does, show it to one friend. That helps more than you think: ${link}`,
  )
