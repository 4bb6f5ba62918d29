import {useLingui} from '@lingui/react/macro'
import {showNotice} from '@/components/NoticeSheet'
import {isRTLLanguage} from '@/locale/direction'
import {APP_LANGUAGES, type AppLanguage, sanitizeAppLanguageSetting} from '@/locale/helpers'
import {useLanguagePrefs, useLanguagePrefsApi} from '@/state/preferences'

/** The app's language. Before the app is turned round, it asks. */
export function useAppLanguage() {
  const {t} = useLingui()
  const current = sanitizeAppLanguageSetting(useLanguagePrefs().appLanguage)
  const {setAppLanguage} = useLanguagePrefsApi()
  const choose = async (language: AppLanguage) => {
    const turnsRound = isRTLLanguage(language) !== isRTLLanguage(current)
    if (turnsRound) {
      const {name} = APP_LANGUAGES.find(({code2}) => code2 === language)!
      const answer = await showNotice({
        title: t`Change to ${name}?`,
        body: t`This language is written the other way round, so the app will restart.`,
        actions: [
          {key: 'change', label: t`Change and restart`, tone: 'strong'},
          {key: 'stay', label: t`Cancel`},
        ],
      })
      if (answer !== 'change') return
    }
    setAppLanguage(language)
  }
  return {current, choose: (language: AppLanguage) => void choose(language)}
}
