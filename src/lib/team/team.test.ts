import {i18n} from '@lingui/core'
import {beforeAll, expect, test} from 'vitest'
import {inOrder, presetOf, type TeamMember} from './members'
import {summarizeWeek} from './week'
import {attachmentSummary} from './words'

beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))
const translate = i18n._.bind(i18n)

const MEMBER: TeamMember = {
  id: '1',
  status: 'accepted',
  displayName: 'Sami',
  hasAccount: true,
  storeDid: 'did:s',
  isBookable: false,
  duties: [],
  accessRole: null,
}

const rule = (weekday: number, startTime = '09:00:00', endTime = '17:00:00') => ({
  ruleType: 'weekly',
  weekday,
  startTime,
  endTime,
})
const week = (rules: ReturnType<typeof rule>[], isRTL = false) =>
  summarizeWeek(rules, translate, isRTL)
    ?.replace(/[\u2060\u2066\u2069]/g, '')
    .replaceAll('\u00A0', ' ')

test.each([
  ['a range, and one time', [1, 2, 3, 4, 5].map(day => rule(day)), 'Mon – Fri, 09:00 – 17:00'],
  ['short runs are listed', [rule(4), rule(2), rule(1)], 'Mon, Tue, Thu, 09:00 – 17:00'],
  ['Sunday ends the week', [rule(0), rule(6), rule(1)], 'Mon, Sat, Sun, 09:00 – 17:00'],
  ['other hours on other days', [rule(1), rule(2, '10:00:00')], 'Mon, Tue, at different hours'],
  [
    'two times a day, the earlier first',
    [rule(1, '14:00:00', '18:00:00'), rule(1, '09:00:00', '12:00:00')],
    'Mon, 09:00 – 12:00, 14:00 – 18:00',
  ],
])('a week in a few words: %s', (_, rules, text) => expect(week(rules)).toBe(text))

test('a week without weekly hours has no words', () => {
  expect(week([])).toBeUndefined()
  expect(week([{...rule(1), ruleType: 'override'}])).toBeUndefined()
})

test.each([
  [{}, 'has an account here'],
  [{status: 'invited'}, 'has not answered yet'],
  [{status: 'declined', duties: ['packing'], accessRole: 'stylist'}, 'has an account here'],
  [{hasAccount: false}, 'has no account here'],
  [
    {duties: ['packing', 'juggling'], accessRole: 'stylist'},
    'packs, sees their own bookings and takes jobs',
  ],
  [
    {accessRole: 'admin'},
    'sees all bookings, looks after all orders and refunds, and runs the team',
  ],
  [{accessRole: 'products_manager'}, 'sees all bookings'],
])('what somebody does in the store: %o', (change, text) => {
  expect(attachmentSummary({...MEMBER, ...change}, false, null, translate, false)).toBe(text)
})

test('the owner comes first, then who works here, who is invited, and who said no', () => {
  const of = (id: string, status: string, accessRole: string | null = null) => ({
    ...MEMBER,
    id,
    status,
    accessRole,
  })
  const team = [of('no', 'declined'), of('asked', 'invited'), of('works', 'accepted')]
  const ids = inOrder([...team, of('odd', 'paused'), of('owner', 'accepted', 'owner')]).map(
    ({id}) => id,
  )
  expect(ids).toEqual(['owner', 'works', 'asked', 'no', 'odd'])
  expect(presetOf('juggler')).toBe('custom')
})
