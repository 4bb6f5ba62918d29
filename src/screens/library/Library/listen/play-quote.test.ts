import {renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {LibraryQuote} from '@/lib/library/api/types'
import {usePlayQuote} from './usePlayQuote'

/**
 * vi.mock is lifted above the imports, so the object that its factory uses has to be hoisted too.
 */
const player = vi.hoisted(() => ({
  track: undefined as {id: string; title?: string} | undefined,
  play: vi.fn(),
  seekToSeconds: vi.fn(),
  expand: vi.fn(),
}))
vi.mock('@/state/player/AudioPlayerProvider', () => ({
  useAudioPlayerStore: () => ({get: () => player}),
}))

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  // Playing puts the track into the store, because the delayed seek goes ahead just when that
  // track is still there.
  player.play.mockImplementation(track => {
    player.track = track
  })
})
afterEach(() => vi.useRealTimers())

const QUOTE: LibraryQuote = {
  text_en: 'The sky is not a picture that hangs there for us.',
  document_slug: 'sky',
  document_title: '',
  author_name: 'Ben',
  author_slug: '',
  audio_url: 'https://a.test/sky',
  audio_start_sec: 42.5,
}
/**
 * A press changes single fields of the sample quote and leaves the others as they are.
 */
const press = (part: Partial<LibraryQuote> = {}) =>
  renderHook(usePlayQuote).result.current({...QUOTE, ...part})

test('a quote is heard from its own moment', () => {
  press()
  // The sample has no document title, so the first 40 characters of the words take its place and
  // end in the middle of "there".
  expect(player.play).toHaveBeenCalledWith({
    id: 'sky',
    documentSlug: 'sky',
    url: 'https://a.test/sky',
    author: 'Ben',
    title: 'The sky is not a picture that hangs ther',
    authorSlug: undefined,
  })
  expect(player.expand).toHaveBeenCalled()
  // The seek is due at 600 milliseconds: nothing may happen at 599, and one more brings it.
  vi.advanceTimersByTime(599)
  expect(player.seekToSeconds).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(player.seekToSeconds).toHaveBeenCalledWith(42.5)
})

// Two reasons not to seek: another track has taken over before the timer fires, and a quote that
// starts at 0 sets no timer.
test('whatever plays by then is left where it is', () => {
  press()
  player.track = {id: 'another'}
  vi.advanceTimersByTime(1000)
  press({audio_start_sec: 0})
  vi.advanceTimersByTime(1000)
  expect(player.seekToSeconds).not.toHaveBeenCalled()
})

test('without a voice there is nothing to play', () => {
  press({audio_url: null})
  press({document_slug: ''})
  expect(player.play).not.toHaveBeenCalled()
})
