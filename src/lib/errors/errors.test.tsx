import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {renderHook} from '@testing-library/react'
import {beforeAll, expect, test} from 'vitest'
import {NO_ANSWER, XrpcError} from '@/atproto/xrpc'
import {MirvakApiError} from '../api/mirvak/client'
import {isCancelledError, isNetworkError} from './kinds'
import {cleanError, useCleanError} from './texts'

beforeAll(() => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
})

const forViews = (error: unknown) =>
  renderHook(() => useCleanError(), {
    wrapper: ({children}) => <I18nProvider i18n={i18n}>{children}</I18nProvider>,
  }).result.current(error)

const backend = (status: number, message: string, code?: string) =>
  new MirvakApiError(message, status, code)
const network = (status: number, name: string, message = '') => new XrpcError(status, name, message)

const OFFLINE = /reach the network/
const TROUBLE = /having trouble/
const FAST = /wait a moment/
const SIGNED_OUT = /signed out/
const FAILED = /did not work/

test.each<[string, unknown, RegExp]>([
  ['too slow', backend(0, 'The request took too long', 'NETWORK_ERROR'), OFFLINE],
  ['no answer', network(NO_ANSWER, 'NetworkError', 'socket closed'), OFFLINE],
  ['the phone’s own words', new TypeError('Failed to fetch'), OFFLINE],
  ['passed on as text', 'Upstream service unreachable', OFFLINE],
  ['a broken backend', backend(500, 'column "x" is missing'), TROUBLE],
  ['a broken service', network(502, 'UpstreamFailure', 'no'), TROUBLE],
  ['passed on as text', 'XrpcError: HTTP 502', TROUBLE],
  ['many requests', network(429, 'RateLimitExceeded', 'Rate Limit Exceeded'), FAST],
  ['a token that ran out', backend(401, 'Token expired', 'TOKEN_EXPIRED'), SIGNED_OUT],
  ['the same of the network', network(400, 'ExpiredToken', 'Token has expired'), SIGNED_OUT],
  ['a code as a text', backend(400, 'BOOKING_CLOSED'), FAILED],
  ['a refusal without a reason', backend(404, 'HTTP 404', 'UNKNOWN_ERROR'), FAILED],
  [
    'for developers',
    network(400, 'InvalidRequest', 'Params must have the property "feed"'),
    FAILED,
  ],
  [
    'a fault of the app',
    new TypeError("Cannot read properties of undefined (reading 'a')"),
    FAILED,
  ],
  ['an app password', network(400, 'InvalidToken', 'Bad token scope'), /app password/],
  [
    'an app password’s preferences',
    'Do not have authorization to set preferences: app.zudi.actor.defs#personalDetailsPref',
    /this setting/,
  ],
])('%s: %s', (_, error, words) => {
  expect(cleanError(error)).toMatch(words)
  expect(forViews(error)).toEqual({raw: String(error), clean: expect.stringMatching(words)})
})

test('what was written for people is shown word for word', () => {
  const taken = 'This property is already booked for those dates'
  expect(cleanError(backend(409, taken, 'CONFLICT'))).toBe(taken)
  const gone = 'Account has been taken down'
  expect(cleanError(network(401, 'AccountTakedown', gone))).toContain(gone)
  expect(cleanError(new RangeError('Too long'))).toBe('Too long')
  expect(forViews(new Error('Could not locate record'))).toEqual({raw: 'Could not locate record'})
})

test.each([
  ['a request', new DOMException('The user aborted a request.', 'AbortError')],
  ['the account', backend(0, 'The account was changed', 'ACCOUNT_SWITCH_ABORT')],
  ['a picker', 'User cancelled image selection'],
  ['nothing at all', undefined],
])('what was given up on purpose has no words: %s', (_, error) => {
  expect([forViews(error), cleanError(error), isNetworkError(error)]).toEqual([{}, '', false])
  expect(isCancelledError(error)).toBe(error !== undefined)
})

test('what was cancelled by others is no change of mind', () => {
  expect(isCancelledError(backend(400, 'The user cancelled this order'))).toBe(false)
})
