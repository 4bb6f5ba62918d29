import {expect, test} from 'vitest'
import {mockPost, mockProfile} from '../moderation/mock'
import {readAnswer} from './answers'

const wire = <T>(value: T): T => JSON.parse(JSON.stringify(value))
const good = () =>
  wire(mockPost({author: mockProfile({handle: 'lea.example'}), record: {text: 'a'}}))
const timeline = (...posts: unknown[]) =>
  readAnswer('app.zudi.feed.getTimeline', wire({feed: posts.map(post => ({post})), cursor: 'c'}))

test('one post that is of no use does not take the others with it', () => {
  const feed = [good(), {...good(), author: 7}, null, {...good(), uri: ''}, good()]
  expect(timeline(...feed)).toEqual({feed: [{post: good()}, {post: good()}], cursor: 'c'})
})

test.each([
  [{likeCount: -3}, {likeCount: 0}],
  [{likeCount: 'many'}, {likeCount: undefined}],
  [{labels: {}}, {labels: undefined}],
  [{viewer: []}, {viewer: undefined}],
  [{embed: {$type: 'app.zudi.embed.images#view', images: 3}}, {embed: undefined}],
  [
    {embed: {$type: 'app.later.embed', anything: 1}},
    {embed: {$type: 'app.later.embed', anything: 1}},
  ],
  [{author: {...good().author, handle: 'not a handle'}}, {author: {handle: 'handle.invalid'}}],
])('a post with %o is shown without what is wrong', (wrong, shown) => {
  const [{post}] = timeline({...good(), ...wrong}).feed
  expect(post).toMatchObject(shown)
  expect(post.uri).toBe(good().uri)
})

test('a date that is missing is the one that the author gave', () => {
  const createdAt = '2026-01-01T00:00:00.000Z'
  const post = {...good(), indexedAt: 'soon', record: {text: 'a', createdAt}}
  expect(timeline(post).feed[0].post.indexedAt).toBe(createdAt)
})

test('an answer without what was asked for is none', () => {
  expect(() => readAnswer('app.zudi.feed.getTimeline', {feeds: []})).toThrow()
  expect(() => readAnswer('app.zudi.feed.getTimeline', undefined)).toThrow()
  expect(() => readAnswer('com.atproto.server.refreshSession', {did: 'did:plc:a'})).toThrow()
  expect(readAnswer('app.zudi.actor.getPreferences', {preferences: 1})).toEqual({preferences: 1})
})
