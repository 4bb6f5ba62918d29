/*
 * Checks the fallbacks for unknown statuses and badges, and the rules by which a draft is read.
 */
import {expect, test} from 'vitest'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {STATUS_FILL} from '@/components/theme'
import {getBadgeIcon, getStatusDisplay} from './look'
import {readRequest} from './request-draft'

test('a status that is new there is its own name, and an unknown badge a check mark', () => {
  const {label, color} = getStatusDisplay('pending', STATUS_FILL)
  expect([label, color]).toEqual(['pending_review', STATUS_FILL.warning])
  expect(getStatusDisplay('on_hold', STATUS_FILL)).toMatchObject({
    label: 'on_hold',
    color: '#999',
    bg: '#00000010',
  })
  // 'toString' stands for the names that objects inherit; a plain lookup would find a function
  // there.
  for (const type of ['verified', 'captain', 'toString'])
    expect(getBadgeIcon(type, 'md', 'red').type).toBe(Check)
})

test('a request needs a badge, a category and a reason; its link is a web page, or none', () => {
  const whole = {badge_type: 'creator', category: 'Music', text: ' Songs ', link: ''}
  // Each case changes a valid request, so the first one, without changes, has no problems. The 500
  // emoji pass because each is one grapheme, though made of several code points, while 501 letters
  // are one too many.
  const cases: [changes: Partial<typeof whole>, problems: object][] = [
    [{}, {}],
    [
      {badge_type: '', text: ' '},
      {badge_type: 'missing', text: 'missing'},
    ],
    [{category: ''}, {category: 'missing'}],
    [{text: '👩‍🍳'.repeat(500)}, {}],
    [{text: 'a'.repeat(501)}, {text: 'too-long'}],
    [{link: 'my page'}, {link: 'no-link'}],
    [{link: 'javascript:alert(1)'}, {link: 'no-link'}],
  ]
  for (const [at, [changes, problems]] of cases.entries())
    expect(readRequest({...whole, ...changes}).problems, `case ${at}`).toEqual(problems)
  const {request} = readRequest({...whole, link: 'songs.example.com/me'})
  expect(request).toMatchObject({text: 'Songs', link: 'https://songs.example.com/me'})
})
