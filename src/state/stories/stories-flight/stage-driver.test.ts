/*
 * Runs the stage driver without a page: the stage is set by hand, and what the driver did is read
 * from the shared collapse value.
 */
import {act, cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {setStage} from '@/state/shell/spine/stage'
import {storiesCollapsed} from './flight'
import {useStageDriver} from './stage-driver'

afterEach(() => {
  cleanup()
  setStage({results: null})
})

/**
 * Both ways are animated over 300 ms, so the value is polled until it lands.
 */
const becomes = (at: number) => vi.waitFor(() => expect(storiesCollapsed.get()).toBe(at))

test('the stories come back when the results close, and when Home is left with them open', async () => {
  const {unmount} = renderHook(useStageDriver)
  act(() => setStage({results: {query: 'bread'}}))
  await becomes(1)
  act(() => setStage({results: null}))
  await becomes(0)
  act(() => setStage({results: {query: 'bread'}}))
  await becomes(1)
  unmount()
  await becomes(0)
})
