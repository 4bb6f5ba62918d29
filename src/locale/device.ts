import {type DeviceLocale, readLocales} from '@/platform/locales'
import {AppLanguage, isAppLanguage} from './helpers'

const OLD_CODES: Record<string, string> = {in: 'id', iw: 'he', ji: 'yi'}

function chineseTag(tag: string): string {
  if (tag.startsWith('zh-Hans') || tag === 'zh-CN') return 'zh-Hans-CN'
  if (tag.startsWith('zh-Hant') || tag === 'zh-TW') return 'zh-Hant-TW'
  return tag
}

/** The phone's languages in the user's order, with the codes that today's standards use. */
export function getLocales(): DeviceLocale[] {
  return readLocales().map(locale => ({
    ...locale,
    languageCode: OLD_CODES[locale.languageCode ?? ''] ?? locale.languageCode,
    languageTag: chineseTag(locale.languageTag),
  }))
}

export const deviceLocales = getLocales()

export const deviceLanguageCodes: string[] = [
  ...new Set(deviceLocales.flatMap(({languageCode}) => languageCode ?? [])),
]

/** The first of the phone's languages that the app speaks. */
export const defaultAppLanguage = (deviceLanguageCodes.find(isAppLanguage) ??
  AppLanguage.en) as AppLanguage
