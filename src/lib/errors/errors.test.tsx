import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {renderHook} from '@testing-library/react'
import {beforeAll, expect, test} from 'vitest'
import {isCancelledError, isNetworkError} from './kinds'
import {cleanError, useCleanError} from './texts'

beforeAll(() => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
})

const forViews = (error: unknown) =>
  renderHook(() => useCleanError(), {
    wrapper: ({children}) => <I18nProvider i18n={i18n}>{children}</I18nProvider>,
  }).result.current(error)

test.each<[unknown, RegExp]>([
  [new TypeError('Failed to fetch'), /network/],
  ['Upstream service unreachable', /network/],
  [new Error('fetch failed: Unable to resolve host "mirvak.test"'), /network/],
  [new Error('pipethrough network error'), /having trouble/],
  [
    'Do not have authorization to set preferences: app.zudi.actor.defs#personalDetailsPref',
    /this setting/,
  ],
  ['Bad token method "chat.zudi.convo.getLog"', /app password/],
  [new Error('Rate Limit Exceeded'), /wait a moment/],
  ['XrpcError: HTTP 502', /having trouble/],
  [new Error('HTTP 404'), /did not work/],
  [new Error('XRPCNotSupported'), /did not work/],
  [new Error('Forbidden'), /did not work/],
  [new TypeError("Cannot read properties of undefined (reading 'map')"), /did not work/],
  [new Error('Error: Params must have the property "feed"'), /did not work/],
  [new Error('Token could not be verified'), /did not work/],
])('%s is explained to people', (error, words) => {
  expect(cleanError(error)).toMatch(words)
  expect(forViews(error)).toEqual({raw: String(error), clean: expect.stringMatching(words)})
})

test('an unknown error keeps its own words, no error gives none', () => {
  expect(forViews(new Error('Could not locate record'))).toEqual({raw: 'Could not locate record'})
  expect(cleanError(new RangeError('Too long'))).toBe('Too long')
  expect([forViews(undefined), cleanError('')]).toEqual([{}, ''])
})

test('a press that was taken back is told from a failure', () => {
  const abort = Object.assign(new Error('The user aborted a request.'), {name: 'AbortError'})
  expect(
    [abort, 'User cancelled image selection', 'Order is already cancelled'].map(isCancelledError),
  ).toEqual([true, true, false])
  expect([abort, new Error('HTTP 500')].map(isNetworkError)).toEqual([true, false])
})
