/*
 * Opens the app's screens, apart from two, while the records from the backend have wrong values in
 * them, and gathers the names of those that show an error text. `openAll` stands between the app
 * and the backend, sends real answers through `withOddFields`, and goes from the internal list
 * into one screen after another and back. Three phones do this at once and share `turn`, so the
 * field that is wrong depends on the order in which answers come.
 */
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {V1_ROUTES} from '../src/state/shell/routes/v1'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  // Their list opens every screen.
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const ODD = [null, 7, 'odd', []]
const BROKEN = /This page could not be shown|Something went wrong here|This can’t be shown\./
/** In every record one field is wrong, and in the next record another one. */
let turn = 0
/**
 * The wrong value changes with every third call, the wrong field with each one. At turn 4 a record
 * of three fields gets `ODD[1]`, which is 7, in its second field, as 4 % 3 = 1.
 */
function withOddFields(part: unknown): unknown {
  const odd = ODD[Math.floor(++turn / 3) % ODD.length]
  if (Array.isArray(part)) return [odd, ...part.map(withOddFields)]
  if (typeof part !== 'object' || part === null) return part
  const fields = Object.entries(part)
  // An empty record would otherwise divide by zero.
  const wrong = turn % Math.max(fields.length, 1)
  return Object.fromEntries(
    fields.map(([name, value], at) => [name, at === wrong ? odd : withOddFields(value)]),
  )
}

async function openAll(names: string[]) {
  const path = '/internal/screens'
  const {page, close} = await openPhone(sandbox, {as: 'amina', path, reducedMotion: true})
  const start = page.url()
  const api = `${sandbox.settings.MIRVAK_API_URL}/api/v1/`
  await page.route(
    url => url.href.startsWith(api) && !url.pathname.endsWith('/register'),
    async route => {
      const response = await route.fetch().catch(() => undefined)
      const answer = await response?.json().catch(() => undefined)
      // Who has left the page waits for nothing.
      if (!response || !answer?.data) return route.abort().catch(() => {})
      // The outermost names stay as they are and the damage starts inside them, so the app still
      // finds its lists and records.
      const parts = Object.entries(answer.data).map(([name, part]) => [name, withOddFields(part)])
      const data = Array.isArray(answer.data)
        ? withOddFields(answer.data)
        : Object.fromEntries(parts)
      await route.fulfill({response, json: {...answer, data}}).catch(() => {})
    },
  )
  // A list that is hidden beneath another screen counts as gone, even if it is still in the
  // document.
  const list = page.locator('[data-testid=routeList]:not([aria-hidden=true] *)')
  const fell: string[] = []
  for (const name of names) {
    await list.waitFor({state: 'attached'})
    await page.getByTestId(`open-${name}`).press('Enter')
    await list.waitFor({state: 'detached'})
    await page.waitForTimeout(450)
    const [broken] = (await page.locator('body').innerText()).match(BROKEN) ?? []
    if (broken) fell.push(`${name}: ${broken}`)
    await page.keyboard.press('Escape')
    const isBack = await list.waitFor({state: 'attached', timeout: 2000}).then(
      () => true,
      () => false,
    )
    // A screen that Escape does not leave must not keep the remaining ones from being opened.
    if (!isBack) await page.goto(start)
  }
  await close()
  return fell
}

test('whatever the backend gets wrong in its records, every screen still opens', async () => {
  // A web link opens the browser above the app, and a part is chosen from a film that has just come.
  const all = V1_ROUTES.filter(name => name !== 'WebLink' && name !== 'StitchTrim')
  // Deals the names out in turn: 0, 3, 6 to the first phone, 1, 4, 7 to the second.
  const parts = [0, 1, 2].map(part => all.filter((_, at) => at % 3 === part))
  expect((await Promise.all(parts.map(openAll))).flat()).toEqual([])
}, 240_000)
