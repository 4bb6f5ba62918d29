import {setupI18n} from '@lingui/core'
import {generateMessageId} from '@lingui/message-utils/generateMessageId'
import {fromTheRight} from '../src/locale/i18n'
import type {PhoneOptions} from './phone'

const catalogs = {
  en: async () => ({}),
  fr: async () => (await import('../src/locale/catalogs/fr')).messages,
  ar: async () => fromTheRight((await import('../src/locale/catalogs/ar')).messages),
}

/** The app's own text in the phone's language, found by the English one that stands in the code. */
export async function wordsIn(language: PhoneOptions['language'] = 'en') {
  const messages = await catalogs[language]()
  const i18n = setupI18n({locale: language, messages: {[language]: messages}})
  return (text: string, values: Record<string, unknown> = {}, context?: string) => {
    const id = generateMessageId(text, context)
    if (language !== 'en' && !(id in messages)) throw new Error(`No ${language} text for “${text}”`)
    return i18n._(id, values, {message: text})
  }
}
