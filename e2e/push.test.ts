/*
 * Checks where a push leads when the phone holds several accounts: to the right chat or list, as
 * the right account, and nowhere after a sign-out. Pushes come in two ways: through a preview
 * object in the page while the app runs, or in the address's fragment when a push starts it. What
 * a push tells of is first made through the sandbox's API, so that the page it opens has something
 * to show. One sandbox serves the whole file, so messages, replies and push tokens outlast the
 * test that made them.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {actUntil} from './hands'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

type Data = Record<string, string>

/** Somebody writes to somebody; gives the push that tells of it. */
async function write(from: string, to: string, text: string): Promise<Data> {
  const calls = callsTo(sandbox)
  const token = await calls.backendToken(from)
  const recipientDid = sandbox.accounts[to].did
  // The writer opens a conversation with the recipient first, as the message needs its id.
  const {data} = await calls.ask('/api/v1/chat/convo', {token, body: {members: [recipientDid]}})
  await calls.ask(`/api/v1/chat/messages/${data.id}`, {token, body: {text}})
  // recipientDid says which account the push is for. A test below takes it out to see the app ask
  // instead.
  return {source: 'mirvak', reason: 'mirvak_chat', conversationId: data.id, recipientDid}
}

/**
 * What the page offers on globalThis.__preview: push() delivers while the app is open, tapPush()
 * acts as a press on a push, and tray and badge are read back.
 */
interface Preview {
  push(data: Data, words: {title: string; body: string}): void
  tapPush(data: Data): void
  tray: unknown[]
  badge: number
}
/**
 * Runs a function inside the page. It travels as its source text and is built anew there, so it
 * can't see variables of the test: whatever it needs has to come in through data. For preview =>
 * preview.tray the page evaluates that text and calls it with its own preview. Data and result
 * must survive being copied between the two.
 */
const phone = <Result>(
  page: Page,
  use: (preview: Preview, data: Data) => Result,
  data: Data = {},
) =>
  page.evaluate(
    ([use, data]) =>
      new Function('preview', 'data', `return (${use})(preview, data)`)(
        (globalThis as unknown as {__preview: Preview}).__preview,
        data,
      ),
    [String(use), data] as const,
  ) as Promise<Result>

/**
 * Names of the accounts that hold a push token, in the order of the sandbox's map. Comparing with
 * ['youssef', 'karim'] therefore checks the order as well.
 */
const holders = () =>
  [...sandbox.pushTokens.values()].map(
    ({did}) => Object.entries(sandbox.accounts).find(([, account]) => account.did === did)?.[0],
  )

test('a push opens its chat as the account that it is for, and none follows a sign-out', async () => {
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'youssef',
    also: ['karim'],
    asksForPushes: true,
  })
  // Who has a shop is asked on Today, once.
  await page.getByRole('button', {name: 'Turn on notifications'}).click()
  // Everybody who is signed in here gets theirs.
  await expect.poll(holders).toEqual(['youssef', 'karim'])

  const text = 'The wind is good today'
  // The message is for Karim while Youssef is the account on the screen, so pressing the banner
  // has to change accounts.
  const push = await write('samir', 'karim', text)
  await phone(page, (preview, data) => preview.push(data, {title: 'Samir', body: 'Karim?'}), push)
  await page.getByTestId('pushBanner').click()
  await page.getByTestId('messagesList').getByText(text).waitFor()
  expect(await phone(page, preview => preview.tray)).toEqual([])

  // The chat is on the screen: its next message needs no banner.
  await phone(page, (preview, data) => preview.push(data, {title: 'Samir', body: 'Hey'}), push)
  // A rise of the badge shows that the push has arrived. Only then does a missing banner mean that
  // it was held back.
  await expect.poll(() => phone(page, preview => preview.badge)).toBeGreaterThan(0)
  expect(await page.getByTestId('pushBanner').count()).toBe(0)

  await page.keyboard.press('Escape')
  await page.keyboard.press('Escape')
  await page.getByRole('tab', {name: 'You'}).click()
  await page.getByTestId('signOut').click()
  await page.getByRole('dialog').getByRole('button', {name: 'Sign out'}).click()
  // Signing out takes away Karim's token alone; Youssef keeps his.
  await expect.poll(holders).toEqual(['youssef'])
  await phone(page, (preview, data) => preview.tapPush(data), push)
  // The first press was for the account that has just left, this one is for a did that none here
  // has. Neither may open a chat.
  await phone(page, (preview, data) => preview.tapPush({...data, recipientDid: 'did:plc:x'}), push)
  // That nothing opens can't be waited for, so a wrong chat gets a second to show up.
  await page.waitForTimeout(1000)
  expect(await page.getByTestId('messagesList').count()).toBe(0)
  await page.getByTestId('loggedOut').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a push that doesn’t say whose it is can be opened as the other account on the phone', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'youssef', also: ['karim']})
  const {recipientDid: _, ...push} = await write('amina', 'karim', 'The wave is yours')
  const gone = page.getByText('This chat does not exist')
  // The app hears of pushes a moment after its first screen.
  const tap = () => phone(page, (preview, data) => preview.tapPush(data), push)
  // Youssef isn't in this chat, so it doesn't exist for him. That message is the sign that a press
  // was heard, and the offer to open it as Karim comes with it.
  await actUntil(page, () => gone.isVisible(), tap)
  await page.getByTestId(/^openAs-karim/).click()
  await page.getByText('The wave is yours').last().waitFor()
  await close()
})

/** Of Amina: what a push is about, and a word of the page that it leads to. */
const HERS: Record<string, (token: string) => Promise<[push: Data, seen: RegExp]>> = {
  async booking(token) {
    const {data} = await callsTo(sandbox).ask('/api/v1/commerce/bookings?role=buyer', {token})
    // The page is recognised by the title of the same booking whose id the push carries.
    const [{id: bookingId, service_title}] = data
    return [{reason: 'booking.confirmed', bookingId}, new RegExp(service_title)]
  },
  async ride(token) {
    const pickup = {label: 'Bab Chellah', lat: 34.0209, lng: -6.8416}
    // A real request is made so that its id leads somewhere; the label of its destination is then
    // looked for on the page.
    const body = {pickup, drop: {label: 'Agdal', lat: 34.0033, lng: -6.8498}}
    const {data} = await callsTo(sandbox).ask('/api/v1/rides/requests', {token, body})
    return [{reason: 'ride_bid', requestId: data.request.id}, /Agdal/]
  },
  quote: async () => [{reason: 'quote_received'}, /Accept/],
}

// The names are read while the tests are collected, before the sandbox is open. That is why each
// entry is a function that makes its push later, within the test.
test.each(Object.keys(HERS))('a push about a %s of the other account leads there', async what => {
  const [push, seen] = await HERS[what](await callsTo(sandbox).backendToken('amina'))
  // The push is written as JSON and encoded, so that its quotes and signs survive in the fragment.
  // It names no recipient, so the app offers to open it as Amina.
  const path = `#push=${encodeURIComponent(JSON.stringify({...push, source: 'mirvak'}))}`
  const {page, close} = await openPhone(sandbox, {as: 'youssef', also: ['amina'], path})
  const asHer = page.getByTestId(/^openAs-amina/)
  await asHer.click()
  await page.getByText(seen).last().waitFor()
  await close()
})

test('a push that starts the app opens its page above the first screen of its tab', async () => {
  const text = 'Your order is packed'
  const push = await write('youssef', 'amina', text)
  const path = `#push=${encodeURIComponent(JSON.stringify(push))}`
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path})
  await page.getByTestId('messagesList').getByText(text).waitFor()
  await page.keyboard.press('Escape')
  // The list of chats lies under the chat although nobody opened it: one Escape leads there and
  // not out of the app.
  await page.getByTestId('messagesScreen').waitFor()
  // Another one opens above this list, and not above a second.
  await phone(page, (preview, data) => preview.tapPush(data), push)
  await page.getByTestId('messagesList').getByText(text).waitFor()
  await page.keyboard.press('Escape')
  await page.keyboard.press('Escape')
  await expect.poll(() => page.getByTestId('messagesScreen').count()).toBe(0)
  // It has been followed: the next start is a plain one.
  await page.reload()
  // If the push were followed again after the reload, its chat would stand here in place of Today.
  await page.getByTestId('todayScreen').waitFor()

  await phone(page, (preview, data) => preview.tapPush(data), {reason: 'like'})
  await page.getByTestId('notificationsScreen').waitFor()
  // The next one finds the list open.
  await phone(page, (preview, data) => preview.tapPush(data), {reason: 'like'})
  // Gives a second list time to open by mistake. One Escape would then leave the first behind, and
  // the count would not fall to 0.
  await page.waitForTimeout(500)
  await page.keyboard.press('Escape')
  await expect.poll(() => page.getByTestId('notificationsScreen').count()).toBe(0)
  expect(problems).toEqual([])
  await close()
})

/** Somebody answers the newest post of somebody else. */
async function reply(from: string, to: string, text: string) {
  const calls = callsTo(sandbox)
  const {did, accessJwt: token} = await calls.signIn(from)
  // Records come newest first, so a limit of one gives the latest post. The repo stands last so
  // that the did can simply be added.
  const posts = 'com.atproto.repo.listRecords?collection=app.zudi.feed.post&limit=1&repo='
  const {records} = await calls.xrpc(posts + sandbox.accounts[to].did, {token})
  const [{uri, cid}] = records
  // Root and parent are the same post, which holds for an answer to a post that starts a thread.
  const record = {
    text,
    createdAt: new Date().toISOString(),
    reply: {root: {uri, cid}, parent: {uri, cid}},
  }
  const body = {repo: did, collection: 'app.zudi.feed.post', record}
  await calls.xrpc('com.atproto.repo.createRecord', {token, body})
}

test('a push finds its list open in another tab, and leads to what is new at its top', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina'})
  const tapPush = () => phone(page, (preview, data) => preview.tapPush(data), {reason: 'like'})
  await page.getByTestId('todayScreen').waitFor()
  await tapPush()
  const list = page.getByTestId('notificationFeed')
  const scrolled = () => list.evaluate(view => view.scrollTop)
  await list.hover()
  // Each try turns the wheel by 400 and reads again, as the list may grow only while it is
  // scrolled. With full steps it reads 400, 800 and 1200, and the third passes.
  await expect
    .poll(async () => {
      await page.mouse.wheel(0, 400)
      return scrolled()
    })
    .toBeGreaterThan(800)
  await page.getByRole('tab', {name: 'Today'}).click()
  await page.getByTestId('todayScreen').waitFor()

  const text = 'Is there still bread?'
  // The reply is written before the press, so the open list has something new to fetch.
  await reply('hafsa', 'amina', text)
  await tapPush()
  await list.getByText(text).waitFor()
  // The list stood below 800 before, so 0 shows that the press took it back to its top.
  expect(await scrolled()).toBe(0)
  await page.keyboard.press('Escape')
  // One Escape has to be enough: the press used the list that was already open and did not lay
  // another over it.
  await expect.poll(() => page.getByTestId('notificationsScreen').count()).toBe(0)
  expect(problems).toEqual([])
  await close()
})
