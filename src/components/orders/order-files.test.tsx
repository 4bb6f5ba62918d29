import {render, screen} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({})}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {OrderFiles} = await import('./OrderFiles')

afterEach(closeApp)
afterAll(() => sandbox.close())

function Page({orderId}: {orderId: string}) {
  useBackend()
  return <OrderFiles orderIds={[orderId]} isNew />
}

test('the file that was just paid for opens from its order as soon as the shop knows of it', async () => {
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <App>
      <Page orderId="new" />
    </App>,
  )
  await signIn(sandbox.accounts.amina)
  await screen.findByText('The file lies there as soon as your payment has arrived.')
  const earlier = sandbox.orders.find(({productId}) => productId === 'light-presets')!
  sandbox.orders.unshift({...earlier, id: 'new', paidAt: new Date().toISOString()})
  await screen.findByText('how-to-wait-for-light.md', {}, {timeout: 5000})
  expect(screen.queryByTestId('orderShelf')).toBeNull()
})
