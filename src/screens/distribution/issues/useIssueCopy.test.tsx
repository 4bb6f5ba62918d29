/*
 * Checks that the hook's lookup follows a change of language and gives an empty object for a kind
 * it doesn't have. Both catalogues are empty, so each text comes from the `missing` handler.
 */
import {setupI18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import {useIssueCopy} from './useIssueCopy'

test('an issue is named in the language of the moment, and one that nobody knows has no name', () => {
  // Each text is the name of the language in which it was asked for.
  const i18n = setupI18n({locale: 'en', messages: {en: {}, fr: {}}, missing: locale => locale})
  const {result} = renderHook(useIssueCopy, {
    wrapper: ({children}) => <I18nProvider i18n={i18n}>{children}</I18nProvider>,
  })
  expect(result.current('open_claims')).toEqual({label: 'en', detail: 'en'})
  // Every plain object inherits 'constructor', so a bare index would find something there; it
  // tests that only own keys count.
  expect(['new_kind', 'constructor'].map(result.current)).toEqual([{}, {}])
  act(() => i18n.activate('fr'))
  expect(result.current('open_claims')).toEqual({label: 'fr', detail: 'fr'})
})
