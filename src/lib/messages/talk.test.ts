/*
 * Pins down the small rules of a chat: which messages join into one run, where a date stands, what
 * time is shown, who can be messaged and when a person's reactions are used up. Bare message views
 * come from `said` and local times from `at`, and most rules are tried on both sides of their
 * limit.
 */
import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import type {AnyMessageView} from '@/atproto/lexicon/chat'
import {canBeMessaged} from './permission'
import {hasAlreadyReacted, hasReachedReactionLimit} from './reactions'
import {joins, startsDay} from './runs'
import {localDateString, messageTime} from './times'

// The catalogue is empty, so a text comes out as its English source, which is why "Now" can be
// expected below.
i18n.loadAndActivate({locale: 'en', messages: {}})

const $type = 'chat.zudi.convo.defs#messageView'
/**
 * `own` is spread last, so a case can add to these fields or replace them.
 */
const said = (did: string, sentAt: Date, own: object = {}) =>
  ({
    $type,
    id: 'm',
    rev: '',
    text: 'Hi',
    sender: {did},
    sentAt: sentAt.toISOString(),
    ...own,
  }) as AnyMessageView
/**
 * The month counts from 0, so 2 is March. Hour 24 rolls over: `at(24, 1)` is 00:01 on the 13th.
 */
const at = (hour: number, minute: number, second = 0) => new Date(2026, 2, 12, hour, minute, second)
const own = (extras: object) => ({_mirvak: {deletedAt: null, originalEmbed: null, ...extras}})

test.each([
  ['the same person within minutes', said('a', at(9, 0)), said('a', at(9, 4, 59)), true],
  ['five minutes later', said('a', at(9, 0)), said('a', at(9, 5)), false],
  ['somebody else', said('a', at(9, 0)), said('b', at(9, 1)), false],
  ['over midnight', said('a', at(23, 59)), said('a', at(24, 1)), false],
  [
    'a message that was taken back',
    said('a', at(9, 0), own({deletedAt: at(9, 3).toISOString()})),
    said('a', at(9, 1)),
    false,
  ],
  [
    'the event of a group',
    said('a', at(9, 0), own({originalEmbed: {type: 'system'}})),
    said('a', at(9, 1)),
    false,
  ],
  ['nothing above', null, said('a', at(9, 0)), false],
])('a run goes on: %s', (_, earlier, later, expected) => {
  // The limit is exclusive: 4:59 after the earlier message still joins, 5:00 no longer does.
  expect(joins(earlier, later)).toBe(expected)
})

test('a date stands above the first message of a day', () => {
  expect(startsDay(said('a', at(9, 0)), null)).toBe(true)
  expect(startsDay(said('a', at(9, 0)), said('b', at(0, 5)))).toBe(false)
  // The calendar day decides, not the time between: these two are ten minutes apart.
  expect(startsDay(said('a', at(24, 5)), said('b', at(23, 55)))).toBe(true)
  expect(localDateString(new Date(2024, 0, 5))).toBe('2024-0-5')
})

test('a message was sent now for half a minute, and at its time of day from then on', () => {
  const sentAt = at(18, 4).toISOString()
  expect(messageTime(i18n, sentAt, at(18, 4, 29).getTime())).toBe('Now')
  // At exactly 30 seconds "Now" is over. `\s` also matches the narrow no-break space that some
  // locale data puts before PM.
  expect(messageTime(i18n, sentAt, at(18, 4, 30).getTime())).toMatch(/^6:04\sPM$/)
  // The clock of the row is the last minute's: a new message is ahead of it.
  expect(messageTime(i18n, sentAt, at(18, 3, 40).getTime())).toBe('Now')
})

test.each([
  [undefined, undefined, true],
  ['all', undefined, true],
  ['none', 'at://follow', false],
  ['following', undefined, false],
  ['following', 'at://follow', true],
  ['friends', 'at://follow', false],
])(
  'somebody who takes messages from "%s" and follows by %s: %s',
  (allowIncoming, followedBy, expected) => {
    // Without a setting there is no `chat` at all, and that must count as open to everybody, while
    // an unknown word such as "friends" closes it.
    const chat = allowIncoming === undefined ? undefined : {allowIncoming}
    expect(canBeMessaged({associated: {chat}, viewer: {followedBy}})).toBe(expected)
  },
)

test('nobody puts a sixth emoji on a message', () => {
  const reaction = (value: string, did: string) => ({value, sender: {did}, createdAt: ''})
  const reactions = ['❤️', '😂', '😮', '👏', '🙏'].map(value => reaction(value, 'a'))
  expect(hasReachedReactionLimit({reactions}, 'a')).toBe(true)
  expect(hasReachedReactionLimit({reactions: reactions.slice(1)}, 'a')).toBe(false)
  // The limit is counted for each person: the five of "a" take nothing from "b".
  expect(hasReachedReactionLimit({reactions}, 'b')).toBe(false)
  expect(hasReachedReactionLimit({}, 'a')).toBe(false)
  expect(hasAlreadyReacted({reactions}, 'a', '😂')).toBe(true)
  expect(hasAlreadyReacted({reactions}, 'b', '😂')).toBe(false)
})
