import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import type {DrellinRun} from '../src/lib/drellin/run'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(() => closeBrowser())

interface OpenGame {
  driver: {run: DrellinRun}
  ticksToCentre(run: DrellinRun, limit: number): number
}
type Preview = {__preview: {openGame: OpenGame}}

/** Presses the real play area in the frame in which the light is so many ticks from its target. */
const press = (page: Page, least: number, most: number) =>
  page.evaluate(
    ([least, most]) =>
      new Promise<void>(resolve => {
        const {openGame} = (globalThis as unknown as Preview).__preview
        const look = () => {
          const {run} = openGame.driver
          const wait = openGame.ticksToCentre(run, 300)
          if (run.lockT > 0 || wait < least || wait > most) return requestAnimationFrame(look)
          const area = document.querySelector('[data-testid=drellinArea]')!
          area.dispatchEvent(new PointerEvent('pointerdown', {bubbles: true}))
          // It counts with the next frame.
          requestAnimationFrame(() => requestAnimationFrame(() => resolve()))
        }
        look()
      }),
    [least, most],
  )
const land = (page: Page) => press(page, 0, 9)
const miss = (page: Page) => press(page, 40, 300)

const read = (page: Page) =>
  page.evaluate(() => {
    const {landed, phase, recorded} = (globalThis as unknown as Preview).__preview.openGame.driver
      .run
    return {landed, phase, inputs: recorded.length}
  })

test('a run from its first pillar to its end, with a pause, and the next one at once', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/games/drellin'})
  await page.getByTestId('drellinArea').waitFor()
  for (let pillar = 0; pillar < 3; pillar++) await land(page)
  const landed = await read(page)
  expect(landed).toMatchObject({landed: 3, phase: 'orbit'})

  // The first step back only stops it, and the tap that goes on does no more.
  await page.keyboard.press('Escape')
  await page.getByTestId('drellinPaused').waitFor()
  await page.keyboard.press(' ')
  await page.getByTestId('drellinPaused').waitFor({state: 'detached'})
  expect((await read(page)).inputs).toBe(landed.inputs)

  await miss(page)
  // The area is called so as soon as it takes the tap, and the words on it take none for themselves.
  await page.getByRole('button', {name: 'Tap for a new run'}).waitFor()
  await page.getByText('Tap for a new run').tap({force: true})
  await page.getByText('Tap when the light is over the next pillar').waitFor()
  expect((await read(page)).landed).toBe(0)

  await page.keyboard.press('Escape')
  await page.getByTestId('drellin').waitFor({state: 'detached'})
  await close()
}, 120_000)
