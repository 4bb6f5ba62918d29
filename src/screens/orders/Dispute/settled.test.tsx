import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {render, screen} from '@testing-library/react'
import {type ComponentProps, type ReactNode, useState} from 'react'
import {expect, test, vi} from 'vitest'
import {DisputeScreen} from './DisputeScreen'

const dispute = vi.hoisted(() => ({id: 'dispute', orderId: 'order', status: 'open'}))
const answer = (data: unknown) => ({data, isSuccess: true, refetch: async () => {}})

vi.mock('@/components/money/money-shell/MoneyShell', () => ({
  MoneyShell: ({children}: {children: ReactNode}) => children,
  useMoneyHeadHeight: () => 0,
}))
vi.mock('@/state/session', () => ({useSession: () => ({currentAccount: {did: 'did:plc:lea'}})}))
vi.mock('@/state/orders/queries/orders', () => ({
  useOrderQuery: () => answer({id: 'order', buyerDid: 'did:plc:lea'}),
}))
vi.mock('@/state/orders/queries/disputes', () => ({
  useDisputesQuery: () => answer([dispute]),
  useDisputeQuery: (id: string) => answer(id ? dispute : undefined),
}))
vi.mock('./DisputeBody', () => ({DisputeBody: () => dispute.status}))
vi.mock('./OpenDispute', () => ({OpenDispute: () => 'What is wrong?'}))

i18n.loadAndActivate({locale: 'en', messages: {}})

type Props = ComponentProps<typeof DisputeScreen>

/** Opened from the order, as for a new complaint. */
function Page() {
  const [params, setParams] = useState<object>({orderId: 'order'})
  const props = {
    route: {params},
    navigation: {setParams: (more: object) => setParams({...params, ...more})},
  }
  return (
    <I18nProvider i18n={i18n}>
      <DisputeScreen {...(props as unknown as Props)} />
    </I18nProvider>
  )
}

test('a buyer who waits for the end of a dispute reads it, and is not asked what is wrong anew', () => {
  const {rerender} = render(<Page />)
  expect(screen.getByText('open')).toBeTruthy()
  dispute.status = 'resolved'
  rerender(<Page />)
  expect(screen.getByText('resolved')).toBeTruthy()
})
