/*
 * Drives the app on a phone of 360 by 640 in three tests. Two of them double the letters through
 * the page's `__preview` object, and the third raises the keyboard there. One sandbox serves them
 * all, while each test opens and closes a phone of its own. The screens are judged by measured
 * boxes and by `shapeFaults`, not by stored pictures.
 */
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {shapeFaults} from './by-ear-and-eye'
import {backTo, follow, isInFront, shown} from './hands'
import {closeBrowser, openPhone, openSandbox, settle} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  // Their list opens every screen.
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

test('with letters twice as large, names and amounts of a small phone stay whole', async () => {
  const {page, close} = await openPhone(sandbox, {
    as: 'amina',
    language: 'fr',
    path: '/internal/screens',
    width: 360,
    height: 640,
    reducedMotion: true,
  })
  const list = page.getByTestId('routeList')
  await list.waitFor()
  await page.evaluate(() => Reflect.get(globalThis, '__preview').textSize.set(2))
  for (const [screen, part] of [
    ['Money', /^moneyExpected-/],
    ['Orders', /^sale-/],
    ['Today', 'todayEatDoor'],
    ['Store', /^storeProduct-/],
    ['KitchenOrders', /^kitchenOrder-/],
    ['BookingsHub', 'dayStrip'],
    ['MyQuotes', /^quote-/],
    ['GroupDetails', 'groupDetailsScreen'],
    ['BuildStorefront', /^taste-/],
    ['AppIconSettings', 'appIconSettings'],
  ] as const) {
    // Playwright's `press` focuses the entry and sends it the key, so nothing that lies over the
    // entry can catch it. The entry must be there again for the next round, which is why the loop
    // ends by going back until the list is in front.
    await page.getByTestId(`open-${screen}`).press('Enter')
    await shown(page, part).waitFor()
    await settle(page)
    expect(await shapeFaults(page)).toEqual([])
    await backTo(page, () => isInFront(list))
  }

  await page.getByTestId('open-MyPurchases').press('Enter')
  const cancel = await shown(page, /^myPurchaseCancel-/).boundingBox()
  const name = await shown(page, /^myPurchaseOrder-/)
    .locator('[dir=auto]')
    .first()
    .boundingBox()
  // With a name from x 16 that is 200 wide, the button may begin at 216 or further right. If it
  // begins earlier, the name has to end above the button's top, or the two overlap.
  const isBeside = name!.x + name!.width <= cancel!.x
  expect(isBeside || name!.y + name!.height <= cancel!.y).toBe(true)
  await close()
})

test('what is searched for shows at once where much stood above the list', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'lea', width: 360, height: 640})
  await page.getByRole('tab', {name: 'Today'}).waitFor()
  await page.evaluate(() => Reflect.get(globalThis, '__preview').textSize.set(2))
  const all = page.getByText('Everything on sale')
  await follow(page, '/shop')
  await all.waitFor()
  // The second time all of it is there from the start.
  await backTo(page, async () => (await all.count()) === 0)
  await follow(page, '/shop')
  await all.waitFor()
  await page.getByTestId('shopSearch').fill('bowl')
  await page.getByRole('button', {name: 'Tea bowl, unplanned blue'}).waitFor()
  await close()
})

test('the bar, which rises with the keyboard, leaves the field in hand free', async () => {
  const {page, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/internal/screens',
    width: 360,
    height: 640,
  })
  await page.getByTestId('open-AddTeamMember').press('Enter')
  await page.getByTestId('withoutAccount').click()
  const field = page.getByRole('textbox', {name: 'Phone'})
  await field.focus()
  await page.evaluate(() => Reflect.get(globalThis, '__preview').keyboard.set(280))
  const top = async () => (await page.getByTestId('spineBar').boundingBox())!.y
  // The window is 640 high and the keyboard takes 280, which leaves 360 above it. The bar needs
  // time to rise, so its top is polled; the field is measured after that, against where the bar
  // has come to.
  await expect.poll(top).toBeLessThan(360)
  const {y, height} = (await field.boundingBox())!
  expect(y + height).toBeLessThanOrEqual(await top())
  await close()
})
