/*
 * Switches the language through the preferences and watches one line of text for three signs:
 * which mount of the page it is, whether it reads from right to left, and how a number is written.
 */
import {useLingui} from '@lingui/react'
import {act, render, screen} from '@testing-library/react'
import {useMemo, useState} from 'react'
import {Text} from 'react-native'
import {expect, test} from 'vitest'
import {AppLanguage} from '@/locale/helpers'
import {useLanguagePrefsApi} from '@/state/preferences'
import {resolveAppLanguageCode} from './app-language'
import {useRTL} from './direction'
import I18nProvider from './provider'

let setLanguage: (code: AppLanguage) => void
let mounted = 0

function Page() {
  setLanguage = useLanguagePrefsApi().setAppLanguage
  // The initializer runs once per mount, so drawing again keeps the number and only building anew
  // raises it.
  const [id] = useState(() => ++mounted)
  const {i18n} = useLingui()
  // As the compiler keeps what a view has drawn.
  const half = useMemo(() => i18n.number(0.5), [i18n])
  return <Text>{`${id} ${useRTL()} ${half}`}</Text>
}

test('a new language keeps the views, a new reading direction builds them anew', async () => {
  render(
    <I18nProvider>
      <Page />
    </I18nProvider>,
  )
  await screen.findByText('1 false 0.5')
  await act(async () => setLanguage(AppLanguage.fr))
  await screen.findByText('1 false 0,5')
  await act(async () => setLanguage(AppLanguage.ar))
  // English and French share the provider's key 'ltr', so the page stayed 1; Arabic makes it
  // 'rtl', and the second mount shows 2.
  await screen.findByText(/^2 true/)
  expect(resolveAppLanguageCode()).toBe('ar')
})
