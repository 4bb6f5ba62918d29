import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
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

test('a feed is found, pinned to Home and put in its place', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('openFeeds').click()
  const feeds = page.getByTestId('feedsScreen')
  await feeds.getByTestId('feedsSearch').fill('mountains')
  const pins = feeds.getByRole('button', {name: 'Pin Outside'})
  await expect.poll(() => feeds.getByText(/^Liked by/).count()).toBe(1)
  await pins.click()
  const remove = feeds.getByRole('button', {name: 'Remove Outside from your feeds'})
  await remove.waitFor()
  expect(await page.getByTestId('profileFeedScreen').count()).toBe(0)
  await feeds.getByRole('button', {name: 'Clear the search'}).click()
  await feeds.getByText('Made by hand').last().waitFor()
  await remove.waitFor()

  // It stands among the pinned ones, above what is only saved, and opens without being asked for.
  const topOf = async (name: string) =>
    (await feeds.getByTestId(`saved-feed-${name}`).boundingBox())?.y ?? 0
  await expect
    .poll(async () => (await topOf('Made by hand')) - (await topOf('Outside')))
    .toBeGreaterThan(0)
  sandbox.requests.length = 0
  await feeds.getByTestId('saved-feed-Outside').click()
  const feed = page.getByTestId('profileFeedScreen')
  await feed.getByTestId('postText').first().waitFor()
  expect(sandbox.requests.filter(({path}) => path.includes('getFeedGenerator'))).toEqual([])
  await page.keyboard.press('Escape')
  await feed.waitFor({state: 'detached'})
  await page.keyboard.press('Escape')
  await page.getByRole('tab', {name: 'Outside', exact: true}).click()

  // Taken out from the feed's own page, its chip goes, too.
  await page.getByTestId('openFeeds').click()
  await feeds.getByTestId('saved-feed-Outside').click()
  await feed.getByTestId('pinFeed').click()
  await feed.getByRole('button', {name: 'Pin Outside'}).waitFor()
  await reopen(page, '/home')
  await page.getByRole('tab', {name: 'For you', exact: true}).first().waitFor()
  await expect.poll(() => page.getByRole('tab', {name: 'Outside', exact: true}).count()).toBe(0)
  expect(problems).toEqual([])
  await close()
})

test('a refused order of feeds stays on the screen, and the next try writes it', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/feeds/saved'})
  const screen = page.getByTestId('savedFeedsScreen')
  const save = screen.getByTestId('saveChangesBtn')
  await expect.poll(() => save.isDisabled()).toBe(true)
  await screen.getByRole('button', {name: 'Unpin'}).first().click()
  sandbox.faults.next('app.zudi.actor.putPreferences', {status: 500})
  await save.click()
  await page.getByText(/could not be changed/).waitFor()
  await save.click()
  await screen.waitFor({state: 'detached'})
  await reopen(page, '/feeds/saved')
  const names = screen.getByText(/^(For You|Following|Watch)$/)
  await expect.poll(() => names.allTextContents()).toEqual(['For You', 'Watch', 'Following'])
  await reopen(page, '/home')
  await page.getByRole('tab', {name: 'For you', exact: true}).first().waitFor()
  expect(await page.getByRole('tab', {name: 'Following', exact: true}).count()).toBe(0)
  await close()
})

test('a like of a feed is there when its page is opened again', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'lea', path: '/feeds'})
  const open = () => page.getByTestId('feedsScreen').getByText('Eat', {exact: true}).last().click()
  const feed = page.getByTestId('profileFeedScreen')
  await open()
  await feed.getByRole('button', {name: 'Eat', exact: true}).click()
  await page.getByRole('button', {name: 'Like this feed'}).click()
  await page.getByRole('button', {name: 'Unlike'}).waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('likeFeed').waitFor({state: 'detached'})
  await page.keyboard.press('Escape')
  await open()
  await feed.getByRole('button', {name: 'Eat', exact: true}).click()
  await page.getByRole('button', {name: 'Unlike'}).waitFor()
  await close()
})
