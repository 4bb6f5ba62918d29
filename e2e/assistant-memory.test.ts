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

const calls = (method: string, path: RegExp) =>
  sandbox.requests.filter(one => one.method === method && path.test(one.path))
const sheet = (page: Page) => page.getByTestId('plusSheet')
const row = (page: Page, name: RegExp) => sheet(page).getByRole('button', {name})

test('a change is undone, a fact forgotten and another told, and the list below knows at once', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/ask'})
  await page.getByRole('button', {name: 'Conversations'}).click()
  await page.getByText('What it did and knows').click()

  const change = row(page, /^A lower price for the honest one/)
  await change.click()
  await page.getByText(/From .?120 MAD.? to .?90 MAD/).waitFor()
  // The list is not read anew by then: it knows by itself.
  sandbox.faults.next('/api/v1/ai/ledger', {delayMs: 1500})
  await page.getByTestId('vornUndo').dblclick()
  await row(page, /^A lower price for the honest one, Undone/).waitFor({timeout: 1200})
  expect(calls('POST', /\/ai\/execute$/)).toHaveLength(1)
  await change.click()
  await page.getByText(/From .?120 MAD.? to .?90 MAD/).waitFor()
  await page.getByTestId('vornUndo').waitFor({state: 'detached'})
  await page.keyboard.press('Escape')

  await row(page, /^Favourite glaze/).click()
  const fact = '/api/v1/ai/memory/favourite_glaze'
  sandbox.faults.next(fact, {status: 500, method: 'DELETE'})
  await page.getByTestId('vornForget').click()
  await expect.poll(() => calls('DELETE', /glaze$/).length).toBe(1)
  await page.getByTestId('vornForget').getByText('Forget', {exact: true}).click()
  await row(page, /^Favourite glaze/).waitFor({state: 'detached'})

  await page.getByTestId('vornRemember').click()
  await page.getByTestId('vornRememberName').fill('shoe_size')
  await page.getByTestId('vornRememberValue').fill('42, and wide')
  await page.getByTestId('vornRememberSave').dblclick()
  await row(page, /^Shoe size, 42, and wide/).waitFor()
  expect(calls('POST', /\/ai\/memory$/)).toHaveLength(1)
  expect(problems.filter(problem => !/500/.test(problem))).toEqual([])
  await close()
})

test('what could not be loaded can be tried again, and a link opens the list over a screen', async () => {
  sandbox.faults.next('/api/v1/ai/ledger', {status: 500})
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/ask/activity'})
  await sheet(page).getByRole('button', {name: 'Try again'}).click()
  await row(page, /^A lower price/).waitFor()
  await page.getByRole('button', {name: 'Close', exact: true}).last().click()
  await page.getByTestId('askInput').waitFor()
  await close()
})
