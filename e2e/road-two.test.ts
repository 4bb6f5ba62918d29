import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {goHome, open, readerOf, shown, walks} from './hands'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

const two = {as: 'amina', also: ['zineb'], reducedMotion: true}

/** Nour writes to one of them; gives the push that tells of it. */
async function writeTo(name: string) {
  const {ask, backendToken} = callsTo(sandbox)
  const [nour, token] = await Promise.all(['nour', name].map(backendToken))
  const {did: recipientDid} = sandbox.accounts[name]
  const body = {members: [sandbox.accounts.nour.did]}
  const {data} = await ask('/api/v1/chat/convo', {token, body})
  await ask(`/api/v1/chat/messages/${data.id}`, {token: nour, body: {text: `Hey ${name}!`}})
  return {source: 'mirvak', reason: 'mirvak_chat', conversationId: data.id, recipientDid}
}

/** Whoever is called takes the phone, whatever the other is just doing with it. */
async function call(page: Page, name: string) {
  await page.evaluate(
    push => Reflect.get(globalThis, '__preview').push(push, {title: 'Nour', body: 'Hey!'}),
    await writeTo(name),
  )
  await page.getByTestId('pushBanner').last().tap()
  await page.getByTestId('messagesList').getByText(`Hey ${name}!`).last().waitFor()
}

/** The phone changes hands. The next person begins on their own Today. */
async function handTo(page: Page, name: string) {
  await goHome(page, 'foryou')
  await shown(page, 'v1Seat-you').tap()
  const you = page.getByTestId('youScreen')
  await you.getByText(`@${name}`).last().tap()
  await you.waitFor({state: 'hidden'})
  await page.getByTestId('todayHomeDoor').waitFor()
}

const message = (page: Page) => shown(page, 'chatInput')
const reply = (page: Page) => page.getByTestId('replyInput')
const post = (page: Page) => page.getByTestId('composerTextInput')
const basket = (page: Page) => page.getByTestId('cartStrip')

async function openReply(page: Page) {
  await goHome(page, 'foryou')
  const letter = page.getByTestId('postText').filter({hasText: 'second page of the letter'})
  const thread = page.getByTestId('postThreadScreen').last()
  await open(letter.first(), thread)
  await open(thread.getByTestId('replyBtn').first(), reply(page))
}

async function openPost(page: Page) {
  await goHome(page, 'foryou')
  await open(shown(page, 'composerPrompt'), post(page))
}

test.each(walks)('two people take turns on one phone, in $language', async phone => {
  const path = `/messages/${(await writeTo('amina')).conversationId}`
  const {page, problems, close} = await openPhone(sandbox, {...phone, ...two, path})
  const {button} = await readerOf(page, phone.language)
  await message(page).fill('Amina has half a message')
  await openReply(page)
  await reply(page).fill('Amina has half an answer')
  await goHome(page, 'foryou')
  await page.keyboard.press('Escape')
  await page.getByTestId('todayMarketDoor').tap()
  await open(page.getByTestId('thing-p:pierced-lamp'), button('Add to the basket'))
  await button('Add to the basket').tap()
  await openPost(page)
  await post(page).fill('Amina has half a post')

  // Both are called away in the middle of a post.
  await call(page, 'zineb')
  expect(await post(page).count()).toBe(0)
  expect(await message(page).inputValue()).toBe('')
  await openReply(page)
  expect(await reply(page).inputValue()).toBe('')
  await openPost(page)
  expect(await post(page).inputValue()).toBe('')
  expect(await basket(page).count()).toBe(0)
  await post(page).fill('Zineb has half a post')

  await call(page, 'amina')
  expect(await message(page).inputValue()).toBe('Amina has half a message')
  await openReply(page)
  expect(await reply(page).inputValue()).toBe('Amina has half an answer')
  await openPost(page)
  expect(await post(page).inputValue()).toBe('Amina has half a post')
  await page.getByTestId('composerPublishBtn').tap()
  await post(page).waitFor({state: 'detached'})
  await basket(page).waitFor()

  // What she was called away from is open again.
  await handTo(page, 'zineb')
  await expect.poll(() => post(page).inputValue()).toBe('Zineb has half a post')
  expect(problems).toEqual([])
  await close()
})

test('what one sends without a network waits for their next turn, and goes out once', async () => {
  const {ask, backendToken, xrpc} = callsTo(sandbox)
  const {did} = sandbox.accounts.amina
  const {conversationId} = await writeTo('amina')
  const path = `/messages/${conversationId}`
  /** Her newest post, and the chat, the newest first. */
  const sent = async () => {
    const token = await backendToken('amina')
    const {data} = await ask(`/api/v1/chat/messages/${conversationId}`, {token})
    const query = `repo=${did}&collection=app.zudi.feed.post&limit=1`
    const {records} = await xrpc(`com.atproto.repo.listRecords?${query}`)
    return [records[0].value.text, ...data.map(({text}: {text: string}) => text)]
  }
  const {page, close} = await openPhone(sandbox, {...two, width: 360, height: 640, path})
  await message(page).fill('Bring a chair')
  // It goes in the moment of the press, and is back when the phone has changed hands.
  sandbox.faults.next(/messages|applyWrites/, {method: 'POST', drop: true, times: 1000})
  sandbox.realtime.cut(did)
  await page.getByTestId('chatSend').tap()
  await page.getByTestId('messagesList').getByText('Bring a chair', {exact: true}).waitFor()
  await openPost(page)
  await post(page).fill('There is room for two')
  await page.getByTestId('composerPublishBtn').tap()
  await page.getByText('Waiting for the network').last().waitFor()
  const before = await sent()
  await handTo(page, 'zineb')
  sandbox.faults.clear()
  await goHome(page, 'foryou')
  await shown(page, 'composerPrompt').waitFor()
  expect(await page.getByText(/Bring a chair|There is room for two/).count()).toBe(0)
  expect(await sent()).toEqual(before)
  await handTo(page, 'amina')
  await expect.poll(sent).toEqual(['There is room for two', 'Bring a chair', 'Hey amina!'])
  await close()
})
