/*
 * Runs the small stores that carry a post, a picture's shape, an opening picture or a landing view
 * from one screen to the next. They live in module variables and nothing clears them between
 * tests, so each test uses its own keys or takes out what it put in. The clock is faked
 * throughout, because landings and flights fall back on timers that the tests move on by hand.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {post} from '@/lib/feeds/api/tuner/fixtures'
import {knownAspect, rememberAspect} from '@/lib/media/aspects'
import {awaitLanding, offerLanding, withdrawLanding} from './landings'
import {afterFlightLands, callOffFlight, flightLanded, threadPhotoRect} from './photo-flight'
import {setPhotoOpen, takePhotoOpen} from './photo-open'
import {getThreadHandoff, setThreadHandoff} from './thread-handoff'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

test('the last eight posts are handed over; one that is set again counts as new', () => {
  const posts = Array.from({length: 9}, (_, i) => post('amina', i))
  // Setting posts[0] again moves it behind 1 to 7, so when the ninth post comes in, posts[1] is
  // the oldest and drops out.
  for (const one of [...posts.slice(0, 8), posts[0], posts[8]]) setThreadHandoff(one)
  const known = posts.filter(({uri}) => getThreadHandoff(uri)).map(({uri}) => uri.slice(-1))
  expect(known.join('')).toBe('02345678')
  expect(getThreadHandoff('at://amina.test/app.zudi.feed.post/5')).toBe(posts[5])
  // The handle, the collection and the authority are wrong in turn. An address with a DID counts
  // only as an exact match and is never compared by handle.
  for (const uri of [
    'at://omar.test/app.zudi.feed.post/5',
    'at://amina.test/app.zudi.feed.like/5',
    'at://did:web:other.test/app.zudi.feed.post/5',
  ]) {
    expect(getThreadHandoff(uri)).toBeUndefined()
  }
  resetAccountData()
  expect(getThreadHandoff(posts[5].uri)).toBeUndefined()
})

test('the first shape of a picture is kept, whatever its query', () => {
  // A width of 0 gives no usable shape and must not take the place of the first real one, 20 / 10
  // = 2.
  rememberAspect('https://a/pic?size=1', 0, 10)
  expect(knownAspect('https://a/pic')).toBeUndefined()
  rememberAspect('https://a/pic?size=1', 20, 10)
  rememberAspect('https://a/pic?size=2', 50, 10)
  expect(knownAspect('https://a/pic?size=3')).toBe(2)
  for (let i = 0; i < 400; i++) rememberAspect(`https://a/${i}`, 1, 1)
  expect(knownAspect('https://a/pic')).toBeUndefined()
  expect(knownAspect('https://a/0')).toBe(1)
})

test('a picture that opens a page waits for that page alone', () => {
  const from = {x: 0, y: 0, width: 1, height: 1}
  const record = {
    postUri: 'at://did:web:a.test/app.zudi.feed.post/3k',
    thumbUri: 't',
    from,
    aspect: 1,
  }
  setPhotoOpen(record)
  // A key must match the whole last segment: "k" is only the tail of "3k", and an empty segment
  // would otherwise fit anything. A miss leaves the record in place for line's end.
  for (const key of ['k', '', 'at://did:web:a.test/app.zudi.feed.post/']) {
    expect(takePhotoOpen(key)).toBeNull()
  }
  expect(takePhotoOpen('3k')).toBe(record)
  expect(takePhotoOpen('3k')).toBeNull()
})

test('what waits for a landing runs once, at the landing or soon after', () => {
  const first = vi.fn()
  const second = vi.fn()
  afterFlightLands(first)
  // The second callback takes the only place in the store, so a landing runs that one; the first
  // is left to its own timer of 580 ms.
  afterFlightLands(second)
  flightLanded()
  flightLanded()
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([0, 1])
  vi.advanceTimersByTime(580)
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([1, 1])
  // An aspect of 0.1 is raised to 0.25, so the height is 100 / 0.25 = 400 and not 1000.
  const rect = threadPhotoRect({topInset: 10, headRow: 20, width: 100, aspect: 0.1})
  expect(rect).toEqual({x: 0, y: 30, width: 100, height: 400})
})

test('a flight finds the landing that is offered, now or in time', async () => {
  const ref = {current: null}
  const other = {current: null}
  const waiting = awaitLanding('a', 100)
  offerLanding({postUri: 'b', ref: other})
  offerLanding({postUri: 'a', ref})
  expect(await waiting).toBe(ref)
  expect(await awaitLanding('a', 100)).toBe(ref)
  // With the offer gone, only the timeout can settle the next wait.
  withdrawLanding('a')
  const late = awaitLanding('a', 100)
  vi.advanceTimersByTime(100)
  expect(await late).toBeNull()
})

test('a flight that is called off opens nothing, neither as it lands nor later', () => {
  const open = vi.fn()
  afterFlightLands(open)
  callOffFlight()
  flightLanded()
  vi.runAllTimers()
  expect(open).not.toHaveBeenCalled()
})
