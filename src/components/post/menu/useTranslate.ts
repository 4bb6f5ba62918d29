import {useOpenLink} from '@/components/open-link/useOpenLink'
import {getTranslatorLink} from '@/locale/helpers'

/** Opens a translation of a text outside the app. */
export function useTranslate() {
  const openLink = useOpenLink()
  return async (text: string, language: string) => {
    await openLink(getTranslatorLink(text, language))
  }
}
