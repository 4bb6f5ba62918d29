/*
 * Checks that people find a settings page with words they would type in English, French or Arabic.
 * Each case activates a locale, builds the real settings map and searches it, so it covers the
 * translated keywords as well as the search.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {dynamicActivate} from '@/locale/i18n'
import {searchSettings} from './search'
import {useSettingsMap} from './useSettingsMap'

// An empty object will do, since no entry is opened here.
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({})}))
// Makes the contacts entry independent of where the test runs.
vi.mock('@/state/people/find-contacts', () => ({
  useIsFindContactsFeatureEnabledBasedOnGeolocation: () => true,
}))

/**
 * Keys are page names without the "settings" prefix of the test ids. In each row the first item is
 * the locale and the rest are queries.
 */
const WORDS = {
  AccountSettings: [
    ['en', 'delete my account', 'change email', 'phone number', 'two factor'],
    ['fr', 'supprimer mon compte', 'changer mot de passe', 'numéro de téléphone'],
    ['ar', 'حذف حسابي', 'كلمة السر', 'رقم الهاتف'],
  ],
  Moderation: [
    ['en', 'blocked accounts', 'unblock'],
    ['fr', 'bloquer', 'débloquer'],
    ['ar', 'حظر', 'المحظورون'],
  ],
  AppearanceSettings: [
    ['en', 'dark mode'],
    ['fr', 'mode sombre'],
    ['ar', 'الوضع الليلي'],
  ],
  LanguageSettings: [
    ['en', 'change language'],
    ['fr', 'changer langue'],
    ['ar', 'اللغة'],
  ],
  AccessibilitySettings: [
    ['en', 'mobile data'],
    ['fr', 'économie de données'],
    ['ar', 'توفير الإنترنت'],
  ],
}
/**
 * Makes one case per query: the French row under Moderation gives ['fr', 'bloquer', 'Moderation']
 * and ['fr', 'débloquer', 'Moderation'].
 */
const cases = Object.entries(WORDS).flatMap(([page, rows]) =>
  rows.flatMap(([locale, ...queries]) => queries.map(query => [locale!, query, page])),
)

test.each(cases)('in "%s", "%s" finds %s', async (locale, query, page) => {
  // Comes before rendering because the hook translates its texts as it runs.
  await dynamicActivate(locale!)
  const {result} = renderHook(useSettingsMap, {
    wrapper: ({children}) => <I18nProvider i18n={i18n}>{children}</I18nProvider>,
  })
  // Other pages may match too; only the expected one has to be among them.
  const found = searchSettings(result.current, query!).map(({testID}) => testID)
  expect(found).toContain(`settings${page}`)
})
