import {i18n} from '@lingui/core'
import {afterAll, beforeEach, expect, test} from 'vitest'
import {backendToken} from '../../../sandbox/http/backend'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
i18n.loadAndActivate({locale: 'en', messages: {}})

const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {device} = await import('@/storage')
const {askMirvak, askWindow, isAsking} = await import('./quick-ask')

/** The window as its own store keeps it. */
let isOpen = true
const listeners = new Set<() => void>()
const thread: {words: string; texts: string[]}[] = []
const close = () => {
  isOpen = false
  // Goes over a copy, as `askMirvak` takes its listener out of the set while it is being called.
  for (const listener of [...listeners]) listener()
}
askWindow.fill(() => ({
  isOpen: () => isOpen,
  // `push` gives the new length, so the first question gets the id "1", and `answerThought` takes
  // one off again to find it at index 0.
  askThought: words => ({answer: String(thread.push({words, texts: []}))}),
  answerThought: (answer, text) => void thread[Number(answer) - 1]!.texts.push(text),
  onClose(listener) {
    listeners.add(listener)
    return () => listeners.delete(listener)
  },
  onDeclined: words => void thread.push({words, texts: []}),
}))

beforeEach(() => {
  const {did} = sandbox.accounts.amina!
  getMirvakApiClient().setAuth(did, backendToken(did))
  device.set(['aiEngine'], {cloudConsentAt: 1})
  sandbox.faults.clear()
  thread.length = 0
  isOpen = true
})
afterAll(() => sandbox.close())

test('an answer grows in its place; a second question meanwhile is dropped', async () => {
  const first = askMirvak(' tea? ', 'Nothing.')
  // The first call has set `asking` before it waits for anything, so this one returns without
  // touching the thread.
  await askMirvak('and now?', 'Nothing.')
  expect(isAsking()).toBe(true)
  await first
  expect(isAsking()).toBe(false)
  expect(thread.map(({words}) => words)).toEqual(['tea?'])
  const {texts} = thread[0]!
  expect(texts.length).toBeGreaterThan(5)
  expect(texts.at(-1)).toMatch(/^Good question.*near you\?$/s)
})

test('without an answer stands the line for it', async () => {
  await askMirvak('fail', 'Nothing.')
  expect(thread[0]?.texts).toEqual(['Nothing.'])
})

test('a closed window ends the question, though its answer is still on the way', async () => {
  // No piece comes that could find the window closed.
  sandbox.faults.next('/api/v1/ai/stream', {delayMs: 1000})
  const first = askMirvak('tea?', 'Nothing.')
  close()
  expect(isAsking()).toBe(false)
  // `askThought` is not reached while the window is closed, so these words never show up in the
  // thread.
  await askMirvak('nobody is here', 'Nothing.')
  isOpen = true
  await askMirvak('a haircut', 'Nothing.')
  await first
  expect(thread.map(({words}) => words)).toEqual(['tea?', 'a haircut'])
  expect(thread[0]?.texts).toEqual([])
  expect(thread[1]?.texts.at(-1)).toMatch(/^I know who has time/)
  // Both questions have ended, one by the closing and one by its answer, and each has taken its
  // listener out.
  expect(listeners.size).toBe(0)
})
