import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const card = (page: Page, id: string) => page.getByTestId(`thing-p:${id}`)
const lane = (page: Page, name: string) => page.getByRole('tab', {name, exact: true})

/** Where the cards on the screen stand. */
const places = (page: Page) =>
  page.locator('[data-testid^="thing-"]').evaluateAll(cards =>
    cards.map(card => {
      const {x, y, width, height} = card.getBoundingClientRect()
      return [card.getAttribute('data-testid'), x, y, width, height].join(' ')
    }),
  )

test.each([
  ['pictures', '/uploads/*'],
  ['one’s own orders', '*/orders*'],
  ['services', '*/services/search'],
])('%s that come late move nothing on the street', async (_, path) => {
  const late = sandbox.faults.hold(path, {times: 99})
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/market'})
  await page.locator('[data-testid^="thing-"]').first().waitFor()
  // The wait for shapes is over.
  await page.waitForTimeout(2000)
  await late.arrived
  const before = await places(page)
  expect(before.length).toBeGreaterThan(4)
  const lanes = () => page.getByTestId('marketGrid').getByRole('tab').allInnerTexts()
  const first = await lanes()
  late.letGo()
  await page.waitForTimeout(1000)
  expect(await places(page)).toEqual(before)
  expect((await lanes()).slice(0, first.length)).toEqual(first)
  expect(problems).toEqual([])
  sandbox.faults.clear()
  await close()
})

test('a look at something from a lane, and it is in the basket', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'lea'})
  await page.getByRole('button', {name: 'Open the market'}).click()
  await lane(page, 'Deals').click()
  await expect.poll(() => card(page, 'pierced-lamp').count()).toBe(0)
  await lane(page, 'All').click()

  await card(page, 'pierced-lamp').click({delay: 800})
  await page.getByRole('button', {name: 'Add to the basket'}).click()
  await page.getByText('Added', {exact: true}).waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('cartStrip').getByText('1 thing').click()
  await page.getByTestId('basketScreen').waitFor()
  await page.keyboard.press('Escape')

  // The page that opens begins with the picture, and gives it back.
  await card(page, 'pierced-lamp').click()
  await page.getByTestId('productBuyBox').waitFor()
  await page.keyboard.press('Escape')
  await card(page, 'pierced-lamp').waitFor()

  // What looks like a field can be typed into at once.
  await page.getByTestId('marketShopDoor').click()
  const field = page.getByTestId('shopSearch')
  await expect.poll(() => field.evaluate(one => one === document.activeElement)).toBe(true)
  await close()
})
