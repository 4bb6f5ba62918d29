/*
 * Checks the rectangles and the calls that story flights make, with a spy on flyPhoto and fake
 * timers. The tests share the module state behind ./flight: the last one expects the start
 * rectangle and the 4:3 shape that the one before it left behind, so their order counts.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {rememberAspect} from '@/lib/media/aspects'
import * as flights from '@/state/posts/handoffs/photo-flight'
import {
  closeStoryWithFlight,
  openStoryWithFlight,
  registerStoryFace,
  storyPictureRect,
} from './flight'

const screen = {width: 400, height: 800}
const view = (width: number) => {
  // The width serves as height too, so view(80) is a square at 10, 20 and view(0) a face with
  // nothing to show.
  const measureInWindow = (tell: (...rect: number[]) => void) => tell(10, 20, width, width)
  return {current: {measureInWindow}} as unknown as flights.ViewHandle
}
const fly = vi.spyOn(flights, 'flyPhoto')

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  fly.mockClear()
})

test('a picture lies in the viewer whole', () => {
  // At 4:3 the screen's width limits: 400 / (4 / 3) = 300 high, and (800 - 300) / 2 = 250 from the
  // top. At 0.25 the height limits: 800 * 0.25 = 200 wide, and 100 from the left.
  expect(storyPictureRect(screen, 4 / 3)).toEqual({x: 0, y: 250, width: 400, height: 300})
  expect(storyPictureRect(screen, 0.25)).toEqual({x: 100, y: 0, width: 200, height: 800})
  expect(storyPictureRect(screen, undefined)).toEqual({x: 0, y: 0, ...screen})
})

test('a face grows into its picture’s place, and the viewer opens once', () => {
  const go = vi.fn()
  const opening = {did: 'did:plc:a', picture: 'https://cdn/wide', screen, go}
  expect(openStoryWithFlight({...opening, node: {current: null}})).toBe(false)
  expect(openStoryWithFlight({...opening, node: view(80), picture: undefined})).toBe(false)

  // Nothing to be seen of the face: the viewer opens at once.
  expect(openStoryWithFlight({...opening, node: view(0)})).toBe(true)
  expect([fly.mock.calls.length, go.mock.calls.length]).toEqual([0, 1])

  rememberAspect('https://cdn/wide', 4, 3)
  openStoryWithFlight({...opening, node: view(80)})
  expect(fly).toHaveBeenCalledWith(
    expect.objectContaining({
      from: {x: 10, y: 20, width: 80, height: 80},
      to: {x: 0, y: 250, width: 400, height: 300},
      radius: {from: 40, to: 0},
    }),
  )
  // Still the one call from the face without width: the second waits for the landing.
  expect(go).toHaveBeenCalledTimes(1)
  flights.flightLanded()
  vi.advanceTimersByTime(1000)
  expect(go).toHaveBeenCalledTimes(2)
})

test('a picture lands on its author’s face of today, else where the flight began', () => {
  const old = view(80)
  const young = view(80)
  const forget = registerStoryFace('did:plc:a', old)
  registerStoryFace('did:plc:a', young)
  forget()
  closeStoryWithFlight({did: 'did:plc:a', picture: 'https://cdn/wide', screen})
  closeStoryWithFlight({did: 'did:plc:b', picture: undefined, screen})
  const [[first], [second]] = fly.mock.calls
  expect(first).toMatchObject({toRef: young, from: {y: 250}})
  expect(second).toMatchObject({thumbUri: '', to: {x: 10, y: 20, width: 80}})
  expect(second!.toRef).toBeUndefined()
})
