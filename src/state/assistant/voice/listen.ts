import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {getLocales} from '@/locale/device'
import {showAlert} from '@/platform/alert'
import {openAppSettings} from '@/platform/app-settings'
import {onAppStateChange} from '@/platform/app-state'
import {askForMicrophone, getMicrophonePermission} from '@/platform/audio'
import {type Ears, ears, type Hearing} from '@/platform/speech/ears'
import {releaseAudioFocus, requestAudioFocus} from '@/state/audio-focus'
import {takeMicrophone} from '@/state/microphone'

const LOCALES: Record<string, string> = {
  en: 'en-US',
  ar: 'ar-SA',
  fr: 'fr-FR',
  es: 'es-ES',
  de: 'de-DE',
  it: 'it-IT',
  pt: 'pt-BR',
  tr: 'tr-TR',
  nl: 'nl-NL',
  ru: 'ru-RU',
  ja: 'ja-JP',
  ko: 'ko-KR',
  zh: 'zh-CN',
  hi: 'hi-IN',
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
const OWNER = 'assistant-ears'

const tellOff = () =>
  showAlert(
    i18n._(msg`The microphone is off`),
    i18n._(msg`Allow it in your phone’s settings to talk.`),
    [
      {text: i18n._(msg`Not now`), style: 'cancel'},
      {text: i18n._(msg`Open the settings`), onPress: () => void openAppSettings()},
    ],
  )

async function mayListen() {
  const standing = await getMicrophonePermission()
  if (standing === 'granted' || (await askForMicrophone()) === 'granted') return true
  // Refused before, the system may not have asked: without a word, the button would seem dead.
  if (standing === 'denied') tellOff()
  return false
}

/** The microphone is taken until the end, which comes with the app's being put away, too. */
function listen(own: Ears, hearing: Hearing): () => void {
  const handBack = takeMicrophone()
  // A talk would be written down, too.
  requestAudioFocus(OWNER)
  let silence = nothing
  const away = onAppStateChange(state => {
    if (state !== 'background') return
    stop()
    hearing.onEnd()
  })
  const free = () => {
    away.remove()
    handBack()
    releaseAudioFocus(OWNER)
  }
  const stop = () => {
    silence()
    free()
  }
  const onEnd = () => {
    free()
    hearing.onEnd()
  }
  try {
    silence = own.listen({...hearing, onEnd})
  } catch (error) {
    free()
    throw error
  }
  return stop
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
      return listen(own, {
        lang: speechLocale(lang),
        continuous,
        onEnd,
        onWords: (words, isFinal) => (isFinal ? onFinal : onPartial)(words),
      })
    }
  } catch {
    // The end is all that a caller has to know.
  }
  onEnd()
  return nothing
}
