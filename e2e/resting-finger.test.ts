import type {Locator} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {follow, isInFront, shown} from './hands'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

async function middleOf(target: Locator) {
  await target.scrollIntoViewIfNeeded()
  await expect.poll(() => isInFront(target), {timeout: 10_000}).toBe(true)
  const {x, y, width, height} = (await target.boundingBox())!
  return [x + width / 2, y + height / 2] as const
}

/** What was changed at a service, by whatever a finger hit. */
const changesSince = (start: number) =>
  sandbox.requests
    .slice(start)
    .filter(({method}) => method !== 'GET')
    .map(({path}) => path)
    // That one only reads.
    .filter(path => !path.endsWith('/reactions/bulk'))
    .filter(path => /mute|block|delete|record|message|reaction|cancel|order/i.test(path))

/** What opens surfaces, on screens from all over the app. */
const OPENERS: [[path: string, ids: string[]], ...[path: string, ids: string[]][]] = [
  ['/saved', ['postDropdownBtn', 'postShareBtn', 'spineAsk']],
  [
    '/profile/youssef.mirvak.test',
    ['profileHeaderDropdownBtn', 'subscribeBtn', 'profileHeaderAviButton'],
  ],
  ['/messages', ['convoMenu', 'newMessage']],
  ['/lists', ['newListBtn']],
  ['/purchases', ['myPurchaseCancel-order-3']],
  ['/product/thyme-honey', ['buyProduct']],
  ['/shop-home', ['shareShop', 'addToShop']],
  ['/home', ['homeHeaderChats', 'composerPrompt']],
]

/** How far apart people tap twice, in milliseconds. */
const PAUSES = [80, 190, 300, 400]

test('two quick taps open a surface and press nothing on it, all over the app', async () => {
  const [[first]] = OPENERS
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: first})
  const hand = await finger(page)
  let turn = 0
  for (const [path, ids] of OPENERS) {
    if (path !== first) await follow(page, path)
    for (const id of ids) {
      const opener = shown(page, id)
      await opener.waitFor()
      const middle = await middleOf(opener)
      const start = sandbox.requests.length
      await hand.tapTwice(middle, PAUSES[turn++ % PAUSES.length]!)
      const isOpen = async () => !(await isInFront(opener))
      await expect.poll(isOpen, {timeout: 40_000, message: `${id} opens`}).toBe(true)
      await page.getByTestId('tapCatch').waitFor({state: 'detached'})
      // Had the second tap closed it, this would leave the page.
      await page.keyboard.press('Escape')
      await expect
        .poll(() => isInFront(opener), {timeout: 10_000, message: `${id} after one way back`})
        .toBe(true)
      expect([id, changesSince(start)]).toEqual([id, []])
    }
  }
  await close()
})

/** Panels that a tap beside them closes, and what lies behind that place. */
const PANELS: readonly (readonly [path: string, opener: string, behind: string | RegExp])[] = [
  ['/saved', 'postShareBtn', 'postText'],
  ['/messages', 'convoMenu', /^chat-/],
  ['/shop-home', 'addToShop', 'shareShop'],
]

test('two quick taps close a panel, and press nothing behind it', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: PANELS[0]![0]})
  const hand = await finger(page)
  for (const [turn, [path, id, behind]] of PANELS.entries()) {
    if (turn) await follow(page, path)
    const opener = shown(page, id)
    const middle = await middleOf(shown(page, behind))
    await opener.tap()
    await expect.poll(() => isInFront(opener)).toBe(false)
    await page.getByTestId('tapCatch').waitFor({state: 'detached'})
    await hand.tapTwice(middle, PAUSES[turn]!)
    await expect.poll(() => isInFront(opener), {message: `${id} after its panel`}).toBe(true)
    // Whatever was pressed behind it would be there by then.
    await page.waitForTimeout(600)
    expect([id, await isInFront(opener)]).toEqual([id, true])
  }
  await close()
})

/** What is held, and what comes of it. */
const HELD: readonly (readonly [path: string, id: string | RegExp, comes: string])[] = [
  ['/saved', 'likeBtn', '[role=menu]'],
  ['/messages', /^chat-/, '[role=menuitem]'],
]

test('a finger that holds something and rests chooses nothing as it lets go', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: HELD[0]![0], isNew: true})
  const hand = await finger(page)
  const hold = async (target: Locator, comes: Locator) => {
    await target.waitFor()
    const middle = await middleOf(target)
    const start = sandbox.requests.length
    await hand.drag(middle, middle, {steps: 0, restMs: 700})
    await comes.first().waitFor({timeout: 40_000})
    // Until it is at rest, it would heed no finger.
    await page.getByTestId('tapCatch').waitFor({state: 'detached'})
    await hand.lift()
    await page.waitForTimeout(600)
    expect([await comes.first().isVisible(), changesSince(start)]).toEqual([true, []])
    await page.keyboard.press('Escape')
    await comes.first().waitFor({state: 'detached'})
  }
  let last = HELD[0]![0]
  for (const [path, id, comes] of HELD) {
    if (path !== last) await follow(page, path)
    last = path
    await hold(shown(page, id), page.locator(comes))
  }

  // The menu of the newest one comes up where the finger is.
  await shown(page, /^chat-/).tap()
  const messages = page.getByTestId('messageRow').filter({visible: true})
  await messages.first().waitFor()
  await hold(messages.last().getByText(/./).first(), page.getByRole('menuitem', {name: 'Forward'}))
  await close()
})
