import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {XrpcError} from '@/atproto/xrpc'
import {
  detectKnownError,
  feedErrorText,
  feedgenErrorText,
  KnownError,
  safeParseFeedgenUri,
} from './known-error'

const FEEDGEN = 'feedgen|at://did:web:x.test/app.zudi.feed.generator/a'

test('failures are told apart as far as readers can understand them', () => {
  const failed = (status: number, error: string, message = '') =>
    new XrpcError(status, error, message)
  const cases: [string, unknown, KnownError | undefined][] = [
    [FEEDGEN, undefined, undefined],
    ['author|x|y', failed(400, 'BlockedActor'), KnownError.Block],
    ['author|x|y', failed(400, 'BlockedByActor', 'Requester is blocked'), KnownError.Block],
    ['list|x', failed(429, 'RateLimitExceeded'), KnownError.FeedTooManyRequests],
    ['following', new Error('FeedSignedInOnly'), KnownError.FeedSignedInOnly],
    ['following', 'could not find feed', KnownError.Unknown],
    [FEEDGEN, 'could not find feed', KnownError.FeedgenDoesNotExist],
    [FEEDGEN, failed(502, 'X', 'feed unavailable'), KnownError.FeedgenOffline],
    [FEEDGEN, new Error('could not resolve did document: x'), KnownError.FeedgenMisconfigured],
    [FEEDGEN, 'provided an invalid response', KnownError.FeedgenBadResponse],
    [FEEDGEN, new Error('Boom'), KnownError.FeedgenUnknown],
  ]
  for (const [feedDesc, error, known] of cases) {
    expect(detectKnownError(feedDesc, error), String(error)).toBe(known)
  }
})

test('a reader is never shown the name of an error or the words of a broken server', () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  expect(feedErrorText(new Error('FeedSignedInOnly'))).toMatch(/signed-in readers/)
  expect(feedErrorText(new XrpcError(500, 'InternalServerError', 'x'))).toMatch(/having trouble/)
  expect(feedErrorText('List not found')).toBe('List not found')
})

test('the owner of a feed is read from its address', () => {
  expect(safeParseFeedgenUri(FEEDGEN.split('|')[1])).toEqual({
    ownerDid: 'did:web:x.test',
    rkey: 'a',
  })
  expect(safeParseFeedgenUri('nonsense')).toEqual({ownerDid: '', rkey: ''})
})

test.each([
  [new XrpcError(400, 'ExpiredToken', 'Token has expired'), /while this feed was loading/],
  [new XrpcError(400, 'InvalidRequest', 'Unsupported algorithm'), /while this feed was loading/],
  [new XrpcError(502, 'UpstreamFailure', 'no'), /having trouble/],
  [new TypeError('Failed to fetch'), /reach the network/],
])('a feed generator’s own words are not for readers: %s', (error, words) => {
  expect(feedgenErrorText(error)).toMatch(words)
})
