import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

test('a finger moves the map and nothing around it, and a link of the map opens outside', async () => {
  const {page, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/internal/gallery',
  })
  const section = page.getByTestId('gallery-Places')
  const frame = section.locator('iframe')
  const point = page.getByTestId('galleryMapPoint')
  await frame.scrollIntoViewIfNeeded()
  await expect.poll(() => point.textContent()).toBe('ready 34.0200 -6.8300')

  const before = (await frame.boundingBox())!
  const x = before.x + 100
  const y = before.y + 250
  const hand = await finger(page)
  await hand.drag([x, y], [x + 60, y - 200])
  await hand.lift()
  await expect.poll(() => point.textContent()).toMatch(/^ready 34\.01\d\d -6\.83[1-9]/)
  expect(await frame.boundingBox()).toEqual(before)
  const chosen = await point.textContent()

  // Others on the page can't speak for the map, and what it can't mean moves nothing.
  const moved = (lng: unknown) => JSON.stringify({type: 'moved', lng, lat: 1})
  await page.evaluate(text => postMessage({text}, '*'), moved(1))
  await frame
    .contentFrame()
    .locator('body')
    .evaluate((_, text) => parent.postMessage({text}, '*'), moved('x'))
  await frame.contentFrame().locator('.maplibregl-ctrl-attrib-button').click()
  await frame.contentFrame().getByText('© OpenStreetMap').click()
  const opened = () => page.evaluate('__preview.opened')
  await expect.poll(opened).toEqual(['https://www.openstreetmap.org/copyright'])
  expect(await point.textContent()).toBe(chosen)
  await close()
})
