import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {localDateKey} from '../src/lib/days'
import {reopen} from './app'
import {finger} from './finger'
import {goHome, open, readerOf, shown, walks} from './hands'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

const COMMENT = 'Heard from below'
const POST = 'It is dark in here'
const MESSAGES = ['Bring a lamp', 'and two chairs']

/** What the services were asked to change, in order: those who read posts, chats or sales each see theirs. */
function changes() {
  const made = {posts: [] as unknown[], chat: [] as unknown[], sales: [] as unknown[]}
  for (const {method, path, body} of sandbox.requests) {
    const {collection, writes, text} = (body ?? {}) as {
      collection?: string
      text?: string
      writes?: {value: {text?: string}}[]
    }
    const [, deed] = path.match(/\/(status|holds|bookings)$/) ?? []
    if (path.endsWith('applyWrites')) made.posts.push(...writes!.map(({value}) => value.text))
    else if (path.endsWith('createRecord')) made.posts.push(collection!.split('.').at(-1))
    else if (method === 'GET') continue
    else if (/\/chat\/messages\//.test(path)) made.chat.push(text)
    else if (deed) made.sales.push(deed)
  }
  return made
}

/** What became of it, as everybody sees it. */
async function outcome(convoId: string) {
  const {ask, xrpc, backendToken} = callsTo(sandbox)
  const token = await backendToken('amina')
  const {did} = sandbox.accounts.amina
  const recordsOf = async (kind: string) => {
    const query = `repo=${did}&collection=app.zudi.feed.${kind}&limit=100`
    const {records} = await xrpc(`com.atproto.repo.listRecords?${query}`)
    return records as {value: {text?: string}}[]
  }
  const posts = (await recordsOf('post')).map(({value}) => value.text)
  const chat = await ask(`/api/v1/chat/messages/${convoId}`, {token})
  const sales = await ask('/api/v1/commerce/orders/seller?status=pending,paid', {token})
  return {
    posts: posts.filter(text => text === COMMENT || text === POST).reverse(),
    likes: (await recordsOf('like')).length,
    chat: chat.data.map(({text}: {text: string}) => text).reverse(),
    toConfirm: sales.data.orders.length,
  }
}

/** By a friend's link, for the first working day in three weeks. It is paid by card. */
async function openBooking(page: Page) {
  const day = new Date(Date.now() + 21 * 24 * 3600_000)
  if (day.getDay() === 0) day.setDate(day.getDate() + 1)
  await page.evaluate(
    address => Reflect.get(globalThis, '__preview').links.set(address),
    `mirvak://service/pastry-class/book?date=${localDateKey(day)}`,
  )
  const chosen = page.getByTestId('bookServiceScreen').locator('[aria-selected=true]')
  await chosen.first().waitFor()
}

/** She has read what Nour wrote, looked at a video, and is about to book when the tunnel comes. */
async function enterTunnel(phone: PhoneOptions) {
  const {ask, backendToken} = callsTo(sandbox)
  const {amina, nour} = sandbox.accounts
  const [mine, theirs] = await Promise.all(['amina', 'nour'].map(backendToken))
  const {data} = await ask('/api/v1/chat/convo', {token: mine, body: {members: [nour.did]}})
  const text = 'Is Friday still on?'
  await ask(`/api/v1/chat/messages/${data.id}`, {token: theirs, body: {text}})
  const path = `/messages/${data.id}`
  const {page, close} = await openPhone(sandbox, {
    ...phone,
    as: 'amina',
    path,
    reducedMotion: true,
  })
  await page.getByTestId('messagesList').getByText(text).waitFor()
  await goHome(page, 'watch')
  await shown(page, 'clipComments').waitFor()
  await openBooking(page)
  await page.getByRole('button', {name: /9:00/}).first().tap()
  await page.getByTestId('bookNote').fill('No almonds, please')
  const before = await outcome(data.id)
  await page.clock.install()
  await page.context().setOffline(true)
  sandbox.realtime.cut(amina.did)
  sandbox.requests.length = 0
  return {page, close, convoId: data.id, before}
}

/** All that one does in ten minutes without a network. */
async function liveOn(page: Page, {language}: PhoneOptions) {
  const {text, say} = await readerOf(page, language)
  await page.getByTestId('bookButton').tap()
  await text('You seem to be offline. Please try again when you are back.').waitFor()

  await goHome(page, 'watch')
  const clip = page.getByTestId('commentsSheet')
  await open(shown(page, 'clipComments'), clip.getByTestId('commentInput'))
  await clip.getByTestId('commentInput').fill(COMMENT)
  await clip.getByTestId('commentSend').tap()
  await clip.getByText(COMMENT).waitFor()
  await page.keyboard.press('Escape')
  await clip.waitFor({state: 'detached'})

  await goHome(page, 'foryou')
  await shown(page, 'likeBtn').tap()
  await open(shown(page, 'composerPrompt'), page.getByTestId('composerTextInput'))
  await page.getByTestId('composerTextInput').fill(POST)
  await page.getByTestId('composerPublishBtn').tap()
  await page.getByText(POST).filter({visible: true}).first().waitFor()

  await shown(page, 'v1Seat-orders').tap()
  const sale = page.getByTestId('v1SaleDetail')
  await open(page.getByRole('button', {name: /^Tea bowl, unplanned blue/}).first(), sale)
  await sale.getByTestId('sale-confirm').tap()
  await sale.getByTestId('sale-waits').waitFor()

  await goHome(page, 'foryou')
  await open(page.getByTestId('homeHeaderChats'), page.getByTestId('inboxIsland'))
  const chat = page
    .getByTestId(/^inboxChat-/)
    .filter({hasText: 'Friday'})
    .first()
  await chat.waitFor()
  // Those that wait stand first: hers lies further down.
  const hand = await finger(page)
  const {height} = page.viewportSize()!
  await hand.drag([200, height - 120], [200, height - 300])
  await hand.lift()
  await open(chat, shown(page, 'chatInput'))
  const messages = page.getByTestId('messagesList')
  for (const words of MESSAGES) {
    await shown(page, 'chatInput').fill(words)
    await shown(page, 'chatSend').tap()
    await messages.getByText(words, {exact: true}).waitFor()
  }
  await messages.getByText(say('Waiting for the network')).last().waitFor()
  for (let minute = 0; minute < 10; minute++) await page.clock.fastForward(60_000)
}

test.each(walks)('ten minutes in a tunnel, in $language', async phone => {
  const {page, close, before, convoId} = await enterTunnel(phone)
  const {text} = await readerOf(page, phone.language)
  await liveOn(page, phone)

  // The phone has ended the app meanwhile.
  await page.goto('about:blank')
  await page.context().setOffline(false)
  expect(await outcome(convoId)).toEqual(before)
  await reopen(page, '/home')
  const all = {posts: [COMMENT, 'like', POST], chat: MESSAGES, sales: ['status']}
  await expect.poll(changes).toEqual(all)
  await page.evaluate(
    link => Reflect.get(globalThis, '__preview').links.set(link),
    `mirvak://messages/${convoId}`,
  )
  await page.getByTestId('messagesList').getByText(MESSAGES[1]!, {exact: true}).waitFor()
  await text('Waiting for the network').waitFor({state: 'detached'})

  // Whatever costs money waits for its buyer, with all that was entered.
  await openBooking(page)
  expect(await page.getByTestId('bookNote').inputValue()).toBe('No almonds, please')
  await page.evaluate(() => {
    Reflect.get(globalThis, '__preview').cardSheet = '4242424242424242'
  })
  await page.getByTestId('bookButton').tap()
  await text('See you there.').waitFor()
  const sales = ['status', 'holds', 'bookings']
  expect(changes()).toEqual({...all, sales})
  await close()
})

test('at its end every answer is lost, and the app ends: each thing is done once', async () => {
  const phone = {language: 'ar', width: 360, height: 640} as const
  const {page, close, before, convoId} = await enterTunnel(phone)
  await liveOn(page, phone)
  sandbox.faults.next(/./, {method: 'POST', lose: true, times: 1000})
  sandbox.faults.next(/./, {method: 'PATCH', lose: true, times: 1000})
  await page.context().setOffline(false)
  await expect.poll(() => Object.values(changes()).every(made => made.length)).toBe(true)
  await page.goto('about:blank')
  sandbox.faults.clear()
  await reopen(page, '/home')
  await expect
    .poll(() => outcome(convoId))
    .toEqual({
      posts: [COMMENT, POST],
      likes: before.likes + 1,
      chat: [...before.chat, ...MESSAGES],
      toConfirm: before.toConfirm - 1,
    })
  await close()
})
