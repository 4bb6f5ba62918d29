import {act, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {ConvoView} from '@/atproto/lexicon/chat'
import type {MirvakConversation} from '@/lib/messages/api/types'

type Answer<Data> = {data?: Data; isError: boolean}
const waiting = {isError: false}
const told = vi.hoisted(() => ({network: {} as object, own: {} as object}))
vi.mock('@/state/session', () => ({useAgent: () => ({did: 'me'})}))
vi.mock('./queries/left', () => ({useLeftConvos: () => []}))
vi.mock('./queries/list', () => ({useListConvosQuery: () => told.network}))
vi.mock('./own/conversations', () => ({
  useMirvakConversationsQuery: () => told.own,
  useFirstOwnConversations: () => undefined,
}))

const {useRecentChats} = await import('./useRecentChats')

const members = [{did: 'me'}, {did: 'lea'}]
const lea = {id: 'lea', status: 'accepted', members} as ConvoView
const network = (...convos: ConvoView[]): Answer<{pages: object[]}> => ({
  data: {pages: [{convos}]},
  isError: false,
})
const own = (...data: MirvakConversation[]): Answer<MirvakConversation[]> => ({
  data,
  isError: false,
})

afterEach(() => void vi.useRealTimers())

function shown() {
  vi.useFakeTimers()
  const {result, rerender} = renderHook(useRecentChats)
  const look = () => [result.current.chats?.map(({key}) => key), result.current.isPartial]
  const wait = () => act(() => vi.advanceTimersByTime(2000))
  return {look, wait, rerender}
}

test('whom one service has told waits only a moment for the other', () => {
  Object.assign(told, {network: network(lea), own: waiting})
  const {look, wait, rerender} = shown()
  expect(look()).toEqual([undefined, false])
  wait()
  expect(look()).toEqual([['lea'], true])
  told.own = own()
  rerender()
  expect(look()).toEqual([['lea'], false])
})

test('as long as nobody is known, both are waited for', () => {
  Object.assign(told, {network: waiting, own: own()})
  const {look, wait, rerender} = shown()
  wait()
  expect(look()).toEqual([undefined, false])
  told.network = network()
  rerender()
  expect(look()).toEqual([[], false])
})
