/*
 * Follows sellers, helpers and buyers through the Today screen, the tabs of a shop and the seats
 * of the bottom bar. Much of it is about timing: answers are held back, failed or followed by a
 * push, and positions measured before are compared with those after. Faults are cleared before
 * each test, but the data and the request log are carried along, so a test that counts requests
 * either empties the log itself or compares with an earlier count.
 */
import type {Locator, Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import {backendToken} from '../sandbox/http/backend'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const seat = (page: Page, name: string) => page.getByTestId(`v1Seat-${name}`)
const slot = (page: Page, name: string) => page.getByTestId(`tabSlot-${name}`)
const tab = (page: Page, name: string) => page.getByTestId('roomTabs').getByRole('tab', {name})
/**
 * Returns the poll's promise, so callers have to await it; the tab is marked as selected some time
 * after the touch.
 */
const isOpen = (page: Page, name: string) =>
  expect.poll(() => tab(page, name).getAttribute('aria-selected')).toBe('true')

test('a search in one tab of the shop waits there while others are swiped through', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/shop-home'})
  await page.getByTestId('shopHead').getByText('Bowls by Amina').waitFor()
  const products = slot(page, 'products')
  await products.getByRole('button', {name: 'Search products'}).click()
  await products.getByRole('textbox', {name: 'Search products'}).fill('moon')
  await products.getByText('Teapot that doesn’t drip').waitFor({state: 'detached'})
  const touch = await finger(page)
  // A leftward drag of 280 pixels, let go with a flick, moves on by one tab.
  const swipe = async () => {
    await touch.drag([340, 600], [60, 600])
    await touch.lift({flick: true})
  }
  // A tab's content isn't in the page until the tab is first reached.
  expect(await slot(page, 'services').count()).toBe(0)
  await swipe()
  await isOpen(page, 'Services')
  await slot(page, 'services').getByText('An afternoon at the wheel').waitFor()
  await swipe()
  await isOpen(page, 'Hours')
  // Back is for what is seen: the search stays open.
  await page.getByRole('button', {name: 'Bookings', exact: true}).click()
  await page.getByTestId('tabs-BookingsHub').waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('tabs-BookingsHub').waitFor({state: 'detached'})

  // Emptied just before the return, so that the check below sees what coming back asks for. The
  // tab must show its kept search without loading the products again.
  sandbox.requests.length = 0
  await tab(page, 'Products').tap()
  await isOpen(page, 'Products')
  const words = products.getByRole('textbox', {name: 'Search products'})
  expect(await words.inputValue()).toBe('moon')
  await products.getByText('Moon vase').waitFor()
  expect(sandbox.requests.filter(({path}) => path.includes('/products'))).toEqual([])
  expect(problems).toEqual([])
  await close()
})

test('in Arabic the first tab stands at the right, with the line under it', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/shop-home', language: 'ar'})
  const tabs = page.getByTestId('roomTabs')
  // Works with centres because a tab and the line under it can differ in width. A tab at 260 that
  // is 80 wide and a line at 280 that is 40 wide both have their centre at 300.
  const centreOf = async (place: Locator) => {
    const {x, width} = (await place.boundingBox())!
    return x + width / 2
  }
  const at = (index: number) => centreOf(tabs.getByRole('tab').nth(index))
  // The distance is polled until it is under one pixel, since the line takes time to arrive under
  // a tab that was tapped.
  const off = async (index: number) =>
    Math.abs((await centreOf(tabs.getByTestId('tabLine'))) - (await at(index)))
  await tabs.waitFor()
  expect(await at(0)).toBeGreaterThan(await at(1))
  await expect.poll(() => off(0)).toBeLessThan(1)
  await tabs.getByRole('tab').nth(2).tap()
  await expect.poll(() => off(2)).toBeLessThan(1)
  await close()
})

test('who works in another store goes there from the title, and the Shop seat stays their own', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'houda', path: '/shop-home'})
  const own = page.getByTestId('shopHead').getByText('Galerie rue du Vent')
  await own.waitFor()
  await page.getByRole('button', {name: 'Shop', exact: true}).tap()
  await page.getByTestId('hubSheet').getByText('Karim Ouali').tap()
  const bookings = page.getByTestId('tabs-BookingsHub')
  await bookings.getByText('Karim Ouali').waitFor()
  // Its own rooms would be closed there: they are not offered.
  await bookings.getByRole('button', {name: 'Bookings', exact: true}).tap()
  const sheet = page.getByTestId('hubSheet').last()
  // The sheet has to be filled before anything is counted: on one still empty, `Catalogue` would
  // be missing for the wrong reason.
  await sheet.getByText('Your hours').waitFor()
  expect(await sheet.getByText('Catalogue').count()).toBe(0)
  // One press closes the sheet and the next leaves the other store's bookings.
  await page.keyboard.press('Escape')
  await page.keyboard.press('Escape')
  await bookings.waitFor({state: 'detached'})
  await own.waitFor()
  await page.getByRole('button', {name: 'Bookings', exact: true}).tap()
  await bookings.waitFor()
  // Opened from her own shop, the bookings must not remember the store she visited before. The
  // wait above makes sure that they are open when this is counted.
  expect(await bookings.getByText('Karim Ouali').count()).toBe(0)
  await close()
})

test('the calendar of the orders is that of the own shop, wherever one has worked last', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'houda', path: '/shop-home'})
  await page.getByTestId('shopHead').waitFor()
  await page.getByRole('button', {name: 'Shop', exact: true}).tap()
  await page.getByTestId('hubSheet').getByText('Karim Ouali').tap()
  await page.getByTestId('tabs-BookingsHub').getByText('Karim Ouali').waitFor()
  await seat(page, 'orders').tap()
  await page.getByTestId('v1OrdersCalendarDoor').tap()
  // The bookings opened earlier may still be in the page behind another seat, so the search is
  // limited to what is visible.
  const bookings = page.getByTestId('tabs-BookingsHub').filter({visible: true})
  await bookings.getByRole('tab', {name: 'Calendar'}).waitFor()
  await expect.poll(() => bookings.getByText('Karim Ouali').count()).toBe(0)
  await close()
})

test('the rooms of one business show what it sells, and new things go to it', async () => {
  const path = '/shop-home?projectId=amina-notes'
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path})
  await tab(page, 'Services').tap()
  await slot(page, 'services').getByText('What can people book with you?').waitFor()
  await slot(page, 'services').getByRole('button', {name: 'Add a service'}).tap()
  await page.getByTestId('newServiceTitle').fill('A letter by hand')
  await page.getByTestId('newServiceAdd').tap()
  // Looks in the sandbox's own diary, since the screen can't show which business a service was
  // filed under. Until the service is stored the result is undefined and the poll tries again.
  const made = () => sandbox.diary.offered().find(({title}) => title === 'A letter by hand')
  await expect.poll(() => made()?.project_id).toBe('amina-notes')
  await page.getByTestId('serviceEditor').waitFor()
  await page.keyboard.press('Escape')
  await slot(page, 'services').getByText('A letter by hand').waitFor()
  // This service showed in the shop's unfiltered tab and must be absent here. It is counted after
  // the new one has appeared, when the list is known to be drawn.
  expect(await slot(page, 'services').getByText('An afternoon at the wheel').count()).toBe(0)
  await tab(page, 'Products').tap()
  await slot(page, 'products').getByText('What do you make').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a business with a long name leaves the page its title', async () => {
  const [project] = sandbox.studio.of(sandbox.accounts.karim.did)
  // Set before the phone opens, so that the first load already brings the long name. It stays
  // changed for the tests that follow.
  project.title = 'The blue hut, surf lessons and boards for hire in Taghazout'
  const {page, close} = await openPhone(sandbox, {as: 'karim', width: 360, height: 640})
  const pill = (await page.getByTestId('businessPill').boundingBox())!
  const title = (await page.getByRole('heading', {name: 'Today'}).boundingBox())!
  expect(pill.x).toBeGreaterThan(title.x + title.width)
  // On a screen 360 wide this leaves at least 16 at the right edge. A pill at 200 that is 140 wide
  // ends at 340 and passes.
  expect(pill.x + pill.width).toBeLessThanOrEqual(344)
  await close()
})

test('a business and chats that come late push no door down', async () => {
  // Held before the phone opens, and for up to nine requests each, so that repeated ones wait too.
  const late = ['*/studio/projects', '*/chat/convo/list*', 'chat.zudi.convo.listConvos'].map(path =>
    sandbox.faults.hold(path, {times: 9}),
  )
  const small = {language: 'fr', width: 360, height: 640} as const
  const {page, close} = await openPhone(sandbox, {as: 'amina', ...small})
  // All three requests have to be waiting before the doors are measured; otherwise an early answer
  // could already have moved them.
  await Promise.all(late.map(({arrived}) => arrived))
  const doors = () =>
    Promise.all(
      ['todayHomeDoor', 'todayMarketDoor', 'todayEatDoor'].map(
        async id => (await page.getByTestId(id).boundingBox())!.y,
      ),
    )
  const before = await doors()
  for (const {letGo} of late) letGo()
  // Both late parts must be drawn before the second measurement: the business in its pill, and the
  // number in the door.
  await page.getByTestId('businessPill').waitFor()
  await page.getByTestId('todayHomeDoor').getByText(/^\d+$/).waitFor()
  expect(await doors()).toEqual(before)
  await close()
})

test('a complaint that comes late stands last, and first when Today is next opened', async () => {
  // Holding the complaints lets the orders be drawn and measured without them.
  const late = sandbox.faults.hold('*/disputes*', {times: 9})
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  const top = async (id: string) => (await page.getByTestId(id).boundingBox())!.y
  await page.getByTestId('todayOrders').waitFor()
  const before = await top('todayOrders')
  late.letGo()
  await page.getByTestId('todayDispute').waitFor()
  // What is already on the screen must not move under the reader's finger, so the late card goes
  // below. Leaving for another seat and coming back lets it take its proper place above the
  // orders.
  expect(await top('todayOrders')).toBe(before)
  expect(await top('todayDispute')).toBeGreaterThan(before)
  await seat(page, 'you').tap()
  await page.getByTestId('youScreen').waitFor()
  await seat(page, 'today').tap()
  await expect.poll(async () => (await top('todayDispute')) < (await top('todayOrders'))).toBe(true)
  await close()
})

test('a sale that comes while Today is open stands last, and with the others when it is next opened', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  const id = (name: string) => page.getByTestId(name)
  const top = async () => (await id('todayBookings').boundingBox())!.y
  await id('todayBookings').waitFor()
  const before = await top()
  const shippingAddress = {
    name: 'Zineb',
    phone: '+212612345678',
    line1: 'Rue Souika 3',
    city: 'Rabat',
    postalCode: '10000',
    country: 'MA',
  }
  // The order is placed over HTTP as another account, so the seller's open screen has no part in
  // making it.
  const answer = await callsTo(sandbox).ask('/api/v1/commerce/checkout', {
    method: 'POST',
    token: backendToken(sandbox.accounts.zineb.did),
    body: {
      productId: 'tea-bowl',
      quantity: 1,
      paymentMethod: 'cod',
      source: 'app',
      shippingAddress,
    },
  })
  // Checked here so that a refused order fails at once and not as a long wait for a card.
  expect(answer.success).toBe(true)
  // The sandbox sends the open page no word of the order in this test; the pretended push is what
  // tells it to look.
  await page.evaluate(() =>
    Reflect.get(globalThis, '__preview').push({reason: 'order.created'}, {title: 'Mirvak'}),
  )
  const fresh = page.getByText('Ordered just now')
  // The `has` filter asks for the late group that contains the new order, so an older order in
  // that group wouldn't do.
  await id('todayOrdersLate').filter({has: fresh}).waitFor()
  expect(await top()).toBe(before)
  await seat(page, 'you').tap()
  await id('youScreen').waitFor()
  await seat(page, 'today').tap()
  await id('todayOrders').filter({has: fresh}).waitFor()
  await close()
})

test('without a shop, Today leads to the market, and the seat to a shop of one’s own or to the market', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'zineb'})
  await page.getByTestId('todayFind-action').waitFor()
  // Counted after the market card has appeared, when the absence of the numbers means something.
  expect(await page.getByTestId('todayNumbers').count()).toBe(0)
  await seat(page, 'shop').tap()
  await page.getByTestId('openShop').waitFor()
  await page.getByTestId('toMarket').tap()
  await page.getByTestId('marketScreen').waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a shop that can’t be reached is asked once, and again by hand', async () => {
  // A thousand failures are far more than the test can use up, so nothing succeeds until the
  // faults are cleared by hand.
  sandbox.faults.next('*/orders/seller', {status: 503, times: 1000})
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  await page.getByTestId('businessPill').waitFor()
  await page.getByText('Your day could not be loaded').waitFor()
  await page.waitForLoadState('networkidle')
  const asked = () => sandbox.requests.filter(({path}) => path.endsWith('/orders/seller')).length
  // The first attempts are over once the network is quiet. If the count were 2 here, it must still
  // be 2 after a second and a half: the screen doesn't keep asking by itself.
  const before = asked()
  await page.waitForTimeout(1500)
  expect(asked()).toBe(before)
  sandbox.faults.clear()
  await page.getByTestId('todayFailed-action').tap()
  await page.getByTestId('todayOrders').waitFor()
  await close()
})

test('a part of the day that fails leaves the rest, and comes with the next try', async () => {
  sandbox.faults.next('*/sales-summary', {status: 500, times: 20})
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  const day = page.getByTestId('todayScreen')
  await day.getByText('Some of your day could not be loaded.').waitFor()
  await page.getByTestId('todayNumber-week').waitFor()
  // The failed part leaves its number out instead of showing a zero, while the week's number,
  // which comes from elsewhere, stays.
  expect(await page.getByTestId('todayNumber-takings').count()).toBe(0)
  sandbox.faults.clear()
  await day.getByRole('button', {name: 'Try again'}).tap()
  await page.getByTestId('todayNumber-takings').tap()
  await page.getByTestId('tabs-MoneyHub').waitFor()
  await close()
})

test('the next morning is another day', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina'})
  await page.getByTestId('todayNumbers').waitFor()
  const late = new Date()
  late.setHours(23, 58, 0, 0)
  const dayOf = (date: Date) =>
    new Intl.DateTimeFormat('en-GB', {weekday: 'long', day: 'numeric', month: 'long'}).format(date)
  // Installed before the reload, so that the page starts up with this clock. Five minutes after
  // 23:58 it is 00:03, and the heading has to change without another reload.
  await page.clock.install({time: late})
  await page.reload()
  const day = page.getByTestId('todayScreen')
  await day.getByText(dayOf(late)).waitFor()
  await page.clock.fastForward(5 * 60_000)
  await day.getByText(dayOf(new Date(late.getTime() + 5 * 60_000))).waitFor()
  await close()
})
