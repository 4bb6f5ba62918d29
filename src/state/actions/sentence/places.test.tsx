import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {act, cleanup, renderHook} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {ActionPlace, ActionSlots, SentenceAction} from '@/lib/actions/action'
import {preview} from '@/platform/preview'
import {getAction, replaceAction, useAction} from '@/state/home/explore/action'
import {toasts} from '@/state/shell/toasts'
import {isOnlySaid} from './handed'
import {useLastKnownPoint} from './last-point'
import {useSaidPlaces} from './said'
import {useStart} from './start'

const {saved} = vi.hoisted(() => ({saved: vi.fn()}))
vi.mock('@/lib/places/api/saved-places', async original => ({
  ...(await original<object>()),
  readSavedPlaces: async () => saved(),
}))
vi.mock('@/state/places/saved', async original => ({
  ...(await original<object>()),
  useSavedPlaces: (isWanted = true) => (isWanted ? saved() : []),
}))
vi.mock('@/state/session', async original => ({
  ...(await original<object>()),
  useSession: () => ({currentAccount: {did: 'did:plc:amina'}}),
}))
const find = vi.hoisted(() => vi.fn())
vi.mock('@/lib/places/geocode', () => ({findPlaces: find, cityAt: async () => undefined}))

const HOME = {id: '1', kind: 'home', label: 'Rue 12, Rabat', city: 'Rabat', lat: 34, lng: -6}
const CAFE = {id: '9', name: 'Home Café', label: 'Home Café', sub: '', area: false, lat: 1, lng: 1}
const sure = (value: ActionPlace) => ({value, weak: false})

const wrapper = ({children}: {children: ReactNode}) => (
  <I18nProvider i18n={i18n}>
    <QueryClientProvider client={new QueryClient({defaultOptions: {queries: {retryDelay: 0}}})}>
      {children}
    </QueryClientProvider>
  </I18nProvider>
)

beforeEach(() => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  resetAccountData()
  saved.mockReturnValue([HOME])
  find.mockReset().mockResolvedValue([CAFE])
  preview.place = undefined
})
afterEach(cleanup)

const ride = (slots: ActionSlots) => begin('ride', slots)
async function begin(key: 'ride' | 'stay' | 'eat', slots: ActionSlots) {
  const action: SentenceAction = {key, slots, editing: null, inTab: false}
  replaceAction(action)
  const view = renderHook(
    () => {
      const now = useAction()
      useStart(now)
      useSaidPlaces(now)
      return useLastKnownPoint()
    },
    {wrapper},
  )
  await vi.waitFor(() => expect(view.result.current).toBeDefined())
  await act(() => new Promise(resolve => setTimeout(resolve, 20)))
  return view
}
const places = () => {
  const {from, where} = getAction()!.slots
  return [from?.value.id, where?.value.id]
}

test.each([
  ['home', {name: '', kind: 'home'}, 'saved:1'],
  ['“home”', {name: 'Home', said: 'Home'}, 'saved:1'],
  ['“chez moi”', {name: 'Chez moi', said: 'Chez moi'}, 'saved:1'],
  ['“المنزل”', {name: 'المنزل', said: 'المنزل'}, 'saved:1'],
  ['a café', {name: 'home café', said: 'home café'}, 'map:9'],
])('a ride to %s goes there, and does not begin where it ends', async (_, where, id) => {
  await ride({where: sure(where)})
  expect(places()).toEqual([id === 'map:9' ? 'saved:1' : undefined, id])
})

test('who has saved no home is asked for it, and not driven to a café of that name', async () => {
  saved.mockReturnValue([])
  await ride({where: sure({name: '', kind: 'home'}), from: sure({name: 'home', said: 'home'})})
  expect(getAction()?.slots).toEqual({})
})

test.each([
  ['fails', () => Promise.reject(new Error('503'))],
  ['never comes', () => new Promise(() => {})],
])(
  'where the answer %s which places are saved, a ride to one of them goes to no other of its name',
  async (_, answer) => {
    vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true})
    saved.mockImplementation(answer)
    await ride({from: sure({name: 'Fès', lat: 2}), where: sure({name: 'gym', said: 'gym'})})
    await act(() => vi.advanceTimersByTimeAsync(4000))
    vi.useRealTimers()
    expect(getAction()?.asks).toEqual(['where'])
    expect(find).not.toHaveBeenCalled()
  },
)

test('who rides from a home that is not saved is asked for it, also where the phone knows where it is', async () => {
  saved.mockReturnValue([])
  preview.permissions.location = 'granted'
  preview.place = {latitude: 33, longitude: -7}
  resetAccountData()
  await ride({from: sure({name: 'home', said: 'home'}), where: sure({name: 'Fès', lat: 2})})
  expect(getAction()).toMatchObject({slots: {from: undefined}, asks: ['from']})
})

test.each(['Here', 'ici', 'هنا', 'my location'])(
  'who rides from “%s” is fetched where they are',
  async said => {
    const from = sure({name: said, said})
    await ride({from, where: sure({name: 'Fès', lat: 2})})
    expect(getAction()?.asks).toEqual(['from'])
    preview.permissions.location = 'granted'
    preview.place = {latitude: 33, longitude: -7}
    resetAccountData()
    await ride({from, where: sure({name: 'Fès', lat: 2})})
    expect(getAction()?.slots.from?.value).toEqual({id: 'here', name: '', lat: 33, lng: -7})
  },
)

test.each([
  ['moves along with the phone', 1, 33],
  ['stays where it is for a step', 33.0001, 33.0001],
])('“here” %s', async (_, before, after) => {
  preview.permissions.location = 'granted'
  preview.place = {latitude: 33, longitude: -7}
  resetAccountData()
  const here = {id: 'here', name: '', lng: -7}
  await ride({from: sure({...here, lat: before}), where: sure({name: 'Fès', lat: 2})})
  expect(getAction()?.slots.from).toEqual(sure({...here, lat: after}))
})

test.each([
  ['its own letters', [{...CAFE, name: 'الصويرة', latinCity: 'Essaouira'}], 'Essaouira'],
  ['the words, where the map knows none', [], 'الصويرة'],
])('a bed is looked for in a town by %s', async (_, found, city) => {
  find.mockResolvedValue(found)
  await begin('stay', {where: sure({name: 'الصويرة', said: 'الصويرة'})})
  const {where} = getAction()!.slots
  expect(where?.value).toMatchObject({name: 'الصويرة', city})
  expect(isOnlySaid(where!.value)).toBe(false)
})

test.each([
  ['who chose to be there hears why', false, 1],
  ['a guess is given up in silence', true, 0],
])('in a town that nobody knows one is asked for it: %s', async (_, weak, told) => {
  await begin('stay', {where: {value: {id: 'here', name: '', lat: 31.5, lng: -9.8}, weak}})
  expect(getAction()).toMatchObject({slots: {where: undefined}, asks: ['where']})
  expect(toasts.get()).toHaveLength(told)
})

test.each<[said: string, onMap: string[], goesTo: object]>([
  ['Rue des Fleurs 9, Salé', ['Rue des Fleurs, Rabat'], {asTyped: true}],
  ['Rue Atlas à Salé', ['Rue Atlas, Rabat', 'Rue Atlas, Salé'], {city: 'Salé'}],
  ['rue de Fès 9', ['Rue de Fès, Rabat'], {name: 'rue de Fès 9', city: 'Rabat'}],
  ['rue atlas ٩', ['Rue Atlas 9, Rabat'], {name: 'Rue Atlas 9'}],
])('a meal for “%s”, where the map has %j', async (said, onMap, goesTo) => {
  find.mockResolvedValue(
    onMap.map(place => {
      const [name, city] = place.split(', ')
      return {...CAFE, name, city}
    }),
  )
  await begin('eat', {from: sure({name: said, said})})
  expect(getAction()?.slots.from?.value).toMatchObject(goesTo)
})

test.each<[where: string, name: string, goesTo: object, onMap?: object]>([
  ['the town that one is in', 'Rabat', {id: 'here'}],
  [
    'the part of it that one is in',
    'Agdal Rabat',
    {id: 'here'},
    {name: 'Agdal', label: 'Agdal, Rabat', lat: 33.01},
  ],
  ['another part of it', 'Agdal', {name: 'Agdal', asTyped: true}],
  ['a hotel of which the map knows the town alone', 'Hotel Atlas, Rabat', {asTyped: true}],
  ['the same in Arabic', 'فندق الأطلس فالرباط', {asTyped: true}, {name: 'Rabat'}],
])('a meal for %s: %s', async (_, name, goesTo, onMap) => {
  preview.permissions.location = 'granted'
  preview.place = {latitude: 33, longitude: -7}
  // The phone that was looked for a moment ago was nowhere.
  await new Promise(resolve => setTimeout(resolve, 5))
  resetAccountData()
  const found = name.includes('Rabat') ? 'Rabat' : name
  const hit = {...CAFE, name: found, city: 'Rabat', area: true, lat: 33.05, lng: -7}
  find.mockResolvedValue([{...hit, ...onMap}])
  await begin('eat', {from: sure({name, said: name})})
  expect(getAction()?.slots.from?.value).toMatchObject(goesTo)
})
