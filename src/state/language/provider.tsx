import {type I18n, i18n} from '@lingui/core'
import {type I18nContext, LinguiContext} from '@lingui/react'
import {type ReactNode, useEffect} from 'react'
import {createStore} from '@/base/store'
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
const textsNow = (): I18nContext => ({i18n: Object.create(i18n) as I18n, _: i18n.t.bind(i18n)})
const texts = createStore(textsNow())
i18n.on('change', () => texts.set(textsNow()))

/** A change of reading direction builds every view below anew: none has to mirror itself live. */
export default function I18nProvider({children}: {children: ReactNode}) {
  useLocaleLanguage()
  const own = texts.useValue()
  const direction = useRTL() ? 'rtl' : 'ltr'
  if (!own.i18n.locale) return null
  return (
    <LinguiContext.Provider key={direction} value={own}>
      {children}
    </LinguiContext.Provider>
  )
}
