import {createServer} from 'node:http'
import {afterAll, beforeEach, expect, test, vi} from 'vitest'

const asked: string[] = []
const server = createServer(({url = ''}, answer) => {
  asked.push(url)
  answer.setHeader('access-control-allow-origin', '*')
  answer.statusCode = url.includes('gone') ? 404 : 200
  answer.end('paper')
})
await new Promise<void>(done => server.listen(0, done))
const {port} = server.address() as {port: number}
const files = `http://localhost:${port}`
afterAll(() => server.close())

const fresh = {embed: null as object | null}
vi.mock('@/state/messages/own/agent', () => ({
  refreshChatMessageMedia: async () => fresh.embed,
}))
const {preview} = await import('@/platform/preview')
const {findCached} = await import('@/platform/cached-files')
const {openDocument} = await import('./open-document')

beforeEach(() => {
  URL.createObjectURL = () => 'blob:paper'
  HTMLAnchorElement.prototype.click = () => {}
  fresh.embed = null
  preview.shared = []
  asked.length = 0
})

test('a document is loaded once for its message, under its own name', async () => {
  const request = {url: `${files}/x/report%20final.pdf?key=1`, conversationId: 'c', messageId: '1'}
  for (const _ of ['first', 'second']) await (await openDocument(request))()
  expect(asked).toEqual(['/x/report%20final.pdf?key=1'])
  const shared = {url: 'blob:paper', title: 'report final.pdf'}
  expect(preview.shared).toEqual([shared, shared])
})

test('a link that has run out is replaced before the file is asked for', async () => {
  fresh.embed = {type: 'document', data: {url: `${files}/new`, originalName: 'Devis.pdf'}}
  const show = await openDocument({url: `${files}/gone`, conversationId: 'c', messageId: '2'})
  await show()
  expect(asked).toEqual(['/new'])
  expect(preview.shared[0]?.title).toBe('Devis.pdf')
})

test.each([
  ['/gone/a.pdf', 'Failed to download document (HTTP 404)'],
  ['file:///data/secret', 'Failed to download document (HTTP ?)'],
])('%s leaves no file behind and tells why', async (path, message) => {
  const url = path.startsWith('/') ? files + path : path
  await expect(openDocument({url, filename: 'a.pdf', messageId: '3'})).rejects.toThrow(message)
  expect(await findCached('chat-documents/msg-3/a.pdf')).toBeUndefined()
  expect(preview.shared).toEqual([])
})
