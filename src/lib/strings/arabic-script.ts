const ARABIC_BLOCK = /[\u0600-\u06FF]/
/** Letters and digits of Persian, Urdu, Pashto and Kurdish that Arabic does without. */
const NOT_ARABIC =
  /[\u067E\u0686\u0698\u06AF\u0679\u0688\u0691\u06BA\u06D2\u06BE\u06C1\u067C\u0689\u0693\u0696\u06BC\u0695\u06B5\u06CE\u06CC\u06A9\u06F0-\u06F9]/

export const hasArabic = (text: string) => ARABIC_BLOCK.test(text)

/** Whether a text is written in the Arabic script, but in another language. */
export const isNonArabicScript = (text = '') => NOT_ARABIC.test(text)

export function isNonArabicProfile({
  displayName = '',
  description = '',
}: {
  displayName?: string
  description?: string
}) {
  const text = `${displayName} ${description}`
  return hasArabic(text) && isNonArabicScript(text)
}
