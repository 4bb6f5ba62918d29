/*
 * Moves about the world of games by finger and by taps, and follows the sheets of its places to
 * other screens and back. Both tests share one sandbox, whose settings and emptied invites table
 * are prepared before any page opens.
 */
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  // The card tables are what is joined here.
  sandbox.sigTables.invites.clear()
  Object.assign(sandbox.settings, {
    APPLICATION_ID: 'com.mirvak.games',
    OTHER_GAMES: 'true',
    WORLD_AVAILABLE: 'true',
  })
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

test('a finger leads the walker, a tap sends it to a place, and its sheet leads on', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/games'})
  const fire = page.getByTestId('place-camp.fire')
  const place = async () => (await fire.boundingBox())!
  const before = await place()
  const hand = await finger(page)
  // The finger goes 80 px to the left and stays down, and the fire's mark has to move to the right
  // by more than 20 px meanwhile.
  await hand.drag([200, 330], [120, 330])
  await expect.poll(async () => (await place()).x - before.x).toBeGreaterThan(20)
  await hand.lift()
  const one = await place()
  // Once the finger is lifted the walker stands still: after 300 ms the mark may be off by less
  // than half a pixel.
  const after = await page.waitForTimeout(300).then(place)
  expect(after.x).toBeCloseTo(one.x, 0)

  await page.getByTestId('place-dhar.pillars-far').click()
  await page.getByTestId('placeSheet').getByText('Leaderboard').click()
  await page.getByRole('heading', {name: 'Leaderboard'}).waitFor()
  await page.evaluate('__preview.back()')

  // The way back to the camp. Who is joined does not wait any more.
  await page.getByTestId('place-camp.fire-far').click()
  const sheet = page.getByTestId('placeSheet')
  const invites = sheet.getByTestId(/^dismiss-/)
  await invites.first().waitFor()
  // Counted rather than written down, so the check is that joining takes exactly one away, however
  // many there were.
  const waiting = await invites.count()
  await sheet.getByRole('button', {name: 'Join'}).first().click()
  await page.getByRole('heading', {name: 'The loser makes tea'}).waitFor()
  await page.evaluate('__preview.back()')
  await fire.click()
  await invites.first().waitFor()
  expect(await invites.count()).toBe(waiting - 1)
  expect(problems).toEqual([])
  await close()
})

test('the marks move up when the walker is gone at once, and a second tap does not meet another', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/games', reducedMotion: true})
  // Without motion the marks move between the two clicks. The second one must not open whatever
  // place has come under it.
  await page.getByTestId('place-emir.camp-far').dblclick()
  await page.getByTestId('placeSheet').getByRole('heading', {name: 'Emir’s camp'}).waitFor()
  await close()
})
