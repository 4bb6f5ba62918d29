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

/** Acts until it is done: each time, what comes of it has half a second. */
export const actUntil = (page: Page, isDone: () => Promise<boolean>, act: () => Promise<void>) =>
  expect
    .poll(
      async () => {
        if (await isDone()) return true
        await act()
        const until = Date.now() + 500
        while (!(await isDone()) && Date.now() < until) await page.waitForTimeout(50)
        return isDone()
      },
      {timeout: 15_000},
    )
    .toBe(true)

/** Right after a layer has come or gone, a finger hits nothing: then it comes down once more. */
export const press = (target: Locator, isDone: () => Promise<boolean>) =>
  actUntil(target.page(), isDone, () => target.tap({timeout: 1000}).catch(() => undefined))

/** Back, one step after the other, until what one wants is in front. */
export const backTo = (page: Page, isThere: () => Promise<boolean>) =>
  actUntil(page, isThere, () => page.keyboard.press('Escape'))

export const open = (target: Locator, opened: Locator) => press(target, () => opened.isVisible())

/** A tap on the place of a sentence, which can't be changed while it is carried out. */
export async function opensNothing(word: Locator) {
  const {x, y, width, height} = (await word.boundingBox())!
  const page = word.page()
  await page.mouse.click(x + width / 2, y + height / 2)
  await page.waitForTimeout(500)
  expect(await page.getByTestId('placesPickerField').count()).toBe(0)
}

/** Sets corners, each by its place on the map, as parts of its width and height. */
export async function tapMap(page: Page, corners: [x: number, y: number][]) {
  const {x, y, width, height} = (await page.locator('iframe').boundingBox())!
  for (const [right, down] of corners)
    await page.touchscreen.tap(x + width * right, y + height * down)
}

/** As if the phone had opened a link of the app's. */
export const follow = (page: Page, path = '') =>
  page.evaluate(link => Reflect.get(globalThis, '__preview').links.set(link), `mirvak:${path}`)

/** Pages that lie below the open one have the same things. */
export const shown = (page: Page, id: string | RegExp) =>
  page.getByTestId(id).filter({visible: true}).first()

/** Whether a finger reaches it, and no other page lies over it. */
export const isInFront = (target: Locator) =>
  target.evaluateAll(all =>
    all.some(one => {
      const {x, y, width, height} = one.getBoundingClientRect()
      return one.contains(document.elementFromPoint(x + width / 2, y + height / 2))
    }),
  )

/** Back, and into a room of Home. */
export async function goHome(page: Page, room: string) {
  const tab = page.getByTestId(`homeRoom-${room}`)
  const door = page.getByTestId('todayHomeDoor')
  await backTo(page, async () => (await isInFront(tab)) || isInFront(door))
  if (!(await isInFront(tab))) await press(door, () => isInFront(tab))
  await tab.tap()
}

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
