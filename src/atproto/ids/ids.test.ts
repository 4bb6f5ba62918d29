/*
 * Pins down the forms that identifiers may take: addresses, DIDs, handles, time-based record keys
 * and content addresses. Content addresses are compared with fixed text, so a change to the
 * encoding or the hash shows up here.
 */
import {expect, test} from 'vitest'
import {AtUri} from './at-uri'
import {prepareForHashing, recordCid} from './cid'
import {isDid, isHandle} from './did'
import {nextTid} from './tid'

test('an address splits into its parts', () => {
  const uri = new AtUri('at://did:plc:abc/app.zudi.feed.post/3kxyz')
  expect([uri.host, uri.collection, uri.rkey]).toEqual([
    'did:plc:abc',
    'app.zudi.feed.post',
    '3kxyz',
  ])
  expect(new AtUri('at://someone.example.com').host).toBe('someone.example.com')
})

// Two rows match the pattern and fail later: nodots lacks the dot that a handle needs, and a
// record key of two dots is refused by a check of its own.
test.each([
  '',
  'did:plc:abc',
  'https://example.com/a/b',
  'at://',
  'at:///app.zudi.feed.post/3k',
  'at://nodots/app.zudi.feed.post/3k',
  'at://did:plc:abc/app.zudi.feed.post/3k/more',
  'at://did:plc:abc/app.zudi.feed.post/..',
  'at://did:plc:abc/app.zudi.feed.post/a b',
])('%j is no address', text => {
  expect(() => new AtUri(text)).toThrow('Invalid AT URI')
})

test('DIDs and handles are told by their form', () => {
  expect(['did:plc:abc123', 'did:web:localhost%3A8291'].every(isDid)).toBe(true)
  expect(['did:plc:', 'did:PLC:a', 'did:plc:a/b', 'plc:a'].some(isDid)).toBe(false)
  expect(['a.co', 'Some-One.example.com', 'missing.invalid'].every(isHandle)).toBe(true)
  // The last three fail on an underscore, a closing dot and letters outside ASCII.
  expect(['a', 'a..co', '-a.co', 'a.1', 'a_b.co', 'a.co.', 'سارة.com'].some(isHandle)).toBe(false)
})

test('record keys rise, also within one millisecond', () => {
  // So many calls usually share a few milliseconds, so keys also come from adding 1 to the last
  // value, not just from the clock.
  const keys = Array.from({length: 2000}, nextTid)
  expect(keys).toEqual([...new Set(keys)].sort())
  expect(keys[0]).toMatch(/^[2-7a-z]{13}$/)
})

// The expected values come from an encoder written apart from this one.
test('a record has the content address that the network gives it', () => {
  // The address of the empty record, used again below as the link of an image.
  const link = 'bafyreigbtj4x7ip5legnfznufuopl4sg4knzc2cof6duas4b3q2fy6swua'
  expect(recordCid({})).toBe(link)
  const image = {$type: 'blob', ref: {$link: link}, mimeType: 'image/jpeg', size: 70000}
  expect(
    recordCid({
      text: 'مرحبا 👋🏽',
      $type: 'app.zudi.feed.post',
      createdAt: '2026-01-01T00:00:00.000Z',
      reply: undefined,
      langs: ['ar'],
      embed: {
        $type: 'app.zudi.embed.images',
        images: [{image, alt: '', aspectRatio: {width: 2000, height: 1500}}],
      },
    }),
  ).toBe('bafyreicdxtanocjrukhuyss2hqvxw5mqt54dlyd4qdyexocywalcxnfbli')
  const bytes = {$bytes: 'AQI='}
  // Covers an 8-byte integer, a negative one, a length above 255 and the order of keys by byte
  // length.
  expect(
    recordCid({é: 5_000_000_000, z: -500, aa: [true, false, null, bytes], b: 'x'.repeat(300)}),
  ).toBe('bafyreihapsmu3ggs4cbqx7cgnni4ytfy6vlz274tuxvxymgwrdy4dp7mni')
  expect(() => recordCid({ratio: 1.5})).toThrow()
})

test('a record is hashed without the keys that are absent, and else as it is', () => {
  const whole = {langs: ['ar'], embed: {alt: '', rows: [{a: null}]}}
  // toBe compares identity: with nothing to drop, no copy is made.
  expect(prepareForHashing(whole)).toBe(whole)
  const prepared = prepareForHashing({whole, reply: undefined, rows: [{a: undefined}, whole]})
  expect(Object.keys(prepared)).toEqual(['whole', 'rows'])
  expect(Object.keys(prepared.rows[0]!)).toEqual([])
  expect(prepared.rows[1]).toBe(whole)
})
