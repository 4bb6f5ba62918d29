import {afterAll, afterEach, expect, test} from 'vitest'
import type {ProfileView} from '@/atproto/lexicon/actor'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp} = await import('@/state/queries/testing')
const {peopleItems} = await import('./items')
const {useLoadEnoughProfiles} = await import('./useLoadEnoughProfiles')
const {useSuggestedUsers} = await import('@/state/search/useSuggestedUsers')

const {amina} = sandbox.accounts
const SEARCH = 'app.zudi.actor.searchActors'

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const person = (name: string, viewer: ProfileView['viewer'] = {}) =>
  ({did: `did:plc:${name}`, handle: `${name}.test`, viewer}) as ProfileView
const followed = (name: string) => person(name, {following: 'at://x/y/z'})

const useFound = (interest: string | null) => {
  const {pages, data, error} = useSuggestedUsers({category: interest, search: true})
  if (!pages) throw new Error('a search has pages')
  const {isReady} = useLoadEnoughProfiles({interest, ...pages})
  return {isReady, error, names: data?.actors.map(({handle}) => handle), pages}
}
const asked = () => sandbox.requests.filter(({path}) => path.endsWith(SEARCH)).length

test('pages of people who are all followed lead on to the next one', async () => {
  sandbox.requests.length = 0
  sandbox.faults.next(SEARCH, {body: {actors: [followed('a')], cursor: '1'}})
  sandbox.faults.next(SEARCH, {body: {actors: [followed('b')], cursor: '2'}})
  const rest = ['c', 'd', 'e', 'f'].map(name => person(name))
  sandbox.faults.next(SEARCH, {body: {actors: rest, cursor: '3'}})
  const app = await openApp(amina, () => useFound('food'))
  expect(await app.find(({isReady, names}) => isReady && names?.length === 6)).toBeTruthy()
  expect(asked()).toBe(3)
})

test('after a page that failed no other is asked for, and what is there stays', async () => {
  sandbox.requests.length = 0
  sandbox.faults.next(SEARCH, {body: {actors: [person('a')], cursor: '1'}})
  sandbox.faults.next(SEARCH, {status: 400, times: 9})
  const app = await openApp(amina, () => useFound('food'))
  await app.find(({pages}) => pages.isFetchNextPageError)
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(asked()).toBe(2)
  expect(app.now).toMatchObject({isReady: true, error: null, names: ['a.test']})
})

test('without an interest nobody is looked for', async () => {
  const app = await openApp(amina, () => useFound(null))
  expect(app.now).toMatchObject({isReady: true, names: undefined})
  expect(app.now.pages.fetchStatus).toBe('idle')
})

const opts = {
  userDid: 'me',
  prefs: {adultContentEnabled: false, labels: {}, labelers: [], mutedWords: [], hiddenPosts: []},
  labelDefs: {},
} as unknown as ModerationOpts
const many = ['a', 'b', 'c', 'd', 'e', 'f', 'g'].map(name => person(name))
const idle = {isLoading: false, isRefetching: false, error: null}

test.each<[string, Partial<Parameters<typeof peopleItems>[0]>, string[]]>([
  [
    'on their way',
    {suggested: {...idle, data: undefined, isLoading: true}},
    ['profilePlaceholder'],
  ],
  [
    'asked for anew',
    {suggested: {...idle, data: {actors: many}, isRefetching: true}},
    ['profilePlaceholder'],
  ],
  ['failed', {suggested: {...idle, data: undefined, error: new Error('no')}}, ['error']],
  ['at most five at first', {}, Array(5).fill('profile')],
  ['all of an interest', {interest: 'food'}, Array(7).fill('profile')],
  ['all without the tab for all', {hasDefaultTab: false}, Array(7).fill('profile')],
  [
    'each once, if not followed',
    {suggested: {...idle, data: {actors: [many[0], many[0], followed('x')]}}},
    ['profile'],
  ],
  ['all followed', {suggested: {...idle, data: {actors: [followed('x')]}}}, ['profileEmpty']],
])('people to follow: %s', (_name, given, types) => {
  const items = peopleItems({
    words: {title: 'People', search: 'More', failed: 'Failed'},
    suggested: {...idle, data: {actors: many}},
    moderationOpts: opts,
    interest: null,
    hasDefaultTab: true,
    ...given,
  })
  expect(items.map(({type}) => type)).toEqual(['tabbedHeader', ...types])
})
