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

async function openRoom(page: Page, room: string) {
  await page.getByTestId('homeHeaderChats').click()
  await page.getByTestId('roomsFolder').click()
  await page.getByTestId(`room-${room}`).click()
  const tab = page.getByTestId(`homeRoom-${room}`)
  await expect.poll(() => tab.getAttribute('aria-selected')).toBe('true')
}

test('the news come back after a failure, and one story holds what several wrote of it', async () => {
  sandbox.faults.next('app.zudi.feed.getAuthorFeed', {status: 500, times: 4})
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await openRoom(page, 'read')
  await page.getByText('The news could not be loaded').waitFor()
  await page.getByRole('button', {name: 'Try again'}).click()
  const story = page.getByTestId('newsStory').filter({hasText: 'Old lighthouse in Rabat'})
  await story.getByText('2 outlets').waitFor()
  await story.click()
  const reports = page.getByTestId('storySheet').getByTestId('newsReport')
  await expect.poll(() => reports.count()).toBe(2)
  await reports.last().click()
  // It is an address of strangers: people choose where such ones open.
  await page.getByRole('button', {name: 'Open in the app'}).waitFor()
  await close()
})

test('rooms that are not pinned come and go without losing the one that is asked for', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await openRoom(page, 'live')
  await page.getByTestId('live-stream-khadija').waitFor()
  await openRoom(page, 'read')
  await page.getByTestId('newsBrief').waitFor()
  await openRoom(page, 'foryou')
  await page.waitForTimeout(600)
  expect(await page.getByTestId('homeRoom-foryou').getAttribute('aria-selected')).toBe('true')
  await expect.poll(async () => (await page.getByTestId('homeFeed').boundingBox())?.x).toBe(0)
  await close()
})

test('from right to left, too, the room in front is the one whose name is lit', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home', language: 'ar'})
  const ink = (room: string) =>
    page
      .getByTestId(`homeRoom-${room}`)
      .evaluate(({firstElementChild}) => getComputedStyle(firstElementChild!).opacity)
  for (const room of ['read', 'watch']) {
    await openRoom(page, room)
    await expect.poll(() => ink(room)).toBe('1')
  }
  await close()
})

test('one’s own page begins a sentence and tells what is under way', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/me'})
  await page.getByTestId('youWant').click()
  await page.getByTestId('actionHost').waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('actionHost').waitFor({state: 'detached'})
  await page.getByTestId('you-booking').click()
  await page.getByText('Cornes de gazelle, de la pâte à la boîte').last().waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('you-money').click()
  await page.getByText('Money', {exact: true}).first().waitFor()
  await close()
})

test('a turned phone stays at its room', async () => {
  const ways = [
    {language: 'en', room: 'watch'},
    {language: 'ar', room: 'foryou'},
  ] as const
  for (const {language, room} of ways) {
    const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home', language})
    const tab = page.getByTestId(`homeRoom-${room}`)
    await tab.click()
    await expect.poll(() => tab.getAttribute('aria-selected')).toBe('true')
    // Until the pager has come to rest.
    await page.waitForTimeout(600)
    for (const [width, height] of [
      [844, 390],
      [390, 844],
    ]) {
      await page.setViewportSize({width, height})
      await page.waitForTimeout(400)
      expect(await tab.getAttribute('aria-selected')).toBe('true')
    }
    await close()
  }
})
