import {i18n} from '@lingui/core'
import {I18nProvider as TextsProvider} from '@lingui/react'
import {Fragment, type ReactNode, useEffect} from 'react'
import {handleRTLChange} from '@/locale/direction'
import {sanitizeAppLanguageSetting} from '@/locale/helpers'
import {dynamicActivate} from '@/locale/i18n'
import {useLanguagePrefs} from '@/state/preferences'
import {useRTL} from './direction'

export function useLocaleLanguage() {
  const language = sanitizeAppLanguageSetting(useLanguagePrefs().appLanguage)
  useEffect(() => {
    void dynamicActivate(language)
    handleRTLChange(language)
  }, [language])
}

/** A change of reading direction builds every view below anew: none has to mirror itself live. */
export default function I18nProvider({children}: {children: ReactNode}) {
  useLocaleLanguage()
  const direction = useRTL() ? 'rtl' : 'ltr'
  return (
    <TextsProvider i18n={i18n}>
      <Fragment key={direction}>{children}</Fragment>
    </TextsProvider>
  )
}
