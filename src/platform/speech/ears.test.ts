/*
 * Tests that hearings which follow one another on the same recogniser get only their own events.
 * The mocked module files its listeners by event name in `phone.heard`, and `tell` plays an event
 * to those that are still there.
 */
import {beforeEach, expect, test, vi} from 'vitest'

/**
 * The factories of `vi.mock` are lifted above the file's constants, so what they share has to be
 * lifted too.
 */
const phone = vi.hoisted(() => ({heard: new Map<string, Set<(event: unknown) => void>>()}))
vi.mock('expo', () => ({requireOptionalNativeModule: () => ({})}))
vi.mock('../hardware', () => ({isRealPhone: () => true}))
vi.mock('expo-speech-recognition', () => ({
  ExpoSpeechRecognitionModule: {
    isRecognitionAvailable: () => true,
    start() {},
    stop() {},
    addListener(name: string, listener: (event: unknown) => void) {
      const all = phone.heard.get(name) ?? new Set()
      phone.heard.set(name, all.add(listener))
      return {remove: () => all.delete(listener)}
    },
  },
}))

const tell = (name: string, event: unknown = null) => {
  // Goes over a copy, as a listener for "end" takes itself out while it is told.
  for (const listener of [...(phone.heard.get(name) ?? [])]) listener(event)
}
const words = (transcript: string) => ({results: [{transcript}], isFinal: true})

beforeEach(() => phone.heard.clear())

test('each listener hears its own sentence and its own end', async () => {
  const {ears}: typeof import('./ears') = await import('./ears.ts' as string)
  const listen = () => {
    const hearing = {lang: 'en-US', continuous: false, onWords: vi.fn(), onEnd: vi.fn()}
    ears()?.listen(hearing)
    return hearing
  }
  const first = listen()
  // Of the one before it.
  tell('end')
  expect(first.onEnd).not.toHaveBeenCalled()
  tell('start')
  tell('result', words('tea'))
  tell('end')
  expect(first.onEnd).toHaveBeenCalledOnce()
  // The first hearing left at its own "end", so "milk" reaches the second alone.
  const second = listen()
  tell('result', words('milk'))
  expect(first.onWords).toHaveBeenCalledExactlyOnceWith('tea', true)
  expect(second.onWords).toHaveBeenCalledExactlyOnceWith('milk', true)
})
