import './plurals'
import {i18n, type MessageDescriptor, type Messages} from '@lingui/core'
import {compileMessage} from '@lingui/message-utils/compileMessage'
import {createLatest} from '@/base/latest'
import {logger} from '@/logger'
import {dateFormat} from './date-format'
import {elided} from './elision'
import {AppLanguage, dateLocale} from './helpers'

/** English texts stand in the code, so English has no catalogue. The others load when first wanted. */
const catalogs: Partial<Record<string, () => Promise<{messages: Messages}>>> = {
  [AppLanguage.ar]: () => import('./catalogs/ar'),
  [AppLanguage.fr]: () => import('./catalogs/fr'),
}

type Compiled = ReturnType<typeof compileMessage>
const compiled = new Map<string, Compiled>()
/** What takes the whole grammar to read: quotes, forms of plural, marks of what stands out. */
const SPECIAL = /['#<]|\{\w+\W*,/
const VALUE = /\{\s*(\w+)\s*\}/

/** Most texts hold nothing but names of values, and are read much faster so. */
export const compileText = (text: string): Compiled =>
  SPECIAL.test(text)
    ? compileMessage(text)
    : text.split(VALUE).flatMap((part, i): Compiled => (i % 2 ? [[part]] : part ? [part] : []))

/** Texts from the code are read once each, not at every redraw. */
i18n.setMessagesCompiler(text => {
  let message = compiled.get(text)
  if (message === undefined) {
    message = compileText(text)
    compiled.set(text, message)
  }
  return message
})

const say = i18n._.bind(i18n) as (...args: unknown[]) => string
const LATIN = /[a-z\u00c0-\u024f]/i
const BEGINS_ARABIC = /^[^a-z\u00c0-\u024f\u0600-\u06ff]*[\u0600-\u06ff]/i
const FROM_THE_LEFT = '\u200e'

/** A text takes its direction from its first letter: a French sentence may begin with an Arabic name. */
const fromTheLeft = (text: string) =>
  i18n.locale !== AppLanguage.ar && BEGINS_ARABIC.test(text) && LATIN.test(text)
    ? FROM_THE_LEFT + text
    : text

/** Most texts are words alone. The library would look for values and forms in them, at every redraw. */
function wordsAlone({id, message = '', values}: MessageDescriptor): string | undefined {
  const parts = values ? [] : (i18n.messages[id] ?? compiled.get(message) ?? [])
  const [words] = parts
  const isPlain = parts.length === 1 && typeof words === 'string' && !words.includes('\\')
  return isPlain ? words : undefined
}

/** No text says nothing, and takes no page down with it. */
const sayRight = (text: MessageDescriptor | undefined, ...rest: unknown[]) =>
  fromTheLeft(elided((text && wordsAlone(text)) ?? say(text, ...rest)))
Object.assign(i18n, {_: sayRight, t: sayRight})

const DATE = {day: 'numeric', month: 'short', year: 'numeric'} as const
/** Dates alone follow a region of their own: numbers stay as the language has them. Nothing for no date. */
i18n.date = (value = new Date(), parts) => {
  const moment = typeof value === 'string' ? new Date(value) : value
  if (Number.isNaN(Number(moment))) return ''
  return dateFormat(dateLocale(i18n.locale), typeof parts === 'object' ? parts : DATE).format(
    moment,
  )
}

const ARABIC = /[\u0600-\u06ff]/
const FROM_THE_RIGHT = '\u200f'

/** A text takes its direction from its first letter, and that of a name or a number may be Latin. */
export const fromTheRight = (messages: Messages): Messages =>
  Object.fromEntries(
    Object.entries(messages).map(([id, message]) => {
      const beginsWithValue = Array.isArray(message) && Array.isArray(message[0])
      const isSentence = beginsWithValue && ARABIC.test(JSON.stringify(message))
      return [id, isSentence ? [FROM_THE_RIGHT, ...message] : message]
    }),
  )

const wanted = createLatest()

/**
 * Makes the app speak a language. While a catalogue loads, the language in force stays; a catalogue
 * that can't be had leaves the app in English.
 */
export async function dynamicActivate(locale: string): Promise<void> {
  const stillWanted = wanted.start()
  // Another activation would draw every text anew.
  if (i18n.locale === locale) return
  const load = catalogs[locale]
  if (!load) return english()
  try {
    const {messages: read} = await load()
    const messages = locale === AppLanguage.ar ? fromTheRight(read) : read
    if (stillWanted()) i18n.loadAndActivate({locale, messages})
  } catch (e) {
    logger.error('locale: failed to load a catalogue', {locale, safeMessage: String(e)})
    if (stillWanted()) english()
  }
}

function english() {
  i18n.loadAndActivate({locale: AppLanguage.en, messages: {}})
}
