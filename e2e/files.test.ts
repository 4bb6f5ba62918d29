import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox} from './phone'
import {pickPhotos} from './photos'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const TITLE = 'Forty glazes'

/** As everybody reads it. */
async function soldFile() {
  const path = `/api/v1/commerce/products/search?q=${encodeURIComponent(TITLE)}`
  return (await (await fetch(sandbox.settings.MIRVAK_API_URL + path)).json()).data.products[0]
}

test('a file is sold with a post, bought without an address, read from the order and given back', async () => {
  const seller = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const {page} = seller
  await page.getByTestId('composerPrompt').first().click()
  await page.getByTestId('composerSellBtn').click()
  const panel = page.getByTestId('sellPanel')
  await panel.getByRole('radio', {name: 'File'}).click()
  await page.getByTestId('composerTitle').fill(TITLE)
  await page.getByTestId('composerTextInput').fill('All that I know of blue.')
  await pickPhotos(sandbox, page, 1, 'Add pictures or a video')
  await page.getByRole('textbox', {name: 'What you get for it'}).fill('100')
  await panel.getByText('Buyers pay MAD 111.50').waitFor()
  await panel.getByText('Add the file that buyers get.').waitFor()
  const choosing = page.waitForEvent('filechooser')
  await panel.getByTestId('fileToSell').click()
  const buffer = Buffer.from('# Blue\n\nCobalt, and patience.')
  await (await choosing).setFiles({name: 'glazes.md', mimeType: 'text/markdown', buffer})
  await panel.getByText('glazes.md').waitFor()
  await page.getByTestId('composerPublishBtn').click()
  await page.getByText('Your post is out').waitFor()
  const made = await soldFile()
  expect(made).toMatchObject({condition: 'digital', deliveryMethod: 'digital', stock: -1})
  expect(seller.problems).toEqual([])
  await seller.close()

  const [, did, , rkey] = made.postUri.match(/at:\/\/(.+)\/(.+)\/(.+)/)
  const buyer = await openPhone(sandbox, {as: 'youssef', path: `/profile/${did}/post/${rkey}`})
  const {page: shop} = buyer
  await shop.getByTestId('productBuyBar').getByRole('button', {name: 'Buy'}).click()
  const dialog = shop.getByTestId('checkoutDialog')
  await dialog.getByTestId('dialogTotal').waitFor()
  expect(await dialog.getByText('Address').count()).toBe(0)
  await dialog.getByRole('button', {name: 'Place the order'}).click()
  const sheet = shop.getByTestId('outsideSheet')
  await sheet.getByRole('textbox', {name: 'Card number'}).fill('4242 4242 4242 4242')
  await sheet.getByRole('button', {name: /^Pay/}).click()
  const thanks = shop.getByTestId('orderConfirmationScreen')
  await thanks.getByText('it lies on your shelf').waitFor()
  await thanks.getByRole('button', {name: /glazes\.md/}).click()
  await shop.getByText('Cobalt, and patience.').waitFor()

  const order = sandbox.orders.find(({productId}) => productId === made.id)!
  await reopen(shop, `/orders/${order.id}`)
  await shop.getByRole('button', {name: /glazes\.md/}).waitFor()
  expect(await shop.getByTestId('cancelOrder').count()).toBe(0)
  await shop.getByTestId('askReturn').click()
  await shop.getByText('The file closes once the money is back').waitFor()
  expect(buyer.problems).toEqual([])
  await buyer.close()
})
