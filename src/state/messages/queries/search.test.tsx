import {act, renderHook} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {useMirvakConvoMapping} = await import('@/state/messages/own/conversations')
const {
  useFlattenedGlobalResults,
  useFlattenedSearchResults,
  useGlobalMessageSearch,
  useMessageSearch,
  useQuickSearch,
  useSearchState,
} = await import('./search')

const {amina, salma} = sandbox.accounts

afterEach(() => {
  sandbox.faults.clear()
  vi.useRealTimers()
  closeApp()
})
afterAll(() => sandbox.close())

const openSearch = (query: string) =>
  openApp(amina, () => {
    useBackend()
    const {mirvakConversations} = useMirvakConvoMapping()
    const withSalma = mirvakConversations.find(
      ({type, members}) => type !== 'group' && members.some(({did}) => did === salma.did),
    )
    const id = withSalma?.id ?? ''
    const one = useMessageSearch(id, query, !!id, 2)
    const all = useGlobalMessageSearch(query, true, 2)
    return {
      id,
      one,
      all,
      quick: useQuickSearch(id, query, id ? 1 : 0),
      found: useFlattenedSearchResults(one.data?.pages),
      foundAnywhere: useFlattenedGlobalResults(all.data?.pages),
    }
  })

test('a search gives page after page, within a conversation and over all', async () => {
  const app = await openSearch('th')
  await app.find(({found, foundAnywhere}) => found.length && foundAnywhere.messages.length)
  const {conversations} = app.now.foundAnywhere
  await act(() => Promise.all([app.now.one.fetchNextPage(), app.now.all.fetchNextPage()]))
  await app.find(({found, foundAnywhere: {messages}}) => found.length + messages.length === 8)
  const {id, found, foundAnywhere} = app.now
  expect(new Set(found.map(one => one.id)).size).toBe(4)
  expect(found.every(({conversationId}) => conversationId === id)).toBe(true)
  expect(foundAnywhere.conversations).toEqual(conversations)
  expect((await app.find(({quick}) => quick.data))[0].id).toBe(found[0].id)
})

test('one letter is no search; two blanks are', async () => {
  const short = await openSearch('t')
  await short.find(({id}) => id)
  expect([short.now.one, short.now.all, short.now.quick].map(one => one.fetchStatus)).toEqual([
    'idle',
    'idle',
    'idle',
  ])
  closeApp()
  const blank = await openSearch('  ')
  await blank.find(({all}) => all.isSuccess)
})

test('a refusal is an error with the words of the service', async () => {
  const refuse = (error?: object) =>
    sandbox.faults.next('/api/v1/chat/messages/search/all', {
      status: 200,
      body: {success: false, error},
      times: 9,
    })
  refuse({message: 'Not today'})
  const app = await openSearch('tea')
  expect((await app.find(({all}) => all.error)).message).toBe('Not today')
  sandbox.faults.clear()
  refuse()
  await act(() => app.now.all.refetch())
  await app.find(({all}) => all.error?.message === 'Search failed')
})

test('what is typed is searched for once it has settled, unless it was cleared', () => {
  vi.useFakeTimers()
  const {result} = renderHook(() => useSearchState())
  const heard = new Set<string>()
  const wait = (ms: number) => {
    act(() => vi.advanceTimersByTime(ms))
    heard.add(result.current.debouncedQuery)
  }
  for (const text of ['a', 'ab', 'abc']) {
    act(() => result.current.setQuery(text))
    wait(200)
  }
  expect(result.current).toMatchObject({query: 'abc', isSearching: true})
  wait(100)
  expect(result.current).toMatchObject({debouncedQuery: 'abc', isSearching: false})
  act(() => result.current.setQuery('abcd'))
  act(() => result.current.clearSearch())
  wait(1000)
  expect([...heard]).toEqual(['', 'abc'])

  // A letter that comes as the last word settles is not on the glass yet.
  act(() => result.current.setQuery('b'))
  act(() => {
    vi.advanceTimersByTime(299)
    result.current.setQuery('bo')
    vi.advanceTimersByTime(1)
  })
  expect(result.current.query).toBe('bo')
})
