import {expect, test} from 'vitest'
import type {FeedDisplayItem, FeedDisplayPage} from '@/state/feeds/queries/types'
import {pickTiles} from './grid-tiles'

const image = {thumb: 't', fullsize: 'f', alt: ''}
const item = (uri: string, hasPicture = true) => ({
  uri,
  post: {
    uri,
    author: {did: `did:${uri[0]}`},
    record: {$type: 'app.zudi.feed.post', text: ''},
    embed: hasPicture ? {$type: 'app.zudi.embed.images#view', images: [image]} : undefined,
  },
})
const slice = (uri: string, {isRepost = false, hasPicture = true, around = ['x1']} = {}) => ({
  feedPostUri: uri,
  reason: isRepost ? {$type: 'app.zudi.feed.defs#reasonRepost'} : undefined,
  items: [...around.map(one => item(one)), item(uri, hasPicture)],
})

const pages = [
  {slices: [slice('a1'), slice('b1', {isRepost: true}), slice('a2', {hasPicture: false})]},
  {slices: [slice('b1', {isRepost: true}), slice('c1', {isRepost: true}), slice('a3')]},
] as unknown as FeedDisplayPage[]
const uris = (tiles: FeedDisplayItem[]) => tiles.map(({uri}) => uri).join(' ')

test.each([
  ['each post that shows something, once, without the thread around it', {}, [], 'a1 b1 c1 a3'],
  ['reposts alone', {repostsOnly: true}, [], 'b1 c1'],
  ['no reposts', {excludeReposts: true}, [], 'a1 a3'],
  ['nobody who is blocked by now', {}, ['did:b'], 'a1 c1 a3'],
])('a grid takes %s', (_, choice, hidden, expected) => {
  expect(uris(pickTiles(pages, hidden, choice))).toBe(expected)
})
