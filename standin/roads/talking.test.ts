import {afterAll, expect, test} from 'vitest'
import {callsTo} from '../../sandbox/test-calls'
import {expectNoFaults, openWorld} from './open'

const {sandbox, openPhone, restart} = await openWorld()
afterAll(() => sandbox.close())

test('somebody new signs up and stands on the first tab', async () => {
  const phone = await openPhone()
  const {hand} = phone
  await hand.press('Create account')
  await hand.write('Password, 8 characters or more', 'salam-salam')
  const birth = {Day: '07', Month: '03', Year: '1995'}
  for (const [part, text] of Object.entries(birth)) await hand.write(`Date of birth: ${part}`, text)
  await hand.write('E-mail address', 'rim@mail.com')
  await hand.press('Next')
  await hand.write('Username', 'rim')
  await hand.press('Create account')
  await hand.see('What should people call you?')
  expectNoFaults(phone)
})

test('a post goes out with a picture and its description', async () => {
  const phone = await openPhone({as: 'amina'})
  const {hand} = phone
  await phone.follow('home')
  await hand.press('composerPrompt')
  await hand.write('composerTextInput', 'Boats in the harbour')
  await hand.press('openMediaBtn')
  await hand.press('Describe this picture')
  await hand.write(/Description/, 'Two blue boats')
  await hand.press('Done')
  await hand.press('composerPublishBtn', {isHasty: true})
  await hand.gone('composerTextInput')
  await hand.until(() => sandbox.requests.some(({path}) => /applyWrites/.test(path)), 'The post')
  const writes = sandbox.requests.filter(({path}) => /applyWrites/.test(path))
  expect(JSON.stringify(writes.map(({body}) => body))).toContain('Two blue boats')
  expect(writes).toHaveLength(1)
  expectNoFaults(phone)
})

test('a voice is recorded and sent, and heard in the conversation', async () => {
  const phone = await openPhone({as: 'amina'})
  const {hand} = phone
  await phone.follow('messages')
  await hand.press(/^inboxChat-|^chat-/)
  await hand.press('voiceButton')
  await hand.see(/^Recording, 0:0[1-9]|Recording, 0:0[1-9]/)
  await hand.press('voiceButton')
  await hand.press('Play the voice message')
  await hand.see('Pause')
  expectNoFaults(phone)
})

test('a push that opens the app leads to its conversation', async () => {
  const phone = await openPhone({as: 'amina'})
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('samir')
  const recipientDid = sandbox.accounts.amina.did
  const {data} = await ask('/api/v1/chat/convo', {token, body: {members: [recipientDid]}})
  const text = 'The wind is good today'
  await ask(`/api/v1/chat/messages/${data.id}`, {token, body: {text}})
  const next = await restart(phone, {
    push: {source: 'mirvak', reason: 'mirvak_chat', conversationId: data.id, recipientDid},
  })
  await next.hand.see('chatInput')
  await next.hand.see(text)
  expectNoFaults(next)
})
