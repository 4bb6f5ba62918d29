/*
 * Tests which hearts rise and which are sent, on a fake clock that is set to 0 before each test.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {createHeartCounter, createHearts} from './hearts'

vi.useFakeTimers()
beforeEach(() => vi.setSystemTime(0))

const room = (send = () => Promise.resolve<unknown>(undefined)) => {
  const hearts = createHearts()
  const sent = vi.fn(send)
  const {hear, tap} = createHeartCounter(hearts, sent)
  return {
    hear,
    sent,
    tap: () => tap('stream'),
    shown: () => hearts.rising.get().map(({emoji}) => emoji ?? '♥'),
  }
}

test('one’s own heart rises once, and the next of somebody else rises, too', () => {
  const {tap, hear, shown} = room()
  tap()
  hear('❤️')
  // The heard heart was taken for the echo of the tap and used up its skip.
  expect(shown()).toEqual(['♥'])
  hear('🔥')
  hear(7)
  expect(shown()).toEqual(['♥', '🔥', '♥'])
})

test('in a full room hearts that rise are not thrown out by the next', () => {
  const {hear, tap, shown} = room()
  hear('🔥')
  for (let count = 0; count < 40; count++) hear('❤️')
  // The first heart and 23 of the 40 fill the 24 places; the other 17 are dropped. One's own tap
  // still gets in and pushes out the oldest.
  expect([shown().length, shown()[0]]).toEqual([24, '🔥'])
  tap()
  expect([shown().length, shown()[0]]).toEqual([24, '♥'])
})

test('a heart that was refused takes no one else’s place', async () => {
  const {tap, hear, shown} = room(() => Promise.reject(new Error('No')))
  tap()
  // Lets the rejection arrive, which takes back the skip; otherwise the next heart would be
  // swallowed.
  await vi.advanceTimersByTimeAsync(0)
  hear('❤️')
  expect(shown()).toHaveLength(2)
})

test('all taps rise, five a second are sent, and never more than 24 are drawn', () => {
  const {tap, sent, shown} = room()
  for (let count = 0; count < 40; count++) tap()
  expect(sent).toHaveBeenCalledTimes(5)
  expect(shown()).toHaveLength(24)
  vi.setSystemTime(1001)
  tap()
  expect(sent).toHaveBeenCalledTimes(6)
})
