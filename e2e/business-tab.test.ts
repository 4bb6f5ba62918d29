/*
 * Walks through the business tab of the explore page in a browser, against a sandbox server that
 * is opened anew for each test and closed after it. The browser itself is shared and closed at the
 * end. A phone is opened on the sandbox, brought to the tab by taps, and then judged mostly by the
 * heading, whose sentence tells what the page takes the business to be. Where the page alone would
 * not prove what was made, the sandbox is asked directly.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions, settle} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(() => closeBrowser())

const PROJECTS = '/api/v1/studio/projects'
/**
 * Reads the projects from the sandbox by the account's did, so one that was made twice shows here
 * even if the page lists it once.
 */
const owned = (name: string) => sandbox.studio.of(sandbox.accounts[name].did)

/**
 * The options are spread last, so a path given in them would win over '/home', and the first tap
 * needs the home page.
 */
async function openTab(options: PhoneOptions) {
  const phone = await openPhone(sandbox, {path: '/home', ...options})
  await phone.page.getByTestId('homeRoom-explore').click()
  await phone.page.getByTestId('exploreTab-business').click()
  return phone
}
const section = (page: Page, name: string | RegExp) =>
  page.getByTestId('explorePage').getByRole('tab', {name})
const sentence = (page: Page, words: string | RegExp) =>
  page.getByTestId('exploreHead').getByRole('heading', {name: words})

test('one sentence makes a riad, and its words change it', async () => {
  const {page, problems, close} = await openTab({as: 'zineb'})
  const line = page.getByTestId('businessLine')
  await line.fill('Good morning')
  await line.press('Enter')
  await page.getByText('That doesn’t say yet').waitFor()

  await line.fill('A riad called Dar Lina in Fez with 5 rooms')
  await line.press('Enter')
  await sentence(page, 'I run a riad called Dar Lina in Fez with 5 rooms').waitFor()
  await page.getByTestId('wizardRoom-standard-room').waitFor()
  const price = page.getByTestId('wizardRoomPrice-standard-room')
  await price.fill('')
  // An empty price takes the button away instead of counting as zero. count() reads at once and
  // does not wait.
  expect(await page.getByTestId('businessMake').count()).toBe(0)
  await price.fill('450')

  // The bar belongs to the sentence, too.
  await page.getByPlaceholder('Say what you offer').fill('A guesthouse in Rabat')
  // These words name a kind and a place but no name and no rooms, so Dar Lina and the 5 rooms have
  // to be kept from the sentence before.
  await page.getByPlaceholder('Say what you offer').press('Enter')
  await sentence(page, 'I run a guesthouse called Dar Lina in Rabat with 5 rooms').waitFor()

  // Out by the cross, and back: nothing has to be said again.
  await page.getByRole('button', {name: 'Close'}).last().click()
  // and() asks for both on one element: the tab named suggested must itself be the selected one.
  await page.getByTestId('exploreTab-suggested').and(page.locator('[aria-selected=true]')).waitFor()
  await page.getByTestId('exploreTab-business').click()
  await sentence(page, /a guesthouse called Dar Lina in Rabat/).waitFor()

  // Two quick taps must make one project, which the list of exactly one title below proves.
  await page.getByTestId('businessMake').dblclick()
  await sentence(page, 'Dar Lina is a guesthouse in Rabat').waitFor()
  expect(owned('zineb').map(({title}) => title)).toEqual(['Dar Lina'])
  await page.getByTestId('ready-cover').waitFor()
  await section(page, 'Rooms').click()
  await page.getByRole('button', {name: /Standard room, .*4 rooms/}).waitFor()
  expect(problems).toEqual([])
  await close()
})

test('from one business to the next, and to a store that asks for help', async () => {
  const {page, problems, close} = await openTab({as: 'amina'})
  await sentence(page, 'Bowls by Amina is a shop in Rabat').waitFor()
  await page
    .getByTestId(/^waits-order:/)
    .first()
    .waitFor()
  await page.getByTestId('next-share').waitFor()
  await section(page, /^Orders/).click()
  await page.getByTestId('tabSlot-all').getByText('Small plate, blue rim').first().waitFor()

  await page

    .getByTestId('exploreHead')
    .getByText(/^Bowls/)
    .click()
  await page.getByTestId(`workplace-${sandbox.accounts.darnaji.did}`).click()
  await sentence(page, 'Dar Naji would like you on its team').waitFor()
  await page.getByTestId('workAccept').click()
  await sentence(page, 'You help out at Dar Naji').waitFor()

  await page.getByTestId('exploreHead').getByText(/^Dar/).click()
  await page.getByRole('button', {name: /^Kiln diary/}).click()
  await sentence(page, 'Kiln diary is a page').waitFor()
  await section(page, 'Pages').click()
  await page.getByTestId('page-amina-notes-home').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a business that does not load says so, and comes with the next try', async () => {
  // The fault lasts for up to 99 calls, so tries that the app makes by itself fail as well. It
  // ends with clear() below, before the button is pressed.
  sandbox.faults.next(PROJECTS, {status: 500, times: 99})
  const {page, close} = await openTab({as: 'karim'})
  await page.getByText('Your businesses could not be loaded').waitFor()
  await settle(page)
  sandbox.faults.clear()
  await page
    .getByTestId('businessTab')
    .getByRole('button', {name: /again|Retry/})
    .click()
  await sentence(page, /^The blue hut is/).waitFor()
  await close()
})
