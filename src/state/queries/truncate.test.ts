/*
 * Tests that loadNewest gives up a late reload without losing the shown page, and leaves a newer
 * caller's reload alone.
 */
import {QueryClient, QueryObserver} from '@tanstack/react-query'
import {expect, test} from 'vitest'
import {loadNewest} from './truncate'

test('what is loaded too late leaves what was there, and is not loaded by itself later', async () => {
  const queryClient = new QueryClient()
  let answers = 0
  const queryFn = async () => {
    answers += 1
    // Later answers take 400 ms, long enough for the check that loadNewest makes every 100 ms to
    // strike.
    if (answers > 1) await new Promise(answer => setTimeout(answer, 400))
    return {pages: [answers], pageParams: [undefined]}
  }
  const options = {queryKey: ['feed'], queryFn, staleTime: Number.POSITIVE_INFINITY}
  const watch = () => new QueryObserver(queryClient, options).subscribe(() => {})
  const stop = watch()
  await expect.poll(() => queryClient.getQueryData(['feed'])).toMatchObject({pages: [1]})

  expect(await loadNewest(queryClient, ['feed'], () => true)).toBe(false)
  stop()
  // A new observer would refetch data that is still marked as invalidated.
  watch()
  expect(queryClient.getQueryState(['feed'])).toMatchObject({
    data: {pages: [1]},
    fetchStatus: 'idle',
  })

  // Who pulls the feed down meanwhile gets what they asked for.
  const opened = loadNewest(queryClient, ['feed'], () => answers > 3)
  // Load 4 takes the place of load 3. That makes answers > 3 true, but the first caller is no
  // longer the last one for this key and so cancels nothing.
  expect(await loadNewest(queryClient, ['feed'])).toBe(true)
  expect(await opened).toBe(true)
  expect(queryClient.getQueryData(['feed'])).toMatchObject({pages: [4]})
})
