import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'

/** A stack of screens, each with its key. */
const stack = vi.hoisted(() => ({keys: ['home'], tell: () => {}}))
vi.mock('../shell/navigation/ref', () => ({
  navigationRef: {
    isReady: () => true,
    getCurrentRoute: () => ({key: stack.keys.at(-1)}),
    getRootState: () => ({
      routes: [{key: 'tab', state: {routes: stack.keys.map(key => ({key}))}}],
    }),
    addListener(_: string, listener: () => void) {
      stack.tell = listener
      return () => {}
    },
  },
}))

import {getSpineSearch, resetSpineSearch, setSpineSearch} from '../search/search'
import {
  type AskBlock,
  answerThought,
  askThought,
  backAsk,
  closeAskField,
  followScreens,
  getAsk,
  isAskAnswering,
  onAnswerEnd,
  openAsk,
} from './threads'

followScreens()
const go = (...keys: string[]) => {
  stack.keys = keys
  stack.tell()
}
const textOf = (block: AskBlock) => (block.type === 'words' ? [block.text] : [])
const texts = () => getAsk().thread.flatMap(textOf)
const ask = (words: string, answer: string) => answerThought(askThought(words).answer!, answer, {})

beforeEach(async () => {
  go('home')
  await resetAccountData()
  openAsk()
})

test('each question is a step, and goes with all that came with it', () => {
  expect(askThought('  ')).toEqual({})
  ask(' tea ', 'Green or black?')
  const {answer} = askThought('green')
  expect(getAsk().thread.map(({type}) => type)).toEqual(
    [1, 2].flatMap(() => ['words', 'words', 'people', 'grid']),
  )
  expect([getAsk().depth, isAskAnswering()]).toEqual([2, true])

  const ended = vi.fn()
  const stop = onAnswerEnd(ended)
  expect(backAsk()).toBe('open')
  expect([ended.mock.calls.length, isAskAnswering()]).toEqual([1, false])
  stop()
  // Its answer is late.
  answerThought(answer!, 'Sencha.')
  expect(texts()).toEqual(['tea', 'Green or black?'])

  expect(backAsk()).toBe('closed')
  expect([getAsk().open, askThought('more')]).toEqual([false, {}])
})

test('an empty answer leaves no hole, and a failed one is asked again in its place', () => {
  ask('tea', ' ')
  expect(texts()).toEqual(['tea'])
  answerThought(askThought('fail').answer!, 'No answer.', {failed: true})
  ask('fail', 'Now there is one.')
  expect(texts()).toEqual(['tea', 'fail', 'Now there is one.'])
  expect(getAsk().depth).toBe(2)
})

test('it stays with its screen: the bar is at rest above it, and has its words again after', () => {
  const {answer} = askThought('tea')
  setSpineSearch({query: 'and wa'})
  go('home', 'profile')
  expect([getAsk().open, getSpineSearch()]).toMatchObject([false, {open: false, query: ''}])
  // Another one can be opened there meanwhile.
  openAsk()
  ask('bread', 'At six.')
  answerThought(answer!, 'Green.', {})
  expect(texts()).toEqual(['bread', 'At six.'])

  go('home')
  expect(texts()).toEqual(['tea', 'Green.'])
  expect(getSpineSearch()).toMatchObject({
    open: true,
    inline: true,
    focused: false,
    query: 'and wa',
  })
  go('home', 'profile')
  expect(getAsk().open).toBe(false)
})

test('who comes by a seat finds the page, and a talk that was begun there', () => {
  go('home', 'profile')
  closeAskField('home')
  go('home')
  expect([getAsk().open, getSpineSearch().open]).toEqual([false, false])
  openAsk()
  ask('tea', 'Green.')
  go('home', 'profile')
  closeAskField('home')
  go('home')
  expect(texts()).toEqual(['tea', 'Green.'])
})

test('before the first question it goes with the bar’s field, and always with the account', async () => {
  resetSpineSearch()
  expect(getAsk().open).toBe(false)
  openAsk()
  askThought('tea')
  resetSpineSearch()
  expect(getAsk().open).toBe(true)
  await resetAccountData()
  expect(getAsk().open).toBe(false)
})
