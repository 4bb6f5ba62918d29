/*
 * Covers what people say to each other and to the app: signing up, a stated age, a post with a
 * picture, a voice message and a push. Each test acts through the screen and then, where it
 * matters, counts the requests that reached the sandbox, so that something sent twice is noticed.
 * Two of them change the sandbox behind the app's back and restart it, to see what it makes of the
 * news as it starts.
 */
import {expect, test} from 'vitest'
import {callsTo} from '../../sandbox/test-calls'
import {openWorld} from './open'

/**
 * Leap days are left out, so 15 of these fall a few days short of 15 years, which is still far
 * below 18.
 */
const YEAR_MS = 365 * 24 * 60 * 60_000

test('somebody new signs up, is welcomed, and has something to read', async () => {
  const {sandbox, openPhone} = await openWorld()
  const phone = await openPhone()
  const {hand} = phone
  await hand.press('Create account')
  await hand.write('Password, 8 characters or more', 'salam-salam')
  const birth = {Day: '07', Month: '03', Year: '1995'}
  // Entries come in the order they are written in, so the day is filled in first and the year
  // last.
  for (const [part, text] of Object.entries(birth)) await hand.write(`Date of birth: ${part}`, text)
  await hand.write('E-mail address', 'rim@mail.com')
  await hand.press('Next')
  await hand.write('Username', 'rim')
  await hand.press('Create account', {isHasty: true})
  await hand.see('What should people call you?')
  await hand.write('Your name', 'Rim Alaoui')
  await hand.press('Next')
  for (const question of ['Where are you?', 'What do you like?', 'Do you run a business?']) {
    await hand.see(question)
    await hand.press('Skip')
  }
  await hand.see('Omar Tazi')
  // The button is pressed in haste, and this shows that only one account was asked for.
  const made = sandbox.requests.filter(({path}) => path.endsWith('createAccount'))
  expect(made).toHaveLength(1)
})

test('what is said of somebody’s age as the app starts holds from then on', async () => {
  const {sandbox, openPhone, restart} = await openWorld()
  const phone = await openPhone({as: 'zineb'})
  await phone.follow('sell')
  // With the age as seeded, the way to selling is open; without this step, the refusal at the end
  // would prove nothing.
  await phone.hand.see('onboardingV2What-salon')
  // Put right on another phone.
  const birthDate = new Date(Date.now() - 15 * YEAR_MS).toISOString()
  // The sandbox's own objects are changed in place, so the app gets the new date when it asks
  // again. The restart must come after it.
  for (const details of sandbox.accounts.zineb.preferences) Object.assign(details, {birthDate})
  const next = await restart(phone)
  // The app has to be up before the link is followed, so that the age is judged after the start.
  await next.hand.see('v1Seat-you')
  await next.follow('sell')
  await next.hand.see(/aged 18 and over/)
})

test('a post goes out once, with a picture and its description', async () => {
  const {sandbox, openPhone} = await openWorld()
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
  await hand.press('View your post')
  await hand.see('Two blue boats')
  const writes = sandbox.requests.filter(({path}) => path.endsWith('applyWrites'))
  expect(writes).toHaveLength(1)
})

test('a voice is recorded and sent, and heard in the conversation', async () => {
  const {sandbox, openPhone} = await openWorld()
  const phone = await openPhone({as: 'amina'})
  const {hand} = phone
  await phone.follow('messages')
  await hand.press(/^chat-.*Leïla Benkirane/)
  await hand.see('voiceButton')
  // No voice message is there beforehand, so the one that is played at the end must be the new
  // one.
  expect(hand.named('Play the voice message')).toBeUndefined()
  await hand.press('voiceButton')
  // This waits for a first full second: "0:00" doesn't match, so the recording isn't empty when
  // the second press ends it.
  await hand.see(/Recording, 0:0[1-9]/)
  await hand.press('voiceButton')
  const isSent = () => sandbox.requests.some(({path}) => path.endsWith('/voice/upload'))
  await hand.until(isSent, 'The voice')
  await hand.press('Play the voice message')
  await hand.see('Pause')
})

test('a push that opens the app leads to its conversation', async () => {
  const {sandbox, openPhone, restart} = await openWorld()
  const phone = await openPhone({as: 'amina'})
  // Samir has no phone here: his conversation and message are made by calls to the backend with
  // his token.
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('samir')
  const recipientDid = sandbox.accounts.amina.did
  const {data} = await ask('/api/v1/chat/convo', {token, body: {members: [recipientDid]}})
  const text = 'The wind is good today'
  await ask(`/api/v1/chat/messages/${data.id}`, {token, body: {text}})
  // The push carries the id that the backend has just given, and no link is followed afterwards,
  // so only the push can lead to the chat.
  const next = await restart(phone, {
    push: {source: 'mirvak', reason: 'mirvak_chat', conversationId: data.id, recipientDid},
  })
  await next.hand.see('chatInput')
  await next.hand.see(text)
})
