/*
 * Checks how conversation calls build their paths and read what comes back. Most of the calls go
 * to an object whose `get` records the path and returns one fixed answer, so a test can compare
 * both ends without a server. The trace test needs the real client instead, because it looks at
 * the debug history, and so it stubs `fetch`.
 */
import {expect, test, vi} from 'vitest'
import {MirvakApiClient} from '@/lib/api/mirvak/client'
import {MirvakDebug} from '@/logger/debug'
import {getConversation, getMessages, listConversations, searchAllMessages} from './conversations'

/** A client that notes the paths and gives one answer. */
function clientThat(answer: object) {
  const paths: string[] = []
  const get = async (path: string) => {
    paths.push(path)
    return answer
  }
  return {paths, client: {get} as unknown as MirvakApiClient}
}

/**
 * The least that `readOwnConversation` accepts: an id and a list of members, which may be empty.
 */
const row = {id: '1', members: []}

// In the second case `null` and `{id: '2'}` drop out, the latter for want of members, and no
// cursor means no more pages.
test.each([
  ['a page', {data: {convos: [row], cursor: 'next'}}, {data: [row], cursor: 'next', hasMore: true}],
  ['the last page', {data: {convos: [row, null, {id: '2'}]}}, {data: [row], hasMore: false}],
  ['a plain list', {data: [row], hasMore: true}, {data: [row], hasMore: true}],
  ['nothing', {data: null}, {data: [], hasMore: false}],
])('a list of conversations that comes as %s', async (_, answer, expected) => {
  const {client, paths} = clientThat({success: true, ...answer})
  expect(await listConversations(client)).toMatchObject({success: true, ...expected})
  expect(paths).toEqual(['/api/v1/chat/convo/list'])
})

test('a last message counts without its sender, and with either time', async () => {
  const lastMessage = {text: 'Salam', sentAt: '2026-01-01T00:00:00Z'}
  const {client} = clientThat({success: true, data: [{...row, lastMessage}]})
  expect((await listConversations(client)).data).toMatchObject([{lastMessage}])
})

test('a page of messages tells in either place where the next begins', async () => {
  const message = {id: '1', sender: {did: 'did:plc:a'}, createdAt: '2026-01-01T00:00:00Z'}
  const meta = {cursor: 'older', hasMore: true}
  const {client} = clientThat({success: true, data: [message, {id: '2'}], meta})
  expect(await getMessages('1', client)).toEqual({success: true, data: [message], ...meta})
  const last = clientThat({success: true})
  expect(await getMessages('1', last.client)).toMatchObject({data: [], hasMore: false})
})

test('what a link brings stays within its place in the address', async () => {
  const {client, paths} = clientThat({success: true, data: row})
  // The slashes and the question mark are encoded, so the whole id stays one step of the path.
  await getConversation('a/../b?c=1', client)
  await searchAllMessages({query: 'tea & figs', conversationId: 'é'}, client)
  expect(paths).toEqual([
    '/api/v1/chat/convo/a%2F..%2Fb%3Fc%3D1',
    '/api/v1/chat/messages/search/all?q=tea%20%26%20figs&conversationId=%C3%A9',
  ])
  // Encoding leaves `..` as it is, and an address would take it as a step upwards, so it has to be
  // refused.
  await expect(getConversation('..', client)).rejects.toThrow('Not an id')
})

test('what somebody searches for reaches no trace', async () => {
  vi.stubGlobal('fetch', async () => new Response('{"success": true, "data": {}}'))
  vi.spyOn(console, 'log').mockImplementation(() => {})
  const client = new MirvakApiClient('http://backend.test')
  client.setAuth('did:plc:a', 'token')
  MirvakDebug.enabled = true
  await searchAllMessages({query: 'divorce'}, client)
  MirvakDebug.enabled = false
  const trace = JSON.stringify(MirvakDebug.getHistory())
  // Shows that the call was traced at all; without this the next check would pass on an empty
  // history.
  expect(trace).toContain('/messages/search/all')
  expect(trace).not.toContain('divorce')
})
