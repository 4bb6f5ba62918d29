/*
 * Checks what the register does when the network is away, slow or refusing, and what it leaves on
 * a shared phone. Each test gets a fresh sandbox, so its request log starts empty and counts can
 * be exact, while the browser is shared until the end. Tests open their phone through a helper
 * that also notes how to close it, and the clean-up closes the phone before its sandbox. Restarts
 * go through a blank page, so only what the browser has stored can come back.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import type {ConfirmationEvent} from '../src/lib/distribution/api/types'
import {reopen} from './app'
import {backTo} from './hands'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'

let sandbox: Sandbox
/**
 * Does nothing until a phone is open, so the clean-up can call it even if the first one never
 * opened.
 */
let close = async () => {}
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(async () => {
  await close()
  await sandbox.close()
})
afterAll(closeBrowser)

/**
 * Counts requests as they reached the sandbox, not taps: one confirmation sent twice appears
 * twice.
 */
const confirmations = () =>
  sandbox.requests
    .filter(({path}) => path.endsWith('/people/confirmations'))
    .map(({body}) => body as ConfirmationEvent)

const PAGES = '/distribution/super/people/sync'

async function open(options: PhoneOptions) {
  const phone = await openPhone(sandbox, options)
  close = phone.close
  return phone
}

async function openArea(page: Page) {
  await page.getByTestId('v1Seat-you').tap()
  await page.getByRole('button', {name: 'Distribution', exact: true}).tap()
}

const leaveArea = (page: Page) => backTo(page, () => page.getByTestId('youScreen').isVisible())

/** The app lies on the phone: in flight mode nothing else can be had. */
async function flightMode(page: Page) {
  // Whose page came from no machine needs leave to ask this one.
  await page.context().grantPermissions(['local-network-access'])
  // These requests are answered through the test's own fetch, so the app's files load while the
  // page is offline. Calls to the backend do not match the pattern and fail. A fetch that fails is
  // left unanswered instead of throwing inside the handler.
  await page.route(/\/(app|_expo|assets)(\/|$)/, async route => {
    const response = await route.fetch().catch(() => undefined)
    if (response) await route.fulfill({response})
  })
  // Offline holds for the whole browser context and so outlasts a restart; the test has to switch
  // it back itself.
  await page.context().setOffline(true)
}

/** The phone has ended the app, and somebody opens it again. */
async function restart(page: Page) {
  // Leaving for a blank page throws away everything in memory but keeps the browser's storage.
  await page.goto('about:blank')
  await reopen(page)
}

test('a register that was opened once opens without a network, and what is done there is sent later, once', async () => {
  const {page} = await open({as: 'amina'})
  const list = page.getByTestId('peopleList')
  await openArea(page)
  // The whole register must have arrived before the network goes, since there is no later chance
  // to load it.
  await page.getByText('2,400').waitFor()

  await flightMode(page)
  await restart(page)
  await openArea(page)
  await list
    .getByRole('button', {name: /^Confirm /})
    .first()
    .waitFor({timeout: 3000})
  // Three plain letters have to find Éloïse, accent and all.
  await page.getByRole('textbox', {name: 'Search people'}).fill('elo')
  const check = list.getByRole('button', {name: /^Confirm Éloïse/}).first()
  await check.waitFor()
  // A tap that comes while the list still follows the letters was meant for somebody else.
  await page.waitForTimeout(600)
  // The locator looks for the first match anew each time, so the name is read only once the list
  // has settled, and then pins down this one person.
  const name = (await check.getAttribute('aria-label'))!.replace('Confirm ', '')
  await check.tap()
  const row = list.getByRole('button', {name: new RegExp(`^${name},.*, Confirmed$`)}).first()
  const badge = page.getByRole('status').filter({hasText: 'Pending sync: 1'})
  await row.waitFor()
  await badge.waitFor()

  // A second restart, still offline: the confirmation and its badge can now only come from
  // storage.
  await restart(page)
  await openArea(page)
  await badge.waitFor()
  await page.getByRole('textbox', {name: 'Search people'}).fill(name)
  await row.waitFor()
  expect(confirmations()).toEqual([])

  // Nobody taps anything after this. The waiting confirmation has to leave by itself, and exactly
  // once.
  await page.context().setOffline(false)
  await badge.waitFor({state: 'detached', timeout: 10_000})
  expect(confirmations()).toHaveLength(1)
  await row.waitFor()
})

test('a large register can be searched while it comes, and goes on where a page failed', async () => {
  const cursors = () =>
    sandbox.requests.filter(({path}) => path === PAGES).map(({query}) => query.since)
  // Together these let eleven pages through, each 200 ms late, and fail the twelfth with a 500.
  // The delay keeps the loading going long enough to search and count meanwhile.
  sandbox.faults.next(PAGES, {status: 500, after: 11})
  sandbox.faults.next(PAGES, {delayMs: 200, times: 11})
  const {page} = await open({as: 'youssef'})
  await openArea(page)
  await page.getByRole('tab', {name: 'People', exact: true}).tap()
  const list = page.getByTestId('peopleList')
  await page.getByRole('textbox', {name: 'Search people'}).fill('eloise')
  await list
    .getByRole('button', {name: /^Éloïse/})
    .first()
    .waitFor()
  // Drops all but the digits, so that “3,000 so far” would be read as 3000.
  const soFar = async () =>
    Number((await page.getByText(/so far$/).textContent())?.replace(/\D/g, ''))
  const first = await soFar()
  await expect.poll(soFar).toBeGreaterThan(first)
  await page.getByText('Not everybody could be loaded.').waitFor()
  expect(cursors()).toHaveLength(12)

  await page.getByRole('button', {name: /Try again|Retry/}).tap()
  await page.getByText('20,000').waitFor()
  // The thirteenth request must repeat the cursor of the twelfth, the one that failed. Of 21
  // requests one failed, so 20 brought the 20,000 people, and nothing was loaded from the start
  // again.
  expect([cursors().length, cursors()[12]]).toEqual([21, cursors()[11]])
})

test('what the backend refuses for good is taken back, and stands in the settings until one decides', async () => {
  const {page} = await open({as: 'amina'})
  await openArea(page)
  await page.getByText('2,400').waitFor()
  // While the rows are still put in order, a tap was meant for somebody else.
  await page.waitForTimeout(600)
  const check = page.getByRole('button', {name: /^Confirm /}).first()
  const name = (await check.getAttribute('aria-label'))!.replace('Confirm ', '')
  const refusal = {status: 409, body: {success: false, error: {message: 'Another agent has them'}}}
  // Twice, so that “Try again” is refused as well and the entry is still there to discard.
  sandbox.faults.next('/distribution/people/confirmations', {...refusal, times: 2})
  await check.tap()
  const badge = page.getByText('1 failed to sync')
  await badge.waitFor()
  await page
    .getByRole('button', {name: `Confirm ${name}`, exact: true})
    .first()
    .waitFor()

  await page.getByRole('button', {name: 'More about the people'}).tap()
  await page.getByText('Settings', {exact: true}).last().tap()
  const letter = page.getByTestId('distributionSettings').getByText(new RegExp(name))
  await letter.waitFor()
  await page.getByText('Another agent has them').waitFor()
  await page.getByRole('button', {name: 'Try again'}).tap()
  // The second attempt must have gone out before the entry is discarded, or there would be nothing
  // to compare.
  await expect.poll(() => confirmations().length).toBe(2)
  await page.getByRole('button', {name: 'Discard'}).tap()
  await badge.waitFor({state: 'detached'})
  // Both attempts carry one clientEventId, so a retry counts as the same event and not as a new
  // confirmation.
  expect(new Set(confirmations().map(({clientEventId}) => clientEventId)).size).toBe(1)
})

/** Everything that this phone keeps. */
const kept = (page: Page) =>
  page.evaluate(async () => {
    // Opened without a version number, the database comes in the version it already has. The
    // connection is closed after reading, because an open one can hold up a later upgrade or
    // deletion.
    const request = indexedDB.open('sealed-stores')
    await new Promise(resolve => {
      request.onsuccess = resolve
    })
    const texts = request.result.transaction('texts').objectStore('texts').getAll()
    await new Promise(resolve => {
      texts.onsuccess = resolve
    })
    request.result.close()
    // A pair: first the entries of localStorage, then the stored texts. The end of the last test
    // relies on this order.
    return JSON.stringify([{...localStorage}, texts.result])
  })

test('two agents take turns on one phone, and whoever signs out leaves no name of their register', async () => {
  const {page} = await open({as: 'youssef', also: ['amina']})
  const handTo = async (name: string) => {
    await page.getByTestId('youScreen').getByText(`@${name}`).last().tap()
    await page.getByTestId('youScreen').waitFor({state: 'hidden'})
  }
  // Slow pages, so that his register is still loading when the phone changes hands.
  sandbox.faults.next(PAGES, {delayMs: 300, times: 40})
  await openArea(page)
  await page.getByRole('tab', {name: 'People', exact: true}).tap()
  await page
    .getByRole('button', {name: /^Confirm /})
    .first()
    .waitFor()
  // Dropped so many times that retries fail too: his confirmation is still pending at the
  // handover.
  sandbox.faults.next('/distribution/people/confirmations', {drop: true, times: 99})
  await page
    .getByRole('button', {name: /^Confirm /})
    .first()
    .tap()
  await page.getByText('Pending sync: 1').waitFor()
  await leaveArea(page)
  await handTo('amina')
  // Counted before the faults are cleared. From then on a request would get through, so any
  // further one would have been sent while she is signed in.
  const tries = confirmations().length
  sandbox.faults.clear()
  await openArea(page)
  await page.getByText('2,400').waitFor()
  // Every page of his that was on its way has come.
  await page.waitForTimeout(1000)
  await page.getByText('2,400').waitFor()
  expect(confirmations()).toHaveLength(tries)

  await leaveArea(page)
  await handTo('youssef')
  await openArea(page)
  // Exactly one more request, once he is back: his confirmation waited for him.
  await expect.poll(() => confirmations().length).toBe(tries + 1)
  await page.getByRole('tab', {name: 'People', exact: true}).tap()
  await page.getByText('20,000').waitFor()
  // Shows that names can be found in the store at all; otherwise finding none later would prove
  // nothing.
  expect(await kept(page)).toContain('Benjelloun')
  await leaveArea(page)
  await page.getByTestId('signOut').tap()
  await page.getByRole('dialog').getByRole('button', {name: 'Sign out'}).tap()
  await page.getByTestId('loggedOut').waitFor()
  const left = JSON.parse(await kept(page))[1] as string[]
  // Hers are still there.
  expect(left.join().match(/"id"/g)).toHaveLength(2400)
})
