/*
 * Checks the wording and rounding of distances against a fixed base, in both directions.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import {useFormatDistance} from './useFormatDistance'

test.each([
  [7 * 86_400_000 - 900, '7 days'],
  [86_400_000 - 900, '1 day'],
  [-59 * 60_000, '59 minutes'],
  [20_000, 'less than a minute'],
])('%d ms are %s', (ms, words) => {
  // I18nProvider needs an active locale before it renders its children.
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const {result} = renderHook(useFormatDistance, {
    wrapper: ({children}) => <I18nProvider i18n={i18n}>{children}</I18nProvider>,
  })
  // Seven days less 900 ms, plus the added 30 seconds, passes the seventh day again.
  expect(result.current(new Date(ms), new Date(0))).toBe(words)
})
