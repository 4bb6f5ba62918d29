import {i18n} from '@lingui/core'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {createStore} from '@/base/store'
import {preview} from '@/platform/preview'
import {getAskComposer, setAskDraft, setAskListening} from '@/state/assistant/ask/composer'
import {isMicrophoneTaken, onMicrophoneTaken} from '@/state/microphone'
import type {AskEntry} from './entry'
import type {TalkState} from './talk'
import {createVoiceLoop} from './voice-loop'

i18n.loadAndActivate({locale: 'en', messages: {}})

const store = createStore({number: 0, thread: [] as AskEntry[]} as TalkState)
const add = (role: AskEntry['role'], text: string) =>
  store.set(now => ({...now, thread: [...now.thread, {key: text, role, text}]}))
let isBusy = false
const send = vi.fn((words: string) => {
  add('user', words)
  isBusy = true
})
const loop = createVoiceLoop({store, send, isBusy: () => isBusy})
const heard = () => vi.waitFor(() => expect(preview.speech?.final).toBeDefined())

/** The field's mode, as the screen tells it on. */
async function turn(mode: 'dictate' | 'talk') {
  setAskListening(mode)
  loop.turn(mode)
  await heard()
}

beforeEach(() => {
  preview.speech = {}
  preview.spoken.length = 0
  isBusy = false
  send.mockClear()
  setAskDraft('')
})
afterEach(() => loop.turn(null))

test('what is dictated stands in the field, which takes the keyboard', async () => {
  await turn('dictate')
  preview.speech?.partial?.('a hair')
  expect(getAskComposer().draft).toBe('a hair')
  const before = getAskComposer().focusAt
  preview.speech?.final?.(' a haircut tomorrow ')
  expect(getAskComposer()).toMatchObject({draft: 'a haircut tomorrow', listening: null})
  expect(getAskComposer().focusAt).toBeGreaterThan(before)
  expect(send).not.toHaveBeenCalled()
})

test('a conversation goes on by voice alone', async () => {
  await turn('talk')
  preview.speech?.partial?.('a hair')
  preview.speech?.final?.('a haircut')
  expect(send).toHaveBeenCalledExactlyOnceWith('a haircut')
  expect(getAskComposer()).toMatchObject({draft: '', listening: 'talk'})
  await loop.follow()
  expect(preview.speech?.final).toBeUndefined()
  add('assistant', 'Two are **near** you.')
  isBusy = false
  const spoken = loop.follow()
  // Nobody is listened to before the answer was spoken.
  expect(preview.speech?.final).toBeUndefined()
  await vi.waitFor(() => expect(preview.spoken).toHaveLength(1))
  // The conversation may move while it is read aloud.
  await loop.follow()
  await spoken
  expect(preview.spoken).toEqual(['Two are near you.'])
  await heard()
})

test('the microphone is taken from the first question to the end, answers included', async () => {
  const told: boolean[] = []
  const stop = onMicrophoneTaken(() => told.push(isMicrophoneTaken()))
  await turn('talk')
  preview.speech?.final?.('what did I earn')
  await loop.follow()
  add('assistant', 'Two thousand dirhams.')
  isBusy = false
  await loop.follow()
  await heard()
  expect(told).not.toContain(false)
  loop.turn(null)
  stop()
  expect(told.at(-1)).toBe(false)
})

test('it listens again after a blank, and after a question that brought nothing', async () => {
  await turn('talk')
  preview.speech?.final?.(' ')
  await heard()
  preview.speech?.final?.('tea')
  await loop.follow()
  isBusy = false
  await loop.follow()
  await heard()
  for (let blank = 0; blank < 2; blank++) {
    preview.speech?.final?.('')
    await heard()
  }
  // Nobody is there any more.
  preview.speech?.final?.('')
  expect(getAskComposer().listening).toBeNull()
})

test('a sentence that is sent by hand is not heard to its end', async () => {
  await turn('dictate')
  add('user', 'a hair')
  await loop.follow()
  expect(getAskComposer().listening).toBeNull()
  loop.turn(null)
  await turn('talk')
  add('user', 'a beard')
  isBusy = true
  await loop.follow()
  expect(preview.speech?.final).toBeUndefined()
  add('assistant', 'Tomorrow, then.')
  isBusy = false
  await loop.follow()
  expect(preview.spoken).toEqual(['Tomorrow, then.'])
})

test.each([
  ['a new one', []],
  ['an old one', ['A beard', 'Tomorrow, then.']],
])('with %s in its place, it waits for no answer, reads nothing and listens', async (_, words) => {
  await turn('talk')
  preview.speech?.final?.('a haircut')
  await loop.follow()
  isBusy = false
  const loading = {id: 'c', title: '', about: null}
  store.set(now => ({...now, number: now.number + 1, thread: [], loading}))
  await loop.follow()
  const role = (at: number) => (at % 2 ? 'assistant' : 'user')
  const thread = words.map((text, at): AskEntry => ({key: text, role: role(at), text}))
  store.set(now => ({...now, thread, loading: null}))
  await loop.follow()
  await heard()
  await loop.follow()
  expect([preview.spoken, !!preview.speech?.final]).toEqual([[], true])
})

test('words that can’t be sent yet wait in the field', async () => {
  await turn('talk')
  isBusy = true
  preview.speech?.final?.('and a shave')
  expect(send).not.toHaveBeenCalled()
  expect(getAskComposer()).toMatchObject({draft: 'and a shave', listening: null})
})

test('silence, and leaving the app, end it', async () => {
  await turn('talk')
  preview.speech?.end?.()
  expect(getAskComposer().listening).toBeNull()
  loop.turn(null)
  await turn('dictate')
  preview.appState.set('background')
  expect(getAskComposer().listening).toBeNull()
  preview.appState.set('active')
})
