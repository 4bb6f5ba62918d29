/*
 * Tests the chat over XRPC, with people who sign in to one sandbox that is shared by all the tests
 * here. chatOf gives a person's side of the chat, and the tests play two sides against each other
 * to check paging, who may write to whom, blocks and requests. Settings, follows and blocks are
 * written as repo records through the same API. They stay for the tests that follow, so the order
 * counts.
 */
import {afterAll, beforeAll, expect, test} from 'vitest'
import {type Sandbox, startSandbox} from '../server'
import {callsTo} from '../test-calls'
import {CHAT_DID} from '../world/identities'

let sandbox: Sandbox
let calls: ReturnType<typeof callsTo>
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
  calls = callsTo(sandbox)
})
afterAll(() => sandbox.close())

/** Asks the network's chat as somebody who is signed in. */
async function chatOf(name: string) {
  const {accessJwt: token} = await calls.signIn(name)
  // Accounts live on one of two hosts, and the call has to go to the one that holds the account.
  const on = sandbox.accounts[name].host === 'own' ? 'MIRVAK_SERVICE' : 'ZUDI_SERVICE'
  // The header asks the host to pass the call on to the chat service, named by its DID and the
  // service id after the #.
  const headers = {'atproto-proxy': `${CHAT_DID}#zudi_chat`}
  const ask = (method: string, body?: object) =>
    calls.xrpc(`chat.zudi.convo.${method}`, {token, on, headers, body})
  const convoWith = async (other: string): Promise<string> => {
    const {convo} = await ask(`getConvoForMembers?members=${sandbox.accounts[other].did}`)
    return convo.id
  }
  const say = (convoId: string, text: string) => ask('sendMessage', {convoId, message: {text}})
  return {ask, convoWith, say}
}

test('older messages follow the rev of the last one, whatever was said meanwhile', async () => {
  const tom = await chatOf('tom')
  const convoId = await tom.convoWith('ines')
  for (const text of ['one', 'two', 'three', 'four']) await tom.say(convoId, text)
  const page = async (cursor = '') => {
    const {messages, cursor: next} = await tom.ask(
      `getMessages?convoId=${convoId}&limit=2&cursor=${cursor}`,
    )
    return {texts: messages.map(({text}: {text: string}) => text), last: messages.at(-1), next}
  }
  const first = await page()
  expect(first).toMatchObject({texts: ['four', 'three'], next: first.last.rev})
  // A newer message must not shift the next page. Counting two from the top would now begin with
  // 'three' again; the rev of 'three' leads on to 'two' and 'one'.
  await tom.say(convoId, 'five')
  expect(await page(first.next)).toMatchObject({texts: ['two', 'one'], next: undefined})

  // Leaving hides what was said before. The message from Ines brings the conversation back to Tom
  // with 'six' alone.
  await tom.ask('leaveConvo', {convoId})
  await (await chatOf('ines')).say(convoId, 'six')
  expect(await page()).toMatchObject({texts: ['six'], next: undefined})
})

const CLOSED = 'recipient has disabled incoming messages'
const FOLLOWED = 'recipient requires incoming messages to come from someone they follow'
test.each<[from: string, to: string, message: string, text?: string]>([
  ['sofia', 'lea', 'Account is disabled'],
  ['amina', 'clara', CLOSED],
  ['hugo', 'amina', FOLLOWED],
  ['lea', 'amina', 'A message has at most 1000 graphemes', '👩‍🚀'.repeat(1001)],
])('%s can’t write to %s: %s', async (from, to, message, text = 'Hello') => {
  // Runs before each row, though only the rows that write to Amina depend on it. The record has
  // the fixed key 'self', so writing it again replaces it.
  const {accessJwt: token, did: repo} = await calls.signIn('amina')
  const collection = 'chat.zudi.actor.declaration'
  const record = {$type: collection, allowIncoming: 'following'}
  const body = {repo, collection, rkey: 'self', record}
  await calls.xrpc('com.atproto.repo.putRecord', {token, body})
  const writer = await chatOf(from)
  expect(await writer.say(await writer.convoWith(to), text)).toMatchObject({status: 400, message})
})

test('a block ends a conversation; who has written back can be answered whatever they let in', async () => {
  const amina = await chatOf('amina')
  const lea = await chatOf('lea')
  const convoId = await lea.convoWith('amina')
  const {accessJwt: token, did: repo} = await calls.signIn('amina')
  const record = {$type: 'chat.zudi.actor.declaration', allowIncoming: 'none'}
  const body = {repo, collection: record.$type, rkey: 'self', record}
  await calls.xrpc('com.atproto.repo.putRecord', {token, body})
  // Exactly at the limit: each astronaut is one grapheme but five UTF-16 units, so a check of the
  // string's length would see 5000.
  expect(await lea.say(convoId, '👩‍🚀'.repeat(1000))).toMatchObject({status: 200})

  const collection = 'app.zudi.graph.block'
  const block = {subject: sandbox.accounts.lea.did, createdAt: new Date().toISOString()}
  await calls.xrpc('com.atproto.repo.createRecord', {
    token,
    body: {repo, collection, record: block},
  })
  // Amina alone made the block, yet neither side can write.
  for (const one of [amina, lea]) {
    expect(await one.say(convoId, 'Hello')).toMatchObject({
      message: 'block between recipient and sender',
    })
  }
})

test.each([
  ['igor', 'request'],
  ['hind', 'accepted'],
])('what %s writes to Sami, who follows Hind alone: %s', async (from, status) => {
  const to = 'sami'
  const {accessJwt: token, did: repo} = await calls.signIn(to)
  const collection = 'app.zudi.graph.follow'
  const record = {subject: sandbox.accounts.hind.did, createdAt: new Date().toISOString()}
  // Has to come before the conversation is opened, because that is when a follow decides between
  // accepted and request.
  await calls.xrpc('com.atproto.repo.createRecord', {token, body: {repo, collection, record}})
  const writer = await chatOf(from)
  const reader = await chatOf(to)
  const convoId = await writer.convoWith(to)
  const statusFor = async (one: typeof writer) =>
    (await one.ask(`getConvo?convoId=${convoId}`)).convo.status
  await writer.say(convoId, 'Hello')
  // Whoever opens a conversation has accepted it; only the reader's side differs.
  expect([await statusFor(writer), await statusFor(reader)]).toEqual(['accepted', status])
})
