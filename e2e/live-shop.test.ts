/*
 * Sells one bowl during a live, with a host page that pins and discounts it and a viewer page that
 * buys it. Each step on the host's page is awaited on the viewer's, and the order is checked three
 * ways: in the request log, in the backend's answer and in the banners on both pages.
 * `noteBanners` has to run before the order, as it records from that moment on. At the end the
 * live is closed while the viewer is in the middle of a second purchase.
 */
import type {Page} from 'playwright-core'
import {afterAll, expect, test} from 'vitest'
import {callsTo} from '../sandbox/test-calls'
import {backTo, follow, isInFront} from './hands'
import {goOnAir} from './live'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
const calls = callsTo(sandbox)
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const SLOW = {timeout: 30_000}

/** Writes down each banner from now on: one stands for a few seconds alone. */
const noteBanners = (page: Page) =>
  page.evaluate(() => {
    // The global holds this same array, so `bannersOn` later reads what was pushed after this call
    // returned.
    const banners: string[] = []
    Object.assign(globalThis, {banners})
    let last: Element | null = null
    const look = () => {
      const banner = document.querySelector('[data-testid=purchaseBanner]')
      // Compares elements, not texts: a banner that stays through many changes is noted once,
      // while a new one with the same words is noted again. When none stands, `last` becomes null.
      if (banner && banner !== last) banners.push(banner.textContent)
      last = banner
    }
    new MutationObserver(look).observe(document.body, {childList: true, subtree: true})
  })
const bannersOn = (page: Page) =>
  page.evaluate(() => (globalThis as unknown as {banners: string[]}).banners)

test('a bowl is pinned, goes on a flash sale, and is ordered once while the picture goes on', async () => {
  // Both apps have started before a film is on its way, which takes much of the machine.
  const {page: viewer} = await openPhone(sandbox, {as: 'youssef'})
  await viewer.getByTestId('todayHomeDoor').waitFor()
  const {page: host} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const show = await goOnAir(host, sandbox, 'Bowls, cheaper for a while')
  await follow(viewer, `/live/${show.id}`)
  await viewer.getByTestId('liveHeart').waitFor(SLOW)

  await host.getByTestId('liveBag').tap()
  await host.getByTestId('liveChoose').tap()
  const bowl = host.getByTestId('choose-tea-bowl')
  await bowl.getByRole('button', {name: /^Pin:/}).tap(SLOW)
  await bowl.getByRole('button', {name: /^Pinned:/}).waitFor(SLOW)
  await viewer.getByTestId('liveFeatured').getByText('MAD 240').waitFor(SLOW)

  await host.getByTestId('mirvakSheetWayOut').tap()
  await host.getByTestId('pin-tea-bowl').tap()
  // Typed with a comma, the price must be read as 12.50, not as 1250 or 12.
  await host.getByTestId('flashPrice').fill('12,50')
  await host.getByTestId('flashStart').tap()
  await host.getByText('The flash sale has started.').waitFor(SLOW)
  await host.getByRole('button', {name: 'OK', exact: true}).tap()
  await viewer.getByTestId('flashLeft').waitFor(SLOW)
  // Whoever cannot see the clock beside the price hears both.
  const heard = () => viewer.evaluate(() => Reflect.get(globalThis, '__preview').announced.at(-1))
  // The bare dot after MAD matches any one character, so a no-break space passes too; the escaped
  // one stands for itself.
  await expect.poll(heard).toMatch(/^Now on sale here: .+, MAD.12\.50, instead of MAD.240, until /)

  for (const page of [host, viewer]) await noteBanners(page)
  await viewer.getByTestId('liveBuy').tap()
  // Two quick presses must send one checkout, which the list of bodies below proves by its length.
  await viewer.getByRole('button', {name: 'Place the order', exact: true}).dblclick(SLOW)
  await viewer.getByText('Order Placed').waitFor(SLOW)
  const orders = sandbox.requests.filter(({path}) => path.endsWith('/commerce/checkout'))
  expect(orders.map(({body}) => body)).toEqual([
    expect.objectContaining({productId: 'tea-bowl', source: 'live-stream', paymentMethod: 'cod'}),
  ])
  const token = await calls.backendToken('youssef')
  const {data} = await calls.ask('/api/v1/commerce/orders/buyer', {token})
  // The buyer pays the flash price of 12.5, not the usual 240.
  expect(data.orders[0]).toMatchObject({productId: 'tea-bowl', total: 12.5})
  await viewer.getByRole('button', {name: 'OK', exact: true}).tap()
  await viewer.getByTestId('liveHeart').waitFor()

  // Both phones tell of it, and the next answers say nothing new.
  const told = [expect.stringContaining('@youssef')]
  for (const page of [host, viewer]) await expect.poll(() => bannersOn(page), SLOW).toEqual(told)
  const asked = () => sandbox.requests.filter(({path}) => path.endsWith('/purchases')).length
  const before = asked()
  // From 5 requests, 9 are needed, shared by both phones. The later answers still carry the same
  // purchase, and the banners must not grow.
  await expect.poll(asked, SLOW).toBeGreaterThan(before + 3)
  for (const page of [host, viewer]) expect(await bannersOn(page)).toEqual(told)

  // Who is buying when the live ends goes on, and leaves by themselves.
  await viewer.getByTestId('liveBuy').tap()
  const place = viewer.getByRole('button', {name: 'Place the order', exact: true})
  await place.waitFor(SLOW)
  const end = host.getByTestId('liveLeave')
  await backTo(host, () => isInFront(end))
  await end.tap()
  await host.getByRole('button', {name: 'End', exact: true}).tap()
  // Being attached is enough, because the purchase still lies over the end of the live. The order
  // placed after it must go through all the same.
  await viewer.getByTestId('liveEnd').waitFor({state: 'attached', timeout: 30_000})
  await place.tap(SLOW)
  await viewer.getByText('Order Placed').waitFor(SLOW)
}, 180_000)
