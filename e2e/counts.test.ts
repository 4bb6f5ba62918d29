/*
 * Compares the numbers that the app shows in different places for the same waiting things. Each
 * test reads a number in one place, goes where it leads, and counts the rows or reads the number
 * there. Since the numbers load separately, most comparisons poll until they agree. The first test
 * answers a sale and so leaves one fewer for whatever runs after it on the same sandbox.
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

/**
 * Takes the first run of digits, so 'To confirm 4' gives 4. No text and no digits both give 0,
 * which makes a missing badge equal to nothing waiting.
 */
const numberIn = (text: string | null) => Number(/\d+/.exec(text ?? '')?.[0] ?? 0)
const seat = (page: Page, name: string) => page.getByTestId(`v1Seat-${name}`)
const row = (page: Page, name: RegExp) => page.getByTestId('youScreen').getByRole('button', {name})

/** What is told at a moment of the sales that wait for a yes, wherever that is. */
async function toConfirm(page: Page) {
  const bar = numberIn(await seat(page, 'orders').textContent())
  await seat(page, 'orders').tap()
  const stage = page.getByTestId('saleStages').getByText(/^To confirm/)
  const list = page.getByTestId('v1Orders')
  // The list has to be as long as the number on the bar before the stage is read, so a list still
  // loading is not compared.
  await expect.poll(() => list.getByTestId(/^sale-/).count()).toBe(bar)
  const page1 = numberIn(await stage.textContent())
  await seat(page, 'you').tap()
  const you = numberIn(await page.getByTestId('you-confirm').textContent())
  await row(page, /^Studio/).tap()
  const studio = numberIn(await page.getByTestId('studioToConfirm').textContent())
  // Goes back from the studio to the page it was opened from, where the next steps find the bar
  // again.
  await page.keyboard.press('Escape')
  await row(page, /^Your business/).waitFor()
  return {bar, page: page1, you, studio}
}

test('the sales to confirm are the same number everywhere, also after one of them is answered', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina'})
  const second = await openPhone(sandbox, {as: 'amina'})
  // The page's timers must be replaced before the app starts them, hence the reload right after.
  await second.page.clock.install()
  await second.page.reload()
  const there = async () => numberIn(await seat(second.page, 'orders').textContent())
  await expect.poll(there).toBe(4)
  await expect.poll(async () => numberIn(await seat(page, 'orders').textContent())).toBe(4)
  expect(await toConfirm(page)).toEqual({bar: 4, page: 4, you: 4, studio: 4})

  await seat(page, 'orders').tap()
  await page
    .getByTestId('v1Orders')
    .getByTestId(/^sale-/)
    .first()
    .tap()
  await page.getByTestId('sale-confirm').tap()
  await expect.poll(async () => numberIn(await seat(page, 'orders').textContent())).toBe(3)
  await page.keyboard.press('Escape')
  await page.getByTestId('v1Orders').waitFor()
  expect(await toConfirm(page)).toEqual({bar: 3, page: 3, you: 3, studio: 3})
  // Lets a minute pass at once on the phone that nobody touched. It has to learn by itself that 4
  // became 3.
  await second.page.clock.fastForward(60_000)
  await expect.poll(there).toBe(3)
  await second.close()

  // The list of orders alone has the same ones, without the bookings.
  await seat(page, 'orders').tap()
  const sales = page.getByTestId('v1Orders').getByTestId(/^sale-/)
  // Cuts off the first word, so 'sale-x' and 'order-x' both become 'x' and can be compared across
  // the two lists.
  const idsOf = (rows: typeof sales) =>
    rows.evaluateAll(all => all.map(one => one.dataset.testid!.replace(/^\w+-/, '')))
  const waiting = await idsOf(sales)
  await page.getByRole('button', {name: 'All orders', exact: true}).tap()
  const desk = page.getByTestId('ordersCommand')
  await desk.getByText('To confirm', {exact: true}).first().tap()
  // Asks only that each order is among the waiting sales, as those also include bookings. The
  // length is checked because `every` is true for an empty list.
  const areSame = async () => {
    const ids = await idsOf(desk.getByTestId(/^order-/))
    return ids.length > 0 && ids.every(id => waiting.includes(id))
  }
  await expect.poll(areSame).toBe(true)
  expect(problems).toEqual([])
  await close()
})

test('each number leads to a page where so many things wait', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/me'})
  const business = row(page, /^Your business/)
  const counted = async () => numberIn(await business.getAttribute('aria-label'))
  await expect.poll(counted).toBeGreaterThan(5)
  await settle(page)
  const all = await counted()
  const chatsHere = numberIn(await row(page, /^Messages/).getAttribute('aria-label'))
  await business.tap()
  const waiting = page.getByTestId('plusSheet').getByTestId(/^waiting-/)
  // Adds up the second part of each label: 'A, 4' and 'B' make 4 + 1 = 5. The sum has to match the
  // number on the row that opened the sheet.
  const told = async () => {
    const labels = await waiting.evaluateAll(rows => rows.map(one => one.ariaLabel))
    // A row without a number is one thing.
    return labels.reduce((sum, label) => sum + (numberIn(label?.split(', ')[1] ?? null) || 1), 0)
  }
  await expect.poll(told).toBe(all)
  await page.keyboard.press('Escape')

  await seat(page, 'today').tap()
  const pill = page.getByTestId('businessPill')
  await expect.poll(() => pill.getAttribute('aria-label')).toMatch(/waiting/)
  const here = numberIn((await pill.getAttribute('aria-label'))!.split(', ').at(-1)!)
  const home = page.getByRole('button', {name: 'Open Home'})
  await expect.poll(async () => numberIn(await home.textContent())).toBeGreaterThan(0)
  const chats = numberIn(await home.textContent())
  expect(chats).toBe(chatsHere)
  await pill.tap()
  // Sold-out tiles are left out, as the number on the pill does not count them.
  const tiles = page.getByTestId(/^waits-(?!soldOut)/)
  await tiles.first().waitFor()
  await expect.poll(() => tiles.count()).toBe(here)

  await page.getByTestId('homeHeaderChats').tap()
  const inbox = page.getByTestId('inboxIsland')
  // The number from the Home button is put into the name of the tab, so this wait ends only if the
  // inbox tells the same one.
  await inbox.getByRole('tab', {name: `Chats, ${chats} new`}).waitFor()
  expect(problems).toEqual([])
  await close()
})
