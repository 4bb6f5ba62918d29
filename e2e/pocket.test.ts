/*
 * Measures what the app does when nobody looks: requests sent in an hour in the background, and
 * animation frames asked for by pages that lie under another. Each test has a sandbox to itself
 * and closes it at its end, after its phone.
 */
import {afterAll, expect, test} from 'vitest'
import {closeBrowser, openPhone, openSandbox, settle} from './phone'

afterAll(closeBrowser)

test('a phone that stays in the pocket for an hour asks for nothing', async () => {
  const sandbox = await openSandbox()
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  // Installed before the reload, so that the app sets its timers on the clock that is later moved.
  await page.clock.install()
  await page.reload()
  await page.getByTestId('todayScreen').waitFor()
  for (const link of ['messages', 'home', 'market', 'games/mariass', 'notifications', 'home']) {
    await page.evaluate(`__preview.links.set('mirvak://${link}')`)
    await page.waitForTimeout(1000)
  }
  await settle(page)
  await page.evaluate(`__preview.links.set('mirvak://live/stream-salma')`)
  await page.getByTestId('liveHeart').waitFor()
  await settle(page)
  await page.evaluate(`__preview.appState.set('background')`)
  await page.waitForTimeout(1000)
  sandbox.requests.length = 0
  // Minute by minute, since one `fastForward` runs a due timer at most once: one that repeats each
  // minute would fire once in a jump of an hour, not sixty times.
  for (let minute = 0; minute < 60; minute++) await page.clock.fastForward(60_000)
  await page.waitForTimeout(1000)
  expect(sandbox.requests.map(({method, path}) => `${method} ${path}`)).toEqual([])
  await close()
  await sandbox.close()
}, 120_000)

test('what moves without end stands still under another page', async () => {
  const sandbox = await openSandbox()
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/games/mariass'})
  await page.getByTestId('mariassPlayNow').waitFor()
  await page.evaluate(() => {
    // Each request for a frame is counted, then passed on, so animations run as before.
    const ask = requestAnimationFrame
    Object.assign(window, {frames: 0})
    window.requestAnimationFrame = step => {
      ;(window as unknown as {frames: number}).frames++
      return ask(step)
    }
  })
  const countFrames = async () => {
    await page.evaluate('window.frames = 0')
    await page.waitForTimeout(1000)
    return page.evaluate('window.frames')
  }
  expect(await countFrames()).toBeGreaterThan(0)
  for (const link of ['games/ronda', 'live/stream-salma', 'settings']) {
    await page.evaluate(`__preview.links.set('mirvak://${link}')`)
    await page.waitForTimeout(1000)
  }
  await page.getByTestId('settingsScreen').waitFor()
  // Each reading lasts a second and starts again from zero, so frames of the way here do not
  // count.
  await expect.poll(countFrames, {timeout: 20_000}).toBe(0)
  await close()
  await sandbox.close()
}, 120_000)
