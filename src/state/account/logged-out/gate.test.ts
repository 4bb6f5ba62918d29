import {expect, test} from 'vitest'
import {dropHeldRoute, gateFor, guestReturn, HOLD_FRESH_MS, holdRoute, takeHeldRoute} from './gate'

const yes = true
const no = false
test.each([
  // hasSession, requireAuth, allowGuest, isNative
  [yes, yes, no, yes, 'open'],
  [no, yes, yes, yes, 'sign-in'],
  [no, no, no, yes, 'sign-in'],
  [no, no, yes, yes, 'open'],
  [no, no, no, no, 'open'],
  [no, yes, no, no, 'sign-in'],
])('session %s, requireAuth %s, allowGuest %s, phone %s: %s', (...row) => {
  const [hasSession, requireAuth, allowGuest, isNative, expected] = row
  expect(gateFor({hasSession, requireAuth, allowGuest, isNative})).toBe(expected)
})

test('the last screen that was held comes back once, within ten minutes', () => {
  holdRoute('Orders', undefined, 1000)
  holdRoute('ShopHome', {projectId: 'a'}, 2000)
  expect(takeHeldRoute(2000 + HOLD_FRESH_MS)?.name).toBe('ShopHome')
  expect(takeHeldRoute(2000)).toBeUndefined()

  holdRoute('ShopHome', undefined, 2000)
  expect(takeHeldRoute(2001 + HOLD_FRESH_MS)).toBeUndefined()
  expect(takeHeldRoute(2000)).toBeUndefined()

  holdRoute('ShopHome')
  dropHeldRoute()
  expect(takeHeldRoute()).toBeUndefined()
})

test('a guest goes back to the nearest screen that is open', () => {
  const routes = ['a', 'b', 'c'].map(key => ({key}))
  const back = (count: number, ...open: string[]) =>
    guestReturn(routes, count, key => open.includes(key))
  expect([back(2, 'a'), back(9, 'a', 'c'), back(0, 'a'), back(3)]).toEqual([
    0,
    2,
    undefined,
    undefined,
  ])
})
