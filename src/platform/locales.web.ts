/*
 * Reads the browser's languages and splits their tags into language and region.
 */
import type {DeviceLocale} from './locales'

export {readTimeZone} from './time-zone'

export function readLocales(): DeviceLocale[] {
  if (typeof navigator === 'undefined') return []
  return (navigator.languages ?? []).map(languageTag => {
    const [languageCode = null, ...rest] = languageTag.split('-')
    // 'zh-Hant-TW' gives 'TW', as 'Hant' fits neither form; 'es-419' gives '419', and 'en' gives
    // null.
    const regionCode = rest.find(part => /^([A-Z]{2}|\d{3})$/.test(part)) ?? null
    return {languageTag, languageCode, regionCode}
  })
}

/** The browser leaves it to the language. */
export const readHourCycle = (): 'h12' | 'h23' | undefined => undefined
