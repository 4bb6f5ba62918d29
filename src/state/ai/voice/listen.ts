import {getLocales} from '@/locale/device'
import {askForMicrophone, getMicrophonePermission} from '@/platform/audio'
import {ears} from '@/platform/speech/ears'

const LOCALES: Record<string, string> = {
  ...{en: 'en-US', ar: 'ar-SA', fr: 'fr-FR', es: 'es-ES', de: 'de-DE', it: 'it-IT', pt: 'pt-BR'},
  ...{tr: 'tr-TR', nl: 'nl-NL', ru: 'ru-RU', ja: 'ja-JP', ko: 'ko-KR', zh: 'zh-CN', hi: 'hi-IN'},
  id: 'id-ID',
}

/** Whether this phone can turn speech into text. */
export const voiceAvailable = () => ears() !== null

/** The language as it is spoken where the phone's owner lives. */
export function speechLocale(code: string): string {
  if (code.includes('-')) return code
  const own = getLocales().find(
    ({languageCode, languageTag}) => languageCode === code && languageTag.includes('-'),
  )
  return own?.languageTag ?? LOCALES[code] ?? code
}

const nothing = () => {}

async function mayListen() {
  const standing = await getMicrophonePermission()
  return standing === 'granted' || (await askForMicrophone()) === 'granted'
}

/**
 * Listens until the stop function that it gives is called, or one sentence has ended. It never fails:
 * `onEnd` may be called more than once, and at once where the phone can't listen.
 */
export async function startVoice(
  lang: string,
  onPartial: (text: string) => void,
  onFinal: (text: string) => void,
  onEnd: () => void,
  continuous = false,
): Promise<() => void> {
  try {
    const own = ears()
    if (own && (await mayListen())) {
      return own.listen({
        ...{lang: speechLocale(lang), continuous, onEnd},
        onWords: (words, isFinal) => (isFinal ? onFinal : onPartial)(words),
      })
    }
  } catch {
    // The end is all that a caller has to know.
  }
  onEnd()
  return nothing
}
