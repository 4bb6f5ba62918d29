// @vitest-environment jsdom
import {createServer, type IncomingMessage} from 'node:http'
import type {AddressInfo} from 'node:net'
import {afterAll, beforeEach, expect, test, vi} from 'vitest'

// The web versions of these modules run under jsdom, so the tests send real requests to the server
// below.
vi.mock('@/platform/video-files', () => import('@/platform/video-files.web'))
vi.mock('@/platform/files', () => import('@/platform/files.web'))

/**
 * The server answers with status and page, and leaves in asked what it was last sent.
 */
let status = 200
let page = ''
let asked: Pick<IncomingMessage, 'headers'> & {body: string}
const server = createServer(async (request, reply) => {
  // The test page has another origin than the server, so without these headers the requests would
  // be blocked. Authorization has to be named, as a wildcard does not cover it.
  reply.setHeader('access-control-allow-origin', '*')
  reply.setHeader('access-control-allow-methods', '*')
  reply.setHeader('access-control-allow-headers', 'authorization, content-type')
  // A preflight is answered before asked is written, so asked holds only the request proper.
  if (request.method === 'OPTIONS') return reply.end()
  const parts = await Array.fromAsync(request)
  asked = {headers: request.headers, body: Buffer.concat(parts).toString()}
  reply.statusCode = status
  reply.end(page)
})
// Port 0 lets the system choose a free one, which is read back for own.
await new Promise<void>(ready => server.listen(0, ready))
const own = `http://localhost:${(server.address() as AddressInfo).port}`
// Set before the import below, so that the module loads with this server as its backend.
globalThis.__MIRVAK_SETTINGS__ = {MIRVAK_API_URL: own}
const {uploadWithProgress} = await import('./upload-with-progress')
afterAll(() => server.close())
beforeEach(() => {
  status = 200
  page = ''
})

const send = (method: string, uploadUrl = own) =>
  uploadWithProgress({
    method,
    uploadUrl,
    mimeType: 'image/png',
    bearer: 'secret',
    file: 'data:image/png;base64,QUJD',
    mediaKey: 'key-1',
  })

test('a prepared address gets the bare file, and no token', async () => {
  await send('PUT')
  expect(asked).toMatchObject({body: 'ABC', headers: {'content-type': 'image/png'}})
  expect(asked.headers.authorization).toBeUndefined()
})

test('the backend gets a form with the key; its token goes nowhere else', async () => {
  await send('POST')
  expect(asked.headers.authorization).toBe('Bearer secret')
  expect(asked.body).toMatch(/name="mediaKey"\s+key-1[\s\S]*name="file"/)
  await send('POST', own.replace('localhost', '127.0.0.1'))
  expect(asked.headers.authorization).toBeUndefined()
})

test.each([204, 304, 403])('an answer of %i', async answer => {
  status = answer
  // Only 200 to 299 counts as success: 204 resolves with nothing, while 304 is refused just like
  // 403.
  if (answer === 204) await expect(send('PUT')).resolves.toBeUndefined()
  else await expect(send('POST')).rejects.toThrow(`Upload failed with status ${answer}`)
})

test('the login page of a hotel is no answer to a file', async () => {
  // The status stays 200 here, so the body alone has to give the page away, for both ways of
  // sending.
  page = '\n<!DOCTYPE html><html><body>Sign in'
  for (const method of ['PUT', 'POST']) {
    await expect(send(method)).rejects.toMatchObject({code: 'NETWORK_ERROR'})
  }
})

test('a failure of the network does not name the address', async () => {
  // The pattern is anchored at both ends, so an address added to the message would fail the test.
  await expect(send('PUT', 'http://localhost:1/?signature=a')).rejects.toThrow(
    /^Network error during upload$/,
  )
})
