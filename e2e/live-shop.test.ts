import {afterAll, expect, test} from 'vitest'
import {callsTo} from '../sandbox/test-calls'
import {goOnAir} from './live'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
const calls = callsTo(sandbox)
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const SLOW = {timeout: 30_000}

test('a bowl is pinned, goes on a flash sale, and is ordered once while the picture goes on', async () => {
  const {page: host} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const show = await goOnAir(host, sandbox, 'Bowls, cheaper for a while')
  const {page: viewer} = await openPhone(sandbox, {as: 'youssef', path: `/live/${show.id}`})
  await viewer.getByTestId('liveHeart').waitFor(SLOW)

  await host.getByTestId('liveBag').tap()
  await host.getByTestId('liveChoose').tap()
  const bowl = host.getByTestId('choose-tea-bowl')
  await bowl.getByRole('button', {name: /^Pin:/}).tap(SLOW)
  await bowl.getByRole('button', {name: /^Pinned:/}).waitFor(SLOW)
  await viewer.getByTestId('liveFeatured').getByText('MAD 240').waitFor({timeout: 4000})

  await host.getByTestId('mirvakSheetWayOut').tap()
  await host.getByTestId('pin-tea-bowl').tap()
  await host.getByTestId('flashPrice').fill('12,50')
  await host.getByTestId('flashStart').tap()
  await host.getByText('The flash sale has started.').waitFor(SLOW)
  await host.getByRole('button', {name: 'OK', exact: true}).tap()
  await viewer.getByTestId('flashLeft').waitFor(SLOW)

  await viewer.getByTestId('liveBuy').tap()
  await viewer.getByRole('button', {name: 'Place the order', exact: true}).dblclick(SLOW)
  await viewer.getByText('Order Placed').waitFor(SLOW)
  const orders = sandbox.requests.filter(({path}) => path.endsWith('/commerce/checkout'))
  expect(orders.map(({body}) => body)).toEqual([
    expect.objectContaining({productId: 'tea-bowl', source: 'live-stream', paymentMethod: 'cod'}),
  ])
  const token = await calls.backendToken('youssef')
  const {data} = await calls.ask('/api/v1/commerce/orders/buyer', {token})
  expect(data.orders[0]).toMatchObject({productId: 'tea-bowl', total: 12.5})
  await viewer.getByRole('button', {name: 'OK', exact: true}).tap()
  await viewer.getByTestId('liveHeart').waitFor()

  // Both phones tell of it, and the next answers say nothing new.
  for (const page of [viewer, host]) {
    const banner = page.getByTestId('purchaseBanner')
    await banner.getByText('@youssef').waitFor(SLOW)
    await expect.poll(() => banner.count(), SLOW).toBe(0)
  }
  const asked = () => sandbox.requests.filter(({path}) => path.endsWith('/purchases')).length
  const answers = asked()
  await expect.poll(asked, SLOW).toBeGreaterThan(answers + 2)
  expect(await host.getByTestId('purchaseBanner').count()).toBe(0)
}, 180_000)
