import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox, settle} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/** The own conversation between the demo account and somebody, and what the other one can do. */
async function talkWith(name: string) {
  const {ask, backendToken} = callsTo(sandbox)
  const [mine, theirs] = await Promise.all(['amina', name].map(backendToken))
  const body = {members: [sandbox.accounts[name].did]}
  const {id} = (await ask('/api/v1/chat/convo', {token: mine, body})).data
  const path = `/api/v1/chat/messages/${id}`
  return {id, path, say: (text: string) => ask(path, {token: theirs, body: {text}})}
}

const heightOf = async (page: Page, text: string) =>
  Math.round((await page.getByText(text, {exact: true}).last().boundingBox())!.y)

const write = async (page: Page, text: string) => {
  await page.getByTestId('chatInput').fill(text)
  await page.getByTestId('chatSend').click()
}

/** The list has come to rest at its end. */
const isAtEnd = (page: Page, text: string) =>
  expect.poll(async () => {
    const field = (await page.getByTestId('chatInput').boundingBox())!.y
    return field - (await heightOf(page, text))
  })

test('a message stands at once, and neither blinks nor moves until it is read and answered', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('homeHeaderChats').click()
  await page
    .getByTestId(/^inboxChat-/)
    .filter({hasText: 'And the cousin.'})
    .click()
  const talk = page.getByTestId('convoScreen')
  await talk.getByText('And the cousin. We have too much mint.').waitFor()
  await talk.getByText('New', {exact: true}).waitFor()

  sandbox.faults.next('*/chat/messages/*', {method: 'POST', delayMs: 1200})
  await write(page, 'Is Friday still on?')
  const bubble = talk.getByText('Is Friday still on?', {exact: true})
  await page.getByTestId('receipt-sending').waitFor()
  expect(await page.getByTestId('chatInput').inputValue()).toBe('')
  // The list has gone to its end by then.
  await page.waitForTimeout(500)
  const place = await heightOf(page, 'Is Friday still on?')
  const row = await bubble.elementHandle()
  await page.getByTestId('receipt-sending').waitFor({state: 'detached'})
  expect(await heightOf(page, 'Is Friday still on?')).toBe(place)
  expect(await row!.evaluate(view => view.isConnected)).toBe(true)

  await page.getByTestId('typingBubble').waitFor()
  await page.getByTestId('typingBubble').waitFor({state: 'detached'})
  await expect.poll(() => page.getByTestId('receipt-read').count()).toBeGreaterThan(0)
  expect(await bubble.count()).toBe(1)
  expect(problems).toEqual([])
  await close()
})

test('older messages leave the row under the eye where it was, and new ones leave a reader alone', async () => {
  const {id, say} = await talkWith('salma')
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: `/messages/${id}`})
  await page.getByTestId('chatInput').waitFor()
  await page.getByText('À samedi, alors. Prends un sac solide.').waitFor()
  await settle(page)
  const start = await heightOf(page, 'À samedi, alors. Prends un sac solide.')
  const hand = await finger(page)
  await hand.drag([60, 300], [60, 450])
  await hand.lift()
  // A finger that starts on a message scrolls them all.
  expect(await heightOf(page, 'À samedi, alors. Prends un sac solide.')).toBeGreaterThan(start + 50)
  await page.mouse.move(180, 400)
  /** What stands in the middle of the screen, and where. */
  const middle = () =>
    page.evaluate(() => {
      const rows = [...document.querySelectorAll('[data-testid=messageRow]')]
      const tops = rows.map(row => ({text: row.textContent, y: row.getBoundingClientRect().top}))
      const [nearest] = tops.sort((a, b) => Math.abs(a.y - 400) - Math.abs(b.y - 400))
      return {text: nearest.text, y: nearest.y}
    })
  let asked = 0
  page.on('request', request => {
    if (request.url().includes(`${id}?cursor=`)) asked++
  })
  const older = sandbox.faults.hold(`*/messages/${id}*`, {method: 'GET'})
  for (let turn = 0; turn < 30 && !asked; turn++) {
    await page.mouse.wheel(0, -600)
    await page.waitForTimeout(120)
  }
  expect(asked).toBe(1)
  await page.waitForTimeout(1200)
  const before = await middle()
  const stays = async () => {
    const {text, y} = await middle()
    expect(text).toBe(before.text)
    expect(Math.abs(y - before.y)).toBeLessThan(3)
  }
  const heightOfAll = () =>
    page.evaluate(() => {
      const lists = [
        ...document.querySelectorAll('[data-testid=messagesList], [data-testid=messagesList] *'),
      ]
      return Math.max(...lists.map(view => view.scrollHeight))
    })
  const height = await heightOfAll()
  older.letGo()
  await expect.poll(heightOfAll).toBeGreaterThan(height + 500)
  await page.waitForTimeout(500)
  await stays()

  await say('Did you hear that?')
  await page.waitForTimeout(500)
  await stays()
  await page.getByTestId('chatToTheEnd').click()
  await isAtEnd(page, 'Did you hear that?').toBeLessThan(120)
  await close()
})

test('the newest message stays above the keyboard, and a swipe answers it', async () => {
  const {id, say} = await talkWith('leila')
  await say('Which blue?')
  const phone = {as: 'amina', path: `/messages/${id}`, width: 360, height: 640}
  const {page, close} = await openPhone(sandbox, phone)
  await page.getByTestId('messageRow').getByText('Which blue?').waitFor()
  await page.evaluate(() => {
    const {__preview} = globalThis as never as {__preview: {keyboard: {set(height: number): void}}}
    __preview.keyboard.set(290)
  })
  await isAtEnd(page, 'Which blue?').toBeLessThan(90)
  await expect.poll(() => heightOf(page, 'Which blue?')).toBeLessThan(350)

  const hand = await finger(page)
  const y = (await heightOf(page, 'Which blue?')) + 8
  // In steps of 15, the least that a browser takes for a drag: the message's menu must stay closed.
  await hand.drag([60, y], [180, y])
  await hand.lift()
  await page.getByRole('button', {name: 'Don’t reply to this message'}).waitFor()
  await write(page, 'The one of the door')
  await page.getByRole('button', {name: /Go to the original message: Which blue/}).waitFor()
  await page.getByRole('button', {name: 'Don’t reply to this message'}).waitFor({state: 'detached'})
  await close()
})

test('a message is changed, and taken back for everyone', async () => {
  const {id, path} = await talkWith('nour')
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: `/messages/${id}`})
  await write(page, 'At seven')
  await page.getByTestId('receipt-delivered').waitFor()
  const hold = async (text: string) => {
    // So soon after a tap that closed something, a finger is taken for its second one.
    await page.getByTestId('tapCatch').waitFor({state: 'detached'})
    const {x, y} = (await page.getByText(text, {exact: true}).first().boundingBox())!
    await page.mouse.move(x + 5, y + 5)
    await page.mouse.down()
    await page.getByRole('menu').waitFor()
    await page.mouse.up()
  }
  await hold('At seven')
  await page.getByRole('menuitem', {name: 'Edit'}).click()
  await page.getByTestId('editMessageInput').fill('At eight')
  await page.getByRole('button', {name: 'Save'}).click()
  await page.getByTestId('editMessageInput').waitFor({state: 'detached'})
  await page.getByText('Edited', {exact: true}).waitFor()

  await hold('At eight')
  await page.getByRole('menuitem', {name: 'Delete for everybody'}).click()
  await page.getByTestId('confirmBtn').click()
  await page.getByText('This message was deleted').waitFor()
  const {ask, backendToken} = callsTo(sandbox)
  const theirs = async () => (await ask(path, {token: await backendToken('nour')})).data[0]
  await expect.poll(async () => (await theirs()).text || '').toBe('')
  await close()
})

test('words that are being written outlast the news of who serves the conversation', async () => {
  const calls = callsTo(sandbox)
  const {accessJwt: token} = await calls.signIn('amina')
  const headers = {'atproto-proxy': 'did:web:chat.zudi.test#zudi_chat'}
  const {convos} = await calls.xrpc('chat.zudi.convo.listConvos', {token, headers})
  const {did} = sandbox.accounts.khadija
  const convo = convos.find(({members}: {members: {did: string}[]}) =>
    members.some(member => member.did === did),
  )
  // The list of own conversations comes late: the page has begun without it.
  const list = sandbox.faults.hold('*/chat/convo/list*')
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: `/messages/${convo.id}`})
  await page.getByTestId('chatInput').fill('يا خالتي')
  const field = await page.getByTestId('chatInput').elementHandle()
  await list.arrived
  list.letGo()
  await page.waitForTimeout(500)
  expect(await field!.evaluate(view => (view as HTMLTextAreaElement).isConnected)).toBe(true)
  expect(await page.getByTestId('chatInput').inputValue()).toBe('يا خالتي')

  // Whoever comes back finds them again.
  await page.reload()
  await expect.poll(() => page.getByTestId('chatInput').inputValue()).toBe('يا خالتي')
  await close()
})
