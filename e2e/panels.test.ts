/*
 * Opens panels that rise from the foot of the screen and handles them with finger, keyboard and
 * double taps, measuring where they come to stand. The tests share one sandbox and each opens its
 * own phone. `atRest` gives the place where a panel has stopped, and later measurements are held
 * against it, so it has to be taken before the panel is dragged.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {writeComments} from './comments'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  // The gallery opens every panel.
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * A panel that is not there gives `NaN`, which equals nothing, not even itself, so `atRest` goes
 * on waiting until the panel appears. Whole pixels keep fractions from spoiling a comparison.
 */
const boxOf = async (page: Page, id: string) => {
  const {y = Number.NaN, height = Number.NaN} = (await page.getByTestId(id).boundingBox()) ?? {}
  return {top: Math.round(y), height: Math.round(height)}
}

/** Where the panel stands once it has stopped moving. */
async function atRest(page: Page, id: string) {
  let last = await boxOf(page, id)
  await expect
    .poll(
      async () => {
        // Two equal measurements in a row, 200 ms apart, count as standing still.
        const before = last
        last = await boxOf(page, id)
        return last.top === before.top && last.height === before.height
      },
      {interval: 200},
    )
    .toBe(true)
  return last
}

const SMALL = {width: 360, height: 640}

test('a finger drags the plus sheet up, back and away, also below its rows', async () => {
  const path = '/internal/gallery?part=Panels'
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path, ...SMALL})
  const button = page.getByTestId('gallery-Panels').getByRole('button', {name: 'Plus sheet'})
  await button.scrollIntoViewIfNeeded()
  await button.tap()
  const rest = await atRest(page, 'plusSheet')
  const hand = await finger(page)
  // Moves the finger along the middle of the 360 wide screen: `from` is the height at which it
  // lands, and a positive `by` pulls down.
  const pull = async (from: number, by: number) => {
    await hand.drag([180, from], [180, from + by], {steps: 30})
    await hand.lift()
  }
  // From its resting place a short pull of 40 down springs back, while 100 up opens the sheet to
  // 10 + 630 = 640, the full height of the screen. The same 150 down then does two things: from
  // the top it leads back to rest, from rest it closes the sheet.
  await pull(rest.top + 120, 40)
  await expect.poll(() => boxOf(page, 'plusSheet')).toEqual(rest)
  await pull(rest.top + 120, -100)
  await expect.poll(() => boxOf(page, 'plusSheet')).toEqual({top: 10, height: 630})
  await pull(400, 150)
  await expect.poll(() => boxOf(page, 'plusSheet')).toEqual(rest)
  await pull(rest.top + 120, 150)
  await page.getByTestId('plusSheet').waitFor({state: 'detached'})
  expect(problems).toEqual([])
  await close()
})

test('a double tap on a post’s “…” opens its menu and does no more', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByRole('tab', {name: 'Following', exact: true}).tap()
  const post = page.locator('[data-testid^="feedItem-by-"]:not([data-testid*="-amina."])')
  const dots = post.getByRole('button', {name: 'Post options'}).first()
  await dots.scrollIntoViewIfNeeded()
  // The taps below go to fixed coordinates, so the page must have stopped scrolling before the
  // button is measured.
  await page.waitForTimeout(500)
  const {x, y, width, height} = (await dots.boundingBox())!
  const hand = await finger(page)
  const menu = page.getByTestId('postMenuIsland')
  // The second tap comes sooner or later while the menu is opening, and may meet the button or
  // what has come in its place.
  for (const pause of [60, 140, 220]) {
    // Marks the end of the log, so that a round looks at its own requests alone.
    const asked = sandbox.requests.length
    await hand.tap([x + width / 2, y + height / 2])
    await page.waitForTimeout(pause)
    await hand.tap([x + width / 2, y + height / 2])
    await atRest(page, 'postMenuIsland')
    expect(await menu.count()).toBe(1)
    const written = sandbox.requests.slice(asked).filter(({path}) => /mute|Record/.test(path))
    expect(written).toEqual([])
    await page.keyboard.press('Escape')
    await menu.waitFor({state: 'detached'})
  }
  expect(problems).toEqual([])
  await close()
})

test('comments grow under a slow finger and for the keyboard; only those in sight are drawn', async () => {
  await writeComments(sandbox, {by: 'amina', from: 'youssef', text: 'Who is in?', count: 120})
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home', ...SMALL})
  await page.getByRole('tab', {name: 'Following', exact: true}).tap()
  const post = page.getByTestId('feedItem-by-amina.mirvak.test').filter({hasText: 'Who is in?'})
  const panel = page.getByTestId('commentsIsland')
  const open = async () => {
    await post.getByTestId('replyBtn').first().tap()
    await panel
      .getByText(/^Comment \d/)
      .first()
      .waitFor()
    return atRest(page, 'commentsIsland')
  }
  const rest = await open()
  // Of 120 comments fewer than 40 may be in the document at once.
  expect(await panel.getByText(/^Comment \d/).count()).toBeLessThan(40)
  const hand = await finger(page)
  // 100 pixels in 50 steps, which is 2 at a time: the panel has to grow by the distance, as there
  // is no speed to go by.
  await hand.drag([180, rest.top + 200], [180, rest.top + 100], {steps: 50})
  await hand.lift()
  await expect.poll(async () => (await boxOf(page, 'commentsIsland')).top).toBe(12)
  await page.keyboard.press('Escape')
  await panel.waitFor({state: 'detached'})

  // Opened again, the panel starts at its resting height and not at the one it was dragged to.
  expect(await open()).toEqual(rest)
  await page.getByTestId('commentInput').tap()
  await page.evaluate(() => Reflect.get(globalThis, '__preview').keyboard.set(280))
  // The room between the top of the panel and the field for writing. A keyboard of 280 leaves 360
  // of the 640, and more than 250 of them must remain for comments.
  const list = async () =>
    (await boxOf(page, 'commentInput')).top - (await boxOf(page, 'commentsIsland')).top
  await expect.poll(list).toBeGreaterThan(250)
  expect(problems).toEqual([])
  await close()
})
