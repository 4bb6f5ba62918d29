import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import {backendToken} from '../sandbox/http/backend'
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

const EXECUTE = '/api/v1/ai/execute'

/** What the assistant wrote down of its work for amina. */
async function changes() {
  const headers = {Authorization: `Bearer ${backendToken(sandbox.accounts.amina!.did)}`}
  const reply = await fetch(`${sandbox.address}/api/v1/ai/ledger`, {headers})
  const {data} = (await reply.json()) as {
    data: {entries: {title: string; diff: {after: string}[]}[]}
  }
  return data.entries.map(({title, diff}) => [title, diff[0]!.after])
}

const button = (page: Page, name: string) => page.getByRole('button', {name, exact: true})
const done = (page: Page) => page.getByText('Done', {exact: true})

test('each card of a seller does its work, once', async () => {
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/ask',
    height: 3600,
  })
  await page.getByTestId('askInput').fill('forms')
  await page.getByTestId('askSend').click()
  await page.getByText('Allow', {exact: true}).click()

  // A thing is not sold for nothing because its price could not be read.
  const price = page.getByLabel('Price (MAD)').first()
  await price.fill('cheap')
  expect(await button(page, 'Create').first().isDisabled()).toBe(true)
  await page.getByLabel('Title').first().fill('A jug for two')
  await price.fill('١٨٠٫٥')
  // Its answer is lost after the work was done, and the finger is hasty.
  sandbox.faults.next(EXECUTE, {lose: true})
  await button(page, 'Create').first().dblclick()
  await page
    .getByText(/reach the network/)
    .first()
    .waitFor()
  await button(page, 'Create').first().click()
  await done(page).waitFor()
  await page.getByLabel('In stock').nth(0).fill('7')
  await button(page, 'Change the stock').click()
  await page.getByText('· 7 in stock').waitFor()
  await button(page, 'Create the code').dblclick()
  await page.getByText(/TEA10.*10/).waitFor()
  await button(page, 'Do it').click()
  await button(page, 'Apply').click()
  await page.getByText('Start the welcome discount?').waitFor()
  await button(page, 'Cancel').click()
  await page.getByText('Start the welcome discount?').waitFor({state: 'detached'})
  await button(page, 'Confirm').click()
  await button(page, 'Create').click()
  await expect.poll(() => done(page).count()).toBe(7)

  // What was really done, the newest first.
  expect((await changes()).slice(0, 7)).toEqual([
    ['A new thing: Milk jug', '180 MAD'],
    ['A new code: WELCOME', '10 %'],
    ['A new code: FRIDAY', '5 %'],
    ['A new code: TEA10', '10 %'],
    ['The stock of Tea bowl, unplanned blue', '7'],
    ['A new thing: A jug for two', '180.5 MAD'],
    ['A lower price for the honest one', '90 MAD'],
  ])
  expect(problems.filter(problem => !/execute/.test(problem))).toEqual([])
  await close()
})

test('a question in passing goes on in the full conversation', async () => {
  // The gallery lends it a book.
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
  const {page, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/internal/gallery?part=Answers',
  })
  await button(page, 'Ask about a book').click()
  const field = page.getByTestId('quickInput')
  await field.fill('fail')
  await field.press('Enter')
  await page.getByText('Allow', {exact: true}).click()
  await button(page, 'Try again').waitFor()
  await field.fill('a haircut')
  await field.press('Enter')
  await button(page, 'See what was found').dblclick()
  await field.waitFor({state: 'detached'})

  const studio = page.getByRole('textbox').last()
  await studio.fill('and the second one?')
  await button(page, 'Send').last().click()
  const asked = () =>
    sandbox.requests.findLast(({path}) => path === '/api/v1/ai/assistant')?.body as object
  await expect.poll(asked).toMatchObject({
    query: 'and the second one?',
    hiddenContext: expect.stringMatching(/User: a haircut\n\nVorn: I know who has time/),
    context: {documentTitle: 'The Book of Tea'},
  })
  await close()
})
