import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'
import {pickPhotos} from './photos'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

const phone = {width: 412, height: 915, reducedMotion: true}
const OYSTERS = 'Oysters, a dozen'

const seat = (page: Page, name: string) => page.getByTestId(`v1Seat-${name}`)
const waiting = (page: Page) => seat(page, 'orders').textContent()

async function fillSale(page: Page) {
  await page.getByTestId('composerTitle').fill(OYSTERS)
  await page.getByTestId('composerTextInput').fill('Out of the water at six this morning.')
  await pickPhotos(sandbox, page, 3, 'Add pictures or a video')
  await page.getByRole('textbox', {name: 'What you get for it'}).fill('90')
}

async function onSale() {
  const path = `/api/v1/commerce/products/search?q=${encodeURIComponent(OYSTERS)}`
  return (await callsTo(sandbox).ask(path)).data.products
}

/** A business from one sentence, with the first thing that it sells. */
async function openBusiness(page: Page) {
  await page.getByTestId('homeRoom-explore').tap()
  await page.getByTestId('exploreTab-business').tap()
  await page.getByTestId('businessLine').fill('I sell oysters in Dakhla')
  await page.getByTestId('businessLine').press('Enter')
  // What was said is not asked again.
  await page.getByTestId('wizardName').fill('Tarik’s oysters')
  await page.getByTestId('businessMake').tap()
  await page.getByRole('heading', {name: 'Tarik’s oysters is a shop in Dakhla'}).waitFor()
  await page.getByRole('button', {name: 'Add your first product'}).tap()
  await fillSale(page)
  await page.getByTestId('composerPublishBtn').tap()
  await page.getByText('Your post is out').waitFor()
}

/** Somebody reads the post, buys from its bar, and looks at what they have ordered. */
async function buy(page: Page) {
  await page.getByTestId('productBuyBar').getByRole('button', {name: 'Buy'}).tap()
  const address = {
    ...{name: 'Leïla Benkirane', phone: '0612 34 56 78'},
    ...{line1: '4 rue des Oudayas', city: 'Rabat', postalCode: '10000'},
  }
  for (const [field, text] of Object.entries(address)) {
    await page.getByTestId(`address-${field}`).fill(text)
  }
  await page.getByRole('button', {name: 'Place the order'}).tap()
  await page.getByRole('alertdialog').getByRole('button', {name: 'See the order'}).tap()
  await page.getByTestId('orderStatus').getByText('Waiting for the shop').first().waitFor()
}

test('from a sentence to the first sale, which all places tell alike', async () => {
  const seller = await openPhone(sandbox, {...phone, as: 'tarik', path: '/home'})
  const {page} = seller
  await openBusiness(page)
  const [{postUri, images}] = await onSale()
  expect(images).toHaveLength(3)
  await seat(page, 'today').tap()
  await page.getByTestId('todayNumber-waiting').getByText('0').waitFor()

  const [, , did, , rkey] = postUri.split('/')
  const buyer = await openPhone(sandbox, {
    ...{...phone, as: 'leila'},
    path: `/profile/${did}/post/${rkey}`,
  })
  await buy(buyer.page)

  // A push calls the seller, who has done nothing but look at the page.
  await page.evaluate(() =>
    Reflect.get(globalThis, '__preview').push({reason: 'order.created'}, {title: 'A new order'}),
  )
  await page.getByTestId('todayOrders').getByText(OYSTERS).waitFor()
  await expect.poll(() => waiting(page)).toContain('1')
  await seat(page, 'orders').tap()
  await page.getByTestId('ordersMoney').tap()
  await page.getByRole('button', {name: 'Expected, 1 sale waits for your yes, MAD 100'}).tap()
  await page.getByRole('button', {name: new RegExp(`^${OYSTERS}`)}).tap()
  const sale = page.getByTestId('v1SaleDetail')
  await sale.getByText('4 rue des Oudayas, 10000 Rabat').waitFor()
  await sale.getByTestId('sale-confirm').tap()
  await sale.getByText('Confirmed', {exact: true}).waitFor()

  await expect.poll(() => waiting(page)).not.toContain('1')
  await page.keyboard.press('Escape')
  await page.getByTestId('ordersMoney').tap()
  await page.getByTestId('money-owed-MAD').getByText('MAD 100').waitFor()
  expect(await page.getByTestId('moneyExpected-MAD').count()).toBe(0)
  await seat(page, 'today').tap()
  await page.getByTestId('todayNumber-waiting').getByText('0').waitFor()
  expect(await page.getByTestId('todayOrders').count()).toBe(0)

  await buyer.page.evaluate(() =>
    Reflect.get(globalThis, '__preview').push({reason: 'order.confirmed'}, {title: 'Good news'}),
  )
  await buyer.page.getByTestId('orderStatus').getByText('Being prepared').first().waitFor()
  expect([...seller.problems, ...buyer.problems]).toEqual([])
  await Promise.all([seller.close(), buyer.close()])
})

test('the network goes while photos go up, and again while the sale is confirmed', async () => {
  const {page, close} = await openPhone(sandbox, {...phone, as: 'amina', path: '/home'})
  await page.getByTestId('composerPrompt').first().tap()
  await page.getByTestId('composerSellBtn').tap()
  await fillSale(page)
  const photo = sandbox.faults.hold('*/products/upload-image')
  await page.getByTestId('composerPublishBtn').tap()
  await photo.arrived
  await page.context().setOffline(true)
  photo.letGo()
  await page.getByText('We can’t reach the network.').waitFor()
  expect(await onSale()).toEqual([])
  await page.context().setOffline(false)
  await page.getByTestId('composerPublishBtn').tap()
  await page.getByText('Your post is out').waitFor()
  const things = await onSale()
  expect(things).toHaveLength(1)
  expect(things[0].images).toHaveLength(3)

  await expect.poll(() => waiting(page)).toContain('4')
  await seat(page, 'orders').tap()
  await page.getByRole('button', {name: /^Tea bowl, unplanned blue × 2/}).tap()
  const sale = page.getByTestId('v1SaleDetail')
  await sale.getByTestId('sale-confirm').waitFor()
  // The shop hears the yes; its answer, and all that would tell of it, is lost.
  sandbox.faults.next('*/orders/*/status', {lose: true})
  sandbox.faults.next(/\/commerce\/orders\//, {drop: true, times: 1000})
  await sale.getByTestId('sale-confirm').tap()
  await sale.getByTestId('sale-waits').waitFor()
  sandbox.faults.clear()
  await sale.getByText('Confirmed', {exact: true}).waitFor()
  await expect.poll(() => waiting(page)).toContain('3')
  await close()
})
