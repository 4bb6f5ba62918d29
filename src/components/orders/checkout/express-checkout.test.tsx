import {act, fireEvent, render, screen, waitFor} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('@react-navigation/native', async original => ({
  ...(await original<object>()),
  useNavigation: () => ({}),
}))
vi.mock('@/state/shell/in-sight', () => ({useIsInSight: () => true}))
vi.mock('@/components/Dialog', () => {
  const Children = ({children}: PropsWithChildren) => children
  const useDialogContext = () => ({close: (then?: () => void) => then?.()})
  return {Outer: Children, ScrollableInner: Children, Handle: () => null, useDialogContext}
})

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {beginExpress, useExpressBuyer} = await import('@/state/orders/checkout/express')
const {useDelivery} = await import('@/state/orders/checkout/delivery')
const {ExpressCheckoutSheet} = await import('./ExpressCheckoutSheet')

afterEach(closeApp)
afterAll(() => sandbox.close())

let buyer: ReturnType<typeof useExpressBuyer>
let next: string | undefined

function Page({onOther}: {onOther: () => void}) {
  useBackend()
  buyer = useExpressBuyer()
  next = useDelivery('address').saved?.id
  return <ExpressCheckoutSheet control={{} as never} onOther={onOther} />
}

test.each([
  ['sent', 'shipping' as const],
  ['fetched', 'pickup' as const],
])('who pays by card after all has it brought where the sheet said: %s', async (is, way) => {
  await persisted.init()
  await persisted.write('session', {accounts: []})
  const onOther = vi.fn()
  render(
    <App>
      <Page onOther={onOther} />
    </App>,
  )
  await signIn(sandbox.accounts.amina)
  await waitFor(() => expect(buyer.isReady && buyer.savedAddresses.length > 1).toBe(true))
  const before = next
  const other = buyer.savedAddresses.find(({id}) => id !== before)
  const item = {productId: 'lamp', productTitle: 'A lamp', price: 9, currency: 'MAD', quantity: 1}
  const {did: sellerDid} = sandbox.accounts.karim
  act(() => beginExpress({...item, sellerDid, deliveryMethod: way}, other))
  fireEvent.click(await screen.findByRole('button', {name: /code/}))
  expect(onOther).toHaveBeenCalledOnce()
  expect(next).toBe(is === 'sent' ? other?.id : before)
})
