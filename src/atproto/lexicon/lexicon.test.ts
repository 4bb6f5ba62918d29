import {expect, test} from 'vitest'
import {mockProfile} from '../moderation/mock'
import {findAgeRegion} from './ageassurance'
import {isType} from './types'
import {type ValidatedType, validate} from './validate'

const createdAt = '2026-01-01T00:00:00.000Z'
const uri = 'at://did:plc:a/app.zudi.feed.post/1'
const cid = 'bafyreigbtj4x7ip5legnfznufuopl4sg4knzc2cof6duas4b3q2fy6swua'
const blob = {$type: 'blob', ref: {$link: cid}, mimeType: 'image/png', size: 9}

const post = {$type: 'app.zudi.feed.post', text: 'hi', createdAt}
const images = {$type: 'app.zudi.embed.images', images: [{alt: '', image: blob}]}
const pack = {$type: 'app.zudi.graph.starterpack', name: 'Pack', list: uri, createdAt}

test.each<[ValidatedType, object, string?]>([
  ['app.zudi.feed.post', post],
  ['app.zudi.feed.post', {...post, embed: images, langs: ['ar', 'pt-BR'], later: 1}],
  ['app.zudi.feed.post', {...post, embed: {$type: 'app.later.embed'}}],
  ['app.zudi.feed.post', {...post, text: '👩‍👩‍👧'.repeat(166)}],
  ['app.zudi.feed.post', {...post, $type: undefined}, 'Not a'],
  ['app.zudi.feed.post', {...post, text: 'a'.repeat(301)}, 'text is too long'],
  ['app.zudi.feed.post', {...post, createdAt: '2026-13-01T00:00:00Z'}, 'createdAt'],
  [
    'app.zudi.feed.post',
    {...post, embed: {...images, images: [{alt: ''}]}},
    'embed.images[0].image',
  ],
  ['app.zudi.feed.post', {...post, facets: [{index: {byteStart: -1}, features: []}]}, 'byteStart'],
  ['app.zudi.feed.post', {...post, reply: {root: {uri, cid}}}, 'reply.parent'],
  [
    'app.zudi.feed.threadgate',
    {
      $type: 'app.zudi.feed.threadgate',
      post: uri,
      allow: [{$type: 'app.zudi.feed.threadgate#listRule'}],
      createdAt,
    },
    'allow[0].list',
  ],
  ['app.zudi.graph.starterpack', pack],
  ['app.zudi.graph.starterpack', {...pack, list: 'https://a.com'}, 'list'],
  [
    'app.zudi.graph.defs#starterPackView',
    {uri, cid, record: pack, creator: mockProfile(), indexedAt: createdAt},
  ],
  ['app.zudi.graph.defs#starterPackView', {uri, cid, record: pack}, 'creator'],
  ['app.zudi.actor.defs#verificationPrefs', {hideBadges: 'yes'}, 'hideBadges'],
])('%s: %o', (type, value, problem) => {
  const result = validate(type, value)
  expect(result.success ? undefined : result.error.message).toEqual(
    problem && expect.stringContaining(problem),
  )
})

test('kinds are told by $type alone', () => {
  expect(isType({$type: 'app.zudi.feed.post'}, 'app.zudi.feed.post')).toBe(true)
  for (const value of [null, undefined, 'app.zudi.feed.post', {}, {$type: 'app.zudi.feed.like'}]) {
    expect(isType(value, 'app.zudi.feed.post')).toBe(false)
  }
})

test('the first region in the list that holds for a place counts', () => {
  const state = {countryCode: 'US', regionCode: 'CA', minAccessAge: 16, rules: []}
  const country = {countryCode: 'US', minAccessAge: 13, rules: []}
  const place = {countryCode: 'US', regionCode: 'CA'}
  expect(findAgeRegion({regions: [state, country]}, place)).toBe(state)
  expect(findAgeRegion({regions: [country, state]}, place)).toBe(country)
  expect(findAgeRegion({regions: [state]}, {countryCode: 'US'})).toBeUndefined()
})
