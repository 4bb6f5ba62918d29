import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {act, cleanup, renderHook} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {MarketThing} from '@/lib/shop/market/things'
import {updatePostShadow} from '@/state/cache/post-shadow'
import {useMarketNotes} from '@/state/shop/market/notes'
import {stableOrder} from '@/state/shop/market/order'
import {cardText, marketCardHeight, type SettledThing, useSettledThings} from './shapes'

const pictures = new Map<string, (size: {width: number; height: number}) => void>()
const asked: string[][] = []
let answerPosts = async (uris: string[]) => uris.map(noteOf)

vi.mock('@/platform/picture-size', () => ({
  pictureSize: (uri: string) => new Promise(resolve => pictures.set(uri, resolve)),
}))
vi.mock('@/state/session', () => ({
  usePublicAgent: () => ({
    async call(_: string, {uris}: {uris: string[]}) {
      asked.push(uris)
      return {data: {posts: await answerPosts(uris)}}
    },
  }),
  useSession: () => ({}),
}))
vi.mock('@/state/moderation/options', () => ({
  useModerationOpts: () => ({
    prefs: {adultContentEnabled: false, labels: {}, labelers: [], mutedWords: [], hiddenPosts: []},
  }),
}))

const noteOf = (uri: string) => ({
  uri,
  author: {did: 'did:plc:a', handle: 'a.test'},
  record: {$type: 'app.zudi.feed.post', text: 'Look'},
  embed: {
    $type: 'app.zudi.embed.images#view',
    images: [{thumb: uri, fullsize: uri, alt: '', aspectRatio: {width: 1, height: 1}}],
  },
})

const thing = (key: string, changes?: Partial<MarketThing>) =>
  ({
    key,
    title: key,
    image: `https://pictures.test/${key}`,
    postUri: null,
    km: null,
    ...changes,
  }) as MarketThing

const Wrapper = ({children}: PropsWithChildren) => (
  <QueryClientProvider client={new QueryClient()}>{children}</QueryClientProvider>
)
const settledOf = (things: MarketThing[]) => {
  const {result} = renderHook(() => useSettledThings(things), {wrapper: Wrapper})
  return () => result.current.map(({key, aspect}) => [key, aspect])
}
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  cleanup()
  vi.useRealTimers()
  asked.length = 0
})

test('a thing comes once its shape is known, and after those above it', async () => {
  const now = settledOf([thing('a'), thing('b'), thing('c'), thing('d', {image: null})])
  expect(now()).toEqual([])
  await pass(50)
  pictures.get('https://pictures.test/a')!({width: 400, height: 300})
  pictures.get('https://pictures.test/c')!({width: 200, height: 200})
  await pass(200)
  expect(now()).toEqual([['a', 1.25]])
  await pass(1400)
  const all = [
    ['a', 1.25],
    ['b', 0.75],
    ['c', 1],
    ['d', 1],
  ]
  expect(now()).toEqual(all)
  // Too late: a card that shows keeps its shape.
  pictures.get('https://pictures.test/b')!({width: 200, height: 200})
  await pass(100)
  expect(now()).toEqual(all)
})

test('notes are looked up from the top, 25 at a time, and once', async () => {
  const things = Array.from({length: 60}, (_, i) => ({postUri: `at://x/post/${i}`}))
  const look = () => renderHook(() => useMarketNotes(things), {wrapper: Wrapper})
  look()
  await pass(100)
  expect(asked.map(({length}) => length)).toEqual([25, 25, 10])
  expect(new Set(asked[0])).toEqual(new Set(things.slice(0, 25).map(({postUri}) => postUri)))
  look()
  await pass(100)
  expect(asked.length).toBe(3)
})

test('a thing waits for its note no longer than that may take: the next list has it', async () => {
  const things = [thing('late', {postUri: 'at://x/post/late', image: null})]
  const show = () => renderHook(() => useSettledThings(things), {wrapper: Wrapper}).result
  answerPosts = async uris => {
    await new Promise(resolve => setTimeout(resolve, 4000))
    return uris.map(noteOf)
  }
  const first = show()
  await pass(2400)
  expect(first.current).toEqual([])
  await pass(200)
  expect(first.current).toMatchObject([{key: 'late', note: null}])
  await pass(2000)
  expect(first.current).toMatchObject([{note: null}])
  expect(show().current).toMatchObject([{note: {uri: 'at://x/post/late'}}])
})

test('a thing whose post was deleted stands for itself, in the same place', async () => {
  const postUri = 'at://x/post/gone'
  answerPosts = async uris => uris.map(noteOf)
  const {result} = renderHook(() => useSettledThings([thing('lamp', {postUri})]), {
    wrapper: Wrapper,
  })
  await pass(100)
  expect(result.current).toMatchObject([{note: {uri: postUri}}])
  const [{aspect}] = result.current as [SettledThing]
  act(() => updatePostShadow(new QueryClient(), postUri, {isDeleted: true}))
  expect(result.current).toMatchObject([{key: 'lamp', note: null, aspect}])
})

test('a card is as tall as what stands on it', () => {
  const plain = thing('Lamp')
  const height = marketCardHeight(plain, 180, 0.75)
  expect(height).toBeGreaterThan(180 / 0.75)
  const long = {...plain, title: 'A lamp of hammered copper from the old town'}
  expect(marketCardHeight(long, 180, 0.75)).toBeGreaterThan(height)
  expect(marketCardHeight(plain, 180, 1) - height).toBeCloseTo(180 - 240)
})

test('a card tells what its post says, unless that is the thing and its price once more', () => {
  const say = (text: string) => {
    const note = noteOf('at://a/post/1')
    return cardText(thing('Lamp'), {...note, record: {...note.record, text}} as never)
  }
  expect(say('Lamp\nMAD 420\nBy hand.')).toBe('Lamp')
  expect(say('Lamps are back')).toBe('Lamps are back')
  expect(cardText(thing('Lamp'), null)).toBe('Lamp')
})

test('things stay where they were, and new ones go to the end', () => {
  const order = (keys: string) =>
    stableOrder(
      'all',
      [...keys].map(key => ({key})),
    )
      .map(({key}) => key)
      .join('')
  expect(order('BA')).toBe('BA')
  expect(order('ACB')).toBe('BAC')
  expect(order('CB')).toBe('BC')
})
