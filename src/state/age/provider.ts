import {setting} from '@/env/settings'

/** The site of the company that checks ages for the network. */
const KWS_URL = setting('KWS_URL')

export const urls = {
  kwsHome: `${KWS_URL}/en-US`,
  kwsTermsOfUse: `${KWS_URL}/en-US/terms-of-use`,
  kwsPrivacyPolicy: `${KWS_URL}/en-US/privacy-policy`,
}

/** The languages it writes in, each by its own name. */
export const KWS_SUPPORTED_LANGS = [
  {value: 'en', label: 'English'},
  {value: 'ar', label: 'العربية'},
  {value: 'zh-Hans', label: '简体中文'},
  {value: 'nl', label: 'Nederlands'},
  {value: 'tl', label: 'Filipino'},
  {value: 'fr', label: 'Français'},
  {value: 'de', label: 'Deutsch'},
  {value: 'id', label: 'Bahasa Indonesia'},
  {value: 'it', label: 'Italiano'},
  {value: 'ja', label: '日本語'},
  {value: 'ko', label: '한국어'},
  {value: 'pt', label: 'Português'},
  {value: 'pt-BR', label: 'Português (Brasil)'},
  {value: 'ru', label: 'Русский'},
  {value: 'es', label: 'Español'},
  {value: 'tr', label: 'Türkçe'},
  {value: 'th', label: 'ภาษาไทย'},
  {value: 'vi', label: 'Tiếng Việt'},
]

const NEAREST = new Map([
  ['en-GB', 'en'],
  ['pt-PT', 'pt'],
  ['zh-Hans-CN', 'zh-Hans'],
  ['zh-Hant-HK', 'zh-Hans'],
  ['zh-Hant-TW', 'zh-Hans'],
])

export function convertToKWSSupportedLanguage(code: string): string | undefined {
  const nearest = NEAREST.get(code) ?? code
  return KWS_SUPPORTED_LANGS.find(({value}) => value === nearest)?.value
}
