import type {SystemVoice} from '@/platform/speech/mouth'

/** How a language is spoken where most of the app's people live, first. */
const PREFERRED: Record<string, string[]> = {
  en: ['en-US', 'en-GB', 'en-AU', 'en-CA', 'en-IN'],
  fr: ['fr-FR', 'fr-CA', 'fr-BE', 'fr-CH'],
  ar: ['ar-MA', 'ar-SA', 'ar-EG', 'ar-AE'],
}

const tagOf = ({language}: SystemVoice) => language.replace('_', '-')

export function score(voice: SystemVoice, lang: string): number {
  const identifier = voice.identifier.toLowerCase()
  const at = PREFERRED[lang]?.indexOf(tagOf(voice)) ?? -1
  let sum = voice.quality.toLowerCase() === 'enhanced' ? 100 : 0
  if (identifier.includes('premium')) sum += 50
  if (at >= 0) sum += 20 - at
  if (identifier.includes('eloquence')) sum -= 30
  if (identifier.includes('com.apple.speech.synthesis.voice')) sum -= 60
  // It would have to be fetched for each sentence.
  if (`${identifier} ${voice.name.toLowerCase()}`.includes('network')) sum -= 40
  return sum
}

/** The best voice for a language; the first of several equals. */
export const pickVoice = (voices: readonly SystemVoice[], lang: string): SystemVoice | null =>
  voices
    .filter(({language}) => language.toLowerCase().startsWith(lang))
    .sort((one, other) => score(other, lang) - score(one, lang))[0] ?? null
