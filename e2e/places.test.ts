/*
 * Walks through the places where shops are met: the shop page with its city, search and
 * categories, a store seen by a guest, and the shops on a profile. The tests share one sandbox, so
 * the follow that is undone is also made again. Counts that a press changes are polled until they
 * fit, as the press returns before the page has followed.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox, settle} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const STORE = '/store/amina.mirvak.test'
const tiles = (page: Page) => page.locator('[data-testid^="shopTile-"]')
const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})

test('the shop place keeps the city, and finds things by words and category', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'lea', path: '/shop'})
  await tiles(page).first().waitFor()
  await page.getByTestId('cityChip').click()
  await button(page, 'Rabat').click()
  await page.getByTestId('cityChip').getByText('Rabat').waitFor()
  // The city has to outlive a fresh start of the page, not only the press.
  await page.reload()
  await page.getByTestId('cityChip').getByText('Rabat').waitFor()

  // The lamp hangs in another city, and has an accent.
  await page.getByTestId('shopSearch').fill('lampe percee')
  await button(page, 'Look in all cities').click()
  await page.getByTestId('shopTile-pierced-lamp').waitFor()
  await page.getByTestId('shopSearch').fill('')
  await page.getByText('Everything on sale').waitFor()
  await button(page, 'Ceramics').click()
  await page.getByText('Everything on sale').waitFor({state: 'detached'})
  await expect.poll(() => page.getByTestId('shopTile-pierced-lamp').count()).toBe(0)
  // Pressed a second time, the category is let go, and the lamp comes back.
  await button(page, 'Ceramics').click()
  await page.getByTestId('shopTile-pierced-lamp').click()
  await page.getByTestId('productPrice').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a guest looks through a store, and is asked to sign in to follow it', async () => {
  const {page, problems, close} = await openPhone(sandbox, {path: STORE})
  const products = page.locator('[data-testid^="storeProduct-"]')
  await products.first().waitFor()
  // The full number, taken before the filter: fewer must be left afterwards, however many the
  // sandbox has.
  const all = await products.count()
  await button(page, 'For the table').click()
  await expect.poll(() => products.count()).toBeLessThan(all)
  await page.getByRole('tab', {name: 'Reviews'}).click()
  await button(page, 'Reviews with 5 stars').click()
  await page.getByText('Tom Hartley').waitFor()
  await page.getByTestId('storeFollow').click()
  await page.getByText('Sign in').first().waitFor()
  expect(problems).toEqual([])
  await close()
})

test("a profile's shops can be followed and opened, and one's own become more", async () => {
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'youssef',
    path: '/profile/amina.mirvak.test',
  })
  const row = page.getByTestId('profileShops')
  // Reads the number out of the row's text, `12 followers` as 12. While no such words are there it
  // is NaN, and a poll for a real number goes on.
  const followers = async () => Number((await row.innerText()).match(/(\d+) followers/)?.[1])
  const follow = row.getByRole('button', {name: 'Follow Bowls by Amina'})
  const unfollow = row.getByRole('button', {name: 'Unfollow Bowls by Amina'})
  // The account follows the shop from the start; only then is the number read, to go down by one
  // and up again.
  await unfollow.waitFor()
  const before = await followers()
  await unfollow.click()
  await follow.waitFor()
  await expect.poll(followers).toBe(before - 1)
  await follow.click()
  await unfollow.waitFor()
  await expect.poll(followers).toBe(before)
  expect(problems).toEqual([])
  await close()

  // Without a shop there is no row.
  const jonas = await openPhone(sandbox, {as: 'youssef', path: '/profile/jonas.zudi.test'})
  await jonas.page.getByTestId('profileHeaderDisplayName').first().waitFor()
  // Nothing tells when a row would have come, so the page must be at rest before the rows are
  // counted.
  await settle(jonas.page)
  expect(await jonas.page.getByTestId('profileShops').count()).toBe(0)
  await jonas.close()

  const own = await openPhone(sandbox, {as: 'youssef', path: '/profile/youssef.mirvak.test'})
  const mine = own.page.getByTestId('profileShops')
  await mine.getByTestId('profileShopNew').waitFor()
  // One's own shops stand here without a button to follow them.
  expect(await mine.getByRole('button', {name: /^(Follow|Unfollow)/}).count()).toBe(0)
  await mine.getByText('Youssef’s pantry').click()
  await own.page.getByTestId('storeScreen').waitFor()
  expect(own.problems).toEqual([])
  await own.close()
})
