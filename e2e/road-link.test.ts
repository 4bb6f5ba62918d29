import type {Locator, Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

const id = (page: Page, name: string | RegExp) => page.getByTestId(name)
const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})
const write = (page: Page, label: string, text: string) =>
  page.getByLabel(label, {exact: true}).fill(text)

/** Right after a layer has come or gone, a finger hits nothing: then it comes down once more. */
const press = (target: Locator, isDone: () => Promise<boolean>) =>
  expect
    .poll(
      async () => {
        if (await isDone()) return true
        await target.tap({timeout: 1000}).catch(() => undefined)
        await target.page().waitForTimeout(500)
        return isDone()
      },
      {timeout: 15_000},
    )
    .toBe(true)
const open = (target: Locator, opened: Locator) => press(target, () => opened.isVisible())

/** Whether she wants notifications is asked once the order is placed. */
async function answerOffer(page: Page, answer: string) {
  const card = id(page, 'noticeCard')
  await card.waitFor()
  await press(button(page, answer), async () => !(await card.count()))
}

/** A guest who presses "Buy" on a friend's link becomes a member, and is at the product again. */
async function joinAtProduct(options: PhoneOptions) {
  const phone = await openPhone(sandbox, {path: '/product/safi-dish', ...options})
  const {page} = phone
  await button(page, 'Buy').tap()
  await open(button(page, 'Create account'), page.getByRole('radio', {name: 'Phone number'}))
  await page.getByRole('radio', {name: 'Phone number'}).tap()
  await write(page, 'Phone number with the country code', '+212 611 22 33 44')
  await write(page, 'Password, 8 characters or more', 'salam-salam')
  await write(page, 'Date of birth: Day', '2')
  await write(page, 'Date of birth: Month', '3')
  await write(page, 'Date of birth: Year', '1996')
  await button(page, 'Next').tap()
  await page.getByLabel('Code that we sent you', {exact: true}).waitFor()
  await write(page, 'Code that we sent you', sandbox.outbox.at(-1)!.code!)
  await button(page, 'Next').tap()
  await write(page, 'Username', 'leila-road')
  await button(page, 'Create account').tap()
  await write(page, 'Your name', 'Leila Amrani')
  for (const step of [1, 2, 3, 4]) {
    await page.getByText(`Step ${step} of 4`, {exact: true}).waitFor()
    await button(page, 'Next').tap()
  }
  await page.getByText('Plat de Safi, vert d’eau').waitFor()
  return phone
}

/** What she told when she joined is there already. */
async function fillOrder(page: Page) {
  await button(page, 'Buy').tap()
  await write(page, 'Street and number', '12 rue des Consuls')
  await write(page, 'City', 'Rabat')
  await write(page, 'Postal code', '10000')
  expect(await page.getByLabel('Name', {exact: true}).inputValue()).toBe('Leila Amrani')
  expect(await page.getByLabel('Phone', {exact: true}).inputValue()).toBe('+212611223344')
  await page.getByRole('radio', {name: 'Card', exact: true}).tap()
}

async function payInSheet(page: Page) {
  const sheet = id(page, 'outsideSheet')
  await sheet.getByRole('textbox', {name: 'Card number'}).fill('4242 4242 4242 4242')
  await sheet.getByRole('button', {name: /^Pay/}).tap()
}

/** The shop's side of her order, which tells her phone of each step. */
async function openShop(page: Page) {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('houda')
  const {data} = await ask('/api/v1/commerce/orders/seller', {token})
  const hers = data.orders.filter(({buyerHandle = ''}: {buyerHandle?: string}) =>
    buyerHandle.startsWith('leila-road'),
  )
  expect(hers).toHaveLength(1)
  const [{id: orderId, buyerDid: recipientDid}] = hers
  const call = async (method: 'POST' | 'PATCH', path: string, body: object = {}) => {
    const reply = await ask(`/api/v1/${path}`, {token, method, body})
    expect(reply).toMatchObject({status: 200})
    return reply.data
  }
  const push = (reason: string) =>
    page.evaluate(
      ([data, words]) => {
        const {__preview} = globalThis as never as {__preview: {push(...all: object[]): void}}
        __preview.push(data, words)
      },
      [
        {source: 'mirvak', reason, orderId, recipientDid},
        {title: 'Galerie rue du Vent', body: reason},
      ] as const,
    )
  return {
    async answer(text: string) {
      const chat = await call('POST', 'chat/convo', {members: [recipientDid]})
      await call('POST', `chat/messages/${chat.id}`, {text})
    },
    async move(status: string) {
      await call('PATCH', `commerce/orders/${orderId}/status`, {status})
      await push(`order.${status}`)
    },
    async settleReturn(step: 'approve' | 'receive' | 'refund') {
      const {data} = await ask('/api/v1/commerce/returns?role=seller', {token})
      const hers = data.returns.filter((one: {orderId: string}) => one.orderId === orderId)
      expect(hers).toHaveLength(1)
      await call('POST', `commerce/returns/${hers[0].id}/${step}`)
      await push(`return.${step}`)
    },
  }
}

/** Back, one step after the other, until Today is in front. */
const backToToday = (page: Page) =>
  expect
    .poll(
      async () => {
        if (await id(page, 'todayHomeDoor').isVisible()) return true
        await page.keyboard.press('Escape')
        await page.waitForTimeout(500)
        return false
      },
      {timeout: 15_000},
    )
    .toBe(true)

async function askReturn(page: Page) {
  await open(id(page, 'askReturn'), id(page, 'returnDialog'))
  await page.getByRole('radio', {name: 'It is no longer wanted'}).tap()
  await id(page, 'dialogSend').tap()
}

test('a guest comes by a link, joins, buys, hears from the seller, sends it back and reviews it', async () => {
  const {page, problems, close} = await joinAtProduct({width: 412, height: 915})
  await fillOrder(page)
  await button(page, 'Place the order').tap()
  await payInSheet(page)
  await answerOffer(page, 'Turn on notifications')
  await expect.poll(() => sandbox.pushTokens.size).toBe(1)

  await open(button(page, 'Your order'), id(page, 'orderDetail'))
  await id(page, 'orderChat').tap()
  await id(page, 'chatInput').fill('Is it wrapped well?')
  await id(page, 'chatSend').tap()
  await id(page, 'messagesList').getByText('Is it wrapped well?').waitFor()
  await backToToday(page)
  const shop = await openShop(page)
  await shop.answer('In straw, and two boxes.')
  await id(page, 'todayHomeDoor').getByText('1', {exact: true}).waitFor()
  await id(page, 'todayHomeDoor').tap()
  await open(id(page, 'homeHeaderChats'), id(page, 'inboxIsland'))
  const answer = id(page, 'messagesList').getByText('In straw, and two boxes.')
  await open(id(page, /^inboxChat-/), answer)
  await backToToday(page)

  await shop.move('confirmed')
  await shop.move('shipped')
  await id(page, 'todayOrdered').getByText('On its way').waitFor()
  await id(page, 'pushBanner').last().tap()
  const status = id(page, 'orderStatus')
  await status.getByText('On its way').first().waitFor()
  await shop.move('delivered')
  await askReturn(page)
  await id(page, 'orderReturn').getByText('Asked for').waitFor()
  await shop.settleReturn('approve')
  await page.getByText('Now send it to the shop.').waitFor()
  await open(id(page, 'orderReturn'), id(page, 'sentBackDialog'))
  await id(page, 'dialogSend').tap()
  await id(page, 'orderReturn').getByText('On its way back').waitFor()
  await shop.settleReturn('receive')
  await shop.settleReturn('refund')
  await status.getByText('You get MAD 240 back on your card.').waitFor()

  const review = id(page, 'rateOrder')
  await open(review.getByRole('radio', {name: '4 stars'}), review.getByRole('textbox'))
  await review.getByRole('textbox').fill('Lovely, and too big for my table.')
  await button(page, 'Send your review').tap()
  await review.getByText('Your review').waitFor()
  await id(page, 'orderItem').tap()
  await page.getByText('Lovely, and too big for my table.').last().waitFor()
  // A new account has no profile record yet.
  expect(problems.filter(one => !one.includes('app.zudi.actor.profile'))).toEqual([])
  await close()
})

test('whose network goes while she pays, and while she sends it back, has done each once', async () => {
  const {page, close} = await joinAtProduct({width: 360, height: 640})
  await fillOrder(page)
  await button(page, 'Place the order').tap()
  await id(page, 'outsideSheet').waitFor()
  sandbox.faults.next('*/confirm', {lose: true})
  sandbox.faults.next('*/commerce/checkout/bulk', {drop: true})
  await payInSheet(page)
  await page.getByText(/you won’t pay twice/).waitFor()
  await button(page, 'Place the order').tap()
  await answerOffer(page, 'Not now')
  await open(button(page, 'Your order'), id(page, 'orderDetail'))

  const shop = await openShop(page)
  for (const status of ['confirmed', 'shipped', 'delivered']) await shop.move(status)
  await id(page, 'askReturn').waitFor()
  sandbox.faults.next('*/commerce/returns', {method: 'POST', lose: true})
  sandbox.faults.next('*/commerce/returns*', {method: 'GET', drop: true, times: 100})
  await askReturn(page)
  await id(page, 'returnDialog').getByRole('alert').waitFor()
  sandbox.faults.clear()
  await id(page, 'dialogSend').tap()
  await id(page, 'orderReturn').getByText('Asked for').waitFor()
  const sent = (end: RegExp) =>
    sandbox.requests.filter(({method, path}) => method === 'POST' && end.test(path)).length
  expect([sent(/\/confirm$/), sent(/\/returns$/)]).toEqual([1, 1])
  await close()
})
