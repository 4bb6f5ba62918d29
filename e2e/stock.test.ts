/*
 * Runs a shop from the seller's side, with stock counts, many products changed at once and
 * collections, and once looks at the market through a buyer's eyes. Several tests lose, refuse or
 * delay an answer and press a button twice, then count the requests or the pieces to see that each
 * change was made once. Faults and the log are cleared before each test, but stock, products and
 * collections carry over, so a test sets up the state it relies on.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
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

/**
 * Counts by method and by a pattern for the path. Patterns that end in "$" leave out the longer
 * paths beneath, such as that of a single product.
 */
const sent = (method: string, path: RegExp) =>
  sandbox.requests.filter(one => one.method === method && path.test(one.path))

const openShop = (as: string) => openPhone(sandbox, {as, path: '/shop-home'})
/**
 * The rest of the test id varies with the item, so the button is found by its beginning, and the
 * first match is taken.
 */
const doing = (page: Page, what: string) => page.locator(`[data-testid^="stock-${what}-"]`).first()
const LAMP = 'pierced-lamp'

test('twelve more lamps in stock, and the sold-out tag is gone from the market', async () => {
  const seller = await openShop('copper')
  const buyer = await openPhone(sandbox, {as: 'lea', path: '/market'})
  // Nothing is looked up yet: the locator searches anew at each use, so it also holds for the page
  // after a reload.
  const tag = buyer.page.getByTestId(`thing-p:${LAMP}`).getByText('Sold out')
  const {page} = seller
  await page.getByTestId('door-Inventory').click()
  await page.getByTestId(`stock-${LAMP}`).click()
  await doing(page, 'set').click()
  // A word is no count and is refused with the dialog still open, so the next number can be typed
  // at once. Zero is a valid count, and it makes sure that the tag is there before it has to go.
  await page.getByTestId('stockCount').fill('none')
  await page.getByTestId('dialogSend').click()
  await page.getByText('Enter a whole number, 0 or more.').waitFor()
  await page.getByTestId('stockCount').fill('0')
  await page.getByTestId('dialogSend').click()
  await page.getByText('The stock is saved').waitFor()
  await buyer.page.reload()
  await tag.waitFor()

  // The answer is lost, and the button is tapped twice: they are added once.
  await doing(page, 'adjust').click()
  // Twelve in Arabic-Indic digits. The line "Adds 12" shows that they were understood before
  // anything is sent.
  await page.getByTestId('stockChange').fill('١٢')
  await page.getByText('Adds 12').waitFor()
  await page.getByTestId('stockReason').fill('From the souk')
  // The change is made and its answer lost, so the app has to ask again without knowing. The count
  // starts at 0: 12 on hand means added once, 24 would mean twice.
  sandbox.faults.next('*/inventory/adjust', {lose: true})
  await page.getByTestId('dialogSend').dblclick()
  await page.getByText('12 pieces added').waitFor()
  await page.getByLabel('On hand: 12').first().waitFor()
  await page.getByText('From the souk', {exact: true}).waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: /12 in stock$/}).waitFor()
  await buyer.page.reload()
  // The thing itself has to be there before the tag is counted; a market still loading has no tag
  // either.
  await buyer.page.getByTestId(`thing-p:${LAMP}`).waitFor()
  expect(await tag.count()).toBe(0)
  await seller.close()
  await buyer.close()
})

test('what has run out is found under its name', async () => {
  const {page, close} = await openShop('amina')
  await page.getByTestId('product-espresso-cups').waitFor()
  await page.getByRole('tab', {name: 'Sold out'}).click()
  // The cups are on both lists, so seeing them proves nothing by itself. Once the bowl, which is
  // in stock, has gone, the list is the filtered one.
  await page.getByTestId('product-tea-bowl').waitFor({state: 'detached'})
  await page.getByTestId('product-espresso-cups').waitFor()
  await close()
})

test('several products are changed together; what a search hides is left alone', async () => {
  const {page, problems, close} = await openShop('amina')
  const product = (id: string) => page.getByTestId(`product-${id}`)
  await page.getByTestId('selectProducts').click()
  for (const id of ['teapot', 'left-jug', 'espresso-cups']) await product(id).click()
  await page.getByText('3 chosen').waitFor()
  // One of them is refused.
  sandbox.faults.next('/api/v1/commerce/products/teapot', {method: 'PATCH', status: 409})
  // Empties the log after the page has loaded, so that the one GET counted below is the reload
  // after the change.
  sandbox.requests.length = 0
  await page.getByTestId('archiveProducts').dblclick()
  // Three were chosen and one was refused, so the message has to say 2 and not 3.
  await page.getByText('2 products archived').waitFor()
  await expect.poll(() => sent('GET', /commerce\/products$/).length).toBe(1)
  // One request for each of the three, the refused one included. The double press would make it
  // six if the second were heeded.
  expect(sent('PATCH', /\/products\//)).toHaveLength(3)

  await page.getByRole('tab', {name: 'Archived'}).click()
  // A press of 800 milliseconds is a long one and begins the choosing without the button; after
  // that, a plain tap adds the next.
  await product('left-jug').click({delay: 800})
  await product('espresso-cups').click()
  await page.getByRole('button', {name: 'Search products'}).click()
  await page.getByRole('textbox', {name: 'Search products'}).fill('jug')
  // Two are chosen, but the search hides the cups, and the count falls to the one that can be
  // seen. Only the jug may be put on sale.
  await page.getByText('1 chosen').waitFor()
  await page.getByTestId('activateProducts').click()
  await page.getByText('1 product is on sale now').waitFor()
  await product('left-jug').waitFor({state: 'detached'})
  await page.getByRole('button', {name: 'Cancel'}).click()
  // Still among the archived, so the hidden product was not changed along with the other.
  await product('espresso-cups').waitFor()
  // The browser itself reports the refused request as a failed load. That is expected here;
  // anything else isn't.
  expect(problems.filter(one => !one.startsWith('Failed to load'))).toEqual([])
  await close()
})

test('one product does not wait for the change of another', async () => {
  const {page, close} = await openShop('amina')
  // Both changes are slowed by two and a half seconds, so the second is made while the first is
  // still without an answer.
  sandbox.faults.next('/api/v1/commerce/products/*', {method: 'PATCH', delayMs: 2500, times: 2})
  for (const name of ['Moon vase', 'Glaze notes']) {
    await page.getByRole('button', {name: new RegExp(`^More about ${name}`)}).click()
    // The entry depends on whether the product is on sale or archived. Either will do, as both
    // send a change.
    await page.getByRole('menuitem', {name: /^(Archive|Put on sale)$/}).click()
  }
  await expect.poll(() => sent('PATCH', /\/products\//).length).toBe(2)
  await close()
})

test('a shelf of the shop is made, filled and taken down', async () => {
  const {page, problems, close} = await openShop('amina')
  await page.getByTestId('door-ManageCollections').click()
  await page.getByTestId('addCollection').click()
  await page.getByTestId('collectionName').fill('Gifts')
  // The answer is lost: it is made once all the same.
  sandbox.faults.next('/api/v1/commerce/collections', {method: 'POST', lose: true})
  await page.getByTestId('dialogSend').dblclick()
  await page.getByRole('button', {name: 'Gifts, 0 products'}).click()
  await page.getByRole('button', {name: 'Add products'}).click()
  await page.getByTestId('pick-teapot').click()
  // The label changes once the product is in, so the picker isn't closed before the change has
  // gone through.
  await page.getByRole('button', {name: /^Teapot.*in the collection$/}).waitFor()
  // Escape closes the layer in front: here the picker, and further down the collection itself,
  // which leads back to the list.
  await page.keyboard.press('Escape')
  await page.getByTestId('member-teapot').waitFor()
  await page.getByRole('button', {name: /^Remove Teapot/}).click()
  await page.getByText('Nothing is in it yet.').waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'More about Gifts'}).click()
  await page.getByRole('menuitem', {name: 'Delete'}).click()
  await page.getByRole('alertdialog').getByText('Delete', {exact: true}).click()
  await page.getByText('The collection is deleted').waitFor()
  // Counted at the end, so a late repeat of the lost request would be noticed too. One POST for
  // two presses and a lost answer means that the app found the collection already made.
  expect(sent('POST', /\/collections$/)).toHaveLength(1)
  expect(problems.filter(one => !one.startsWith('Failed to load'))).toEqual([])
  await close()
})
