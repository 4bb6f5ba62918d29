/*
 * Builds the short list of things that a user can press to start with the assistant. Tables hold
 * the ideas as untranslated messages; `vornIdeas` picks two by the clock, fills up from the
 * seller's or the shopper's list, and translates at each call, so a change of language needs no
 * reload of the tables. The caller keeps the turn and raises it to see other ideas.
 */
import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {turned} from './lists'
import {isWeekend, type Moment, momentOf} from './moment'
import {SHOP_QUESTIONS} from './search-ideas'

/** What pressing an idea does. */
export type AssistantAct =
  | {kind: 'eat' | 'stay' | 'do' | 'ask'; words: string}
  | {kind: 'ride'; to?: 'home' | 'work'}
  | {kind: 'list' | 'sell'}

export interface VornIdea {
  text: string
  act: AssistantAct
  /** It fits the moment. */
  smart: boolean
}

/** What is asked, or where a ride goes. */
type More = MessageDescriptor | 'home' | 'work'
/** Half a small phone must hold the text on one line, in each language. */
type Idea = [text: MessageDescriptor, kind: AssistantAct['kind'], more?: More]

/**
 * The first idea of a moment is always used; the second gives way to the listing idea or the
 * weekend ride.
 */
const BY_MOMENT: Record<Moment, [Idea, Idea]> = {
  morning: [
    [msg`Breakfast near me`, 'eat', msg`Where can I have breakfast near me?`],
    [msg`A ride to work`, 'ride', 'work'],
  ],
  midday: [
    [msg`A quick lunch`, 'eat', msg`What is good for lunch near me?`],
    [msg`A room for tonight`, 'stay', msg`Find me a room for tonight`],
  ],
  evening: [
    [msg`Dinner for tonight`, 'eat', msg`What shall we eat tonight?`],
    [msg`Going out tonight`, 'do', msg`What is on this evening?`],
  ],
  night: [
    [msg`A late bite`, 'eat', msg`Who still delivers at this hour?`],
    [msg`A ride home`, 'ride', 'home'],
  ],
}
const WEEKEND_RIDE: Idea = [msg`A day out of town`, 'ride']
const LISTING: Idea = [msg`Sell from a photo`, 'list']

const STAY: Idea = [msg`A weekend away`, 'stay', msg`Find me a place for the weekend`]
const DO: Idea = [msg`Learn a craft`, 'do', msg`Which workshops are there near me?`]
const RIDE: Idea = [msg`Get me a ride`, 'ride']
const EAT: Idea = [msg`Food to my door`, 'eat', msg`Which kitchens deliver to me now?`]

const SELLER: Idea[] = [
  [msg`My shop this week`, 'ask', SHOP_QUESTIONS[0]],
  [msg`A new business`, 'sell'],
  STAY,
  DO,
  RIDE,
  EAT,
]
const SHOPPER: Idea[] = [
  STAY,
  DO,
  [msg`Start a shop`, 'sell'],
  [msg`Sell what I make`, 'sell'],
  RIDE,
  EAT,
]
const MOST_IDEAS = 6

interface Wanted {
  i18n: I18n
  now: Date
  turn: number
  hasShop?: boolean
  most?: number
}

/** What somebody could ask for now: two that fit the moment, then others that change with each turn. */
export function vornIdeas({i18n, now, turn, hasShop, most = MOST_IDEAS}: Wanted): VornIdea[] {
  const moment = momentOf(now)
  // The third item of an `Idea` decides the act: "home" or "work" becomes `to`, a message becomes
  // `words`, and nothing adds no field. The cast hides a mismatch from the type checker, so a row
  // whose kind needs `words` must bring its message.
  const ideaOf = ([text, kind, more]: Idea, smart: boolean): VornIdea => {
    const what = typeof more === 'string' ? {to: more} : more && {words: i18n._(more)}
    return {text: i18n._(text), act: {kind, ...what} as AssistantAct, smart}
  }
  const [first, usual] = BY_MOMENT[moment]
  // At night the usual idea stays, even at the weekend: a ride home fits then, a day out of town
  // does not.
  const onWeekend = isWeekend(now) && moment !== 'night' ? WEEKEND_RIDE : usual
  const smart = [first, hasShop ? LISTING : onWeekend].map(one => ideaOf(one, true))
  const others = (hasShop ? SELLER : SHOPPER)
    .map(one => ideaOf(one, false))
    .filter(({text}) => smart.every(one => one.text !== text))
  // Turning comes before the cut, so ideas at the end of the list get their chance. With two smart
  // ideas and six others, four of the others fit; turn 5 starts with the sixth and goes on from
  // the first.
  return [...smart, ...turned(others, turn)].slice(0, most)
}
