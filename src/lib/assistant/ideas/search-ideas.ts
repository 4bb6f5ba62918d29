/*
 * Suggests questions or search words that suit the hour, the weekend, the user's shop and what is
 * in view. `searchIdeas` gathers candidates in order of importance, turns parts of the list so
 * that each showing differs, and lets `dedupe` cut it to size, so what stands first survives.
 * `askPrompts` calls it over many hours and turns to collect questions for a page.
 */
import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {dedupe, strongWords, turned} from './lists'
import {isWeekend, type Moment, momentOf} from './moment'

const QUESTIONS: Record<Moment, MessageDescriptor[]> = {
  morning: [
    msg`Where can I have breakfast near me?`,
    msg`What should I not forget today?`,
    msg`Which market is open this morning?`,
    msg`Plan my day, with one good break`,
  ],
  midday: [
    msg`What is good for lunch near me?`,
    msg`What can I do in two free hours?`,
    msg`Find me a haircut this afternoon`,
    msg`A small gift for under 200 dirhams`,
  ],
  evening: [
    msg`What shall we eat tonight?`,
    msg`What is on this evening?`,
    msg`A quiet place for two, not expensive`,
    msg`What can I cook with what I have?`,
  ],
  night: [
    msg`Who still delivers at this hour?`,
    msg`Tell me a short story to fall asleep`,
    msg`What can I prepare for tomorrow?`,
    msg`Find me a ride home`,
  ],
}
const WEEKEND_QUESTIONS = [
  msg`Where could we go this weekend?`,
  msg`A room by the sea for two nights`,
]
/**
 * The order matters outside too: the seller's ideas take the first of these by its index.
 */
export const SHOP_QUESTIONS = [msg`How did my shop do this week?`, msg`What should I restock?`]

const SEARCHES: Record<Moment, MessageDescriptor[]> = {
  morning: [msg`breakfast`, msg`fresh bread`, msg`morning walk`, msg`surf today`, msg`coffee`],
  midday: [msg`lunch`, msg`ceramics`, msg`markets`, msg`tea bowls`, msg`old medina`],
  evening: [msg`street food`, msg`live music`, msg`sunset`, msg`couscous`, msg`lanterns`],
  night: [msg`night sky`, msg`calm music`, msg`desert`, msg`stories`, msg`mint tea`],
}
const WEEKEND_SEARCHES = [msg`weekend trips`, msg`hikes`]

interface Wanted {
  i18n: I18n
  /** "search" wants searches; anything else, questions. */
  mode?: string
  now: Date
  /** Rises with each showing. */
  turn: number
  /** A post in view. */
  clip?: {text?: string; author?: string}
  /** Words of the user's taste. */
  taste?: readonly string[]
  hasShop?: boolean
}

const MOST_QUESTIONS = 3
const MOST_SEARCHES = 6

/** What the field near the assistant suggests now. */
export function searchIdeas({i18n, mode, now, turn, clip, taste = [], hasShop}: Wanted): string[] {
  const texts = (list: MessageDescriptor[]) => list.map(one => i18n._(one))
  const moment = momentOf(now)
  if (mode !== 'search') {
    const own = turned(texts(QUESTIONS[moment]), turn)
    const extras = [
      ...(isWeekend(now) ? WEEKEND_QUESTIONS : []),
      ...(hasShop ? SHOP_QUESTIONS : []),
    ]
    // The extras stand third so that one of them makes it into the three. On a weekday without a
    // shop there are none, and the third place goes to another question of the moment.
    const all = [...own.slice(0, 2), ...turned(texts(extras), turn), ...own.slice(2)]
    return dedupe(all, MOST_QUESTIONS)
  }
  const author = clip?.author?.trim()
  // The author's name goes in whole, since `strongWords` would split it and drop short parts.
  const seeds = [...strongWords(clip?.text ?? '', 2), ...(author ? [author] : [])]
  const all = [
    ...seeds,
    ...strongWords(taste.join(' '), 3),
    ...turned(texts(SEARCHES[moment]), turn),
    ...(isWeekend(now) ? texts(WEEKEND_SEARCHES) : []),
  ]
  // With a post in view the order stays, so its words lead at every turn; up to three seeds and
  // three words of taste can fill all six places. Without one, the whole list turns, words of
  // taste included.
  return dedupe(seeds.length ? all : turned(all, turn), MOST_SEARCHES)
}

/**
 * Every question that is ever suggested. For a page of all questions; the app's own road is `searchIdeas`,
 * a few at a time.
 */
export function askPrompts(i18n: I18n): string[] {
  const found = new Set<string>()
  // One hour for each moment: night, morning, midday and evening.
  for (const hour of [23, 8, 13, 19]) {
    const now = new Date()
    now.setHours(hour, 0, 0, 0)
    // Each moment has four questions, so over four turns each of them stands first once and is
    // sure to be kept. The set takes in the repeats.
    for (const turn of [0, 1, 2, 3]) {
      for (const text of searchIdeas({i18n, now, turn, hasShop: true})) found.add(text)
    }
  }
  return [...found]
}
