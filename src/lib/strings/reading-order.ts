import {i18n} from '@lingui/core'
import {isRTLLanguage} from '@/locale/direction'

/**
 * From one thing to another: hours, days, a score. They follow each other as one reads the app's language, which figures
 * alone don't tell, and a line that begins with them begins where that language does.
 */
export const inReadingOrder = (range: string) =>
  range && isRTLLanguage(i18n.locale) ? `\u200F\u2067${range}\u2069` : range
