import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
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

test('a word is searched for from the explore page, and all stands as it was after a look elsewhere', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const field = page.getByTestId('stripSearchField')
  const bar = page.getByTestId('spineField')
  const scope = (name: string) =>
    page.getByTestId('homeHeader').getByRole('tab', {name, exact: true})
  const chosen = (name: string) =>
    expect.poll(() => scope(name).getAttribute('aria-selected')).toBe('true')

  await page.getByTestId('homeRoom-explore').click()
  await page.getByTestId('explorePage').waitFor()
  await page.getByTestId('spineAsk').click()
  await field.fill('tea')
  await page.getByTestId('searchSuggestion').first().click()
  const grid = page.getByTestId('searchTopGrid')
  await grid.getByRole('button').first().waitFor()
  expect(await bar.inputValue()).toBe('tea')
  // Whoever listens hears the results alone.
  const below = page.getByRole('tab', {name: /^(All|For you)$/})
  expect(await below.count()).toBe(0)

  // A swipe leads to the next scope, and leaves Home's rooms alone. The page that has just closed still
  // takes what a hasty finger does.
  await page.waitForTimeout(500)
  const hand = await finger(page)
  await hand.drag([330, 600], [60, 600])
  await hand.lift({flick: true})
  await chosen('Videos')
  await scope('Hashtags').click()
  await chosen('Hashtags')
  await page.waitForTimeout(400)
  await hand.drag([330, 600], [60, 600])
  await hand.lift({flick: true})
  await scope('Live').click()
  const show = page.getByTestId('searchLiveRow').first()
  await show.click()
  await show.waitFor({state: 'hidden'})
  expect(await bar.inputValue()).toBe('')
  await page.keyboard.press('Escape')
  await show.waitFor()
  await chosen('Live')
  expect(await bar.inputValue()).toBe('tea')

  await scope('Photos').click()
  await page.getByTestId('searchResults').getByRole('button', {name: /kiln/}).first().click()
  await page
    .getByRole('button', {name: 'Write a reply'})
    .or(page.getByText('Write a reply'))
    .first()
    .waitFor()
  await page.keyboard.press('Escape')
  await chosen('Photos')

  // The first cross leads to the words, the next one to the page.
  await page.getByTestId('spineDoor').click()
  await field.waitFor()
  expect(await field.inputValue()).toBe('tea')
  await page.getByTestId('stripSearchClose').click()
  await field.waitFor({state: 'detached'})
  await page.getByTestId('explorePage').getByRole('tab', {name: 'All', exact: true}).waitFor()
  expect(await page.getByTestId('searchResults').count()).toBe(0)
  expect(problems).toEqual([])
  await close()
})

test('searches are remembered over a restart, until they are taken out', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const recent = page.getByTestId('recentRow')
  const search = async () => {
    await page.getByTestId('homeRoom-explore').click()
    await page.getByTestId('explorePage').waitFor()
    await page.getByTestId('spineAsk').click()
    await page.getByTestId('stripSearchField').waitFor()
  }
  await search()
  await page.getByTestId('stripSearchField').fill('bread')
  await page.keyboard.press('Enter')
  const bar = page.getByTestId('spineField')
  await page.getByTestId('searchTopGrid').waitFor()
  await bar.fill('sun')
  await bar.press('Enter')
  await expect.poll(() => page.getByTestId('searchTyping').count()).toBe(0)

  await page.reload()
  await search()
  await expect.poll(() => recent.first().textContent()).toBe('sun')
  expect(await recent.nth(1).textContent()).toBe('bread')
  await page.getByRole('button', {name: 'Remove “sun”'}).click()
  await expect.poll(() => recent.first().textContent()).toBe('bread')
  await page.getByRole('button', {name: 'Clear recent searches'}).click()
  await expect.poll(() => page.getByText('bread', {exact: true}).count()).toBe(0)
  await close()
})

test('a question from the search page is answered, and the cross leads back to its words', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const field = page.getByTestId('stripSearchField')
  await page.getByTestId('homeRoom-explore').click()
  await page.getByTestId('explorePage').waitFor()
  await page.getByTestId('spineAsk').click()
  await field.fill('haircut')
  await page.getByTestId('stripSearchAsk').click()
  await page.getByRole('button', {name: 'Allow'}).click()
  const talk = page.getByTestId('askThread')
  await talk.getByRole('heading', {name: 'haircut'}).waitFor()
  await talk.getByText('A haircut between two paintings').first().waitFor()
  await page.getByTestId('spineDoor').click()
  await field.waitFor()
  expect(await field.inputValue()).toBe('haircut')
  await close()
})

test('late conversations move no idea, and other words begin at their top', async () => {
  sandbox.faults.next('*/ai/conversations*', {delayMs: 2500})
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('homeRoom-explore').click()
  await page.getByTestId('explorePage').waitFor()
  await page.getByTestId('spineAsk').click()
  const idea = page.getByTestId('searchIdea').first()
  await idea.waitFor()
  const before = await idea.boundingBox()
  await page.getByText('Your conversations with the assistant').waitFor()
  expect(await idea.boundingBox()).toEqual(before)

  await page.getByTestId('stripSearchField').fill('tea')
  await page.keyboard.press('Enter')
  await page.getByTestId('homeHeader').getByRole('tab', {name: 'Photos', exact: true}).click()
  const grid = page.getByTestId('searchMedia').last()
  const place = () => grid.evaluate(({scrollTop}) => scrollTop)
  const bar = page.getByTestId('spineField')
  const search = async (word: string) => {
    await bar.fill(word)
    await bar.press('Enter')
    await expect.poll(() => page.getByTestId('searchTyping').count()).toBe(0)
    await grid.getByRole('button').first().waitFor()
  }
  await grid.getByRole('button').first().waitFor()
  await search('bowl')
  await page.mouse.move(200, 500)
  await page.mouse.wheel(0, 300)
  await expect.poll(place).toBeGreaterThan(100)
  await search('tea')
  expect(await place()).toBe(0)
  await close()
})

test('the back button leaves what is typed over the results first', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/results?q=tea'})
  const field = page.getByTestId('searchResultsField')
  await page.getByTestId('searchTopGrid').waitFor()
  await field.fill('sun')
  await page.getByTestId('searchTyping').waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('searchTyping').waitFor({state: 'detached'})
  expect(await field.inputValue()).toBe('tea')
  await close()
})

test('a thing is found by its name in another language; where nothing fits, what comes close shows', async () => {
  const path = `/results?q=${encodeURIComponent('زربية زرقاء')}`
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path})
  await page.getByTestId('searchTopGrid').getByRole('button').first().waitFor()
  const results = page.getByTestId('mirvakSearchResults')
  await results.getByRole('tab', {name: 'Shop', exact: true}).click()
  await page.getByTestId('shopTile-exit-rug').waitFor()
  await results.getByRole('tab', {name: 'Top', exact: true}).click()
  const field = page.getByTestId('searchResultsField')
  await field.fill('tea of quartz')
  await field.press('Enter')
  await page.getByTestId('searchCloseBy').getByRole('button').first().waitFor()
  expect(problems).toEqual([])
  await close()
})

test('posts show for what is being typed, and the word that is picked flies into the bar', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('homeRoom-explore').click()
  await page.getByTestId('explorePage').waitFor()
  await page.getByTestId('spineAsk').click()
  await page.getByTestId('stripSearchField').fill('te')
  await page.getByTestId('searchSuggestions').getByRole('button').nth(1).waitFor()
  // So short a flight is seen only by who looks at each frame.
  const flown = page.waitForFunction(() => document.querySelector('[data-testid=keywordFlight]'))
  const tea = page.getByTestId('searchSuggestion').and(page.getByLabel('tea', {exact: true}))
  await tea.click({delay: 80})
  await flown
  await page.getByTestId('keywordFlight').waitFor({state: 'detached'})
  expect(await page.getByTestId('spineField').inputValue()).toBe('tea')
  expect(problems).toEqual([])
  await close()
})
