import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {backTo, open, press, readerOf, walks} from './hands'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

type Reader = Awaited<ReturnType<typeof readerOf>>

const id = (page: Page, name: string | RegExp) => page.getByTestId(name)

/** A guest who presses "Buy" on a friend's link becomes a member, and is at the product again. */
async function joinAtProduct(options: PhoneOptions) {
  const phone = await openPhone(sandbox, {path: '/product/safi-dish', ...options})
  const {page} = phone
  const reader = await readerOf(page, options.language)
  const {button, field, find, text} = reader
  await button('Buy').tap()
  await open(button('Create account'), find('radio', 'Phone number'))
  await find('radio', 'Phone number').tap()
  await field('Phone number with the country code').fill('+212 611 22 33 44')
  await field('Password, 8 characters or more').fill('salam-salam')
  const born = id(page, 'date').getByRole('textbox')
  for (const [at, part] of ['2', '3', '1996'].entries()) await born.nth(at).fill(part)
  await button('Next').tap()
  await field('Code that we sent you').waitFor()
  await field('Code that we sent you').fill(sandbox.outbox.at(-1)!.code!)
  await button('Next').tap()
  await field('Username').fill('leila-road')
  await button('Create account').tap()
  await field('Your name').fill('Leila Amrani')
  for (const at of [1, 2, 3, 4]) {
    await text('Step {at} of {totalSteps}', {at, totalSteps: 4}).waitFor()
    await button('Next').tap()
  }
  await page.getByText('Plat de Safi, vert d’eau').waitFor()
  return {...phone, reader}
}

/** What she told when she joined is there already. */
async function fillOrder({button, field, find}: Reader) {
  await button('Buy').tap()
  await field('Street and number').fill('12 rue des Consuls')
  await field('City').fill('Rabat')
  await field('Postal code').fill('10000')
  expect(await field('Name').inputValue()).toBe('Leila Amrani')
  expect(await field('Phone').inputValue()).toBe('+212611223344')
  await find('radio', 'Card').tap()
  await button('Place the order').tap()
}

async function payInSheet(page: Page) {
  const sheet = id(page, 'outsideSheet')
  await sheet.getByRole('textbox').first().fill('4242 4242 4242 4242')
  await sheet.getByRole('button', {name: /240/}).tap()
}

/** Whether she wants notifications is asked once the order is placed. */
async function answerOffer(page: Page, {button}: Reader, answer: string) {
  const card = id(page, 'noticeCard')
  await card.waitFor()
  await press(button(answer), async () => !(await card.count()))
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

const backToToday = (page: Page) => backTo(page, () => id(page, 'todayHomeDoor').isVisible())

async function askReturn(page: Page, {find}: Reader) {
  await open(id(page, 'askReturn'), id(page, 'returnDialog'))
  await find('radio', 'It is no longer wanted').tap()
  await id(page, 'dialogSend').tap()
}

test.each(walks)(
  'a guest comes by a link, joins, buys, hears from the seller, sends it back and reviews it, in $language',
  async options => {
    const {page, problems, close, reader} = await joinAtProduct(options)
    const {say, button} = reader
    await fillOrder(reader)
    await payInSheet(page)
    await answerOffer(page, reader, 'Turn on notifications')
    await expect.poll(() => sandbox.pushTokens.size).toBe(1)

    await open(button('Your order'), id(page, 'orderDetail'))
    await id(page, 'orderChat').tap()
    await id(page, 'chatInput').fill('Is it wrapped well?')
    await id(page, 'chatSend').tap()
    await id(page, 'messagesList').getByText('Is it wrapped well?').waitFor()
    await backToToday(page)
    const shop = await openShop(page)
    await shop.answer('In straw, and two boxes.')
    await id(page, 'todayHomeDoor').getByText('1', {exact: true}).waitFor()
    await id(page, 'todayHomeDoor').tap()
    const island = id(page, 'inboxIsland')
    await open(id(page, 'homeHeaderChats'), island)
    const answer = 'In straw, and two boxes.'
    await island.getByText(answer).first().waitFor()
    await open(id(page, /^inboxChat-/), id(page, 'messagesList').getByText(answer))
    await backToToday(page)

    await shop.move('confirmed')
    await id(page, 'todayOrdered').getByText(say('Being prepared')).waitFor()
    await shop.move('shipped')
    await id(page, 'pushBanner').last().tap()
    const onItsWay = say('On its way')
    const status = id(page, 'orderStatus')
    await status.getByText(onItsWay).first().waitFor()
    await shop.move('delivered')
    const back = id(page, 'orderReturn')
    await id(page, 'askReturn').waitFor()
    await askReturn(page, reader)
    await back.getByText(say('Asked for', {}, 'A return')).waitFor()
    await shop.settleReturn('approve')
    await reader.text('Now send it to the shop.').waitFor()
    await open(back, id(page, 'sentBackDialog'))
    await id(page, 'dialogSend').tap()
    await back.getByText(say('On its way back', {}, 'A return')).waitFor()
    await shop.settleReturn('receive')
    await shop.settleReturn('refund')
    await status.getByText('240').waitFor()

    const review = id(page, 'rateOrder')
    await open(review.getByRole('radio').nth(3), review.getByRole('textbox'))
    await review.getByRole('textbox').fill('Lovely, and too big for my table.')
    await button('Send your review').tap()
    await review.getByText(say('Your review')).waitFor()
    await id(page, 'orderItem').tap()
    await page.getByText('Lovely, and too big for my table.').last().waitFor()
    // A new account has no profile record yet.
    expect(problems.filter(one => !one.includes('app.zudi.actor.profile'))).toEqual([])
    await close()
  },
)

test('whose network goes while she pays, and while she sends it back, has done each once', async () => {
  const {page, close, reader} = await joinAtProduct({language: 'ar', width: 360, height: 640})
  const {say, button} = reader
  await fillOrder(reader)
  await id(page, 'outsideSheet').waitFor()
  sandbox.faults.next('*/confirm', {lose: true})
  sandbox.faults.next('*/commerce/checkout/bulk', {drop: true})
  await payInSheet(page)
  const unsure = 'We can’t tell yet whether your payment went through. You won’t pay twice.'
  await reader.text(unsure).waitFor()
  await button('Place the order').tap()
  await answerOffer(page, reader, 'Not now')
  await open(button('Your order'), id(page, 'orderDetail'))

  const shop = await openShop(page)
  for (const status of ['confirmed', 'shipped', 'delivered']) await shop.move(status)
  await id(page, 'askReturn').waitFor()
  sandbox.faults.next('*/commerce/returns', {method: 'POST', lose: true})
  sandbox.faults.next('*/commerce/returns*', {method: 'GET', drop: true, times: 100})
  await askReturn(page, reader)
  await id(page, 'returnDialog').getByRole('alert').waitFor()
  sandbox.faults.clear()
  await id(page, 'dialogSend').tap()
  await id(page, 'orderReturn')
    .getByText(say('Asked for', {}, 'A return'))
    .waitFor()
  const sent = (end: RegExp) =>
    sandbox.requests.filter(({method, path}) => method === 'POST' && end.test(path)).length
  expect([sent(/\/confirm$/), sent(/\/returns$/)]).toEqual([1, 1])
  await close()
})
