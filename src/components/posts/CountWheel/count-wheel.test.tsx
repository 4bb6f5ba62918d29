/*
 * Checks which changes of a count roll, and how a count is shortened. The first is a plain
 * function called with numbers; the second comes from a hook, so it is rendered in a provider with
 * English active.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import {useFormatPostStatCount} from './format'
import {decideShouldRoll} from './roll'

test.each([
  [true, [2, 99, 100, 999, 1000, 1100, 1200, 10000, 10100], [0, 1, 1001, 1099, 1199, 9999]],
  [false, [1, 2, 99, 100, 999, 1099, 1199, 9999, 10099], [0, 1000, 1001, 1100, 1200, 10000]],
])('with the control set %s, only changes that can be seen roll', (isSet, rolling, still) => {
  // The filter keeps the order of its input, so one comparison proves both lists.
  const rolls = [...rolling, ...still].filter(count => decideShouldRoll(isSet, count))
  expect(rolls).toEqual(rolling)
})

test('counts are cut, never rounded up', () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const {result} = renderHook(useFormatPostStatCount, {
    wrapper: ({children}) => <I18nProvider i18n={i18n}>{children}</I18nProvider>,
  })
  const counts = [999, 1000, 1299, 9999, 10_999, 123_456, 1_999_999]
  expect(counts.map(result.current)).toEqual(['999', '1K', '1.2K', '9.9K', '10K', '123K', '1M'])
})
