/*
 * Mounts a flight on fake timers and reads the opacity of its ground to learn when it covers the
 * row: soon after the picture reports that it is displayed, after 100 ms at the latest where it
 * never reports, and at once where there is no picture.
 */
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {PhotoFlight} from '@/state/posts/handoffs/photo-flight'
import {Flight} from './Flight'

// The browser's load event stands for onDisplay here, so the test itself decides when the picture
// counts as seen.
vi.mock('expo-image', () => ({
  Image: ({onDisplay}: {onDisplay: () => void}) => <img alt="" onLoad={onDisplay} />,
}))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  // Unmounting comes first, while the clock that the effects started on is still there.
  cleanup()
  vi.useRealTimers()
})

const place = {x: 60, y: 200, width: 300, height: 300}
const flight: PhotoFlight = {
  postUri: 'at://did:plc:a/app.zudi.feed.post/1',
  thumbUri: 'http://localhost/bread.jpg',
  from: place,
  to: {...place, x: 0, y: 56},
  opening: true,
}
const isGroundThere = () => getComputedStyle(screen.getByTestId('flightGround')).opacity !== '0'

test('the row shows its picture until the one that flies can be seen, but waits no longer than that', () => {
  const {container, unmount} = render(<Flight flight={flight} />)
  expect(isGroundThere()).toBe(false)
  fireEvent.load(container.querySelector('img')!)
  act(() => void vi.advanceTimersByTime(20))
  expect(isGroundThere()).toBe(true)
  unmount()

  render(<Flight flight={flight} />)
  act(() => void vi.advanceTimersByTime(100))
  expect(isGroundThere()).toBe(true)
  cleanup()

  render(<Flight flight={{...flight, thumbUri: ''}} />)
  expect(isGroundThere()).toBe(true)
})
