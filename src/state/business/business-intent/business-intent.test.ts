/*
 * Checks two things: which sentences count as coming from a seller, and how long a noted intent is
 * offered and to whom. The second part runs on a fake clock that moves only when a test advances
 * it, so ages can be checked to the millisecond. Notes go through the same storage that the hook
 * reads.
 */
import {renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {SessionAccount} from '@/state/persisted'
import {currentAccount} from '@/state/session/current-account'
import {businessIntentOf} from './guess'
import {
  forgetBusinessIntent,
  markBusinessPillSeen,
  markBusinessPillTapped,
  noteBusinessIntent,
  useBusinessIntent,
} from './intent'

test.each([
  ['I sell handmade rugs', 'shop'],
  ['we are hosting guests in our riad', 'stay'],
  ['je vends des plats, mon restaurant est ouvert', 'food'],
  ['I own a salon', 'services'],
  ['open my café', 'food'],
  ['je veux ouvrir une maison d’hôtes', 'stay'],
  ['أريد أن أفتح متجر', 'shop'],
  ['ابيع المحار بالداخلة', 'shop'],
  ['نبيع الزرابي', 'shop'],
  ['كنبيع الزرابي', 'shop'],
  ['أريد متجرا لأبيع الزرابي', 'shop'],
  ['my business is growing', undefined],
  ['my shopping list', undefined],
])('"%s" reads like a seller of kind %s', (text, kind) => {
  // A seller of unknown kind gives an object with `kind` undefined, which differs from the plain
  // `undefined` for no seller at all.
  expect(businessIntentOf(text)).toEqual({kind})
})

test.each([
  'what should I cook tonight',
  'I have a',
  'ghostly',
  'éhost',
  'بعد اسابيع',
  'un taxi vendredi',
  'أخبار الرياضة',
])('"%s" does not read like a seller', text => expect(businessIntentOf(text)).toBeUndefined())

const DAY = 86_400_000
/**
 * Renders the hook afresh for each look, because the age of an offer is worked out from the clock
 * during rendering.
 */
const shown = () => renderHook(useBusinessIntent).result.current

beforeEach(() => {
  vi.useFakeTimers({now: Date.UTC(2026, 0, 1)})
})
afterEach(() => {
  vi.useRealTimers()
})

test('an offer that was seen goes after a week, one that was taken up stays', () => {
  noteBusinessIntent('earn', 'food')
  // The week counts from `seenAt`, so an offer that nobody has seen yet outlasts 30 days.
  vi.advanceTimersByTime(30 * DAY)
  expect(shown()?.kind).toBe('food')
  markBusinessPillSeen()
  vi.advanceTimersByTime(7 * DAY)
  // Exactly seven days still counts as fresh; one millisecond more does not.
  expect(shown()).toBeDefined()
  vi.advanceTimersByTime(1)
  expect(shown()).toBeUndefined()

  // A new note without a kind keeps "food" but drops `seenAt`, so the offer starts over.
  noteBusinessIntent('vorn')
  expect(shown()).toEqual({at: Date.now(), source: 'vorn', kind: 'food'})
  forgetBusinessIntent('earn')
  expect(shown()).toBeDefined()
  markBusinessPillSeen()
  markBusinessPillTapped()
  vi.advanceTimersByTime(300 * DAY)
  // The source matches this time, but the tap protects the note.
  forgetBusinessIntent('vorn')
  expect(shown()).toBeDefined()
})

test('what one person means to do is not offered to the next, and waits for them', () => {
  const enter = (did?: string) => currentAccount.set(did ? ({did} as SessionAccount) : undefined)
  enter()
  noteBusinessIntent('vorn', 'food')
  enter('amina')
  expect(shown()).toMatchObject({kind: 'food'})
  // Any write while signed in moves the guest's note under the account and empties the guest's
  // place. That is why the next account finds nothing.
  markBusinessPillSeen()
  enter('zineb')
  expect(shown()).toBeUndefined()
  noteBusinessIntent('earn', 'stay')
  enter('amina')
  expect(shown()).toMatchObject({kind: 'food', seenAt: Date.now()})
  enter()
})
