import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'
import {followPlayers} from './players'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const poll = <T>(look: () => Promise<T>) => expect.poll(look, {timeout: 15_000})

/** Home, with what plays there. */
async function openHome(options: PhoneOptions = {}) {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/home', ...options})
  const {page} = phone
  const players = await followPlayers(page)
  const {drag, lift} = await finger(page)
  const playing = async () => (await players.playing()).map(({film, isHeard}) => ({film, isHeard}))
  return {
    ...phone,
    playing,
    /** The second of the video that plays. */
    second: async () => (await players.playing())[0]?.at ?? -1,
    drag,
    lift,
    async swipe(up = true) {
      await drag([195, up ? 700 : 160], [195, up ? 160 : 700])
      await lift({flick: true})
    },
    /** The next clip plays, and no other. */
    async comesAfter(film: string) {
      await poll(async () => (await playing()).map(now => now.film !== film)).toEqual([true])
      return (await playing())[0]
    },
  }
}

const watch = (page: Page) => page.getByRole('tab', {name: 'Watch', exact: true}).tap()

test('one clip after the other, and silence when one leaves', async () => {
  const {page, playing, swipe, comesAfter, problems, close} = await openHome()
  await watch(page)
  const first = await comesAfter('')
  expect(first.isHeard).toBe(true)
  await swipe()
  const second = await comesAfter(first.film)

  // A tap stops it, another one starts it.
  await page.touchscreen.tap(150, 300)
  await poll(playing).toEqual([])
  await page.getByTestId('clipPlay').tap()
  await poll(playing).toEqual([second])

  // What is muted stays so with the next clip.
  await page.getByRole('button', {name: 'Turn the sound off'}).nth(1).tap()
  await poll(playing).toEqual([{...second, isHeard: false}])
  await swipe(false)
  await poll(playing).toEqual([{...first, isHeard: false}])

  await page.getByRole('tab', {name: 'For you', exact: true}).tap()
  await poll(playing).toEqual([])
  expect(problems).toEqual([])
  await close()
})

test('the comments grow over the clip, which plays on and is whole again after them', async () => {
  const {page, playing, drag, lift, comesAfter, problems, close} = await openHome()
  await watch(page)
  const clip = await comesAfter('')
  await page.getByTestId('clipComments').first().tap()
  const sheet = page.getByTestId('commentsSheet')
  await sheet.getByText('The sound! More of the sound.').waitFor()
  expect(await playing()).toEqual([clip])

  const top = () => sheet.boundingBox().then(box => Math.round(box?.y ?? 0))
  await poll(top).toBe(844 - Math.round(844 * 0.66))
  const open = await top()
  // It follows the finger, and springs back from a short way.
  await drag([195, open + 20], [195, open + 80])
  expect(await top()).toBeGreaterThan(open + 40)
  await lift()
  await poll(top).toBe(open)
  await drag([195, open + 20], [195, open + 320])
  await lift()
  await sheet.waitFor({state: 'detached'})
  expect(await playing()).toEqual([clip])
  expect(problems).toEqual([])
  await close()
})

test('with autoplay off each clip waits for its press', async () => {
  const {page, playing, swipe, comesAfter, close} = await openHome({reducedMotion: true})
  await watch(page)
  await page.getByTestId('clipPlay').waitFor()
  expect(await playing()).toEqual([])
  await page.getByTestId('clipPlay').tap()
  await comesAfter('')
  await swipe()
  await poll(playing).toEqual([])
  await close()
})

test('a clip opens the profile of its author, and goes on at its second', async () => {
  const {page, playing, second, comesAfter, problems, close} = await openHome()
  await page.getByRole('tab', {name: 'Explore', exact: true}).tap()
  const cards = page.getByRole('button', {name: /^Video by /})
  await cards.nth(2).scrollIntoViewIfNeeded()
  await cards.nth(2).tap()
  const clip = await comesAfter('')
  await poll(second).toBeGreaterThan(2)

  const lightbox = page.getByTestId('videoLightbox')
  await lightbox.getByRole('link', {name: /profile$/}).first().tap()
  await page.getByTestId('profileScreen').waitFor()
  await poll(playing).toEqual([])
  // Long enough for the feed to let go of its players.
  await page.waitForTimeout(1500)
  await page.keyboard.press('Escape')
  await poll(playing).toEqual([clip])
  expect(await second()).toBeGreaterThan(1.5)

  await page.keyboard.press('Escape')
  await lightbox.waitFor({state: 'detached'})
  expect(await playing()).toEqual([])
  await cards.nth(2).waitFor()
  expect(problems).toEqual([])
  await close()
})
