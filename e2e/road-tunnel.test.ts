import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {localDateKey} from '../src/lib/days'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

/** Leads there as a link does that reaches the running app. */
const open = (page: Page, path: string) =>
  page.evaluate(
    address => Reflect.get(globalThis, '__preview').links.set(address),
    `mirvak://${path}`,
  )

/** What the services were asked to change, in order. */
const changes = () =>
  sandbox.requests.flatMap(({method, path, body}) => {
    const {collection, writes, text} = (body ?? {}) as {
      collection?: string
      text?: string
      writes?: {value: {text?: string}}[]
    }
    if (path.endsWith('applyWrites')) return writes!.map(({value}) => value.text)
    if (path.endsWith('createRecord')) return collection!.split('.').at(-1)
    if (method !== 'POST' && method !== 'PATCH' && method !== 'PUT') return []
    if (/\/chat\/messages\//.test(path)) return text
    const [, deed] = path.match(/\/(status|holds|bookings|prepare-payment)$/) ?? []
    return deed ?? []
  })

/** Pages that lie below the open one have the same things. */
const shown = (page: Page, id: string) => page.getByTestId(id).filter({visible: true}).first()
const press = (page: Page, role: 'button' | 'tab', name: string | RegExp) =>
  page.getByRole(role, {name}).filter({visible: true}).first().click()

/** All that one does in ten minutes without a network. Its pages have been open before. */
function handsOf(page: Page, convoId: string) {
  const clip = page.getByTestId('commentsSheet')
  const sale = page.getByTestId('v1SaleDetail')
  return {
    async openComments() {
      await open(page, 'home')
      await press(page, 'tab', 'Watch')
      await shown(page, 'clipComments').click()
      await clip.getByTestId('commentInput').waitFor()
    },
    async comment(text: string) {
      await clip.getByTestId('commentInput').fill(text)
      await clip.getByTestId('commentSend').click()
      await clip.getByText('Waiting for the network').waitFor()
    },
    async openFeed() {
      await open(page, 'home')
      await press(page, 'tab', 'For you')
      await shown(page, 'composerPrompt').waitFor()
    },
    async like() {
      await shown(page, 'likeBtn').click()
    },
    async openComposer() {
      await shown(page, 'composerPrompt').click()
      await page.getByTestId('composerTextInput').waitFor()
    },
    async post(text: string) {
      await page.getByTestId('composerTextInput').fill(text)
      await page.getByTestId('composerPublishBtn').click()
      await page.getByText(text).filter({visible: true}).first().waitFor()
    },
    async openSale() {
      await open(page, 'home')
      await shown(page, 'v1Seat-orders').click()
      await press(page, 'button', /^Tea bowl, unplanned blue × 2/)
      await sale.waitFor()
    },
    async confirm() {
      await sale.getByTestId('sale-confirm').click()
      await sale.getByTestId('sale-waits').waitFor()
    },
    async openChat() {
      await open(page, `messages/${convoId}`)
      await shown(page, 'chatInput').waitFor()
    },
    /** A time on the first working day in three weeks. It is paid by card. */
    async openBooking() {
      const day = new Date(Date.now() + 21 * 24 * 3600_000)
      if (day.getDay() === 0) day.setDate(day.getDate() + 1)
      await open(page, `service/pastry-class/book?date=${localDateKey(day)}`)
      await shown(page, 'bookButton').waitFor()
    },
    async write(text: string) {
      await shown(page, 'chatInput').fill(text)
      await shown(page, 'chatSend').click()
      await page.getByText(text, {exact: true}).last().waitFor()
    },
  }
}

test('ten minutes in a tunnel: all goes out once, in order, and no money by itself', async () => {
  const calls = callsTo(sandbox)
  const {amina, nour} = sandbox.accounts
  const token = await calls.backendToken('amina')
  const {data} = await calls.ask('/api/v1/chat/convo', {token, body: {members: [nour.did]}})
  const hello = {token: await calls.backendToken('nour'), body: {text: 'Is Friday still on?'}}
  await calls.ask(`/api/v1/chat/messages/${data.id}`, hello)
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home', reducedMotion: true})
  const home = page.url()
  const hands = handsOf(page, data.id)
  await shown(page, 'composerPrompt').waitFor()
  await hands.openBooking()
  await press(page, 'button', /^9:00/)
  await page.keyboard.press('Escape')
  await hands.openSale()
  await hands.openFeed()
  await hands.openComposer()
  await page.keyboard.press('Escape')
  await hands.openChat()
  await hands.openComments()

  await page.context().setOffline(true)
  sandbox.realtime.cut(amina.did)
  sandbox.requests.length = 0
  await hands.comment('Heard from below')
  await page.keyboard.press('Escape')
  await hands.openFeed()
  await hands.like()
  await hands.openComposer()
  await hands.post('It is dark in here')
  await hands.openSale()
  await hands.confirm()
  await hands.openChat()
  await hands.write('Bring a lamp')
  await hands.openBooking()
  await page.getByTestId('bookNote').fill('No almonds, please')
  await page.getByTestId('bookButton').click()
  await page.getByText('You seem to be offline.').waitFor()

  await page.goto('about:blank')
  await page.context().setOffline(false)
  expect(changes()).toEqual([])
  await page.goto(home)
  await expect.poll(() => changes().length).toBe(5)
  const all = ['Heard from below', 'like', 'It is dark in here', 'status']
  expect(changes().filter(change => change !== 'Bring a lamp')).toEqual(all)
  await page.reload()
  await shown(page, 'composerPrompt').waitFor()
  expect(await page.getByText('Waiting for the network').count()).toBe(0)
  expect(changes()).toHaveLength(5)

  // Whatever costs money waits for its buyer, with all that was entered.
  await hands.openBooking()
  expect(await page.getByTestId('bookNote').inputValue()).toBe('No almonds, please')
  await page.evaluate(() => {
    Reflect.get(globalThis, '__preview').cardSheet = '4242424242424242'
  })
  await page.getByTestId('bookButton').click()
  await page.getByText('See you there.').waitFor()
  expect(changes().slice(5)).toEqual(['holds', 'prepare-payment', 'bookings'])
  await close()
})
