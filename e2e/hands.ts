import type {Locator, Page} from 'playwright-core'
import {expect} from 'vitest'
import type {PhoneOptions} from './phone'
import {wordsIn} from './words'

/** The long roads are walked in every language, on large phones and on small ones. */
export const walks = [
  {language: 'en', width: 412, height: 915},
  {language: 'fr', width: 360, height: 640},
  {language: 'ar', width: 412, height: 915},
] satisfies PhoneOptions[]

/** Right after a layer has come or gone, a finger hits nothing: then it comes down once more. */
export const press = (target: Locator, isDone: () => Promise<boolean>) =>
  expect
    .poll(
      async () => {
        if (await isDone()) return true
        await target.tap({timeout: 1000}).catch(() => undefined)
        const until = Date.now() + 500
        while (!(await isDone()) && Date.now() < until) await target.page().waitForTimeout(50)
        return isDone()
      },
      {timeout: 15_000},
    )
    .toBe(true)

export const open = (target: Locator, opened: Locator) => press(target, () => opened.isVisible())

/** Pages that lie below the open one have the same things. */
export const shown = (page: Page, id: string | RegExp) =>
  page.getByTestId(id).filter({visible: true}).first()

/** Whether a finger reaches it, and no other page lies over it. */
const isInFront = (target: Locator) =>
  target.evaluateAll(all =>
    all.some(one => {
      const {x, y, width, height} = one.getBoundingClientRect()
      return one.contains(document.elementFromPoint(x + width / 2, y + height / 2))
    }),
  )

/** Back, one step after the other, and into a room of Home. */
export const goHome = (page: Page, room: string) =>
  expect
    .poll(async () => {
      const tab = page.getByTestId(`homeRoom-${room}`)
      const door = page.getByTestId('todayHomeDoor')
      if (await isInFront(tab)) {
        await tab.tap()
        return true
      }
      if (await isInFront(door)) await door.tap()
      else await page.keyboard.press('Escape')
      await page.waitForTimeout(300)
      return false
    })
    .toBe(true)

/** Somebody who reads the phone in its language. All texts are named by the English ones. */
export async function readerOf(page: Page, language: PhoneOptions['language']) {
  const say = await wordsIn(language)
  type Role = Parameters<Page['getByRole']>[0]
  return {
    say,
    find: (role: Role, name: string, values?: Record<string, unknown>) =>
      page.getByRole(role, {name: say(name, values), exact: true}),
    button: (name: string, values?: Record<string, unknown>) =>
      page.getByRole('button', {name: say(name, values), exact: true}),
    text: (text: string, values?: Record<string, unknown>) =>
      page.getByText(say(text, values), {exact: true}),
    field: (label: string, values?: Record<string, unknown>) =>
      page.getByLabel(say(label, values), {exact: true}),
  }
}
