/*
 * Puts cards, calls and bids into words through the caller's translate function. A bid passes from
 * spokenBid to bidWords to callWords, each answering the cases it knows and handing on the rest.
 * On screen a suit stays a sign, and only spokenBid replaces it with the suit's name.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {type Card, type Rank, rankOf, SUIT_SYMBOL, type Suit, suitOf} from './deck'
import {type Call, isSuitCall} from './tricks'
import type {BidAction} from './types'

type Translate = (words: MessageDescriptor) => string

const RANKS: Record<Rank, MessageDescriptor> = {
  7: msg`Seven`,
  8: msg`Eight`,
  9: msg`Nine`,
  T: msg`Ten`,
  J: msg`Jack`,
  Q: msg`Queen`,
  K: msg`King`,
  A: msg`Ace`,
}

const SUITS: Record<Suit, MessageDescriptor> = {
  S: msg`spades`,
  H: msg`hearts`,
  D: msg`diamonds`,
  C: msg`clubs`,
}

/** A card as it is read out. */
export function cardWords(card: Card, translate: Translate): string {
  // Rank and suit are translated before the phrase around them, so a language can put them in its
  // own order.
  const rank = translate(RANKS[rankOf(card)])
  const suit = translate(SUITS[suitOf(card)])
  return translate(msg`${{rank}} of ${{suit}}`)
}

/**
 * Whatever is neither a suit nor "sans" reads as all trumps, so a new kind of call needs its own
 * case here.
 */
export const callWords = (call: Call, translate: Translate): string => {
  if (isSuitCall(call)) return SUIT_SYMBOL[call]
  return translate(call === 'sans' ? msg`No trumps` : msg`All trumps`)
}

/** A bid, as it stands at its seat. */
export function bidWords(bid: BidAction, translate: Translate): string {
  if (bid === 'pass') return translate(msg({message: 'Pass', context: 'A bid'}))
  if (bid === 'double') return translate(msg({message: 'Double', context: 'A bid'}))
  if (bid === 'take') return translate(msg({message: 'Take', context: 'A bid'}))
  return callWords(bid, translate)
}

/** What a screen reader says in place of a sign. */
export const spokenBid = (bid: BidAction, translate: Translate): string =>
  bid.length === 1 ? translate(SUITS[bid as Suit]) : bidWords(bid, translate)
