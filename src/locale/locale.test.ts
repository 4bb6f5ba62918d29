import {i18n} from '@lingui/core'
import {compileMessage} from '@lingui/message-utils/compileMessage'
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {dateFormatIn} from './date-format'
import {hasArabicChars} from './direction'
import {code3ToCode2Strict, isPostInLanguage, sanitizeAppLanguageSetting} from './helpers'
import {compileText, dynamicActivate} from './i18n'
import {AppPluralRules} from './plurals'

afterEach(() => {
  vi.unstubAllGlobals()
  vi.resetModules()
})

test('the plural forms are those of the language, for every count', () => {
  const counts = [...Array(1200).keys(), 0.5, 1.5, 2.5, 3.5, 1_000_000, 2_000_000, 1_000_001]
  for (const locale of ['en', 'fr', 'ar']) {
    for (const type of ['cardinal', 'ordinal'] as const) {
      const expected = new Intl.PluralRules(locale, {type})
      const rules = new AppPluralRules([locale], {type})
      for (const n of counts) {
        expect(`${locale} ${type} ${n} ${rules.select(n)}`).toBe(
          `${locale} ${type} ${n} ${expected.select(n)}`,
        )
      }
    }
  }
})

test('a text is read the short way as the whole grammar reads it', () => {
  const texts = [
    ...['Back', '{name}', 'By {name}', '{0}{1} of {total}', '', '{count} left <0>here</0>'],
    ...["It''s {name}", "'{'name'}'", '{count, plural, one {# day} other {# days}}', 'No. #1'],
    ...['{ name } there', '{count , plural, one {one} other {more}}'],
  ]
  for (const text of texts) expect(compileText(text)).toEqual(compileMessage(text))
})

test('stored settings give a language of the app', () => {
  const cases = {ar: 'ar', 'fr-CA': 'fr', 'AR-ma': 'ar', 'pt-BR': 'en', '': 'en', toString: 'en'}
  for (const [setting, language] of Object.entries(cases)) {
    expect(sanitizeAppLanguageSetting(setting)).toBe(language)
  }
})

test('the phone’s languages carry the codes of today', async () => {
  vi.stubGlobal('navigator', {languages: ['iw-IL', 'zh-TW', 'zh-Hans-SG', 'fr-MA', 'fr']})
  const {defaultAppLanguage, deviceLanguageCodes, deviceLocales} = await import('./device')
  expect(deviceLocales.map(locale => locale.languageTag)).toEqual([
    'iw-IL',
    'zh-Hant-TW',
    'zh-Hans-CN',
    'fr-MA',
    'fr',
  ])
  expect(deviceLanguageCodes).toEqual(['he', 'zh', 'fr'])
  expect(deviceLocales[3]!.regionCode).toBe('MA')
  expect(defaultAppLanguage).toBe('fr')
})

test('small questions about languages', () => {
  expect([code3ToCode2Strict('fra'), code3ToCode2Strict('kab')]).toEqual(['fr', undefined])
  expect(isPostInLanguage({record: {langs: ['en-US']}}, ['en'])).toBe(true)
  expect(isPostInLanguage({record: {}}, ['en'])).toBe(false)
  const arabic = {سلام: true, گفت: true, שלום: false, abc: false, '': false}
  for (const [text, expected] of Object.entries(arabic)) expect(hasArabicChars(text)).toBe(expected)
})

test('the last language asked for wins, and texts in the code keep their plural forms', async () => {
  vi.doMock('./catalogs/ar', () => ({messages: {hello: 'مرحبا'}}))
  await Promise.all([dynamicActivate('ar'), dynamicActivate('en')])
  expect(i18n.locale).toBe('en')
  const message = '{n, plural, one {# post} other {# posts}}'
  expect([1, 4].map(n => i18n._('posts', {n}, {message}))).toEqual(['1 post', '4 posts'])
  await dynamicActivate('ar')
  expect([i18n.locale, i18n._('hello')]).toEqual(['ar', 'مرحبا'])
  // A name that a service has not given yet, say.
  expect(i18n._(undefined as never)).toBe('')
})

test('without its catalogue a language leaves the app in English', async () => {
  vi.doMock('./catalogs/fr', () => {
    throw new Error('offline')
  })
  await dynamicActivate('fr')
  expect(i18n.locale).toBe('en')
})

test('an Arabic sentence runs from the right, though it begins with a Latin name', async () => {
  const messages = {typing: [['name'], ' يكتب'], handle: ['@', ['handle']], greeting: 'مرحبا'}
  vi.doMock('./catalogs/ar', () => ({messages}))
  await dynamicActivate('ar')
  expect(i18n._('typing', {name: 'Lea'})).toBe('\u200fLea يكتب')
  expect(i18n._('handle', {handle: 'lea'})).toBe('@lea')
  expect(i18n._('greeting')).toBe('مرحبا')
})

test.each([
  ['Amina', 'Photo d’Amina'],
  ['\u2068Émile\u2069', 'Photo d’\u2068Émile\u2069'],
  ['Youssef', 'Photo de Youssef'],
  ['de Amina', 'Photo de de Amina'],
  ['9\u00a0–\u2060\u00a017', 'Photo de 9\u00a0–\u2060\u00a017'],
])('French shortens what stands before the name %s', async (name, photo) => {
  vi.doMock('./catalogs/fr', () => ({messages: {photo: ['Photo de \u2060', ['name']]}}))
  await dynamicActivate('fr')
  expect(i18n._('photo', {name})).toBe(photo)
  await dynamicActivate('en')
})

test.each([
  ['سميرة بناني', '\u200eسميرة بناني a reçu votre prix'],
  ['“سميرة”', '\u200e“سميرة” a reçu votre prix'],
  ['Amina بناني', 'Amina بناني a reçu votre prix'],
])('a French sentence runs from the left, though it begins with %s', async (name, sentence) => {
  vi.doMock('./catalogs/fr', () => ({
    messages: {got: [['name'], ' a reçu votre prix'], name: [['name']]},
  }))
  await dynamicActivate('fr')
  expect([i18n._('got', {name}), i18n._('name', {name: 'سميرة'})]).toEqual([sentence, 'سميرة'])
  await dynamicActivate('en')
})

test.each([
  ['2026-01-01T02:46:00Z', 'jeudi 1er janvier', '1er janv. 2026, 02:46'],
  ['2026-01-11T12:01:00Z', 'dimanche 11 janvier', '11 janv. 2026, 12:01'],
])('French writes %s as one says it, with one form of hours', (at, day, moment) => {
  const write = (parts: Intl.DateTimeFormatOptions) =>
    dateFormatIn('UTC', 'fr', parts).format(new Date(at))
  expect(write({weekday: 'long', day: 'numeric', month: 'long'})).toBe(day)
  expect(
    write({day: 'numeric', month: 'short', year: 'numeric', hour: 'numeric', minute: 'numeric'}),
  ).toBe(moment)
})

test('who crosses a border reads the new time once they are back in the app', () => {
  const hour = () => i18n.date('2026-03-04T12:00:00Z', {hour: '2-digit', hourCycle: 'h23'})
  vi.stubEnv('TZ', 'Africa/Lagos')
  expect(hour()).toBe('13')
  vi.stubEnv('TZ', 'Asia/Tokyo')
  preview.appState.set('background')
  preview.appState.set('active')
  expect(hour()).toBe('21')
  vi.unstubAllEnvs()
})

test.each(['', 'soon', Number.NaN])('nothing is said of %j, which is no date', date => {
  expect(i18n.date(date)).toBe('')
})
