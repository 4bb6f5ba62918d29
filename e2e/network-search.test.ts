/*
 * Searches the network on a phone and follows what is found, from hashtags, profiles, recent
 * searches and trends. The tests share one sandbox and clear only its faults in between, so the
 * one that counts requests empties the log itself. A fault on SEARCH makes the post search fail or
 * come back empty; otherwise the sandbox answers with its own posts. A word takes effect on Enter,
 * which is why nearly each fill is followed by a press.
 */
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Serves both as the pattern for faults and as the ending of logged paths.
 */
const SEARCH = 'app.zudi.feed.searchPosts'

test('a hashtag leads to posts, people, feeds and products, which other words and a language narrow', async () => {
  const {handle} = sandbox.accounts.youssef
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/topic/chermoula'})
  await page.getByRole('link', {name: 'Posts with #recipe'}).first().click()
  const screen = page.getByTestId('searchScreen')
  const field = screen.getByTestId('searchField')
  const tab = (name: string) => screen.getByRole('tab', {name, exact: true})
  // Returns the polling promise, so it has to be awaited or nothing is checked.
  const chosen = (name: string) =>
    expect.poll(() => tab(name).getAttribute('aria-selected')).toBe('true')
  await screen.getByText('Recipe, since you asked').waitFor()
  expect(await field.inputValue()).toBe('#recipe')

  await field.fill(`from:${handle}`)
  await field.press('Enter')
  const inEnglish = screen.getByText('Recipe, since you asked')
  await screen.getByText('We open our second kitchen on Friday.').waitFor()
  await inEnglish.waitFor()
  // A click refuses a locator with several matches; this keeps only those that are visible.
  await screen.getByTestId('searchLanguage').locator('visible=true').click()
  await page.getByLabel('Français', {exact: true}).click()
  await screen.getByText('La table du fond').waitFor()
  // Zero alone would also hold while results are loading. Waiting for the French post first makes
  // it mean that the English one was filtered out.
  await expect.poll(() => inEnglish.count()).toBe(0)

  // Without a word there is nobody to look for; with one, the open page stays open.
  await tab('People').click()
  await screen.getByText('Type somebody’s name.').waitFor()
  await field.fill('potter')
  await field.press('Enter')
  await chosen('People')
  await screen.getByTestId(`person-${sandbox.accounts.amina.handle}`).waitFor()
  await field.fill('tea')
  await field.press('Enter')
  await tab('Products').click()
  const teapot = screen.getByRole('button', {name: /^Teapot/})
  await teapot.click()
  // 'hidden' is met whether the search page stays in the document beneath the product or leaves
  // it. On the way back, tab and word must be as they were.
  await teapot.waitFor({state: 'hidden'})
  await page.keyboard.press('Escape')
  await chosen('Products')
  expect(await field.inputValue()).toBe('tea')
  expect(problems).toEqual([])
  await close()
})

test('one person’s posts are searched alone, and a search that fails can be made again', async () => {
  const {handle} = sandbox.accounts.youssef
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: `/profile/${handle}`})
  await page.getByTestId('profileHeaderDropdownBtn').click()
  await page.getByTestId('profileHeaderDropdownShareBtn').click()
  await page.getByRole('button', {name: 'Search their posts'}).click()
  const screen = page.getByTestId('searchPostsScreen')
  const field = screen.getByTestId('searchField')
  // Without a word, all that the person has posted.
  await screen.getByText('We open our second kitchen').waitFor()
  await expect.poll(() => screen.getByRole('tab').count()).toBe(2)

  // Nine failures leave room for repeated requests, so that the error reaches the screen; they are
  // cleared before the button is tried.
  sandbox.faults.next(SEARCH, {status: 400, times: 9})
  await field.fill('mint')
  await field.press('Enter')
  const again = screen.getByRole('button', {name: 'Try again'})
  await again.waitFor()
  sandbox.faults.clear()
  await again.click()
  await screen.getByText('We open our second kitchen').waitFor()
  const authors = screen.getByTestId(/^postItem-by-/)
  // Equal counts mean that every post shown is by this one person. The wait above keeps 0 and 0
  // from passing.
  expect(await authors.count()).toBe(await screen.getByTestId(`postItem-by-${handle}`).count())
  await close()
})

test('searches and people that were opened are offered again, until they are taken out', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/search'})
  const field = page.getByTestId('searchField')
  await field.fill('bread')
  await field.press('Enter')
  // Typed without Enter, so it leaves no recent search: once 'bread' is removed below, no row may
  // remain.
  await field.fill('sal')
  const {handle} = sandbox.accounts.salma
  await page.getByTestId(`searchAutoCompleteResult-${handle}`).click()
  await page.getByTestId('profileHeader').waitFor()
  // The recent entries have to outlive a fresh start of the app. The address of the profile is
  // then turned into that of the search page.
  await page.reload()
  await page.goto(page.url().replace(/profile.*/, 'search'))
  await field.click()
  await page.getByTestId('recentPerson').waitFor()
  // The second of two quick taps opens no post that comes to light under it.
  await page.getByTestId('recentRow').getByText('bread').dblclick()
  await page
    .getByTestId(/^postItem-by-/)
    .first()
    .waitFor()
  // Something that must not happen cannot be waited for, so a thread opened by mistake gets time
  // to appear.
  await page.waitForTimeout(400)
  expect(await page.getByTestId('threadReplyTo').count()).toBe(0)
  await field.fill('')
  await field.press('Enter')
  await field.click()
  await page.getByRole('button', {name: 'Remove “bread”'}).click()
  await expect.poll(() => page.getByTestId('recentRow').count()).toBe(0)
  // Removing the word left the person in place; this takes out the rest.
  await page.getByRole('button', {name: 'Clear recent searches'}).click()
  await expect.poll(() => page.getByTestId('recentPerson').count()).toBe(0)
  const start = page.getByTestId('searchExplore')
  await start.waitFor()
  await field.fill('bread')
  await field.press('Enter')
  await start.waitFor({state: 'detached'})
  await field.fill('tea')
  await field.press('Enter')
  // Back leads through all that was searched for here.
  await page.keyboard.press('Escape')
  await expect.poll(() => field.inputValue()).toBe('bread')
  await page.keyboard.press('Escape')
  await start.waitFor()
  expect(await field.inputValue()).toBe('')
  await close()
})

test('pages without anything to see are followed by a few others, not by all', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/search'})
  await page.getByTestId('searchExplore').waitFor()
  // Emptied only after the start page has loaded, so that the count below is of this search.
  sandbox.requests.length = 0
  // Each answer is empty but promises more. An app that followed every cursor would go on for 50
  // rounds; fewer than 8 requests are allowed.
  sandbox.faults.next(SEARCH, {body: {posts: [], cursor: 'more'}, times: 50})
  await page.getByTestId('searchField').fill('bread')
  await page.getByTestId('searchField').press('Enter')
  await page.getByText('Nothing found for').waitFor()
  await page.waitForTimeout(300)
  expect(sandbox.requests.filter(({path}) => path.endsWith(SEARCH)).length).toBeLessThan(8)
  await close()
})

test('what the network talks about leads to its posts', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/search'})
  const first = page.getByTestId('trend-1')
  await first.waitFor()
  // The topic is read from the page, so the test holds whichever one ranks first.
  const topic = (await first.getByText(/^#/).textContent())!
  await page.getByTestId('exploreTrends').getByText('New', {exact: true}).waitFor()
  await first.click()
  await expect.poll(() => page.getByRole('textbox').first().inputValue()).toBe(topic)
  await close()
})
