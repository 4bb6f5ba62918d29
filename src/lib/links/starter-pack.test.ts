/*
 * Checks that a starter pack is recognised in its various addresses and survives the way through
 * the store. Addresses and referrers are reduced to one record URI, or to null when a part doesn't
 * fit.
 */
import {expect, test} from 'vitest'
import {
  createStarterPackGooglePlayUri,
  createStarterPackLinkFromAndroidReferrer,
  getStarterPackOgCard,
  httpStarterPackUriToAtUri,
} from './starter-pack'

const pack = 'at://did:plc:abc/app.zudi.graph.starterpack/3k'
// A final slash leaves an empty fifth piece after splitting, so that address is refused. `%3A` is
// decoded before the record URI is built.
test.each([
  [pack, pack],
  ['https://mirvak.test/starter-pack/did:plc:abc/3k', pack],
  ['https://mirvak.test/start/did:plc:abc/3k', pack],
  ['https://mirvak.test/start/did%3Aplc%3Aabc/3k', pack],
  ['https://mirvak.test/start/did:plc:abc/3k/', null],
  ['https://mirvak.test/start/did:plc:abc', null],
  ['at://did:plc:abc/app.zudi.graph.list/3k', null],
  ['https://mirvak.test/start/not a name/3k', null],
  ['', null],
])('the address %s is that of the pack %s', (address, uri) => {
  expect(httpStarterPackUriToAtUri(address)).toBe(uri)
})

// The content is split at underscores and must give exactly three pieces; `_x` adds a fourth.
// `%3F` decodes to a question mark, which doesn't belong in a record key.
test.each([
  ['utm_source=mirvak&utm_medium=starterpack&utm_content=starterpack_did:plc:abc_3k', pack],
  ['utm_source=rizazad&utm_content=starterpack_did%3Aplc%3Aabc_3k', pack],
  ['utm_source=elsewhere&utm_content=starterpack_did:plc:abc_3k', null],
  ['utm_source=mirvak&utm_content=starterpack_did:plc:abc_3k_x', null],
  ['utm_source=mirvak&utm_content=starterpack_did:plc:abc_3k%3Flimit=1', null],
  ['utm_source=mirvak&utm_content=starterpack_../x_3k', null],
  ['utm_source=mirvak', null],
])('the referrer %s leads to %s', (referrer, uri) => {
  expect(createStarterPackLinkFromAndroidReferrer(referrer)).toBe(uri)
})

test('the link to the store brings its pack along', () => {
  const link = createStarterPackGooglePlayUri('did:plc:abc', '3k') ?? ''
  // `searchParams` undoes the encoding that kept the referrer's own `&` signs from ending it
  // early.
  const referrer = new URL(link).searchParams.get('referrer') ?? ''
  expect(createStarterPackLinkFromAndroidReferrer(referrer)).toBe(pack)
  expect(createStarterPackGooglePlayUri('did:plc:abc', '')).toBeNull()
})

test('a pack has one card, whether its view is at hand or not', () => {
  const card = getStarterPackOgCard('did:plc:abc', '3k')
  expect(card).toMatch(/\/start\/did:plc:abc\/3k$/)
  expect(getStarterPackOgCard({uri: pack, creator: {did: 'did:plc:abc'}})).toBe(card)
})
