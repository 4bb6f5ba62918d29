import type {I18n} from '@lingui/core'
import {useLingui} from '@lingui/react/macro'
import type {AiEngineState} from '@/state/assistant/model/state'
import type {VoiceView} from '@/state/assistant/voice/voice'

const GIGABYTE = 1_073_741_824
const MEGABYTE = 1_048_576

export function sizeOf(i18n: I18n, bytes: number): string {
  const inGigabytes = bytes / GIGABYTE >= 0.95
  return i18n.number(bytes / (inGigabytes ? GIGABYTE : MEGABYTE), {
    style: 'unit',
    unit: inGigabytes ? 'gigabyte' : 'megabyte',
    maximumFractionDigits: inGigabytes ? 1 : 0,
  })
}

/** Where the model on the phone stands: in a word, and in a sentence. */
export function useStatusWords(engine: AiEngineState): {word: string; line: string} {
  const {t, i18n} = useLingui()
  const {status, spec, progress, error, wifiOnly, hot, loaded, gpu} = engine
  const name = spec?.name ?? t`The model`
  const size = sizeOf(i18n, spec?.bytes ?? 0)
  const have = sizeOf(i18n, progress?.bytes ?? 0)
  const unused = (line: string) => ({word: t`Not in use`, line})
  switch (status) {
    case 'web':
      return unused(t`In the browser, our servers answer everything.`)
    case 'off':
      return unused(t`It is turned off. Our servers answer everything.`)
    case 'unsupported':
      return unused(t`This phone can’t run a model. Our servers answer everything.`)
    case 'needs-update':
      return unused(t`Update the app to use ${name}.`)
    case 'absent':
      return unused(
        spec ? t`${name} is not on this phone. It takes ${size}.` : t`No model is on this phone.`,
      )
    case 'waiting-wifi':
      return {
        word: t`Waiting`,
        line: wifiOnly
          ? t`${name} (${size}) will download as soon as there is Wi-Fi.`
          : t`${name} (${size}) is waiting for Wi-Fi, or for your OK to use mobile data.`,
      }
    case 'downloading':
      return {word: t`Downloading`, line: t`${have} of ${size}`}
    case 'paused':
      return {word: t`Paused`, line: t`${name}: ${have} of ${size} downloaded.`}
    case 'verifying':
      return {word: t`Checking`, line: t`The file is complete and is being checked.`}
    case 'loading':
      return {word: t`Loading`, line: t`${name} is getting ready to answer.`}
    case 'ready':
      if (hot) {
        const line = t`${name} is resting for a few minutes. Our servers will answer in the meantime.`
        return {word: t`Too warm`, line}
      }
      if (!loaded) return {word: t`Ready`, line: t`${name} wakes up when you ask something.`}
      return {
        word: t`Ready`,
        line: gpu
          ? t`${name} is running on the graphics processor.`
          : t`${name} is running on the main processor.`,
      }
    case 'failed':
      return unused(
        error === 'space'
          ? t`There is not enough room for ${name} (${size}).`
          : t`It did not work: ${error ?? ''}`,
      )
  }
}

/** Why the last answer was not made on the phone. */
export function useReasonWords(): (reason: string) => string {
  const {t} = useLingui()
  const words: Record<string, string> = {
    darija: t`The question was in Darija.`,
    'a seller surface': t`It was about your shop.`,
    'a picture': t`There was a picture with it.`,
    'context to read': t`There was a text to read with it.`,
    'phone too warm': t`The phone was too warm.`,
    'long question': t`The question was long.`,
    'app in background': t`The app was in the background.`,
    'turned off': t`The model on this phone is turned off.`,
    'phone failed': t`The model on this phone gave no answer.`,
    web: t`The browser has no model.`,
    'needs tools': t`Something had to be looked up or done.`,
    'the surface asked for the cloud': t`Something had to be looked up or done.`,
  }
  return reason =>
    reason.startsWith('model ') ? t`The model was not ready.` : (words[reason] ?? reason)
}

export function useVoiceLine({status, voice, error}: VoiceView, langName: string): string {
  const {t} = useLingui()
  switch (status) {
    case 'needs-update':
      return t`Update the app to hear answers in ${langName}.`
    case 'checking':
      return t`Looking for a voice for ${langName}…`
    case 'absent':
      return t`This phone has no voice for ${langName}.`
    case 'failed':
      return error ?? ''
    case 'ready':
      return t`${voice?.name ?? ''} speaks ${langName}.`
    default:
      return ''
  }
}
