/*
 * Runs `offersOf` for each role at four hours and six visits, and checks how the list begins, how
 * long it is and that no two offers say the same.
 */
import {setupI18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {MOST_OFFERS, offersOf} from './offers'

const i18n = setupI18n({locale: 'en', messages: {en: {}}})

test.each([
  ['seller', ['A listing from photos', 'My week', 'Write a post', 'A late bite']],
  ['new', ['A late bite', 'A ride home']],
  [null, ['A late bite', 'A ride home']],
] as const)('who is %s is offered different things, at any hour and visit', (role, first) => {
  // The day is fixed and the hour is local, so only hour and visit vary.
  const at = (hour: number, turn: number) =>
    offersOf({i18n, now: new Date(2026, 2, 4, hour), turn, role})
  expect(
    at(23, 0)
      .map(({text}) => text)
      .slice(0, first.length),
  ).toEqual(first)
  for (const hour of [6, 12, 18, 23])
    for (const turn of [0, 1, 2, 3, 4, 5]) {
      const offers = at(hour, turn)
      // Without a role `offersOf` counts 'sell' as already taken, which leaves four offers instead
      // of five.
      expect(offers).toHaveLength(role ? MOST_OFFERS : MOST_OFFERS - 1)
      const names = offers.map(({text}) => text)
      expect(names).not.toContain('Sell from a photo')
      expect(names.includes('Open my shop')).toBe(role === 'new')
      // A shop is begun by one of them alone.
      expect(
        offers.filter(({act: {kind}}) => kind === 'sell' || kind === 'setup').length,
      ).toBeLessThan(2)
      expect(names.includes('My week') && names.includes('My shop this week')).toBe(false)
    }
})
