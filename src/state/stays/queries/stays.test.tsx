import {afterAll, afterEach, expect, test} from 'vitest'
import {dateFromKey, localDateKey, shiftKey} from '@/lib/days'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {QK} = await import('@/state/bookings/queries/services/keys')
const {prefetchStaySearch, staySearchOptions, useStaySearch} = await import('./search')
const {useStayCityPoint, useStaySpots} = await import('./around')
const {useStayReviews} = await import('./reviews')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

const today = localDateKey(new Date())
const inDays = (days: number) => dateFromKey(shiftKey(today, days))

test('a search asks for what is known, and for nothing while too little is', () => {
  const keyOf = (search: object) => {
    const {enabled, dated, queryKey} = staySearchOptions({where: '', guests: 2, ...search})
    return [enabled, dated, ...queryKey.slice(2)]
  }
  const from = inDays(2)
  const to = inDays(4)
  const [first, leaving] = [2, 4].map(days => shiftKey(today, days))
  expect(keyOf({})).toEqual([false, false, '', '', '', 2, '__browse__'])
  expect(keyOf({from, to: from})[0]).toBe(false)
  expect(keyOf({from, to, guests: 99, q: ' sea '})).toEqual([
    true,
    true,
    '',
    first,
    leaving,
    50,
    'sea',
  ])
  expect(keyOf({from: to, to: from, where: 'Derb Zitoun, Marrakech', guests: 0.4})).toEqual([
    true,
    false,
    'Marrakech',
    '',
    '',
    1,
    '__browse__',
  ])
  expect(keyOf({where: 'Olive room', city: 'Fès', guests: Number.NaN})[2]).toBe('Fès')
})

test('guests find free beds, first as the search tells them and then with their terms', async () => {
  let search = {where: 'Marrakech', from: inDays(2), to: inDays(3), guests: 2}
  const app = await openApp(undefined, () => useStaySearch(search))
  const stays = await app.find(({stays}) => stays.every(one => one.termsKnown) && stays[0] && stays)
  expect(stays.map(({area}) => area)).toEqual(['Marrakech', 'Marrakech', 'Marrakech'])

  // The last ones stay on the screen while others are looked for, but not for no search at all.
  search = {...search, guests: 4}
  app.redraw()
  expect(app.now).toMatchObject({isRefreshing: true, isLoading: false})
  expect(app.now.stays).toHaveLength(3)
  await app.find(({stays}) => stays.length === 1)
  search = {...search, where: '', to: search.from}
  app.redraw()
  expect(app.now).toMatchObject({enabled: false, stays: [], isError: false})
})

test('what is fetched ahead is there when the page opens', async () => {
  const search = {where: 'Tanger', guests: 1}
  await prefetchStaySearch(queryClient, {...search, where: ''})
  expect(queryClient.getQueryCache().getAll()).toEqual([])
  await prefetchStaySearch(queryClient, search)
  expect(queryClient.getQueryData(QK.services.detail('book-room'))).toBeTruthy()
})

test('the map knows where a town lies, and places to sleep around it', async () => {
  const app = await openApp(undefined, () => {
    const {data} = useStayCityPoint('Marrakech')
    return {
      point: data,
      spots: useStaySpots(data).data,
      known: useStayCityPoint('', true, {lat: 1, lng: 2}),
    }
  })
  const spots = await app.find(now => now.spots)
  expect(app.now.known.data).toEqual({lat: 1, lng: 2, label: ''})
  expect(spots.length).toBeGreaterThan(1)
  expect(spots.map(({km}) => km)).toEqual(spots.map(({km}) => km!).toSorted((a, b) => a - b))
  expect(spots[0]).toMatchObject({name: 'Riad Zitoun', phone: expect.any(String)})
  expect(spots.every(({km}) => km! <= 10)).toBe(true)
})

test('voices are the reviews that have words; all of them count', async () => {
  const app = await openApp(undefined, () => useStayReviews('olive-room'))
  const {voices, count} = await app.find(now => now.count > 0 && now)
  expect([voices.length, count]).toEqual([2, 2])
  expect(voices.map(({text}) => text)).toContain('The cat was fed more than once.')
})
