import {i18n} from '@lingui/core'
import {beforeEach, expect, test, vi} from 'vitest'
import type {SystemVoice} from '@/platform/speech/mouth'

i18n.loadAndActivate({locale: 'en', messages: {}})
const locales = vi.hoisted(() => vi.fn((): object[] => []))
vi.mock('@/platform/locales', async original => ({
  ...(await original<typeof import('@/platform/locales')>()),
  readLocales: locales,
}))

const {waitingAlerts} = await import('@/platform/alert')
const {preview} = await import('@/platform/preview')
const {requestAudioFocus, AUDIO_OWNER_LIBRARY, registerAudioOwner} = await import(
  '@/state/audio-focus'
)
const {isMicrophoneTaken} = await import('@/state/microphone')
const {speechLocale, startVoice, voiceAvailable} = await import('./listen')
const {pickVoice} = await import('./pick')
const {hush, say} = await import('./say')
const {speak} = await import('./voice')

beforeEach(() => {
  preview.speech = undefined
  preview.spoken.length = 0
  preview.audioModes.length = 0
  locales.mockReturnValue([{languageCode: 'fr', languageTag: 'fr-CA'}])
})

test('people are heard as they speak where they live', () => {
  const codes = ['fr', 'en', 'sw', 'pt-PT']
  expect(codes.map(speechLocale)).toEqual(['fr-CA', 'en-US', 'sw', 'pt-PT'])
  locales.mockReturnValue([{languageCode: 'fr', languageTag: 'fr'}])
  expect(speechLocale('fr')).toBe('fr-FR')
})

test('the best voice of the language speaks', () => {
  const voice = (identifier: string, language: string, quality = 'Default'): SystemVoice => ({
    identifier,
    name: identifier,
    language,
    quality,
  })
  const voices = [
    voice('fr-ca-network', 'fr-CA', 'Enhanced'),
    voice('en-gb-local', 'en-GB', 'Enhanced'),
    voice('fr-ca-local', 'fr-CA', 'enhanced'),
    voice('fr-fr-local', 'fr-FR'),
  ]
  expect(pickVoice(voices, 'fr')?.identifier).toBe('fr-ca-local')
  expect(pickVoice(voices, 'ar')).toBeNull()
})

test('the phone speaks over quieter others, and gives the sound back', async () => {
  expect(await speak(' Mint \n  tea ')).toBe(true)
  expect(preview.spoken).toEqual(['Mint tea'])
  expect(preview.audioModes).toEqual([
    {ducks: true, playsInBackground: false},
    {mixes: true, playsInBackground: false},
  ])
  expect([await speak('  '), await speak('tea', 'sw')]).toEqual([false, false])
  preview.audioModes.length = 0
  registerAudioOwner(AUDIO_OWNER_LIBRARY, () => {})
  requestAudioFocus(AUDIO_OWNER_LIBRARY)
  await speak('tea')
  expect(preview.audioModes.at(-1)).toEqual({mixes: false, playsInBackground: true})
})

test('only the newest line is spoken, and a touch or the background ends it', async () => {
  expect(await Promise.all([speak('one'), speak('two')])).toEqual([false, true])
  expect(preview.spoken).toEqual(['two'])
  const cut = speak('three')
  // It is silenced before it has begun.
  hush()
  expect([await cut, preview.spoken]).toEqual([false, ['two']])
  const left = speak('four')
  await vi.waitFor(() => expect(preview.spoken).toContain('four'))
  preview.appState.set('background')
  expect(await left).toBe(false)
  preview.appState.set('active')
  await say('**Five** [bowls](x)')
  expect(preview.spoken.at(-1)).toBe('Five bowls')
})

test('while somebody is listened to, the sound stays as it is', async () => {
  preview.speech = {}
  const stop = await startVoice('en', vi.fn(), vi.fn(), vi.fn())
  await speak('tea')
  expect(preview.audioModes).toEqual([])
  stop()
})

test.each([
  ['the sentence ends', () => preview.speech?.end?.()],
  ['the app is put away', () => preview.appState.set('background')],
])('the microphone is taken until %s', async (_, end) => {
  preview.speech = {}
  const onEnd = vi.fn()
  await startVoice('en', vi.fn(), vi.fn(), onEnd)
  expect(isMicrophoneTaken()).toBe(true)
  end()
  preview.appState.set('active')
  expect([onEnd.mock.calls.length, isMicrophoneTaken(), preview.speech.end]).toEqual([
    1,
    false,
    undefined,
  ])
})

test('a phone without ears, or without leave, ends at once, and tells of the leave', async () => {
  const end = vi.fn()
  expect(voiceAvailable()).toBe(false)
  await startVoice('en', vi.fn(), vi.fn(), end)
  preview.speech = {}
  preview.permissions.microphone = 'denied'
  await startVoice('en', vi.fn(), vi.fn(), end)
  expect(end).toHaveBeenCalledTimes(2)
  expect(preview.speech.partial).toBeUndefined()
  expect(waitingAlerts.get()).toMatchObject([{title: 'The microphone is off'}])
  preview.permissions.microphone = 'granted'
})
