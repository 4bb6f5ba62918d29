/*
 * Sends photos through the real agent and outbox to a sandbox server in the same process; of the
 * phone, only its file access is replaced. A test opens a talk, sets up a fault or changes
 * `phone`, calls `sendPhoto`, then looks at the agent's rows, the outbox or what the server has
 * stored. `phone`, `told` and the sandbox are shared, so the tests have to run one after another,
 * and a test that replaces `phone.reading` has to resolve it itself.
 */
import {File as NodeFile} from 'node:buffer'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {WebSocket} from '../../../../sandbox/http/ws'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0})
const calls = callsTo(sandbox)
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
// This document's own takes its events for somebody else's.
globalThis.WebSocket = WebSocket as never

// The sandbox runs in the same process and reads forms as Node does.
const PageFile = globalThis.File
// `PageFile` was taken before this, so the mocked `filePart` still hands out the page's kind of
// file while later lookups of the global find Node's.
globalThis.File = NodeFile as never

const phone = {hasFile: true, reading: Promise.resolve()}
vi.mock('@/platform/files', () => ({
  isFileThere: async () => phone.hasFile,
  filePart: async ({name, mime: type}: {name: string; mime: string}) => {
    await phone.reading
    return new PageFile([new Uint8Array(50_000)], name, {type})
  },
}))

/**
 * Static imports run before the module's own statements, so these wait here until the settings,
 * the socket and `File` are in place.
 */
const {resetAccountData} = await import('@/base/account-scope')
const {MirvakConvoAgent} = await import('./agent')
const {outboxOf} = await import('./outbox')
const {tellRefusal} = await import('./refusals')
const {openTalk, rowsOf, until} = await import('./testing')

const told: string[] = []
beforeEach(() => {
  tellRefusal.fill(error => void told.push((error as Error).message))
})
afterEach(() => {
  told.length = 0
  phone.hasFile = true
  sandbox.faults.clear()
  resetAccountData()
})
afterAll(() => sandbox.close())

/**
 * Nothing is sent yet: the caller gets `sendPhoto`, so that it can first set a fault or hold the
 * file.
 */
async function openWithPhoto(one: string, other: string) {
  const talk = await openTalk(calls, one, other)
  await talk.start()
  const {id: convoId, me: userDid, them} = talk
  const agent = new MirvakConvoAgent({convoId, userDid, memberDids: [userDid, them]})
  await agent.init()
  const sendPhoto = () =>
    agent.sendMediaMessage('image', {
      uri: 'file:///door.jpg',
      mimeType: 'image/jpeg',
      aspectRatio: 0.75,
      caption: 'The door',
    })
  return {talk, agent, sendPhoto}
}

/**
 * Gives the last row only while it is pending. For a stored message this is undefined, so `failed`
 * reads as undefined too.
 */
const item = (agent: InstanceType<typeof MirvakConvoAgent>) => {
  const last = agent.getSnapshot().items.at(-1)
  return last?.type === 'pending-message' ? last : undefined
}

test('a photo stands where it was put, whatever is written while it goes up', async () => {
  const {talk, agent, sendPhoto} = await openWithPhoto('amina', 'hafsa')
  const held = sandbox.faults.hold(`/api/v1/chat/media/image/${talk.id}`)
  sendPhoto()
  await held.arrived
  agent.sendMessage('Look')
  await until(() => rowsOf(agent).at(-1) === 'Look')
  held.letGo()
  await until(() => !outboxOf(talk.me).of(talk.id).length)
  expect(rowsOf(agent)).toEqual(['The door', 'Look'])
})

test('a refused file gives its reason once, and goes up again only when its sender asks', async () => {
  const {talk, agent, sendPhoto} = await openWithPhoto('mehdi', 'anas')
  const reason = 'The file is larger than 20 MB'
  const body = {success: false, error: {message: reason, code: 'TOO_LARGE'}}
  // The fault meets one upload only. Had `resendFailed` sent the photo again, it would have gone
  // through and the row would not be failed below.
  sandbox.faults.next('/api/v1/chat/media/*', {status: 413, body})
  sendPhoto()
  await until(() => item(agent)?.failed)
  await outboxOf(talk.me).resendFailed()
  expect(told).toEqual([reason])
  expect(item(agent)?.failed).toBe(true)
  item(agent)?.retry?.()
  await until(() => rowsOf(agent)[0] === 'The door')
})

test('a file that the phone has cleared away can only be taken off the list', async () => {
  const {talk, agent, sendPhoto} = await openWithPhoto('zineb', 'rachid')
  phone.hasFile = false
  sendPhoto()
  await until(() => item(agent)?.failed)
  // `buildItems` gives no `retry` to a failure of the kind 'gone', while `remove` is there for
  // whatever has failed.
  expect(item(agent)?.retry).toBeUndefined()
  item(agent)?.remove?.()
  expect(rowsOf(agent)).toEqual([])
  expect(await talk.stored()).toEqual([])
})

test('a photo of one account never goes out as another', async () => {
  const {talk, agent, sendPhoto} = await openWithPhoto('driss', 'sami')
  const other = await openTalk(calls, 'sami', 'driss')
  const reading = Promise.withResolvers<void>()
  phone.reading = reading.promise
  sendPhoto()
  // Gives the send time to reach the held file before the other talk starts. The longer wait below
  // gives a wrongly sent photo time to show up in the store.
  await new Promise(resolve => setTimeout(resolve, 50))
  agent.destroy()
  await other.start({isOnline: false})
  reading.resolve()
  await new Promise(resolve => setTimeout(resolve, 300))
  expect(await talk.stored()).toEqual([])
  await talk.start({isOnline: false})
  await outboxOf(talk.me).resendFailed()
  const [message] = await talk.ask(`/messages/${talk.id}`)
  expect(message.sender.did).toBe(talk.me)
})

test('a photo on its way does not arrive once its chat is deleted', async () => {
  const {talk, sendPhoto} = await openWithPhoto('mehdi', 'leila')
  const reading = Promise.withResolvers<void>()
  phone.reading = reading.promise
  sendPhoto()
  await new Promise(resolve => setTimeout(resolve, 50))
  // The job is forgotten while its file is still being read: letting the read finish must then
  // neither store a message nor report a refusal.
  outboxOf(talk.me).forget(talk.id)
  reading.resolve()
  await new Promise(resolve => setTimeout(resolve, 300))
  expect(await talk.stored()).toEqual([])
  expect(told).toEqual([])
})
