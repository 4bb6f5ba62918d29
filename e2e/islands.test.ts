import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'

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

const openPanel = async (page: Page, name: string) => {
  const button = page.getByTestId('gallery-Panels').getByRole('button', {name, exact: true})
  await button.scrollIntoViewIfNeeded()
  await button.tap()
}
const gallery = (options: PhoneOptions = {}) =>
  openPhone(sandbox, {as: 'amina', path: '/internal/gallery?part=Panels', ...options})

const press = (page: Page, name: string) =>
  page.getByRole('button', {name, exact: true}).last().tap()

const topOf = async (page: Page, id: string) =>
  Math.round((await page.getByTestId(id).boundingBox())?.y ?? Number.NaN)

/** Resolves once the panel has stopped moving. */
async function atRest(page: Page, id: string) {
  let last = Number.NaN
  await expect
    .poll(
      async () => {
        const before = last
        last = await topOf(page, id)
        return last === before
      },
      {interval: 150},
    )
    .toBe(true)
  return last
}

test('a profile’s island follows the finger, settles, and goes when it is thrown down', async () => {
  const {page, problems, close} = await gallery({width: 360, height: 640})
  await openPanel(page, 'Somebody’s profile')
  await page.getByRole('button', {name: 'Mute account'}).waitFor()
  const rest = await atRest(page, 'profileIsland')
  const hand = await finger(page)
  await hand.drag([180, rest + 20], [180, rest + 80])
  expect(Math.abs((await topOf(page, 'profileIsland')) - rest - 60)).toBeLessThan(12)
  await hand.lift()
  await expect.poll(() => topOf(page, 'profileIsland')).toBe(rest)

  await hand.drag([180, rest + 20], [180, rest + 300])
  await hand.lift({flick: true})
  await page.getByTestId('profileIsland').waitFor({state: 'detached'})
  expect(problems).toEqual([])
  await close()
})

test('a post is sent to a friend, and an own one is deleted, from the islands of the bar', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByRole('tab', {name: 'Following', exact: true}).tap()
  const own = page.getByTestId('feedItem-by-amina.mirvak.test').first()
  await own.getByRole('button', {name: 'Post options'}).tap()
  await page.getByRole('menuitem', {name: 'Delete post'}).tap()
  await page.getByTestId('postMenuIsland').waitFor({state: 'detached'})
  await press(page, 'Delete')
  await page.getByText('Post deleted').waitFor()
  expect(sandbox.requests.findLast(({path}) => path.endsWith('deleteRecord'))).toBeTruthy()

  await page.getByTestId('postShareBtn').first().tap()
  await page
    .getByRole('button', {name: /^Send to/})
    .first()
    .tap()
  await page.getByTestId('convoScreen').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('an account is blocked and reported without leaving its island', async () => {
  const {page, problems, close} = await gallery()
  await openPanel(page, 'Somebody’s profile')
  await press(page, 'Block account')
  await press(page, 'Block')
  await page.getByRole('button', {name: 'Unblock account'}).waitFor()

  await press(page, 'Report account')
  await press(page, 'Report as Misleading')
  await press(page, 'Report as Spam')
  await press(page, 'Send report')
  await page.getByText('Thank you').waitFor()
  const report = sandbox.requests.findLast(({path}) => path.endsWith('createReport'))
  expect(report?.body).toMatchObject({
    reasonType: 'tools.ozone.report.defs#reasonMisleadingSpam',
    subject: {$type: 'com.atproto.admin.defs#repoRef', did: sandbox.accounts.youssef.did},
  })
  expect(problems).toEqual([])
  await close()
})

test('a saved account signs in again over the keyboard, by keys alone', async () => {
  const {page, close} = await gallery({reducedMotion: true})
  await openPanel(page, 'Sign in again')
  const password = page.getByRole('textbox', {name: 'Password'})
  await password.fill('not this one')
  await page.evaluate(() => Reflect.get(globalThis, '__preview').keyboard.set(300))
  await expect
    .poll(async () => {
      const box = await page.getByTestId('signInIsland').boundingBox()
      return box && box.y + box.height
    })
    .toBeLessThanOrEqual(844 - 300)
  await page.keyboard.press('Enter')
  await page.getByText('That password is not right.').waitFor()
  await password.fill(sandbox.accounts.amina.password)
  await password.press('Enter')
  await page.getByTestId('signInIsland').waitFor({state: 'detached'})
  await page.getByText(/^Signed in as/).waitFor()
  await close()
})

test('the plus sheet goes deeper and back, from the side where people read on', async () => {
  for (const language of ['en', 'ar'] as const) {
    // Somebody without a project reads there what it is for.
    const {page, problems, close} = await gallery({as: 'rachid', language})
    const isArabic = language === 'ar'
    await openPanel(page, isArabic ? 'لوحة أعمالك' : 'Plus sheet')
    const sheet = page.getByTestId('plusSheet')
    const row = sheet.getByRole('button').nth(1)
    await atRest(page, 'plusSheet')
    const page2 = sheet.getByText(/all that you run|كل ما تديره/)
    // What the page says is there from its first frame on once it was read.
    await row.tap()
    await page2.waitFor()
    await atRest(page, 'plusSheet')
    await page.keyboard.press('Escape')
    await page2.waitFor({state: 'detached'})
    // Only its first frame tells for sure from which side it comes.
    const firstX = sheet.evaluate(
      sheet =>
        new Promise<number>(done => {
          const look = () => {
            const words = /all that you run|كل ما تديره/
            const all = [...sheet.querySelectorAll('*')]
            const page = all.find(
              ({children, textContent}) => !children[0] && words.test(textContent),
            )
            if (page) done(page.getBoundingClientRect().x)
            else requestAnimationFrame(look)
          }
          look()
        }),
    )
    await row.tap()
    expect((await firstX) < 0).toBe(isArabic)
    await expect.poll(async () => (await page2.boundingBox())!.x).toBeGreaterThanOrEqual(0)
    await page.keyboard.press('Escape')
    await page2.waitFor({state: 'detached'})
    await page.keyboard.press('Escape')
    await sheet.waitFor({state: 'detached'})
    expect(problems).toEqual([])
    await close()
  }
})

test('a link from a mail confirms the address, but only on a press', async () => {
  const {youssef} = sandbox.accounts
  youssef.emailConfirmed = false
  const code = await mailCode(youssef)
  const {page, problems, close} = await openPhone(sandbox, {
    as: 'youssef',
    path: `/intent/verify-email?code=${code}`,
  })
  await page.getByText('Confirm your e-mail address').waitFor()
  expect(youssef.emailConfirmed).toBe(false)
  await press(page, 'Confirm')
  await page.getByText('Your address is confirmed').waitFor()
  expect(youssef.emailConfirmed).toBe(true)
  expect(problems).toEqual([])
  await close()
})

async function mailCode({handle, password}: {handle: string; password: string}) {
  const post = (method: string, body?: object, token?: string) =>
    fetch(`${sandbox.settings.MIRVAK_SERVICE}/xrpc/com.atproto.server.${method}`, {
      method: 'POST',
      headers: {
        ...(body && {'Content-Type': 'application/json'}),
        ...(token && {Authorization: `Bearer ${token}`}),
      },
      body: body && JSON.stringify(body),
    })
  const session = await (await post('createSession', {identifier: handle, password})).json()
  await post('requestEmailConfirmation', undefined, session.accessJwt)
  return sandbox.outbox.at(-1)!.code
}
