import {type I18n, i18n} from '@lingui/core'
import {LinguiContext, I18nProvider as TextsProvider} from '@lingui/react'
import {Fragment, type ReactNode, useContext, useEffect} from 'react'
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

/**
 * The library has one object for all languages, so memoized views would keep their old words and dates: here
 * each language has its own.
 */
function PerLanguage({children}: {children: ReactNode}) {
  const texts = useContext(LinguiContext)
  const own = texts && {...texts, i18n: Object.create(texts.i18n) as I18n}
  return <LinguiContext.Provider value={own}>{children}</LinguiContext.Provider>
}

/** A change of reading direction builds every view below anew: none has to mirror itself live. */
export default function I18nProvider({children}: {children: ReactNode}) {
  useLocaleLanguage()
  const direction = useRTL() ? 'rtl' : 'ltr'
  return (
    <TextsProvider i18n={i18n}>
      <PerLanguage>
        <Fragment key={direction}>{children}</Fragment>
      </PerLanguage>
    </TextsProvider>
  )
}
