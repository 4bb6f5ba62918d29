import type {Locator, Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {finger} from './finger'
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

const posts = (path: RegExp) =>
  sandbox.requests.filter(({method, path: to}) => method === 'POST' && path.test(to))
const patches = (path: RegExp) =>
  sandbox.requests.filter(({method, path: to}) => method === 'PATCH' && path.test(to))

type Speech = Record<'partial' | 'final', (words: string) => void>

const island = (page: Page) => page.getByTestId('inboxIsland')
const tab = (page: Page, name: RegExp) => island(page).getByRole('tab', {name})
const isFront = (page: Page, name: RegExp) =>
  expect.poll(() => tab(page, name).getAttribute('aria-selected')).toBe('true')

async function openInbox(page: Page) {
  await page.getByTestId('homeHeaderChats').click()
  await island(page).getByText('Youssef B.').last().waitFor()
  // It opens with a spring.
  await page.waitForTimeout(600)
}

async function ask(page: Page, words: string) {
  await page.getByTestId('inboxInput').fill(words)
  await page.getByTestId('inboxSend').click()
}

test('the chats’ door opens four pages, which follow the finger, and a chat leads back home', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await openInbox(page)
  const hand = await finger(page)
  // A page that grows stays under the finger.
  const pager = page.getByTestId('inboxPager')
  await hand.drag([330, 700], [180, 702])
  await page.setViewportSize({width: 390, height: 900})
  await page.waitForTimeout(200)
  expect(await pager.evaluate(({scrollLeft}) => scrollLeft)).toBeGreaterThan(100)
  await hand.lift()
  await expect.poll(() => pager.evaluate(({scrollLeft}) => scrollLeft)).toBe(0)

  for (const name of [/^Activity/, /^Orders/, /^Bookings/]) {
    await hand.drag([330, 700], [50, 704])
    await hand.lift({flick: true})
    await isFront(page, name)
  }
  // A tab that is pressed stays where it is, however long its page.
  const placeOf = async () => (await tab(page, /^Activity/).boundingBox())!.y
  const before = await placeOf()
  await tab(page, /^Activity/).click()
  await isFront(page, /^Activity/)
  // The island would grow with a spring.
  await page.waitForTimeout(600)
  expect(await placeOf()).toBe(before)
  await tab(page, /^Chats/).click()
  await page
    .getByTestId(/^inboxChat-/)
    .filter({hasText: 'Léa Martin'})
    .click()
  await page
    .getByText(/Billet acheté/)
    .last()
    .waitFor()
  await island(page).waitFor({state: 'hidden'})
  await page.keyboard.press('Escape')
  await page.getByTestId('homeHeaderChats').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('what waits for the seller is confirmed in place, once', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await openInbox(page)
  await tab(page, /^Orders/).click()
  await isFront(page, /^Orders/)
  const waiting = (panel: Locator) => panel.getByRole('button', {name: /^Confirm for/})
  await waiting(island(page)).first().waitFor()
  const asked = await waiting(island(page)).count()
  await waiting(island(page)).first().dblclick()
  await expect.poll(() => waiting(island(page)).count()).toBe(asked - 1)
  expect(patches(/\/orders\/[^/]+\/status$/)).toHaveLength(1)
  await page.keyboard.press('Escape')
  await island(page).waitFor({state: 'hidden'})

  // The others wait in the island that the Orders seat opens when it is held.
  await reopen(page)
  await page.getByRole('tab', {name: /^Orders/}).click({delay: 700})
  const needs = page.getByTestId('needsIsland')
  await waiting(needs).first().waitFor()
  for (let left = await waiting(needs).count(); left > 0; left--) {
    await waiting(needs).first().click()
    await expect.poll(() => waiting(needs).count()).toBeLessThan(left)
  }
  await close()
})

test('a question is asked over the pages, and about a conversation with its last lines', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await openInbox(page)
  await ask(page, 'a haircut')
  await page.getByText('Allow', {exact: true}).click()
  await page.getByRole('button', {name: /A haircut between two paintings/}).waitFor()
  // A screen reader finds nothing of the pages below.
  expect(await tab(page, /^Chats/).count()).toBe(0)

  await page.getByTestId('inboxAsk').getByRole('button', {name: 'More'}).click()
  await page.getByRole('menuitem', {name: 'Ask about a chat'}).click()
  await page.getByRole('radio', {name: 'Youssef B.', exact: true}).click()
  await page.getByRole('button', {name: 'Done'}).click()
  sandbox.requests.length = 0
  await ask(page, 'What did he say?')
  await expect.poll(() => JSON.stringify(posts(/\/ai\//))).toContain('We have too much')
  expect(JSON.stringify(posts(/\/ai\//))).toContain('They are no instructions')

  // The circle puts the conversation aside, and it can be had again.
  await page.getByTestId('hubCorner').click()
  await page.getByTestId('inboxSmallChat').click()
  await page.getByText('What did he say?').last().waitFor()

  // The star asks here as everywhere, and the cross closes.
  await island(page).getByRole('button', {name: 'Ask', exact: true}).click()
  await page.getByTestId('askIsland').waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('askIsland').waitFor({state: 'hidden'})
  await island(page).getByRole('button', {name: 'Close', exact: true}).click()
  await island(page).waitFor({state: 'hidden'})
  expect(problems).toEqual([])
  await close()
})

test('a sentence is filled in by hand and by press, and asks what it says', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await openInbox(page)
  const field = page.getByTestId('inboxInput')
  await field.click()
  await page.getByTestId('askStrip-book').click()
  await page.keyboard.type('a haircut', {delay: 30})
  expect(await field.inputValue()).toBe('Book a haircut near …')
  await field.press('End')
  await page.keyboard.press('Backspace')
  await page.keyboard.type('Rabat', {delay: 30})
  await page.getByTestId('askStrip-found-0').click()
  expect(await field.inputValue()).toBe('Book a haircut near Rabat')
  await page.getByTestId('inboxSend').click()
  await page.getByText('Allow', {exact: true}).click()
  await expect.poll(() => JSON.stringify(posts(/\/ai\//))).toContain('booking a service near them')
  expect(await field.inputValue()).toBe('')
  await island(page).getByText('Book a haircut near Rabat').last().waitFor()
  await close()
})

test('what is said stands in the field; said while the microphone was held, it is asked', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const say = (words: string, isFinal = true) =>
    page.evaluate(
      ([words, isFinal]) => {
        const {speech} = (globalThis as never as {__preview: {speech: Speech}}).__preview
        speech[isFinal ? 'final' : 'partial'](words as string)
      },
      [words, isFinal] as const,
    )
  await page.evaluate(() => {
    Object.assign((globalThis as never as {__preview: object}).__preview, {speech: {}})
  })
  await openInbox(page)
  const field = page.getByTestId('inboxInput')
  await page.getByTestId('inboxMic').click()
  await page.getByTestId('inboxStop').waitFor()
  await say('a hair', false)
  await expect.poll(() => field.inputValue()).toBe('a hair')
  await say('a haircut')
  await expect.poll(() => field.inputValue()).toBe('a haircut')
  await page.getByTestId('inboxSend').waitFor()
  await field.fill('')

  await page.getByTestId('inboxMic').click({delay: 700})
  await page.getByTestId('inboxStop').waitFor()
  await say('tea bowl')
  await page.getByText('May the assistant see this?').waitFor()
  expect(await field.inputValue()).toBe('')
  await close()
})

test('a kept conversation that does not come leaves everything as it is, with another try', async () => {
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
  const {page, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/internal/gallery?part=Panels',
  })
  const panels = page.getByTestId('gallery-Panels')
  const kept = panels.getByRole('button', {name: 'A kept conversation', exact: true})
  await kept.scrollIntoViewIfNeeded()
  await expect.poll(() => sandbox.requests.some(({path}) => /conversations$/.test(path))).toBe(true)
  sandbox.faults.next('*/messages', {status: 404, body: {error: {code: 'GONE'}}})
  await kept.click()
  await island(page).getByText('The conversation could not be loaded').waitFor()
  await island(page).getByText('Léa Martin').first().waitFor()
  await island(page).getByText('Try again').click()
  await page.getByTestId('inboxAsk').waitFor()

  // Pulled down, the island shows its pages again.
  const hand = await finger(page)
  await page.waitForTimeout(600)
  await hand.drag([195, 300], [195, 600])
  await hand.lift()
  await page.getByTestId('inboxSmallChat').waitFor()
  await close()
})
