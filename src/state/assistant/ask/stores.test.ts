import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import * as composer from './composer'
import {openChatInHome} from './home-chat'
import {clearAskIntent, openAskScreen, useAskIntent} from './intent'

const {navigate} = vi.hoisted(() => ({navigate: vi.fn()}))
vi.mock('@/state/shell/navigation/ref', () => ({navigate}))

const {renderHook, act} = await import('@testing-library/react')

beforeEach(() => resetAccountData())

test('the Ask screen learns what to open, and each wish is a new one', () => {
  const {result} = renderHook(useAskIntent)
  act(() => openAskScreen({kind: 'setup', seed: '  '}))
  const first = result.current
  expect(first).toMatchObject({kind: 'setup', seed: null})
  expect(navigate).toHaveBeenLastCalledWith('AITab', {screen: 'AskMirvak'})
  act(() => openAskScreen({kind: 'setup', seed: '  '}))
  expect(result.current?.at).toBeGreaterThan(first!.at)
  act(() => openChatInHome('7', 'Tea'))
  expect(result.current).toMatchObject({kind: 'chat', id: '7', title: 'Tea', about: null})
  act(clearAskIntent)
  expect(result.current).toBeNull()
})

test('what can’t be sent stays in the field', () => {
  const sent = vi.fn()
  const draft = () => composer.getAskComposer().draft
  composer.typeAskDraft(' a bowl ')
  composer.submitAsk()
  expect(draft()).toBe(' a bowl ')
  composer.setAskSubmitter(sent)
  composer.setAskAnswering(true)
  composer.submitAsk()
  composer.submitAsk('other words')
  expect([sent.mock.calls, draft()]).toEqual([[], ' a bowl '])
  composer.setAskAnswering(false)
  composer.submitAsk()
  expect([sent.mock.calls, draft()]).toEqual([[['a bowl']], ''])
  composer.typeAskDraft('  ')
  composer.submitAsk()
  expect([sent.mock.calls.length, draft()]).toEqual([1, '  '])
})

test('the field reads its draft again only when somebody else has changed it', () => {
  const {rev} = composer.getAskComposer()
  composer.typeAskDraft('tea')
  composer.setAskDraft('tea')
  expect(composer.getAskComposer().rev).toBe(rev)
  composer.setAskDraft('coffee')
  expect(composer.getAskComposer().rev).toBe(rev + 1)
})

test('another account finds neither words nor a way to send them', () => {
  const sent = vi.fn()
  composer.setAskSubmitter(sent)
  composer.setAskDraft('a secret')
  resetAccountData()
  expect(composer.getAskComposer().draft).toBe('')
  composer.submitAsk('words')
  expect(sent).not.toHaveBeenCalled()
})
