import {fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {accountFor} from '../../../../sandbox/outside/app-store'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

vi.mock('expo-image', () => ({Image: () => null}))
const push = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({push})}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {waitingAlerts} = await import('@/platform/alert')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {YourSubscriptions} = await import('./YourSubscriptions')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

/** Somebody pays a creator each month, and no shop. */
async function support(name: string, creator: string) {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken(name)
  const creatorDid = sandbox.accounts[creator].did
  const {data} = await ask(`/api/v1/subscriptions/tiers/${creatorDid}`, {token})
  const [{id: tierId, tier}] = data.tiers
  sandbox.appStore.purchases.set('paid', {
    productId: `creator_${tier}`,
    type: 'subs',
    transactionId: 'GPA.1',
    purchaseToken: 'paid',
    purchaseState: 'purchased',
    account: accountFor(sandbox.accounts[name].did),
    isOver: false,
  })
  const receipt = {platform: 'android', storeTransactionId: 'GPA.1', receiptData: 'paid'}
  const body = {creatorDid, tierId, ...receipt}
  return (await ask('/api/v1/subscriptions/subscribe', {token, body})).data.subscription
}

function Page({searchQuery}: {searchQuery?: string}) {
  useBackend()
  return <YourSubscriptions searchQuery={searchQuery} />
}

test('whoever supports a person finds them, also where the backend doesn’t say who it is', async () => {
  const {id, creatorDid} = await support('youssef', 'nadia')
  await persisted.init()
  await persisted.write('session', {accounts: []})
  const page = (searchQuery?: string) => (
    <App>
      <Page searchQuery={searchQuery} />
    </App>
  )
  const show = async () => {
    const shown = render(page())
    await signIn(sandbox.accounts.youssef)
    return shown
  }
  const {rerender} = await show()
  fireEvent.click(await screen.findByRole('button', {name: /^Nadia/}))
  expect(push).toHaveBeenCalledWith('Profile', {name: creatorDid})
  await screen.findByText('No shop sends you anything regularly yet.')
  rerender(page('nadia'))
  expect(screen.getByRole('button', {name: /^Nadia/})).toBeTruthy()
  expect(screen.queryByText('No subscription matches.')).toBeNull()
  rerender(page('bread'))
  expect(screen.queryByRole('button', {name: /^Nadia/})).toBeNull()
  expect(screen.getByText('No subscription matches.')).toBeTruthy()
  closeApp()

  const body = {success: true, data: {subscriptions: [{id}]}}
  sandbox.faults.next('*/subscriptions/my-subscriptions', {body, times: 3})
  await show()
  await screen.findByText('You support somebody')
})

test('what is paid to somebody who is gone can be cancelled in its row', async () => {
  const {creatorDid} = await support('lea', 'nadia')
  sandbox.faults.next('*getProfiles', {status: 200, body: {profiles: []}, times: 5})
  render(
    <App>
      <Page />
    </App>,
  )
  await signIn(sandbox.accounts.lea)
  const cancel = await screen.findByRole('button', {name: 'Cancel the subscription'})
  await waitFor(() => expect(screen.queryByText(/^The star on their profile/)).toBeNull())
  fireEvent.click(cancel)
  await waitFor(() => expect(waitingAlerts.get()).toHaveLength(1))
  waitingAlerts.get()[0]!.buttons.at(-1)!.onPress!()
  await waitFor(() => expect(screen.queryByText('You support somebody')).toBeNull())
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('lea')
  const {data} = await ask(`/api/v1/subscriptions/check/${creatorDid}`, {token})
  expect(data.subscribed).toBe(false)
})
