import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => {
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})

/** The phone has ended the app, and somebody opens it again. */
async function restart(page: Page, path: string) {
  await page.goto('about:blank')
  await reopen(page, path)
}

test('an order that was heard, its answer lost and the app ended, is one order when it is pressed again', async () => {
  const calls = callsTo(sandbox)
  const token = await calls.backendToken('amina')
  const bought = async () => {
    const {data} = await calls.ask('/api/v1/commerce/orders/buyer', {token})
    return (data.orders as {productId: string}[]).filter(
      ({productId}) => productId === 'pierced-lamp',
    ).length
  }
  const before = await bought()
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/product/pierced-lamp'})
  const press = async () => {
    await button(page, 'Buy').click()
    await page.getByRole('radio', {name: /^Home, Rue Oukaïmeden 12/, checked: true}).waitFor()
    await button(page, 'Place the order').click()
  }
  sandbox.faults.next('*/commerce/checkout', {lose: true, method: 'POST', times: 9})
  sandbox.faults.next('*/commerce/orders/*', {drop: true, times: 99})
  await press()
  await page.getByText(/We can.t reach the network/).waitFor()
  sandbox.faults.clear()
  expect(await bought()).toBe(before + 1)

  await restart(page, '/product/pierced-lamp')
  await press()
  await page.getByText('This has already been ordered').waitFor()
  expect(await bought()).toBe(before + 1)

  // Now that is known: whoever buys a second lamp gets a second lamp.
  await restart(page, '/product/pierced-lamp')
  await press()
  await page.getByTestId('orderConfirmationScreen').last().waitFor()
  expect(await bought()).toBe(before + 2)
  await close()
})

test('a booking form is as it was when the app is opened again, and its time is held once', async () => {
  const path = '/service/surf-lesson/book'
  const {page, close} = await openPhone(sandbox, {as: 'amina', path})
  const sent = (end: string) =>
    sandbox.requests.flatMap(({method, path, body}) =>
      method === 'POST' && path.endsWith(end) ? (body as {requestKey?: string; note?: string}) : [],
    )
  const day = page.getByRole('button', {name: /^\w+day \d+ \w+$/, disabled: false})
  await button(page, 'Next month').click()
  await day.first().click()
  const time = page.getByRole('button', {name: /^10:00/})
  await time.click()
  await button(page, 'Karim').click()
  await page.getByTestId('bookNote').fill('We have never stood on anything.')
  sandbox.faults.next('*/commerce/holds', {lose: true, method: 'POST', times: 9})
  await page.getByTestId('bookButton').click()
  await page.getByText(/You seem to be offline/).waitFor()
  const [{requestKey}] = sent('/holds')
  sandbox.faults.clear()
  sandbox.requests.length = 0

  await restart(page, path)
  await time.and(page.locator('[aria-selected=true]')).waitFor()
  expect(await page.getByTestId('bookNote').inputValue()).toBe('We have never stood on anything.')
  await page.getByTestId('bookButton').click()
  await page.getByText('See you there.').waitFor()
  expect(sent('/holds')).toMatchObject([{requestKey}])
  expect(sent('/bookings')).toMatchObject([{note: 'We have never stood on anything.'}])

  // It is booked: the next one begins with an empty form.
  await restart(page, path)
  await expect.poll(() => page.getByTestId('bookName').inputValue()).toBe('Amina Haddad')
  expect(await page.getByTestId('bookNote').inputValue()).toBe('')
  await close()
})

test('half a post and half a comment are there after a restart, and gone with a sign-out', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const kept = () => page.evaluate(() => JSON.stringify(localStorage))
  const openComments = async () => {
    await page.getByRole('tab', {name: 'Watch'}).first().click()
    await page.getByTestId('clipComments').first().click()
    return page.getByTestId('commentsSheet').getByTestId('commentInput')
  }
  const openPost = async () => {
    await page.getByTestId('composerPrompt').first().click()
    return page.getByTestId('composerTextInput')
  }
  await (await openPost()).fill('Half a thought')
  await expect.poll(kept).toContain('Half a thought')
  await restart(page, '/home')
  const comment = await openComments()
  await comment.fill('Half an answer')
  await expect.poll(kept).toContain('Half an answer')

  await restart(page, '/home')
  await expect.poll(async () => (await openPost()).inputValue()).toBe('Half a thought')
  await restart(page, '/home')
  await expect.poll(async () => (await openComments()).inputValue()).toBe('Half an answer')
  await restart(page, '/settings')
  await page.getByTestId('settingsSearch').fill('sign out')
  await page.getByTestId('settingsSignOut').click()
  await page.getByRole('dialog').getByRole('button', {name: 'Sign out'}).click()
  await page.getByTestId('loggedOut').waitFor()
  expect(await kept()).not.toMatch(/Half a/)
  await close()
})
