/*
 * Sends a voice note and a document through the real client to a sandbox server, with form sending
 * and file reading replaced. The sandbox must run and its settings be global before the client's
 * module loads, hence the imports by `await`.
 */
import {afterAll, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

vi.mock('@/base/send-form', () => import('@/base/testing'))
// Every file has 2000 bytes, the size expected of the document below.
vi.mock('@/platform/files', () => ({
  filePart: async ({name, mime: type}: {name: string; mime: string}) =>
    new File([new Uint8Array(2000)], name, {type}),
}))

/**
 * Port 0 lets the system pick a free one.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {MirvakApiClient} = await import('@/lib/api/mirvak/client')
const {createConversation} = await import('./conversations')
const {uploadDocument, uploadVoiceMessage} = await import('./uploads')

afterAll(() => sandbox.close())

test('a voice note and a nameless document arrive with what belongs to them, a repeat once', async () => {
  const {amina, hafsa} = sandbox.accounts
  const client = new MirvakApiClient(sandbox.settings.MIRVAK_API_URL)
  client.setAuth(amina.did, await callsTo(sandbox).backendToken('amina'))
  const {data} = await createConversation({members: [hafsa.did]}, client)
  const conversationId = data?.id ?? ''
  const note = {conversationId, uri: 'voice.m4a', duration: 2.5, waveform: [0, 0.5, 1]}
  const first = await uploadVoiceMessage({...note, clientId: 'pending-1'}, client)
  // The same `clientId` again must yield the message already stored, hence equal ids.
  const again = await uploadVoiceMessage({...note, clientId: 'pending-1'}, client)
  expect(first.data).toMatchObject({
    clientId: 'pending-1',
    embed: {type: 'voice', data: {duration: 2.5, waveform: [0, 0.5, 1]}},
  })
  expect(again.data?.id).toBe(first.data?.id)
  // No file name is given, so 'file' is expected.
  const document = await uploadDocument(conversationId, 'notes', {caption: 'Read it'}, client)
  expect(document.data).toMatchObject({
    text: 'Read it',
    embed: {type: 'document', data: {originalName: 'file', size: 2000}},
  })
})
