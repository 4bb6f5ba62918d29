/*
 * Plays two library books aloud in a browser page and checks that the voice, the current line of
 * text and the player's controls agree. A sandbox is opened before and closed after every test, so
 * a switch such as `library.breaksOff` cannot reach the next one, while the browser is closed once
 * at the end. Both tests begin through `listenTo` and then read the page through `seconds`,
 * `sentence` and `depth`. Since the voice runs on between two reads, positions are compared with
 * ranges and lines are polled for.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {appFolder} from './app'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox({app: appFolder})
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

/**
 * Takes the last match, because a Playwright action on a locator with several matches throws.
 */
const id = (page: Page, name: string) => page.getByTestId(name).last()

const seconds = async (page: Page) => {
  // "1:05" gives 60 * 1 + 5 = 65. Empty text gives NaN, which fails every comparison below instead
  // of passing as second 0.
  const [minutes, rest] = ((await id(page, 'player-position').textContent()) ?? '').split(':')
  return 60 * Number(minutes) + Number(rest)
}

const sentence = (page: Page) => id(page, 'lyricsCurrent').getAttribute('aria-label')

/** How far below the head what is heard stands. */
async function depth(page: Page) {
  // Both boxes are asked for together, since the text may scroll between two reads. With the view
  // at 100 and the line at 250, the depth is 150.
  const [view, current] = await Promise.all(
    ['lyrics', 'lyricsCurrent'].map(name => id(page, name).boundingBox()),
  )
  return current!.y - view!.y
}

async function listenTo(page: Page) {
  await id(page, 'bookText').waitFor()
  // The opening has to be gone before the tap on Listen. The wait for the pill at the end proves
  // that the player is there, not that sound has begun.
  await id(page, 'bookOpening').waitFor({state: 'detached'})
  await page.getByRole('button', {name: 'Listen', exact: true}).tap()
  await id(page, 'playerPill').waitFor()
}

test('a voice goes on beside the app; its words follow it, and it follows the finger', async () => {
  const path = '/library/book/red-sea'
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path})
  const {drag, lift} = await finger(page)
  await listenTo(page)
  await page.keyboard.press('Escape')
  await id(page, 'bookText').waitFor({state: 'detached'})

  // A drag along the pill opens nothing.
  const pill = (await id(page, 'playerPill').boundingBox())!
  // Turns a share of the pill's width into a point at half its height: 0.2 of a pill 300 wide that
  // starts at 20 is x = 80.
  const at = (share: number) => [pill.x + share * pill.width, pill.y + pill.height / 2] as const
  await drag(at(0.2), at(0.5))
  await lift()
  expect(await page.getByTestId('playerSurface').count()).toBe(0)
  await id(page, 'playerPillOpen').tap()
  await id(page, 'lyrics').waitFor()
  // After the drag the voice stands near 27 s. Anything between 22 and 32 passes, as it may run on
  // while the player opens.
  expect(Math.abs((await seconds(page)) - 27)).toBeLessThan(5)

  // At 20 s the recording reads this line.
  // The text may just be on its way to the next line.
  const pressLine = () => page.getByRole('button', {name: /^One nail too many/}).tap()
  // Each attempt presses again before it reads, so a press overtaken by the next line is repeated.
  await expect
    .poll(async () => {
      await pressLine()
      return sentence(page)
    })
    .toMatch(/^One nail too many/)
  expect(await seconds(page)).toBeGreaterThanOrEqual(17)
  expect(await seconds(page)).toBeLessThanOrEqual(20)
  await expect.poll(() => depth(page)).toBeLessThan(170)
  // Nothing is pressed here: the voice itself must carry the text to the next line, which then
  // stands as near the top as the last.
  await expect.poll(() => sentence(page)).toMatch(/^And what does one need/)
  await expect.poll(() => depth(page)).toBeLessThan(170)

  await id(page, 'playerStop').tap()
  await id(page, 'playerPill').waitFor({state: 'detached'})
  expect(problems).toEqual([])
  await close()
})

test('a document is heard in Arabic and back; a line that breaks goes on at the same second', async () => {
  // Of a voice from another address, the browser hides that it was refused, and asks on and on.
  const address = appFolder ? `${sandbox.address}/app` : ''
  const path = `${address}/library/book/kiln`
  const {page, close} = await openPhone(sandbox, {as: 'amina', path})
  // Set before listening, so that the first load already breaks. It is taken back before the
  // toggle below, which then asks again for a voice that holds.
  sandbox.library.breaksOff = true
  await listenTo(page)
  const silent = page.getByTestId('playerPill').getByText('Failed to load audio')
  await silent.waitFor({timeout: 40_000})
  sandbox.library.breaksOff = false
  await id(page, 'playerPillToggle').tap()
  await silent.waitFor({state: 'detached'})
  await id(page, 'playerPillOpen').tap()
  await id(page, 'lyrics').waitFor()
  // A voice that began anew would read close to 0 here.
  expect(await seconds(page)).toBeGreaterThanOrEqual(9)

  const choose = async (language: string) => {
    await id(page, 'playerLanguage').tap()
    await page.getByTestId('playerLanguages').getByRole('button', {name: language}).tap()
  }
  await choose('Arabic')
  await expect.poll(() => sentence(page)).toMatch(/^أول ما علّمني أبي/)
  // The text alone could change without the voice, so the sandbox's log must also show that the
  // Arabic sound was asked for.
  await expect
    .poll(() => sandbox.requests.some(({path}) => /audio.*kiln.*ar/.test(path)))
    .toBe(true)
  await choose('Original')
  await expect.poll(() => sentence(page)).toMatch(/^The first thing my father/)
  await close()
})
