import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox} from './phone'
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

/** Whose clip stands in the middle of the screen. */
const inFront = (page: Page) =>
  page.evaluate(() => {
    const [x, y] = [innerWidth / 2, innerHeight / 3]
    const clip = document.elementsFromPoint(x, y).find(view => view.closest('[data-testid=clipPage]'))
    return clip?.closest('[data-testid=clipPage]')?.getAttribute('data-key') ?? ''
  })

test('one clip after the other, and silence when one leaves', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const players = await followPlayers(page)
  const {drag, lift} = await finger(page)
  const swipe = async (up = true) => {
    await drag([195, up ? 700 : 160], [195, up ? 160 : 700])
    await lift({flick: true})
  }
  const playing = async () => (await players.playing()).map(({film, isHeard}) => ({film, isHeard}))

  await page.getByRole('tab', {name: 'Watch', exact: true}).tap()
  await poll(async () => (await playing()).length).toBe(1)
  const [first] = await playing()
  expect(first.isHeard).toBe(true)

  await swipe()
  await poll(async () => (await playing()).map(({film}) => film !== first.film)).toEqual([true])
  const [second] = await playing()

  // A tap stops it, another one starts it.
  await page.touchscreen.tap(150, 300)
  await poll(playing).toEqual([])
  await page.getByRole('button', {name: 'Play the video', exact: true}).first().tap()
  await poll(playing).toEqual([second])

  await swipe(false)
  await poll(playing).toEqual([first])

  await page.getByRole('tab', {name: 'For you', exact: true}).tap()
  await poll(playing).toEqual([])
  expect(problems).toEqual([])
  await close()
})
