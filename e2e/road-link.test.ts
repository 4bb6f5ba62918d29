import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})
const write = (page: Page, label: string, text: string) =>
  page.getByLabel(label, {exact: true}).fill(text)

/** A guest who presses "Buy" on a friend's link becomes a member, and is at the product again. */
async function joinAtProduct(page: Page) {
  await button(page, 'Buy').click()
  await button(page, 'Create account').click()
  await page.getByRole('radio', {name: 'Phone number'}).click()
  await write(page, 'Phone number with the country’s code', '+212 611 22 33 44')
  await write(page, 'Password, 8 characters or more', 'salam-salam')
  await write(page, 'Date of birth: Day', '2')
  await write(page, 'Date of birth: Month', '3')
  await write(page, 'Date of birth: Year', '1996')
  await button(page, 'Next').click()
  await page.getByLabel('Code that we sent you', {exact: true}).waitFor()
  await write(page, 'Code that we sent you', sandbox.outbox.at(-1)!.code!)
  await button(page, 'Next').click()
  await write(page, 'Username', 'leila-road')
  await button(page, 'Create account').click()
  for (const step of [1, 2, 3, 4]) {
    await page.getByText(`Step ${step} of 4`, {exact: true}).waitFor()
    await button(page, 'Next').click()
  }
  await button(page, 'Buy').waitFor()
  expect(new URL(page.url()).pathname).toBe('/app/product/safi-dish')
}

async function fillOrder(page: Page) {
  await button(page, 'Buy').click()
  await write(page, 'Name', 'Leila Amrani')
  await write(page, 'Phone', '+212 611 22 33 44')
  await write(page, 'Street and number', '12 rue des Consuls')
  await write(page, 'City', 'Rabat')
  await write(page, 'Postal code', '10000')
  await page.getByRole('radio', {name: 'Card', exact: true}).click()
}

async function payInSheet(page: Page) {
  const sheet = page.getByTestId('outsideSheet')
  await sheet.getByRole('textbox', {name: 'Card number'}).fill('4242 4242 4242 4242')
  await sheet.getByRole('button', {name: /^Pay/}).click()
}

test('a guest comes by a link, joins, and buys what the link showed', async () => {
  const {page, close} = await openPhone(sandbox, {path: '/product/safi-dish'})
  await joinAtProduct(page)
  await fillOrder(page)
  await button(page, 'Place the order').click()
  await payInSheet(page)
  await page.getByTestId('orderConfirmationScreen').last().waitFor()
  await close()
})
