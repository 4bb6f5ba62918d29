/*
 * Plays whole purchases through: coins, a creator's tiers and a saved card, each from the app's
 * button over the outside sheet to the sandbox's books. All tests share one sandbox, and between
 * them only the faults and the request log are cleared. Balances, subscriptions and store
 * purchases live on, so a test that left a purchase open would upset later checks of
 * appStore.open().
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => {
  sandbox.faults.clear()
  // Emptied in place, so the sandbox goes on writing to the same array and sent() counts the
  // requests of the current test alone.
  sandbox.requests.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Exact matters for plain strings; Playwright ignores it when the name is a regular expression.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name, exact: true})
/** The app store's dialog, or the card processor's sheet. */
const outside = (page: Page) => page.getByTestId('outsideSheet')
const sent = (end: RegExp) => sandbox.requests.filter(({path}) => end.test(path))
const coins = (page: Page) => page.getByTestId('walletCoins')

test('coins are bought once; a closed dialog is no error, and a lost answer loses nothing', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina'})
  await page.getByRole('tab', {name: 'You'}).click()
  await button(page, 'Wallet').click()
  await coins(page).getByText('340').waitFor()
  await button(page, 'Buy coins').click()
  await page.getByTestId('walletCoinsPack-coins_500').click()
  const buy = page.getByTestId('walletCoinsBuy')

  await buy.click()
  await outside(page).getByRole('button', {name: 'Cancel'}).click()
  // The label is back to Buy after the cancelled dialog, and no retry is offered, as nothing
  // failed.
  await buy.getByText('Buy').waitFor()
  expect(await page.getByTestId('walletCoinsRetry').count()).toBe(0)

  // Right after it, a tap would be the last press's second.
  await page.waitForTimeout(700)
  await buy.dblclick()
  await outside(page).getByRole('button', {name: '1-tap buy'}).click()
  // The pack credits 525 coins: 340 + 525 = 865 here, and 865 + 525 = 1,390 after the second
  // purchase. A receipt credited twice would show in either number.
  const facts = page.getByTestId('walletCoinsDoneFacts')
  await facts.getByText('865').waitFor()
  await page.getByTestId('walletCoinsDone').click()
  await facts.waitFor({state: 'detached'})
  expect(sent(/\/wallet\/receipts$/)).toHaveLength(1)

  // The same pack again. It opens on the packs, the network goes after the payment, and the sheet is closed.
  await button(page, 'Buy coins').click()
  await page.getByTestId('walletCoinsPack-coins_500').click()
  // Up to nine answers are lost, so quick repeats by the app would not get through either. The
  // coins have to arrive after the reopening, and once only.
  sandbox.faults.next('*/gifts/wallet/receipts', {lose: true, times: 9})
  await buy.click()
  await outside(page).getByRole('button', {name: '1-tap buy'}).click()
  await page.getByText(/It has been saved and will be credited/).waitFor()
  sandbox.faults.clear()
  await reopen(page, '/wallet')
  await coins(page).getByText('1,390').waitFor()
  // Else the store would pay it back after some days.
  await expect.poll(() => sandbox.appStore.open()).toEqual([])
  // The browser itself logs the lost requests, so those lines are expected; any other problem
  // fails the test.
  expect(problems.filter(line => !/Failed to load resource/.test(line))).toEqual([])
  await close()
})

test('a purchase whose sheet is closed tells its result in a toast', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'youssef', path: '/wallet'})
  await button(page, 'Buy coins').click()
  await page.getByTestId('walletCoinsPack-coins_100').click()
  // Held before the purchase starts, so that the sheet can be closed while the receipt is still
  // under way. The first way out leads back to the packs, the second closes the sheet; only then
  // is the answer let go, and the toast is what remains to tell of it.
  const held = sandbox.faults.hold('*/gifts/wallet/receipts')
  await page.getByTestId('walletCoinsBuy').click()
  await outside(page).getByRole('button', {name: '1-tap buy'}).click()
  await held.arrived
  await page.getByTestId('walletCoinsBuy').getByText('Adding your coins').waitFor()
  await page.getByTestId('mirvakSheetWayOut').click()
  await page.getByTestId('walletCoinsPack-coins_100').waitFor()
  await page.getByTestId('mirvakSheetWayOut').click()
  await page.getByTestId('walletCoinsSheet').waitFor({state: 'detached'})
  held.letGo()
  await page.getByText('100 coins were added').waitFor()
  // 120 coins from before and the 100 bought.
  await coins(page).getByText('220').waitFor()
  await close()
})

test('coins whose purchase seemed to fail are not sold a second time', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'omar', path: '/wallet'})
  await button(page, 'Buy coins').click()
  await page.getByTestId('walletCoinsPack-coins_100').click()
  // The store's answer to the purchase is lost after the user has agreed to it. The app has to end
  // at the result without offering a retry, which could charge for the pack again.
  sandbox.faults.next('/app-store/purchases', {lose: true, method: 'POST'})
  await page.getByTestId('walletCoinsBuy').click()
  await outside(page).getByRole('button', {name: '1-tap buy'}).click()
  await page.getByTestId('walletCoinsDoneFacts').getByText('100').first().waitFor()
  expect(await page.getByTestId('walletCoinsRetry').count()).toBe(0)
  await close()
})

test('the second tier of a creator is bought by her star, and is current at once', async () => {
  const {handle, did} = sandbox.accounts.nadia
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'amina',
    path: `/profile/${handle}`,
  })
  await page.getByTestId('supportBtn').click()
  const [first, second] = [1, 2].map(at => page.getByTestId(`tier-nadia-${at}`))
  // A double press on the tier has to end in one subscribe request, which is counted below.
  await second.dblclick()
  await page.getByText(/Super Fan.* costs MAD/).waitFor()
  // Two buttons of the same name follow each other, first in the app's own question and then in
  // the outside sheet, so each is looked for inside its own dialog.
  await page.getByRole('alertdialog').getByRole('button', {name: 'Subscribe'}).click()
  await outside(page).getByRole('button', {name: 'Subscribe'}).click()
  await page.getByText('You are subscribed').waitFor()
  expect(await second.getByText('Current').count()).toBe(1)
  expect(await first.getByText('Current').count()).toBe(0)
  await button(page, 'OK').click()
  expect(sent(/\/subscriptions\/subscribe$/)).toHaveLength(1)
  await page.keyboard.press('Escape')
  await page.getByRole('img', {name: /Super Fan/}).waitFor()

  // Another tier takes its place: nobody pays one creator twice.
  await page.getByTestId('supportBtn').click()
  await page.getByTestId('tier-nadia-3').click()
  await page.getByText(/takes the place of .*Super Fan/).waitFor()
  await page.getByRole('alertdialog').getByRole('button', {name: 'Subscribe'}).click()
  await outside(page).getByRole('button', {name: 'Subscribe'}).click()
  await page.getByText('You are subscribed').waitFor()
  await button(page, 'OK').click()
  // toMatchObject also compares the length of arrays: the second tier must no longer be open at
  // the store next to the third.
  expect(sandbox.appStore.open()).toMatchObject([{productId: 'creator_tier_3'}])

  // Ended here, it is ended at the store, too. An empty answer ends nothing.
  sandbox.faults.next('*/subscriptions/cancel', {status: 200, body: ''})
  // Called twice. The first call meets the empty answer and has to report a failure although the
  // status is 200; the second finds no fault left and goes through.
  const cancel = async (says: string) => {
    await button(page, 'Cancel the subscription').click()
    const question = page.getByRole('alertdialog')
    await question.getByRole('button', {name: 'Cancel the subscription'}).click()
    await page.getByText(says).waitFor()
  }
  await cancel('The subscription could not be cancelled.')
  await button(page, 'OK').click()
  await cancel('The subscription is cancelled')
  await button(page, 'OK').click()
  await second.getByText('Subscribe').waitFor()
  // One entry for the second tier and one for the third: both have to be cancelled, not just the
  // latest.
  const ended = {creatorDid: did, status: 'cancelled'}
  expect(sandbox.purse.subscriptions.of(sandbox.accounts.amina.did)).toMatchObject([ended, ended])
  expect(sandbox.appStore.open()).toEqual([])
  expect(problems).toEqual([])
  await close()
})

test('a subscription that was paid as the backend was away begins at the next opening', async () => {
  const {handle, did} = sandbox.accounts.nadia
  const {page, close} = await openPhone(sandbox, {as: 'youssef', path: `/profile/${handle}`})
  await page.getByTestId('supportBtn').click()
  // Set before the tier is chosen: the store takes the payment, then the backend refuses up to
  // nine times. With the faults cleared, opening the app at the wallet has to be enough, without
  // going back to the creator's profile.
  sandbox.faults.next('*/subscriptions/subscribe', {status: 503, times: 9})
  await page.getByTestId('tier-nadia-1').click()
  await page.getByRole('alertdialog').getByRole('button', {name: 'Subscribe'}).click()
  await outside(page).getByRole('button', {name: 'Subscribe'}).click()
  await page.getByText(/it will begin by itself/).waitFor()
  sandbox.faults.clear()
  await reopen(page, '/wallet')
  await expect
    .poll(() => sandbox.purse.subscriptions.of(sandbox.accounts.youssef.did), {timeout: 15_000})
    .toMatchObject([{creatorDid: did, status: 'active'}])
  await close()
})

test('a card is added once, charged first, and removed; what fails can be tried again', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'karim', path: '/wallet'})
  await page.getByTestId('walletAddCard').dblclick()
  await outside(page).getByRole('textbox').fill('4242 4242 4242 4242')
  await outside(page).getByRole('button', {name: 'Save card'}).click()
  await page.getByText('The card was saved').waitFor()
  // Matched by its beginning, so whatever the row says after the number doesn't matter.
  const card = button(page, /^Visa •••• 4242/)
  await card.click({timeout: 15_000})
  expect(sent(/\/setup-intent$/)).toHaveLength(1)

  await page.getByTestId('walletCardRemove').click()
  const remove = page.getByTestId('walletCardRemoveConfirm')
  // Nine refusals outlast quick repeats, so the failure reaches the user. The same button is then
  // pressed twice, and that has to end in a removed card, not in an error for one that is already
  // gone.
  sandbox.faults.next('*/payment-methods/*', {status: 500, method: 'DELETE', times: 9})
  await remove.click()
  await page.getByText('The card could not be removed. Please try again.').waitFor()
  sandbox.faults.clear()
  await remove.dblclick()
  await page.getByText('The card was removed').waitFor()
  await card.waitFor({state: 'detached'})
  await close()
})
