/*
 * Scrolls through a long grid of videos, lets its next page fail, and opens one video over the
 * grid. The sandbox is filled once with 1500 posts, enough for the grid to keep growing, and both
 * tests use it, with faults cleared in between. Tiles are compared by name and position, so a grid
 * that shifts or reorders is noticed.
 */
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox, settle} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox({posts: 1500})
})
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

test('a grid stands still as it grows, and a page that fails is asked for at its foot alone', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'youssef', path: '/results'})
  const grid = page.getByTestId('searchMedia')
  const tiles = grid.getByRole('button')
  await page.getByRole('tab', {name: 'Videos', exact: true}).last().tap()
  await tiles.first().waitFor()
  // By their places: a list uses its rows again, in an order of its own.
  const places = () =>
    tiles.evaluateAll(all =>
      all
        .map(tile => ({label: tile.getAttribute('aria-label'), box: tile.getBoundingClientRect()}))
        .toSorted(({box: one}, {box: other}) => one.top - other.top || one.left - other.left)
        .slice(0, 4)
        .map(({label, box}) => `${label} ${Math.round(box.left)} ${Math.round(box.top)}`),
    )
  // The wheel acts on what lies under the pointer, so the pointer is put over the grid first.
  // Positive points go down.
  const scroll = async (points: number) => {
    await page.mouse.move(200, 500)
    await page.mouse.wheel(0, points)
    await page.waitForTimeout(200)
  }
  // The page was swiped in, and may still be on its way.
  await settle(page)
  const first = await places()

  // Enough refusals to outlast any automatic retries, so the button at the foot has to appear.
  sandbox.faults.next('*getFeedSkeleton*', {status: 500, times: 99})
  const again = grid.getByRole('button', {name: 'Load the next page again'})
  await expect
    .poll(async () => {
      await scroll(4000)
      return again.count()
    })
    .toBe(1)
  const asked = () => sandbox.requests.filter(({path}) => path.includes('getFeedSkeleton')).length
  const before = asked()
  // Leaving the foot and coming back is what could ask for the page again. The count must stay the
  // same until the button is tapped.
  await scroll(-500)
  await scroll(500)
  await page.waitForTimeout(1000)
  expect(asked()).toBe(before)
  sandbox.faults.clear()
  const height = () => grid.evaluate(list => list.scrollHeight)
  const failed = await height()
  await again.tap()
  // More than 500 points means new rows, not just a small change of layout at the foot.
  await expect.poll(height).toBeGreaterThan(failed + 500)
  // The button went with its tap: for a moment the page takes no other one, nor the wheel.
  await expect
    .poll(async () => {
      // Far more than the grid is high, so it ends at the very top, where the first four tiles
      // must be as they were.
      await scroll(-90_000)
      return places()
    })
    .toEqual(first)
  await close()
})

test('a video of the grid fills the screen, and the grid’s others follow it', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'youssef', path: '/results'})
  const {drag, lift} = await finger(page)
  await page.getByRole('tab', {name: 'Videos', exact: true}).last().tap()
  await page.getByTestId('searchMedia').getByRole('button').first().tap()
  const lightbox = page.getByTestId('videoLightbox')
  await lightbox.getByTestId('clip').first().waitFor()
  // 530 points up in eight steps of about 66, well over the ten that the first step needs. Lifting
  // without a rest makes it a flick to the next video.
  await drag([195, 650], [195, 120])
  await lift({flick: true})
  await expect.poll(() => lightbox.getByTestId('clip').count()).toBeGreaterThan(1)
  await page.keyboard.press('Escape')
  await lightbox.waitFor({state: 'detached'})
  await page.getByTestId('searchMedia').getByRole('button').first().waitFor()
  expect(problems).toEqual([])
  await close()
})
