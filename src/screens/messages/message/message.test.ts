import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {bubbleCorners} from './look'
import {crossing, pullOf} from './swipe'
import {systemText} from './system-text'

i18n.loadAndActivate({locale: 'en', messages: {}})

test('bubbles of one run meet with small corners, on their author’s side alone', () => {
  const corners = (onPhysicalRight: boolean, joinsAbove: boolean, joinsBelow: boolean) => {
    const c = bubbleCorners({onPhysicalRight, joinsAbove, joinsBelow})
    return [
      c.borderTopLeftRadius,
      c.borderTopRightRadius,
      c.borderBottomRightRadius,
      c.borderBottomLeftRadius,
    ]
  }
  expect(corners(true, true, true)).toEqual([18, 6, 6, 18])
  expect(corners(true, true, false)).toEqual([18, 6, 18, 18])
  expect(corners(false, false, true)).toEqual([18, 18, 18, 6])
})

test('a message follows the finger one way and no further than 72', () => {
  expect([-40, 60, 100].map(x => pullOf(x, 1))).toEqual([0, 60, 72])
  expect([-40, 60].map(x => pullOf(x, -1))).toEqual([40, 0])
})

test('each way out past the threshold is felt, and only a release beyond it answers', () => {
  let passed = false
  const felt: string[] = []
  for (const pull of [30, 56, 60, 40, 60]) {
    const crossed = crossing(pull, passed)
    if (crossed) {
      felt.push(crossed)
      passed = crossed === 'out'
    }
  }
  expect(felt).toEqual(['out', 'back', 'out'])
  expect(passed).toBe(true)
})

const members = [
  {did: 'a', handle: 'amina.test', displayName: 'Amina'},
  {did: 'o', handle: 'omar.test'},
  {did: 'd', handle: 'missing.invalid'},
]
const event = (data: unknown, text = '') => ({text, embed: {type: 'system', data}})

test.each([
  [event({action: 'name_changed', actorDid: 'a', newName: 'Kiln'}), 'Amina named the group Kiln'],
  [
    event('{"action":"members_added","actorDid":"a","addedDids":["o","x"]}'),
    'Amina added omar.test, Somebody',
  ],
  [event({action: 'group_created', actorDid: 'd'}), 'Deleted account made the group'],
  [event({action: 'members_added', actorDid: 'a'}), 'Amina added somebody'],
  [event({action: 'member_removed', actorDid: 'x', targetDid: 'o'}), 'Somebody removed omar.test'],
  [
    event({action: 'role_changed', actorDid: 'a', targetDid: 'o', newRole: 'admin'}),
    'Amina made omar.test an admin',
  ],
  [event('{broken', 'Something happened'), 'Something happened'],
  [event(undefined), 'The group has changed'],
  [event({action: 'members_added', actorDid: 'a', addedDids: 7}), 'Amina added somebody'],
  [event({action: ['name_changed']}), 'The group has changed'],
])('an event is told in words: %j', (message, expected) => {
  expect(systemText(i18n, message, members)).toBe(expected)
})

test('several who were added stand apart as their language has it', () => {
  const added = event({action: 'members_added', actorDid: 'a', addedDids: ['o', 'a']})
  const arabic = {_: i18n._.bind(i18n), locale: 'ar'}
  expect(systemText(arabic, added, members)).toContain('omar.test، Amina')
})
