import {afterAll, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useQuoteRequestsQuery} = await import('@/state/quotes/queries/quotes')
const {useBusyAt} = await import('./useBusyAt')

const {diary, accounts} = sandbox
afterAll(() => {
  closeApp()
  return sandbox.close()
})

test('whoever names a price for somebody else’s shop hears when that is busy, and not their own', async () => {
  const {seller_did: storeDid} = diary.quotes.get('quote-gate')!
  const staffDid = accounts.hicham.did
  const starts_at = '2031-06-02T10:00:00.000Z'
  const ends_at = '2031-06-02T11:00:00.000Z'
  const [any] = diary.bookings.values()
  const booked = {...any!, status: 'confirmed', booking_unit: 'slot', starts_at, ends_at} as const
  diary.bookings.set('own', {...booked, id: 'own', seller_did: staffDid})
  diary.bookings.set('shop', {...booked, id: 'shop', seller_did: storeDid})
  const [member] = diary.staff
  diary.staff.push({...member!, staffDid, storeDid, role: 'admin', acceptedAt: starts_at})

  const app = await openApp(accounts.hicham, () => {
    useBackend()
    const {data = []} = useQuoteRequestsQuery({role: 'seller'})
    const request = data.find(({id}) => id === 'quote-gate')
    return useBusyAt(request && starts_at, request ?? ({} as never))
  })
  expect(await app.find(busy => busy)).toMatchObject({id: 'shop'})
})
