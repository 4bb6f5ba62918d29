import {afterAll, expect, test} from 'vitest'
import {backendToken} from '../../../sandbox/http/backend'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {createConversation, getMessages} = await import('@/lib/messages/api/conversations')
const {inviteOnce} = await import('./invited')

afterAll(() => sandbox.close())

test('a refused invite can be sent again, and one whose answer got lost arrives once', async () => {
  const {amina, hafsa} = sandbox.accounts
  getMirvakApiClient().setAuth(amina.did, backendToken(amina.did))
  const {data: convo} = await createConversation({members: [hafsa.did]})
  const person = {did: hafsa.did, convoId: convo!.id}
  const ask = () => inviteOnce(person, {to: 'room', code: 'ab12'}, 'Come and play')
  const messages = `*/messages/${convo!.id}`

  sandbox.faults.next(messages, {method: 'POST', status: 500})
  expect(await ask()).toBe(false)
  sandbox.faults.next(messages, {method: 'POST', lose: true})
  expect(await ask()).toBe(false)
  expect(await Promise.all([ask(), ask()])).toEqual([true, true])
  const {data = []} = await getMessages(convo!.id)
  expect(data.filter(({embed}) => embed?.type === 'invite')).toHaveLength(1)
})
