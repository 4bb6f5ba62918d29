import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox} from './phone'
import {followPlayers} from './players'

let sandbox: Sandbox
// A browser keeps the films that it has had from one.
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

/** A profile, and what plays on it. */
async function openProfile(name: string, options: Parameters<typeof openPhone>[1] = {}) {
  const path = `/profile/${sandbox.accounts[name].handle}`
  const phone = await openPhone(sandbox, {as: 'amina', path, ...options})
  return {...phone, ...(await followPlayers(phone.page))}
}

const MIDDLE = 422

/** Rolls until it can be seen, and lets it rest there. A busy machine draws late what was rolled past. */
async function rollTo(page: Page, text: string) {
  const here = page.getByTestId('profileFeed')
  const place = here.getByLabel(text).or(here.getByText(text)).first()
  await here
    .getByTestId(/^feedItem/)
    .first()
    .waitFor()
  await page.mouse.move(200, 500)
  let step = 400
  let last = -1
  const isThere = async () => {
    const box = (await place.count()) ? await place.boundingBox() : null
    if (box && box.y > 90 && box.y + box.height < 770) return true
    const top = await here.evaluate(list => list.scrollTop)
    if (top === last) step = -step
    last = top
    const away = box ? box.y + box.height / 2 - MIDDLE : step
    await page.mouse.wheel(0, Math.max(-400, Math.min(400, away)))
    return false
  }
  await expect.poll(isThere, {interval: 100}).toBe(true)
}

const SUNRISE = 'The sun comes up behind a line of dunes'
const STREAM = /\/video\/.*playlist\.m3u8$/

test('what comes to rest in sight plays, silent at first, and waits while another screen is in front', async () => {
  const {page, playing, close} = await openProfile('rachid')
  await rollTo(page, SUNRISE)
  await expect.poll(playing).toMatchObject([{isHeard: false, isShown: true}])
  await page.getByText('Here it comes.').waitFor()

  // It fills the screen with its sound, and is silent again in its row.
  await page.getByLabel(SUNRISE).last().click()
  await expect.poll(() => page.evaluate(() => document.fullscreenElement?.localName)).toBe('video')
  await expect.poll(playing).toMatchObject([{isHeard: true}])
  await page.evaluate(() => document.exitFullscreen())
  await expect.poll(playing).toMatchObject([{isHeard: false}])

  await page.getByLabel('Turn the sound on').click()
  await expect.poll(playing).toMatchObject([{isHeard: true}])
  await page.getByLabel('Pause video').click()
  await expect.poll(playing).toEqual([])
  await page.getByLabel('Play the video').click()
  await expect.poll(playing).toMatchObject([{isHeard: true}])

  // A menu leaves it in sight.
  const post = page
    .getByTestId('profileFeed')
    .getByTestId(/^feedItem-by-rachid/)
    .filter({hasText: 'Sunrise, not'})
  await post.getByTestId('postDropdownBtn').click()
  await page.getByRole('menuitem').first().waitFor()
  expect(await playing()).toMatchObject([{isHeard: true}])
  await page.keyboard.press('Escape')

  await page.evaluate(`__preview.appState.set('background')`)
  await expect.poll(playing).toEqual([])
  await page.evaluate(`__preview.appState.set('active')`)
  await expect.poll(playing).toMatchObject([{isHeard: true}])

  // The thread shows the same video, which goes on there; the one in the feed stands.
  await post.getByTestId('postText').click()
  await page.getByTestId('postThreadScreen').waitFor()
  await expect.poll(playing).toHaveLength(1)
  await page.keyboard.press('Escape')
  await page.getByTestId('postThreadScreen').waitFor({state: 'detached'})
  await expect.poll(playing).toMatchObject([{isHeard: true, isShown: true}])

  await page.getByTestId('composeFAB').last().click()
  await page.getByTestId('composerTextInput').waitFor()
  await expect.poll(playing).toEqual([])
  await close()
})

test('what flies past does not begin', async () => {
  const {page, count, close} = await openProfile('rachid')
  await page.getByTestId('profileFeed').getByTestId('postText').first().waitFor()
  await page.mouse.move(200, 500)
  let hasPassed = false
  for (let step = 0; step < 60 && !hasPassed; step++) {
    await page.mouse.wheel(0, 240)
    await page.waitForTimeout(40)
    const box = await page
      .getByLabel(SUNRISE)
      .first()
      .boundingBox({timeout: 1})
      .catch(() => null)
    hasPassed = !!box && box.y < -600
  }
  expect(await count()).toBe(0)
  await close()
})

test('where nothing moves by itself, a press plays the video with its sound', async () => {
  const {page, playing, count, close} = await openProfile('rachid', {reducedMotion: true})
  await rollTo(page, SUNRISE)
  await page.waitForTimeout(1000)
  expect(await count()).toBe(0)
  await page.getByLabel(SUNRISE).click()
  await expect.poll(playing).toMatchObject([{isHeard: true}])
  await close()
})

test('a video that can’t be had says so, and comes when it is asked for again', async () => {
  sandbox.faults.next(STREAM, {status: 500, times: 5})
  const {page, playing, close} = await openProfile('rachid')
  await rollTo(page, SUNRISE)
  await page.getByText('This video can’t be played.').waitFor()
  expect(await playing()).toEqual([])
  sandbox.faults.clear()
  await page.getByRole('button', {name: 'Try again'}).click()
  await expect.poll(playing).toHaveLength(1)
  await close()
})

test('what a warning covers is not even loaded', async () => {
  const {page, playing, count, close} = await openProfile('meryem')
  await rollTo(page, 'Content warning')
  await page.waitForTimeout(1000)
  expect(await count()).toBe(0)
  await page.getByTestId('profileFeed').getByText('Show', {exact: true}).click()
  await rollTo(page, 'Des mains recousent une aubergine')
  await expect.poll(playing).toHaveLength(1)
  await close()
})

test('among the pictures of a thing its video plays while it is the one in front', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/product/pierced-lamp'})
  const {playing} = await followPlayers(page)
  await page.getByTestId('productMedia').waitFor()
  const touch = await finger(page)
  const turn = async (from: number, to: number) => {
    await touch.drag([from, 250], [to, 250])
    await touch.lift({flick: true})
    await page.waitForTimeout(700)
  }
  for (const _ of [1, 2, 3]) await turn(340, 40)
  await expect.poll(playing).toMatchObject([{isShown: true}])
  await turn(40, 340)
  await expect.poll(playing).toEqual([])
  await close()
})

test('a video in a chat plays at a press, and no longer than it can be seen', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/messages'})
  const {playing} = await followPlayers(page)
  await page.getByText('Salma Idrissi').first().click()
  await page.getByTestId('messageRow').first().waitFor()
  await page.mouse.move(200, 400)
  const video = page.getByLabel('Play the video')
  const isThere = async () => {
    const box = (await video.count()) ? await video.last().boundingBox() : null
    if (box && box.y > 60 && box.y < 500) return true
    await page.mouse.wheel(0, -300)
    return false
  }
  await expect.poll(isThere, {interval: 100}).toBe(true)
  await video.last().click()
  await expect.poll(playing).toMatchObject([{isHeard: true}])
  await page.mouse.wheel(0, 1500)
  await expect.poll(playing).toEqual([])
  await close()
})

test('under a seller’s film stands what it sells: its thread shows it once, and one buys it in the feed', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'samir', path: '/home'})
  const bar = page.getByTestId('homeFeed').getByTestId('productBuyBar')
  const item = page.getByTestId(/^feedItem/)
  await item.first().waitFor()
  await page.mouse.move(200, 500)
  const isThere = async () => {
    await page.mouse.wheel(0, 300)
    return (await bar.count()) > 0
  }
  await expect.poll(isThere, {interval: 200, timeout: 20_000}).toBe(true)
  await item.filter({hasText: 'From lump to bowl'}).getByTestId('postText').first().click()
  const thread = page.getByTestId('postThreadScreen')
  await thread.getByTestId('productBuyBar').waitFor()
  expect(await thread.getByTestId('productBuyBar').count()).toBe(1)
  await page.keyboard.press('Escape')

  await bar.getByRole('button', {name: 'Buy'}).click()
  await page.getByTestId('address-phone').fill('0612345678')
  await page.getByRole('button', {name: 'Place the order'}).click()
  await page.getByText('Order Placed').waitFor()
  expect(sandbox.orders.some(({productId}) => productId === 'honest-bowl')).toBe(true)
  expect(problems).toEqual([])
  await close()
})
