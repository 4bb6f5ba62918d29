import {useOpenLink} from '@/components/open-link/useOpenLink'
import {getTranslatorLink} from '@/locale/helpers'
import {openTranslator} from '@/platform/translator'

/** Shows a translation: in the phone's translator, else on the translator's page. */
export function useTranslate() {
  const openLink = useOpenLink()
  return async (text: string, language: string) => {
    try {
      await openTranslator(text)
    } catch {
      await openLink(getTranslatorLink(text, language))
    }
  }
}
