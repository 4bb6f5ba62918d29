/*
 * Runs the app in a browser against a sandbox server, opened anew for each test, and checks the
 * list of notifications together with the count on the button that leads to it. The count is read
 * from that button's accessible name, so several tests wait for a number on `/me`, go into the
 * list and come back to see what is left of it. Answers that are delayed, replaced or made to fail
 * are queued on the sandbox beforehand, and its request log tells what the app has sent. The
 * browser outlives the sandboxes and is closed after the last test.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Store} from '@/base/store'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox, settle} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox({notifications: 200})
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

/**
 * Matches the start of the name alone, because the count follows it: "Notifications" and
 * "Notifications, 1 new" are the same button.
 */
const doorTo = (page: Page) =>
  page.getByTestId('youScreen').getByRole('button', {name: /^Notifications/})
const countIn = async (page: Page) => (await doorTo(page).getAttribute('aria-label')) ?? ''

/** Puts the app away and back. */
const comeBack = (page: Page) =>
  page.evaluate(() => {
    // Sets the app's own store from inside the page, which stands in for the system's change of
    // state. Both values are set in one go, so the app gets no pause in between.
    const {appState} = (globalThis as unknown as {__preview: {appState: Store<string>}}).__preview
    appState.set('background')
    appState.set('active')
  })

test('what others did and an order stand in one list; once it was read, no phone counts it', async () => {
  const first = await openPhone(sandbox, {as: 'amina', path: '/me'})
  const second = await openPhone(sandbox, {as: 'amina', path: '/me'})
  const {page} = first
  // Both phones must have counted something first. Without this, the plain name expected at the
  // end could also be that of a phone that has not loaded its count.
  await expect.poll(() => countIn(page)).toMatch(/\d+ new/)
  await expect.poll(() => countIn(second.page)).toMatch(/\d+ new/)

  await doorTo(page).click()
  const list = page.getByTestId('notificationFeed')
  const likes = list
    .getByTestId('notification-post-like')
    .filter({hasText: /others/})
    .first()
  await likes.getByTestId('expandAuthors').click()
  await expect
    .poll(() => likes.getByTestId('expandedAuthors').getByRole('link').count())
    .toBeGreaterThan(1)
  await likes.getByTestId('expandAuthors').click()

  const reply = list.getByTestId('notification-reply').filter({hasText: 'Youssef'}).first()
  // Free of the bar at the foot, where a press would scroll first.
  await expect
    .poll(async () => {
      // A row that is not drawn yet counts as infinitely far down, so the poll goes on scrolling
      // by 200 until the row exists and its top is above 600.
      await page.mouse.wheel(0, 200)
      await settle(page, 200)
      return (await reply.count()) ? (await reply.boundingBox())!.y : Infinity
    })
    .toBeLessThan(600)
  // Position and size are kept to compare after the thread is closed: the list has to come back at
  // the very same scroll position.
  const before = await reply.boundingBox()
  await reply.click({position: {x: 200, y: 60}})
  await page.getByTestId('postThreadScreen').waitFor()
  await page.keyboard.press('Escape')
  await expect.poll(() => reply.boundingBox()).toEqual(before)

  await page.keyboard.press('Escape')
  await expect.poll(() => countIn(page)).toBe('Notifications')
  // The second phone has not opened its list. Coming back to the front is what has to make it
  // fetch the count again.
  await comeBack(second.page)
  await expect.poll(() => countIn(second.page)).toBe('Notifications')
  expect([...first.problems, ...second.problems]).toEqual([])
  await first.close()
  await second.close()
})

test('news that never stood on the screen are still counted', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/me'})
  await expect.poll(() => countIn(page)).toMatch(/\d+ new/)
  // The answers take 3 seconds and the list is left after 1.2, so no row of this service can have
  // been seen by then.
  sandbox.faults.next('app.zudi.notification.listNotifications', {delayMs: 3000, times: 5})
  await doorTo(page).click()
  await page.getByTestId('notificationFeed').waitFor()
  await page.waitForTimeout(1200)
  await page.keyboard.press('Escape')
  await doorTo(page).waitFor()
  // Gives a report of reading the time to reach the log. Looked at right after the key press, an
  // empty log would prove little.
  await page.waitForTimeout(600)
  const told = sandbox.requests.filter(({path}) => /mark-read|updateSeen/.test(path))
  expect(told).toEqual([])
  await close()
})

/** The times at the end of the rows that are drawn, from the top, in minutes. */
const agesIn = (page: Page) =>
  page.getByTestId('notificationFeed').evaluate(list => {
    // Turns ages into minutes, so that they can be compared: a name that ends in ", 3h" gives 3 *
    // 60 = 180, one that ends in ", 30s" gives 0.5.
    const units = {s: 1 / 60, m: 1, h: 60, d: 24 * 60}
    // Rows are sorted by where they stand on the screen, as their order in the document may differ
    // from it. A row whose name ends in no age yields an empty array, which `flatMap` drops.
    const rows = [...list.querySelectorAll('[data-testid^="notification-"],[data-testid^="news-"]')]
    return rows
      .map(row => ({
        top: row.getBoundingClientRect().top,
        age: /, (\d+)([smhd])$/.exec(row.getAttribute('aria-label') ?? ''),
      }))
      .sort((a, b) => a.top - b.top)
      .flatMap(({age}) => (age ? Number(age[1]) * units[age[2] as keyof typeof units] : []))
  })

test('both kinds stay in one order, however far one scrolls', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'youssef', path: '/notifications'})
  const list = page.getByTestId('notificationFeed')
  await list
    .getByTestId(/^notification-/)
    .first()
    .waitFor()
  // The wheel turns what lies under the mouse, so the mouse has to be over the list first.
  await page.mouse.move(200, 500)
  const kinds = new Set<string>()
  let oldest = 0
  for (let screen = 0; screen < 25; screen++) {
    const ages = await agesIn(page)
    // Newest first means that ages grow downwards. The last age may not fall below that of the
    // screen before either, and a screen without any age fails here.
    expect(ages).toEqual(ages.toSorted((a, b) => a - b))
    expect(ages.at(-1)).toBeGreaterThanOrEqual(oldest)
    oldest = ages.at(-1) ?? oldest
    // One screen may hold rows of a single kind, so the kinds are gathered over the whole way
    // down.
    if (await list.getByTestId(/^news-/).count()) kinds.add('own')
    if (await list.getByTestId(/^notification-/).count()) kinds.add('social')
    await page.mouse.wheel(0, 600)
    await page.waitForTimeout(150)
  }
  expect([...kinds].sort()).toEqual(['own', 'social'])
  // More than 1440 minutes: the scrolling did get past the first day and did not just measure the
  // same rows 25 times.
  expect(oldest).toBeGreaterThan(24 * 60)
  await close()
})

test('a slow clock keeps no count, and what comes while one reads is counted and moves nothing', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  // The page's clock runs ten minutes behind, while the test keeps the real time. It is installed
  // before the app is opened again, so that the app starts with it. If reading were reported with
  // the phone's time, news of the last ten minutes would stay unread and the count would not reach
  // 0.
  await page.clock.install({time: Date.now() - 10 * 60_000})
  await reopen(page, '/notifications')
  const top = page
    .getByTestId('notificationFeed')
    .getByTestId(/^notification-/)
    .first()
  await top.waitFor()
  const {xrpc, signIn} = callsTo(sandbox)
  const {accessJwt: token} = await signIn('amina')
  const unread = async () => (await xrpc('app.zudi.notification.getUnreadCount', {token})).count
  await expect.poll(unread).toBe(0)

  const shown = await top.getAttribute('aria-label')
  const lea = await signIn('lea')
  const collection = 'app.zudi.graph.follow'
  const record = {subject: sandbox.accounts.amina.did, createdAt: new Date().toISOString()}
  const body = {repo: lea.did, collection, record}
  await xrpc('com.atproto.repo.createRecord', {token: lea.accessJwt, body, on: 'ZUDI_SERVICE'})
  expect(await unread()).toBe(1)
  // Fires the page's timers for 61 seconds without waiting that long, so that anything repeated
  // once a minute has had its turn.
  await page.clock.runFor(61_000)
  // Only the part before the first comma is compared, since the age at the end of the name may
  // change as the clock runs.
  expect((await top.getAttribute('aria-label'))?.split(',')[0]).toBe(shown?.split(',')[0])
  await reopen(page, '/me')
  await expect.poll(() => countIn(page)).toBe('Notifications, 1 new')
  await close()
})

test('a page of which nothing is shown brings the next; a service that fails leaves the other’s rows', async () => {
  const {xrpc, signIn} = callsTo(sandbox)
  const {accessJwt: token} = await signIn('amina')
  const path = 'app.zudi.notification.listNotifications'
  // A real page is fetched first and then altered, so that its cursor still leads to the true next
  // page. With `!hide` on every author it has nothing to show, and the rows waited for below have
  // to come from a later page.
  const {notifications, cursor} = await xrpc(`${path}?limit=30`, {token})
  const labels = [{src: 'did:web:a.test', uri: 'did:web:a.test', val: '!hide', cts: ''}]
  const hidden = notifications.map((one: {author: object}) => ({
    ...one,
    author: {...one.author, labels},
  }))
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/me'})
  await expect.poll(() => countIn(page)).toMatch(/new/)
  // Set only once the button has its count, so that the requests made for the count can't use
  // these answers up.
  sandbox.faults.next(path, {body: {notifications: hidden, cursor}})
  sandbox.faults.next('/api/v1/notifications', {status: 500, times: 9})
  await doorTo(page).click()
  const list = page.getByTestId('notificationFeed')
  await list
    .getByTestId(/^notification-/)
    .first()
    .waitFor()
  expect(await list.getByTestId(/^news-/).count()).toBe(0)
  // Of the nine failures some may be left over, and they would meet the second attempt too.
  sandbox.faults.clear()
  await page.getByTestId('newsInPart').getByRole('button').click()
  await expect.poll(() => page.getByTestId('newsInPart').count()).toBe(0)
  await close()
})

test('new posts that were folded into one row open as a list', async () => {
  const {xrpc, signIn} = callsTo(sandbox)
  const {accessJwt: token} = await signIn('amina')
  // Two authors are subscribed to before the phone opens, for their posts but not for their
  // replies.
  for (const name of ['youssef', 'soukaina']) {
    const activitySubscription = {post: true, reply: false}
    const body = {subject: sandbox.accounts[name].did, activitySubscription}
    await xrpc('app.zudi.notification.putActivitySubscription', {token, body})
  }
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/notifications'})
  const row = page
    .getByTestId('notification-subscribed-post')
    .filter({hasText: 'New posts'})
    .first()
  await page.mouse.move(200, 500)
  await expect
    .poll(async () => {
      await page.mouse.wheel(0, 400)
      return row.count()
    })
    .toBeGreaterThan(0)
  await row.getByText('New posts').click()
  const posts = page.getByTestId('NotificationsActivityListScreen').getByTestId('postText')
  await expect.poll(() => posts.count()).toBeGreaterThan(1)
  expect(problems).toEqual([])
  await close()
})
