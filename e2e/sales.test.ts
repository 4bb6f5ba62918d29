import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const seat = (page: Page, name: string) => page.getByTestId(`v1Seat-${name}`)
const waiting = (page: Page) => page.getByTestId('v1Seat-orders').textContent()
const stage = (page: Page, name: string) =>
  page.getByTestId('saleStages').getByRole('tab', {name: new RegExp(`^${name}`)})

async function asLea(method: string, path: string, body?: object) {
  const calls = callsTo(sandbox)
  const token = await calls.backendToken('lea')
  return calls.ask(`/api/v1/commerce${path}`, {token, method, body})
}

test('a sale is answered: it moves on, and seat and Today count one less', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina'})
  await expect.poll(() => waiting(page)).toContain('4')
  await seat(page, 'orders').tap()
  await expect.poll(() => stage(page, 'To confirm').getAttribute('aria-selected')).toBe('true')
  await stage(page, 'To confirm 4').waitFor()
  // The oldest order of all stands first.
  await page.getByRole('button', {name: /^Tea bowl, unplanned blue ×\s2/}).tap()
  const sale = page.getByTestId('v1SaleDetail')
  // A hasty finger confirms once, also when the answer is lost.
  sandbox.faults.next('*/orders/*/status', {lose: true})
  await sale.getByTestId('sale-confirm').dblclick()
  await sale.getByText('Confirmed', {exact: true}).waitFor()
  await page.keyboard.press('Escape')
  await stage(page, 'To confirm 3').waitFor()
  await expect.poll(() => waiting(page)).toContain('3')
  await stage(page, 'Today').tap()
  await page.getByRole('button', {name: /^Tea bowl, unplanned blue ×\s2/}).waitFor()
  await seat(page, 'today').tap()
  await page.getByTestId('todayNumber-waiting').waitFor()
  await expect.poll(() => page.getByTestId('todayOrders').getByRole('button').count()).toBe(2)
  expect(problems.filter(text => !/Failed to load|ERR_/.test(text))).toEqual([])
  await close()
})

async function leaOrders(quantity: number): Promise<string> {
  const shippingAddress = {
    name: 'Léa',
    line1: '12 rue',
    city: 'Lyon',
    country: 'FR',
    phone: '0639980104',
  }
  const order = {productId: 'small-plate', quantity, paymentMethod: 'cod', source: 'app'}
  const {data} = await asLea('POST', '/checkout', {...order, shippingAddress})
  return data.orderId
}
const MOVED = 'This has changed in the meantime. Here is how things are now.'

test('what its buyer cancelled meanwhile is shown so, and nothing is confirmed', async () => {
  const id = await leaOrders(3)
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/orders'})
  await page.getByRole('button', {name: /^Small plate, blue rim ×\s3/}).tap()
  const sale = page.getByTestId('v1SaleDetail')
  await sale.getByTestId('sale-confirm').waitFor()
  await asLea('POST', `/orders/${id}/cancel`)
  await sale.getByTestId('sale-confirm').tap()
  await page.getByText(MOVED).waitFor()
  await sale.getByText('Cancelled', {exact: true}).waitFor()
  expect(await sale.getByTestId('sale-confirm').count()).toBe(0)
  await close()
})

test('a parcel is sent first, and then done and paid', async () => {
  const id = await leaOrders(5)
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/orders'})
  await page.getByRole('button', {name: /^Small plate, blue rim ×\s5/}).tap()
  const sale = page.getByTestId('v1SaleDetail')
  await sale.getByTestId('sale-confirm').tap()
  await sale.getByTestId('sale-next').tap()
  await page.getByTestId('shippingNumber').fill('MV 12')
  await page.getByTestId('dialogSend').dblclick()
  await sale.getByTestId('sale-next').waitFor({state: 'detached'})
  await sale.getByTestId('sale-paid').waitFor()
  const order = sandbox.orders.find(one => one.id === id)
  expect(order).toMatchObject({status: 'shipped', trackingNumber: 'MV 12'})
  await close()
})

test('a booking that is still to come is ended by no press alone', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/orders'})
  await stage(page, 'Upcoming').tap()
  await page.getByTestId('sale-booking-wheel-deposit').tap()
  await page.getByTestId('sale-paid').tap()
  const question = page.getByRole('alertdialog')
  await question.getByText(/^It is still to come: /).waitFor()
  await question.getByText('Back').tap()
  await question.waitFor({state: 'detached'})
  expect(sandbox.diary.bookings.get('booking-wheel-deposit')?.status).toBe('confirmed')
  await close()
})

test('what waits is told alike in the island, which confirms nothing that was cancelled either', async () => {
  const id = await leaOrders(4)
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  await page.getByRole('tab', {name: /^Orders/}).click({delay: 700})
  const island = page.getByTestId('needsIsland')
  const need = island.getByTestId(`need-${id}`)
  await need.waitFor()
  // The seat counts on while its orders arrive.
  const needs = () => island.getByTestId(/^need-/).count()
  await expect
    .poll(async () => Number((await waiting(page))?.match(/\d+/)) - (await needs()))
    .toBe(0)
  await asLea('POST', `/orders/${id}/cancel`)
  await island
    .getByRole('button', {name: /^Confirm for L/})
    .first()
    .tap()
  await page.getByText(MOVED).waitFor()
  await need.waitFor({state: 'detached'})
  await close()
})

test('the buyer is written to in the language of the shop, not of the app', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', language: 'ar', path: '/orders'})
  await page.getByTestId('saleStages').getByRole('tab').nth(1).tap()
  await page.getByTestId('sale-sale-6').tap()
  await page.getByTestId('saleWhatsApp').tap()
  const url = new URL(await page.evaluate<string>('__preview.opened.at(-1)'))
  expect(url.origin + url.pathname).toBe('https://wa.me/212612000112')
  const text = url.searchParams.get('text')!.replaceAll('\u00a0', ' ')
  expect(text).toContain('Bonjour Madame Tazi')
  expect(text).toMatch(/commande nº 10366 : « Teapot that doesn’t drip », 480 MAD/)
  await close()
})
