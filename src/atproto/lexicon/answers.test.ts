/*
 * Feeds made-up service answers to readAnswer and checks what comes out: broken list items vanish,
 * broken fields are left out or mended, and an answer without its main part throws. The valid post
 * comes from the moderation mocks, and the cases spoil copies of it. Posts pass through JSON
 * first, as they would on the way from a service.
 */
import {expect, test} from 'vitest'
import {mockPost, mockProfile} from '../moderation/mock'
import {readAnswer} from './answers'

/**
 * JSON leaves out keys whose value is undefined, so {a: 1, b: undefined} arrives as {a: 1}.
 */
const wire = <T>(value: T): T => JSON.parse(JSON.stringify(value))
/**
 * Each call builds a new post, and tests compare one call with another, so the mocks must give
 * equal values every time.
 */
const good = () =>
  wire(mockPost({author: mockProfile({handle: 'lea.example'}), record: {text: 'a'}}))
const timeline = (...posts: unknown[]) =>
  readAnswer('app.zudi.feed.getTimeline', wire({feed: posts.map(post => ({post})), cursor: 'c'}))

test('one post that is of no use does not take the others with it', () => {
  // Two of the five survive: 7 is no author, null is no post, and a post can't do without its uri.
  const feed = [good(), {...good(), author: 7}, null, {...good(), uri: ''}, good()]
  expect(timeline(...feed)).toEqual({feed: [{post: good()}, {post: good()}], cursor: 'c'})
})

// The right column is matched as a subset, and undefined there means that the field is gone. An
// unknown kind of embed stays whole, while a known kind with broken contents is dropped.
test.each([
  [{likeCount: -3}, {likeCount: 0}],
  [{likeCount: 'many'}, {likeCount: undefined}],
  [{likeCount: '16'}, {likeCount: 16}],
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

test('what its author wrote wrongly is left out of a post, a quote and a message, and nothing is added', () => {
  const index = {byteStart: 0, byteEnd: 1}
  const other = {index, features: [{$type: 'com.other.app#bold'}]}
  const link = {$type: 'app.zudi.richtext.facet#link'}
  const record = {
    $type: 'app.zudi.feed.post',
    text: 'a',
    facets: [{features: 1}, null, other, {index, features: [link]}, {index: {byteStart: -1}}],
    reply: {root: 'x'},
    labels: {values: 3},
    langs: 'en',
  }
  // Two of the five facets stay. The link has no uri, so it goes and leaves its facet with an
  // empty list of features.
  const shown = {text: 'a', facets: [other, {index, features: []}]}
  const quote = {...good(), $type: 'app.zudi.embed.record#viewRecord', value: record}
  const embed = {$type: 'app.zudi.embed.record#view', record: quote}
  const [{post}] = timeline({...good(), record, embed}).feed
  expect(wire(post.record)).toEqual({$type: 'app.zudi.feed.post', ...shown})
  expect(post.embed).toMatchObject({record: {value: shown}})

  const message = {id: '1', sender: {did: 'did:plc:a'}, sentAt: good().indexedAt, ...record}
  const $type = 'chat.zudi.convo.defs#messageView'
  const messages = [wire({...message, $type}), {$type, id: '2'}, {$type: 'later'}]
  // One of three remains: the second has no sender or sentAt, and the third is of an unknown kind.
  expect(readAnswer('chat.zudi.convo.getMessages', {messages}).messages).toMatchObject([shown])
  expect(readAnswer('com.atproto.repo.getRecord', {uri: good().uri, value: wire(shown)})).toEqual({
    uri: good().uri,
    value: shown,
  })
})

test('a service that lists no domains is one', () => {
  const answer = readAnswer('com.atproto.server.describeServer', {did: 'did:web:a', links: null})
  expect(answer.availableUserDomains).toEqual([])
})

test('a date that is missing is the one that the author gave', () => {
  const createdAt = '2026-01-01T00:00:00.000Z'
  const post = {...good(), indexedAt: 'soon', record: {text: 'a', createdAt}}
  // 'soon' can't be read as a date, so createdAt from the record takes its place.
  expect(timeline(post).feed[0].post.indexedAt).toBe(createdAt)
})

test('an answer without what was asked for is none', () => {
  expect(() => readAnswer('app.zudi.feed.getTimeline', {feeds: []})).toThrow()
  expect(() => readAnswer('app.zudi.feed.getTimeline', undefined)).toThrow()
  // A did alone is no session, because both tokens are required.
  expect(() => readAnswer('com.atproto.server.refreshSession', {did: 'did:plc:a'})).toThrow()
  expect(() => readAnswer('app.zudi.actor.getPreferences', {preferences: 1})).toThrow()
  // The answer to muteActor is ignored, so even undefined must not throw.
  expect(readAnswer('app.zudi.graph.muteActor', undefined)).toBeDefined()
})
