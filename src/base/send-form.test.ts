import {createServer} from 'node:http'
import type {AddressInfo} from 'node:net'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {sendForm} from './send-form'

let isHeard = false
/** Takes what is sent, and answers to "/whole" alone. */
const server = createServer((request, reply) => {
  isHeard = true
  reply.setHeader('access-control-allow-origin', '*')
  request.resume()
  if (request.url === '/whole') reply.writeHead(201).end('done')
})
await new Promise<void>(ready => server.listen(0, ready))
const address = `http://localhost:${(server.address() as AddressInfo).port}`
afterEach(() => {
  vi.useRealTimers()
  isHeard = false
})
afterAll(() => {
  server.closeAllConnections()
  server.close()
})

const form = new FormData()
form.append('file', new Blob(['bytes']), 'a.txt')

test('a form that arrives gives its answer', async () => {
  expect(await sendForm(`${address}/whole`, form)).toEqual({status: 201, text: 'done'})
  await expect(sendForm('http://localhost:1/', form)).rejects.toThrow('Upload failed')
})

test('one that nobody answers fails after a while, or as soon as it is stopped', async () => {
  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout']})
  const failed = expect(sendForm(address, form)).rejects.toMatchObject({name: 'TimeoutError'})
  await vi.waitUntil(() => isHeard)
  vi.advanceTimersByTime(180_000)
  await failed

  const control = new AbortController()
  const stopped = sendForm(address, form, {signal: control.signal})
  control.abort()
  await expect(stopped).rejects.toMatchObject({name: 'AbortError'})
})
