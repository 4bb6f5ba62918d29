const RTL_LANGUAGES = new Set(['ar'])

export function isRTLLanguage(code: string): boolean {
  return RTL_LANGUAGES.has(code)
}

const ARABIC = /[\u0600-\u06FF\u0750-\u077F\u08A0-\u08FF\uFB50-\uFDFF\uFE70-\uFEFF]/

export function hasArabicChars(text: string | null | undefined): boolean {
  return !!text && ARABIC.test(text)
}

/**
 * The phone's own layout direction always stays left to right: a row that has a reading order asks
 * `useRTL` and mirrors itself. Nothing is to be done when the language changes.
 */
export function handleRTLChange(_code: string) {}

/** For views that ask for the platform's direction; the app's own is `useRTL`. */
export const getIsRTL = () => false
