/*
 * Drives the bottom bar of the app in a real browser and checks what a person would notice:
 * searching, writing, working it by keys, by finger, in either reading direction, and how it
 * moves. One sandbox is opened for the whole run and shared by the tests, while each test opens a
 * phone of its own and closes it at the end. The small locator helpers find the bar's parts by
 * role and name, so they hold only while those parts are exposed to assistive technology. Waiting
 * is done by polling, since the bar moves and a single reading may fall in mid-flight.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {follow} from './hands'
import {closeBrowser, openPhone, openSandbox, settle} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const field = (page: Page) => page.getByRole('textbox', {name: 'Ask or search'})
const ask = (page: Page) => page.getByRole('button', {name: 'Ask or search'})
const seat = (page: Page, name: string) =>
  page.getByTestId('spineBar').getByRole('tab', {name, exact: true})
/**
 * A field that is not laid out has no box and counts as width 0, so a caller can tell "absent"
 * from "there" by comparing with zero.
 */
const widthOf = async (page: Page) => (await field(page).boundingBox())?.width ?? 0

test('the bar opens its field, and what is typed there is searched for', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina'})
  await ask(page).click()
  await page.keyboard.type('a table by the sea')
  await page.getByTestId('spineCompose').getByText('a table by the sea', {exact: true}).waitFor()
  await page.getByRole('button', {name: 'Search for “a table by the sea”'}).click()
  await page.getByTestId('mirvakSearchResults').waitFor()
  await seat(page, 'Shop').click()
  await expect.poll(() => seat(page, 'Shop').getAttribute('aria-selected')).toBe('true')
  expect(problems).toEqual([])
  await close()
})

test('what one has on one’s mind goes into the composer', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina'})
  const behind = page.getByRole('button', {name: 'Open Home'})
  await behind.waitFor()
  await ask(page).click()
  await page.keyboard.type('Bread at dawn')
  // The screen that the words cover is out of a reader's reach.
  await expect.poll(() => behind.count()).toBe(0)
  await page.getByTestId('spinePost').click()
  // More than one textbox may be on the page while the composer comes in, and the last in document
  // order is the one read. The poll gives the words time to arrive there.
  await expect.poll(() => page.getByRole('textbox').last().inputValue()).toBe('Bread at dawn')
  await page.getByTestId('spineCompose').waitFor({state: 'detached'})
  expect(problems).toEqual([])
  await close()
})

test('by keys alone: into the field, out of it again, and to a seat', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', language: 'en', reducedMotion: true})
  await ask(page).focus()
  await page.keyboard.press('Enter')
  // Focus is compared inside the page, because the element that holds it can't be seen from the
  // test process. It is polled, since it may arrive later than the key press.
  await expect
    .poll(() => field(page).evaluate(input => input === document.activeElement))
    .toBe(true)
  await page.keyboard.type('tea')
  await page.keyboard.press('Escape')
  await ask(page).waitFor()
  // The button has to be back before a seat is focused; otherwise the next Enter could still land
  // in the open field.
  await seat(page, 'Orders').focus()
  await page.keyboard.press('Enter')
  await expect.poll(() => seat(page, 'Orders').getAttribute('aria-selected')).toBe('true')
  await close()
})

test('the bar stands over the keyboard, in both reading directions', async () => {
  for (const language of ['en', 'ar'] as const) {
    const {page, close} = await openPhone(sandbox, {as: 'amina', language, width: 360, height: 640})
    const bar = page.getByTestId('spineBar')
    await page.getByTestId('spineAsk').click()
    const at = () => bar.boundingBox()
    // Measured while the keyboard is down. The height is reused below, so the poll needs only the
    // new y, and the left and right edges are checked from this same box.
    const rest = (await at())!
    await page.evaluate(() => Reflect.get(globalThis, '__preview').keyboard.set(280))
    // The screen is 640 high and the keyboard takes 280, which leaves 640 - 280 = 360. The lower
    // edge of the bar, y plus height, must not lie below that.
    await expect.poll(async () => (await at())!.y + rest.height).toBeLessThanOrEqual(360)
    const door = (await page.getByTestId('spineDoor').boundingBox())!
    const input = (await page.getByTestId('spineField').boundingBox())!
    // In English the door is left of the field; in Arabic the comparison has to come out false,
    // which means the row is mirrored.
    expect(door.x < input.x).toBe(language === 'en')
    // The bar keeps 12 pixels free on both sides of a 360 wide screen: it runs from 12 to 360 - 12
    // = 348.
    expect([rest.x, rest.x + rest.width]).toEqual([12, 348])
    await close()
  }
})

test('a finger turns the bar, which goes back when it is let go too early', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  await ask(page).waitFor()
  // The resting place is the yardstick for the whole test, so it must not be read while something
  // still moves.
  await settle(page)
  const {y} = (await page.getByTestId('spineBar').boundingBox())!
  const start = async () => (await ask(page).boundingBox())?.x ?? 0
  const rest = await start()
  const hand = await finger(page)
  // The finger goes 100 pixels to the left and stays down. The button must have followed by more
  // than 60 of them before the lift, or the return below would prove nothing.
  await hand.drag([280, y + 20], [180, y + 20])
  await expect.poll(start).toBeLessThan(rest - 60)
  await hand.lift()
  await expect.poll(start).toBeCloseTo(rest, 0)
  // This time the finger travels 240 pixels, enough for the turn to be carried through: the field
  // ends up open and focused.
  await hand.drag([300, y + 20], [60, y + 20])
  await hand.lift()
  await expect
    .poll(() => field(page).evaluate(input => input === document.activeElement))
    .toBe(true)
  await close()
})

test('a seat that a link opens while the bar is folded shows when it unfolds', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('postText').first().click()
  await page.getByTestId('threadReplyTo').waitFor()
  const you = page.getByTestId('v1Seat-you')
  // Opacity isn't inherited in computed style, so a seat inside a faded parent still reports 1.
  // Multiplying up to the root gives what the eye gets: 1 × 0 × 1 is 0.
  const seen = () =>
    you.evaluate(one => {
      let opacity = 1
      for (let at: Element | null = one; at; at = at.parentElement)
        opacity *= Number(getComputedStyle(at).opacity)
      return opacity
    })
  // The folded state is confirmed first. Without it, the final 1 could belong to a bar that never
  // folded.
  await expect.poll(seen).toBe(0)
  await follow(page, '/settings')
  await expect.poll(() => you.getAttribute('aria-selected')).toBe('true')
  await expect.poll(seen).toBe(1)
  await close()
})

test('the bar turns without drawing anything anew', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  await ask(page).click()
  // Read once, without a poll, so that the observer starts as early as possible in the motion. The
  // value serves at the end to show that the field was there at all.
  const before = await widthOf(page)
  // Only what moves changes, from the first frame of the motion to its last.
  const changed = await page.evaluate(async () => {
    const seen = new Set<string>()
    const observer = new MutationObserver(changes => {
      // Changes to children or text carry no attribute name, so their type is noted instead and
      // fails the check below just as a foreign attribute would.
      for (const {type, attributeName} of changes) seen.add(attributeName ?? type)
    })
    const bar = document.querySelector('[data-testid=spineBar]')!
    observer.observe(bar, {attributes: true, childList: true, characterData: true, subtree: true})
    await new Promise(done => setTimeout(done, 600))
    observer.disconnect()
    return [...seen]
  })
  // Inline style is the one thing that may change during the 600 milliseconds watched. A class, a
  // label or a new node would show up here by name.
  expect(changed.filter(name => name !== 'style')).toEqual([])
  expect(before).toBeGreaterThan(0)
  await close()
})
