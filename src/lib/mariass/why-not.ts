/*
 * Explains to a player why a card was refused, and turns the kind of a notice into its text.
 * whyNot does not decide whether a card is legal: it takes the refusal as given and looks for the
 * reason in the hand, first in the suit that was led, then in trumps. Both exports leave
 * translation to the function that the caller passes in.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {type Card, SUIT_SYMBOL, suitOf} from '@/lib/mariass/deck'
import {isSuitCall} from '@/lib/mariass/tricks'
import type {MariassView} from '@/lib/mariass/view'

type Words = (message: MessageDescriptor) => string

/** Why a card can't be played now. */
export function whyNot({hand}: Pick<MariassView, 'hand'>, card: Card, words: Words): string {
  const {trick, contract, cards} = hand
  const general = words(msg`This card can’t be played now`)
  // With no card on the table or no contract, there is no led suit or trump to blame.
  if (!trick.length || !contract) return general
  const led = suitOf(trick[0].card)
  const sign = SUIT_SYMBOL[led]
  // With a heart led and a heart in hand, a spade gets "follow it", while a refused heart can only
  // be too low.
  if (cards.some(own => suitOf(own) === led)) {
    return suitOf(card) === led
      ? words(msg`${{sign}} was led, and this one is too low`)
      : words(msg`${{sign}} was led: follow it`)
  }
  const {call} = contract
  // A call that names no suit leaves no single trump to ask for.
  if (!isSuitCall(call)) return general
  const trump = SUIT_SYMBOL[call]
  if (suitOf(card) !== call) return words(msg`Play a trump: ${{trump}}`)
  return trick.some(play => suitOf(play.card) === call)
    ? words(msg`There is a trump already: play a higher one`)
    : general
}

const NOTICES = new Map<string, MessageDescriptor>([
  ['busy', msg`The table is busy. Try again`],
  ['offline', msg`The connection to the table is lost`],
  ['slow', msg`Not so fast`],
  ['not_your_turn', msg`It isn’t your turn`],
  ['refused', msg`This isn’t allowed`],
  ['emji_late', msg`It is too late for an emji`],
  ['seat_taken', msg`Somebody is already sitting there`],
  ['not_yours', msg`This isn’t yours`],
  ['table_full', msg`All seats are taken`],
  ['no_chips', msg`You don’t have enough chips for this table`],
  ['not_owner', msg`Only the owner of the table can do this`],
  ['failed', msg`Something went wrong at the table`],
  ['played_for_you', msg`A card was played for you`],
  ['bid_for_you', msg`A bid was made for you`],
])

/**
 * An unknown kind gives undefined, not a general text, so the caller decides what to show.
 */
export function noticeText(kind: string, words: Words): string | undefined {
  const notice = NOTICES.get(kind)
  return notice && words(notice)
}
