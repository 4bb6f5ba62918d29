import {render, screen} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {startSandbox} from '../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({})}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {MyQuoteCard} = await import('./MyQuotes/MyQuoteCard')
const {useWhenAsked} = await import('./SellerQuotes/useWhen')

afterEach(closeApp)
afterAll(() => sandbox.close())

const serviceOf = (unit: string) =>
  [...sandbox.diary.services.values()].find(({booking_unit}) => booking_unit === unit)!

function Page({request}: {request: QuoteRequest}) {
  useBackend()
  const whenAsked = useWhenAsked()
  const act = () => undefined
  return (
    <>
      <MyQuoteCard
        request={request}
        isBusy={false}
        onAccept={act}
        onDecline={act}
        onWithdraw={act}
      />
      {whenAsked(request)}
    </>
  )
}

test.each([
  ['day', '2027-02-20', /^\W*20 Feb\W* · 1 day$/, /Sat 20 Feb$/],
  ['day', '2027-02-22', /20 Feb – 22 Feb\W* · 3 days$/, /Sat 20 Feb – Mon 22 Feb$/],
  ['night', '2027-02-22', /20 Feb – 22 Feb\W* · 2 nights$/, /Sat 20 Feb – Mon 22 Feb$/],
])('a price by the %s until %s tells how long it is for', async (unit, to, buyers, sellers) => {
  const {id, title} = serviceOf(unit)
  const details = {date_from: '2027-02-20', date_to: to}
  const request = {id: 'quote', serviceId: id, serviceTitle: title, status: 'requested', details}
  await persisted.init()
  await persisted.write('session', {accounts: []})
  const {container} = render(
    <App>
      <Page request={{description: 'A feast', photos: [], ...request} as never} />
    </App>,
  )
  await signIn(sandbox.accounts.amina)
  await screen.findByText(buyers)
  expect(container.textContent).toMatch(sellers)
})
