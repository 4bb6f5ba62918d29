import {getLocales} from '@/locale/device'
import {feedReader} from './reader'

const MOST = 4

/** The reader's languages, the most wanted first: of the app, of their feeds, of the phone. */
export function viewerLangs(): string[] {
  const {appLanguage, contentLanguages} = feedReader()
  const device = getLocales().map(({languageCode, languageTag}) => languageCode ?? languageTag)
  const codes = [appLanguage(), ...contentLanguages(), ...device]
    .map(tag => tag.toLowerCase().split(/[-_]/)[0])
    .filter(code => /^[a-z]{2,3}$/.test(code))
  return [...new Set(codes)].slice(0, MOST)
}
