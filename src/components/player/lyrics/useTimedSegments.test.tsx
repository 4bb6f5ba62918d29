/*
 * Checks that the sentences of a text are gone as soon as the text is, with the stage and the
 * voice mocked as ready.
 */
import {renderHook, waitFor} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {useTimedSegments} from './useTimedSegments'

vi.mock('@/components/island/StageHead', () => ({useStageReady: () => true}))
vi.mock('@/state/player/AudioPlayerProvider', () => ({
  // The length has to be above 0: without one the hook parses nothing and the wait below would
  // time out.
  useAudioPosition: (read: (time: object) => unknown) => read({durationMs: 60_000}),
}))

test('a voice without words has none to wait for, also after one with words', async () => {
  const {result, rerender} = renderHook(({text}) => useTimedSegments(text), {
    initialProps: {text: 'One sentence. And another.' as string | undefined},
  })
  await waitFor(() => expect(result.current.segments.length).toBeGreaterThan(0))
  rerender({text: undefined})
  expect([result.current.isReady, result.current.segments]).toEqual([true, []])
})
