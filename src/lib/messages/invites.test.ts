import {afterAll, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'
import {callsTo} from '../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {MirvakApiClient} = await import('@/lib/api/mirvak/client')
const {createConversation, getMessages} = await import('@/lib/messages/api/conversations')
const {readInvite, sendInvite} = await import('./invites')

afterAll(() => sandbox.close())

test('an invite to a live arrives as a card and as an address, with no conversation named', async () => {
  const {amina, hafsa} = sandbox.accounts
  const client = new MirvakApiClient(sandbox.settings.MIRVAK_API_URL)
  client.setAuth(amina.did, await callsTo(sandbox).backendToken('amina'))
  const live = {to: 'live', streamId: 'a/b', hostDid: amina.did, game: 'ronda'} as const
  await sendInvite({did: hafsa.did}, live, 'Come and watch', 'once', client)

  const {data: convo} = await createConversation({members: [hafsa.did]}, client)
  const {data} = await getMessages(convo!.id, client)
  const message = data?.find(({embed}) => embed?.type === 'invite')
  expect(readInvite(message?.embed)).toMatchObject(live)
  expect(message?.text).toMatch(/^Come and watch\nhttps:\/\/[^/]+\/live\/a%2Fb$/)
})
