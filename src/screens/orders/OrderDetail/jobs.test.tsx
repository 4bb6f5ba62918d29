import {render, screen} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {saleFromOrder} from '@/lib/orders/sale'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({})}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {useOrderQuery} = await import('@/state/orders/queries/orders')
const {SaleBody} = await import('../SaleDetail/SaleBody')
const {Jobs} = await import('./Jobs')

const {amina, youssef} = sandbox.accounts
afterEach(closeApp)
afterAll(() => sandbox.close())

const order = sandbox.orders.find(
  ({sellerDid, status, paymentMethod, confirmedAt}) =>
    sellerDid === amina.did && status === 'confirmed' && paymentMethod === 'cod' && confirmedAt,
)!

/** Gives somebody a job on the order; gives their calls. */
async function assign(duty: string, who: string) {
  const {ask, backendToken} = callsTo(sandbox)
  const body = {orderId: order.id, duty, resourceId: `team-${who}`}
  await ask('/api/v1/jobs/assign', {token: await backendToken('amina'), body})
  const token = await backendToken(who)
  const {data} = await ask('/api/v1/jobs/mine', {token})
  const {id} = data.jobs.find((job: {orderId: string}) => job.orderId === order.id)
  return (step: string) => ask(`/api/v1/jobs/${id}/${step}`, {token, body: {}})
}

function Page({isSale}: {isSale: boolean}) {
  useBackend()
  const {data} = useOrderQuery(order.id)
  if (!data) return null
  return isSale ? (
    <SaleBody sale={saleFromOrder(data)} order={data} refetch={async () => {}} />
  ) : (
    <Jobs order={data} canManage />
  )
}

async function show(person: typeof amina, isSale = false) {
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <App>
      <Page isSale={isSale} />
    </App>,
  )
  await signIn(person)
}

test('whoever looks after the orders can say that their own job is done, and the owner can’t', async () => {
  const his = await assign('packing', 'youssef')
  await his('accept')
  await show(youssef)
  await screen.findByRole('button', {name: 'It is done'})
  closeApp()
  await show(amina)
  await screen.findByText(/Youssef/)
  expect(screen.queryByRole('button', {name: 'It is done'})).toBeNull()
})

test('cash that a driver has brought waits for its seller’s word, and nothing is to be sent', async () => {
  await show(amina, true)
  await screen.findByRole('button', {name: 'Send it'})
  closeApp()
  const his = await assign('delivery', 'sami')
  await his('complete')
  await show(amina, true)
  await screen.findByRole('button', {name: 'Cash received'})
  expect(screen.queryByRole('button', {name: 'Send it'})).toBeNull()
  closeApp()
  // It was given away before anybody had said yes to it.
  Object.assign(order, {status: 'pending', confirmedAt: undefined})
  await show(amina, true)
  await screen.findByRole('button', {name: 'Confirm the order'})
  expect(screen.queryByRole('button', {name: 'Cash received'})).toBeNull()
})
