import {describe, expect, test} from 'vitest'
import type {EmbedView} from '@/atproto/lexicon/embed'
import {post} from '@/lib/feeds/api/tuner/fixtures'
import {
  assignmentsAt,
  itemsOfPages,
  itemsOfPosts,
  postersAround,
  startingAt,
  videoOrdinals,
  withQuotes,
} from './items'
import {descriptorOf, sourceFrom, windowFeedSource} from './source'

const OPTS = {
  userDid: undefined,
  prefs: {adultContentEnabled: false, labels: {}, labelers: [], mutedWords: [], hiddenPosts: []},
  labelDefs: {},
} as never

const video = (name: string) =>
  ({
    $type: 'app.zudi.embed.video#view',
    cid: name,
    playlist: `https://films.test/${name}.m3u8`,
    thumbnail: `https://films.test/${name}.jpg`,
  }) as EmbedView
const images = (name: string) =>
  ({
    $type: 'app.zudi.embed.images#view',
    images: [{thumb: `https://films.test/${name}.jpg`, fullsize: '', alt: ''}],
  }) as EmbedView
const quoting = (media: EmbedView) =>
  ({$type: 'app.zudi.embed.recordWithMedia#view', record: {record: {}}, media}) as EmbedView
const link = {$type: 'app.zudi.embed.external#view', external: {uri: 'https://a.test'}} as EmbedView

const itemsOf = (...embeds: (EmbedView | undefined)[]) =>
  itemsOfPosts(
    embeds.map((embed, number) => post('amina', number, {embed})),
    OPTS,
  )
const urisOf = (items: readonly {post: {uri: string}}[]) =>
  items.map(({post}) => post.uri.slice(-1))

test('a post with a video or with pictures has a page, also beside a quote', () => {
  const items = itemsOf(
    video('a'),
    undefined,
    images('b'),
    link,
    quoting(video('c')),
    quoting(images('d')),
    quoting(link),
  )
  expect(items.map(({kind}) => kind).join(' ')).toBe('video image video image')
  expect([...videoOrdinals(items)]).toEqual([
    [0, 0],
    [2, 1],
  ])
})

test('of a thread the feed’s own post has the page', () => {
  const [parent, own] = itemsOf(video('a'), video('b')).map(({post, moderation}) => ({
    _reactKey: `key ${post.uri}`,
    uri: post.uri,
    post,
    moderation,
  }))
  const slice = {items: [parent, own], feedPostUri: own.uri, feedContext: 'c', reqId: 'r'}
  const pages = [{slices: [slice, {...slice, feedPostUri: 'at://gone'}]}] as never
  expect(itemsOfPages(pages)).toMatchObject([
    {_reactKey: own._reactKey, post: own.post, feedContext: 'c', reqId: 'r'},
  ])
})

test('the feed begins at the post that was pressed, and stays with it', () => {
  const items = itemsOf(...'abcde'.split('').map(video))
  const uri = (at: number) => items[at].post.uri
  expect(urisOf(startingAt(items, uri(3)))).toEqual(['3', '4'])
  expect(startingAt(items, uri(0))).toHaveLength(5)
  expect(startingAt(items, 'at://elsewhere')).toHaveLength(5)
  // It was read by itself: the page that brings it as well takes nothing away.
  expect(urisOf(startingAt(items, undefined, items[3]))).toEqual(['3', '0', '1', '2', '4'])
})

describe('streams are held around the page in front', () => {
  const mixed = itemsOf(images('a'), video('b'), images('c'), video('d'))
  const films = itemsOf(...'abcdefg'.split('').map(video))
  test.each([
    ['a picture before any video', mixed, 0, ['0 b'], null],
    ['a picture between two', mixed, 2, ['1 d', '0 b'], null],
    ['the fifth video', films, 4, ['1 e', '2 f', '0 d'], 1],
    ['the first one', films, 0, ['0 a', '1 b'], 0],
    ['the last one', films, 6, ['0 g', '2 f'], 0],
    ['beyond the last one', films, 7, ['0 g'], null],
  ])('%s', (_, items, active, held, activeSlot) => {
    const found = assignmentsAt(items, videoOrdinals(items), active)
    const names = found.assignments.map(({slot, url}) => `${slot} ${url.at(-6)}`)
    expect([names, found.activeSlot]).toEqual([held, activeSlot])
  })

  test('and stills a little further', () => {
    const names = postersAround(films, 1).map(url => url?.at(-5) ?? '-')
    expect(names.join('')).toBe('bcda-')
  })
})

test('a long list of posts is cut around the one that it opens at', () => {
  const uris = Array.from({length: 60}, (_, i) => `at://${i}`)
  const posts = [post('amina', 1, {uri: 'at://0'}), post('amina', 2, {uri: 'at://30'})]
  const cut = (count: number, at: number) => {
    const source = windowFeedSource({type: 'uris', uris: uris.slice(0, count), posts}, `at://${at}`)
    return source.type === 'uris'
      ? [source.uris.at(0), source.uris.at(-1), source.posts?.length]
      : []
  }
  expect(cut(36, 30)).toEqual(['at://0', 'at://35', 2])
  expect(cut(37, 99)).toEqual(['at://0', 'at://23', 1])
  expect(cut(60, 30)).toEqual(['at://18', 'at://53', 1])
})

test('a route without a whole source opens no feed', () => {
  const author = {type: 'author', did: 'did:a', filter: 'posts_with_video'}
  expect(descriptorOf(sourceFrom(author)!)).toBe('author|did:a|posts_with_video')
  const playlist = {type: 'playlist', did: 'did:a', id: '7'}
  expect(descriptorOf(sourceFrom(playlist)!)).toBe('playlist|did:a|7')
  for (const broken of [undefined, {type: 'uris'}, {type: 'author'}, {type: 'more'}]) {
    expect(sourceFrom(broken)).toBeUndefined()
  }
})

test('a quote follows every twelfth post, for as long as there are any', () => {
  const posts = itemsOf(...Array.from({length: 40}, (_, number) => video(`clip-${number}`)))
  const quotes = ['one', 'two'].map(text => ({text, slug: text, audio: {id: text}}) as never)
  const pages = withQuotes(posts, quotes)
  const places = pages.flatMap(({kind}, index) => (kind === 'quote' ? [index] : []))
  expect(places).toEqual([12, 25])
  expect(pages).toHaveLength(42)
})
