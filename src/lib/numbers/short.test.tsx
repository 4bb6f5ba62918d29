/*
 * Checks the short form of large counts in three languages, with the hook run inside a provider
 * for the locale.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import {countOf} from '@/lib/live/formats'
import {useShortCount} from './short'

test.each([
  ['en', ['999', '1.8K', '12.3K'], '12K'],
  ['fr', ['999', '1,8\u00a0k', '12,3\u00a0k'], '12\u00a0k'],
  ['ar', ['999', '1.8\u00a0ألف', '12.3\u00a0ألف'], '12\u00a0ألف'],
])('a large count is short in %s', (locale, texts, whole) => {
  i18n.loadAndActivate({locale, messages: {}})
  const {result} = renderHook(() => [useShortCount(), useShortCount(countOf)], {
    wrapper: ({children}) => <I18nProvider i18n={i18n}>{children}</I18nProvider>,
  })
  // The second formatter gives "12K": without a point in it, French and Arabic get no decimals
  // either.
  const [short, ofLive] = result.current
  expect([999, 1800, 12_345].map(short)).toEqual(texts)
  expect(ofLive(12_345)).toBe(whole)
})
