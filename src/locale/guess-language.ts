import {code3ToCode2Strict, normalizeLanguageTagToTwoLetterCode} from './helpers'

/** The detector knows patterns of many languages: it is loaded with the first text to judge. */
const detector = () => import('lande')

/** Less is no candidate at all. */
const LEAST = 0.0002
const CERTAIN = 0.97

/** The short code of the only language that a text can be written in, if there is one. */
export async function guessLanguage(text: string): Promise<string | undefined> {
  const {default: score} = await detector()
  const [best, ...others] = score(text).filter(([, probability]) => probability >= LEAST)
  if (!best || others.length || best[1] < CERTAIN) return
  return code3ToCode2Strict(best[0])
}

/** "pt" of "pt-BR"; nothing for an empty code. */
export const cleanUpLanguage = (code: string): string | undefined =>
  normalizeLanguageTagToTwoLetterCode(code) || undefined
