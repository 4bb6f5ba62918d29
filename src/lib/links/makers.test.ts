/*
 * Compares the makers' paths and addresses with the exact text expected. The makers run while the
 * table is being built, so one that throws stops the whole file from loading, not just its own
 * row.
 */
import {expect, test} from 'vitest'
import {WEB_HOST} from './hosts'
import * as make from './makers'

const did = 'did:plc:abc'

test.each([
  [
    'a post, by handle',
    make.makeProfileLink({did, handle: 'alice.test'}, 'post', '3k'),
    '/profile/alice.test/post/3k',
  ],
  [
    'an invalid handle',
    make.makeProfileLink({did, handle: 'handle.invalid'}, 'post', '3k'),
    '/profile/did:plc:abc/post/3k',
  ],
  ['no handle', make.makeProfileLink({did}), '/profile/did:plc:abc'],
  [
    'a feed',
    make.makeCustomFeedLink(did, 'cats', '', 'discover'),
    '/profile/did:plc:abc/feed/cats?feedCacheKey=discover',
  ],
  ['a list', make.makeListLink(did, 'x', 'search'), '/profile/did:plc:abc/lists/x/search'],
  ['a tag', make.makeTagLink('a b'), '/search?q=a%20b'],
  ['half a character', make.makeTagLink('a\uD83D😀'), '/search?q=a%EF%BF%BD%F0%9F%98%80'],
  ['a search', make.makeSearchLink({query: 'cats', from: 'me'}), '/search?q=cats%20from%3Ame'],
  [
    'a starter pack',
    make.makeStarterPackLink({
      uri: `at://${did}/app.zudi.graph.starterpack/xyz`,
      creator: {did, handle: 'bob.test'},
    }),
    `https://${WEB_HOST}/start/bob.test/xyz`,
  ],
  [
    'a starter pack of somebody without a name',
    make.makeStarterPackPath({
      uri: `at://${did}/app.zudi.graph.starterpack/xyz`,
      creator: {did, handle: 'handle.invalid'},
    }),
    `/starter-pack/${did}/xyz`,
  ],
])('%s', (_, link, expected) => expect(link).toBe(expected))
