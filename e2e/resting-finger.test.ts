import type {Locator, Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {isInFront, shown} from './hands'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/** As if the phone had opened a link of the app's. */
const follow = (page: Page, path: string) =>
  page.evaluate(link => Reflect.get(globalThis, '__preview').links.set(link), `mirvak:${path}`)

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
    .map(({path}) => path)
    .filter(path => /mute|block|delete|(create|put)Record|sendMessage|reaction/i.test(path))

/** What opens surfaces, on screens from all over the app. */
const OPENERS: [[path: string, ids: string[]], ...[path: string, ids: string[]][]] = [
  ['/saved', ['postDropdownBtn', 'repostBtn', 'postShareBtn', 'spineAsk']],
  ['/profile/youssef.mirvak.test', ['profileHeaderDropdownBtn', 'subscribeBtn', 'profileHeaderAviButton']],
  ['/messages', ['convoMenu', 'newMessage']],
  ['/lists', ['newListBtn']],
  ['/wallet', ['walletAddCard']],
]

/** Between the fingers of one double tap. */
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
      await hand.tap(middle)
      await page.waitForTimeout(PAUSES[turn++ % PAUSES.length]! - 30)
      await hand.tap(middle)
      const isOpen = async () => !(await isInFront(opener))
      await expect.poll(isOpen, {timeout: 15_000, message: `${id} opens`}).toBe(true)
      await page.waitForTimeout(600)
      const stays = await isOpen()
      await page.keyboard.press('Escape')
      await expect.poll(() => isInFront(opener), {message: `${id} after one way back`}).toBe(true)
      expect([id, stays, changesSince(start)]).toEqual([id, true, []])
    }
  }
  await close()
})
