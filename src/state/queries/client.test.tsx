import {useMutation, useQuery} from '@tanstack/react-query'
import {act} from '@testing-library/react'
import {useState} from 'react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {preview} = await import('@/platform/preview')
const {useAgent} = await import('@/state/session')
const {queryClient} = await import('./client')
const {openApp, closeApp, signIn} = await import('./testing')

const {amina, youssef} = sandbox.accounts

beforeEach(() => preview.appState.set('active'))
afterEach(closeApp)
afterAll(() => sandbox.close())

test('only what is under the persisted root is there after a restart', async () => {
  queryClient.setQueryData(['PERSISTED', 'adult', amina.did], true)
  queryClient.setQueryData(['feed'], ['post'])
  preview.appState.set('background')
  vi.resetModules()
  const {queryClient: next} = await import('./client')
  expect(next).not.toBe(queryClient)
  expect(next.getQueryData(['PERSISTED', 'adult', amina.did])).toBe(true)
  expect(next.getQueryData(['feed'])).toBeUndefined()
})

test('what can not be taken up at the next start is dropped', async () => {
  const {Storage} = await import('@/storage')
  const kept = new Storage({id: 'mirvak_query_cache'})
  const query = (name: string, state: object = {data: 1, dataUpdatedAt: 1, status: 'success'}) => ({
    queryKey: ['PERSISTED', name],
    queryHash: `["PERSISTED","${name}"]`,
    state,
  })
  for (const [state, expected] of [
    [7, undefined],
    [{queries: [query('a')]}, undefined],
    [{version: 1, queries: {}}, undefined],
    [{version: 1, queries: [null, {}, query('b', {}), query('a')]}, 1],
  ]) {
    kept.set(['state'], state)
    vi.resetModules()
    const {queryClient: next} = await import('./client')
    expect(next.getQueryData(['PERSISTED', 'a'])).toBe(expected)
    expect(next.getQueryCache().getAll().length).toBe(expected ?? 0)
  }
})

test('an answer that comes for the account before is never shown to the next', async () => {
  let answer = (_: string) => {}
  const app = await openApp(amina, () => {
    const {did} = useAgent()
    const query = useQuery({
      queryKey: ['own notes'],
      queryFn: () =>
        did === amina.did
          ? new Promise<string>(resolve => {
              answer = resolve
            })
          : Promise.resolve(did),
    })
    return query.data
  })
  queryClient.setQueryData(['off screen'], ['post'])
  queryClient.setQueryData(['PERSISTED', 'adult', amina.did], true)
  const seen: unknown[] = []
  const stop = queryClient.getQueryCache().subscribe(({query}) => seen.push(query.state.data))
  await signIn(youssef)
  answer('of amina')
  await app.find(data => data === youssef.did)
  stop()
  expect(seen).not.toContain('of amina')
  expect(queryClient.getQueryData(['off screen'])).toBeUndefined()
  expect(queryClient.getQueryData(['PERSISTED', 'adult', amina.did])).toBe(true)
})

test('what ends once its account has left writes nothing for the next', async () => {
  const app = await openApp(amina, () => {
    const write = (what: string) => {
      queryClient.setQueryData(['payout method'], what)
      queryClient.setQueryData(['PERSISTED', 'adult', amina.did], what)
    }
    return useMutation({
      mutationFn: (answer: Promise<string>) => answer,
      onSuccess: write,
      onError: () => write('as before'),
    })
  })
  const shown = () =>
    [['payout method'], ['PERSISTED', 'adult', amina.did]].map(key => queryClient.getQueryData(key))
  const saved = Promise.withResolvers<string>()
  const refused = Promise.withResolvers<string>()
  const done = app.now.mutateAsync(saved.promise)
  const failed = app.now.mutateAsync(refused.promise)
  await signIn(youssef)
  saved.resolve('of amina')
  await done
  expect(shown()).toEqual([undefined, 'of amina'])
  refused.reject(new Error('Refused'))
  await expect(failed).rejects.toThrow()
  expect(shown()).toEqual([undefined, 'as before'])
  await act(() => app.now.mutateAsync(Promise.resolve('of youssef')))
  expect(shown()).toEqual(['of youssef', 'of youssef'])
})

test('what a list told of a record goes with the account whose list it was', async () => {
  const app = await openApp(amina, () => {
    const {did} = useAgent()
    return useQuery({
      queryKey: ['order'],
      queryFn: () =>
        did === amina.did ? Promise.resolve('of amina, in full') : Promise.reject(new Error('403')),
      enabled: !!did,
      initialData: () => queryClient.getQueryData<string>(['orders', did]),
      initialDataUpdatedAt: 0,
    })
  })
  await app.find(({data}) => data === 'of amina, in full')
  // Its page is opened anew, from a list now.
  queryClient.removeQueries({queryKey: ['order']})
  queryClient.setQueryData(['orders', amina.did], 'of amina')
  app.redraw()
  await app.find(({data}) => data === 'of amina, in full')
  await signIn(youssef)
  await app.find(({isError, data}) => isError && data === undefined)
})

test('an answer stays the same object until what is read of it changes', async () => {
  const drawn: unknown[] = []
  const app = await openApp(amina, () => {
    const [count, setCount] = useState(0)
    const query = useQuery({queryKey: ['steady'], queryFn: async () => 'first', staleTime: 60_000})
    drawn.push(query)
    return {text: query.data, count, drawAgain: () => setCount(count + 1)}
  })
  await app.find(({text}) => text === 'first')
  const answer = drawn.at(-1)
  act(() => app.now.drawAgain())
  expect([app.now.count, drawn.at(-1) === answer]).toEqual([1, true])
  const {length} = drawn
  await act(() => queryClient.refetchQueries({queryKey: ['steady']}))
  expect(drawn.length).toBe(length)
  act(() => void queryClient.setQueryData(['steady'], 'second'))
  await app.find(({text}) => text === 'second')
  expect(drawn.at(-1)).not.toBe(answer)
})
