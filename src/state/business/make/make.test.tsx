import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {BLANK_DRAFT, draftForKind} = await import('@/lib/business/draft/draft')
const {draftFromPlaybook} = await import('@/lib/business/draft/playbook')
const {getProjects, getRoomTypes} = await import('@/lib/business/api/projects')
const {useCreateProjectFromDraft, useRetryProjectSetup} = await import('./make')

const {zineb} = sandbox.accounts

function useMaking() {
  useBackend()
  return {
    make: useCreateProjectFromDraft().mutateAsync,
    retry: useRetryProjectSetup().mutateAsync,
  }
}

async function open() {
  const app = await openApp(zineb, useMaking)
  const {rooms, ...fields} = await draftFromPlaybook('stay')
  const draft = {
    ...draftForKind(BLANK_DRAFT, 'stay'),
    ...fields,
    name: 'Dar Zineb',
    playbook: 'stay',
    placeKind: 'guesthouse' as const,
    rooms: rooms.filter(({key}) => key !== 'dorm-bed'),
    place: {city: 'Chefchaouen', address: '12 Derb', country: 'MA', sure: true},
  }
  return {...app, draft}
}

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const madeNow = async () => (await getProjects()).map(({title}) => title)
const CREATE = '/api/v1/studio/projects'
const STORE = '/api/v1/commerce/store'

test('two presses and a lost answer make one business, under the name that it has in the end', async () => {
  const {now, draft} = await open()
  sandbox.faults.next(CREATE, {method: 'POST', lose: true})
  await act(() => expect(now.make(draft)).rejects.toMatchObject({code: 'NETWORK_ERROR'}))
  const renamed = {...draft, name: 'Dar Zineb and daughters', about: 'Blue all over'}
  const [one, two] = await act(() => Promise.all([now.make(renamed), now.make(renamed)]))
  expect(two).toBe(one)
  expect(one).toMatchObject({rooms: 3, failed: [], project: {description: 'Blue all over'}})
  expect(await madeNow()).toEqual(['Dar Zineb and daughters'])
  const rooms = await getRoomTypes(one.project.id)
  expect(rooms.map(({title, rooms, take}) => [title, rooms, take])).toEqual([
    ['Standard room', 2, 300],
    ['Family room', 1, expect.any(Number)],
  ])
})

test('a part that fails keeps no other from being made, and is made by the next try', async () => {
  const {now, draft} = await open()
  sandbox.faults.next(STORE, {method: 'PUT', status: 500})
  const made = await act(() => now.make({...draft, cover: 'https://a.test/1.jpg'}))
  expect(made).toMatchObject({rooms: 3, failed: ['details']})
  expect((await getProjects())[0]).toMatchObject({thumbnailUrl: 'https://a.test/1.jpg'})
  const again = await act(() => now.retry({made, draft}))
  expect(again).toMatchObject({project: {id: made.project.id}, rooms: 3, failed: []})
})

test('a house without any room is not complete', async () => {
  const {now, draft} = await open()
  sandbox.studio.moods.withoutRooms = 1
  const made = await act(() => now.make(draft))
  expect(made).toMatchObject({rooms: 0, failed: ['setup']})
  expect(await act(() => now.retry({made, draft}))).toMatchObject({rooms: 3, failed: []})
})

test('who has not said when they were born is asked once by each try', async () => {
  const {now, draft} = await open()
  sandbox.studio.setBirthDate(zineb.did, null)
  sandbox.requests.length = 0
  const made = await act(() => now.make(draft))
  expect(made).toMatchObject({failed: ['store', 'setup', 'details'], ageRefusal: 'unknown'})
  const asked = sandbox.requests.filter(
    ({path, method}) => method === 'POST' && path.includes('/commerce/'),
  )
  expect(asked.map(({path}) => path)).toEqual([STORE])
  expect((await getProjects())[0].settings.placeKind).toBe('guesthouse')
  sandbox.studio.setBirthDate(zineb.did, '2015-01-01')
  expect(await act(() => now.retry({made, draft}))).toMatchObject({ageRefusal: 'young'})
  sandbox.studio.setBirthDate(zineb.did, '1990-01-01')
  const again = await act(() => now.retry({made, draft}))
  expect(again).toMatchObject({rooms: 3, failed: [], ageRefusal: null})
})
