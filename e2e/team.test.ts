import {afterAll, expect, test} from 'vitest'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

async function openTeam(as: string) {
  const phone = await openPhone(sandbox, {as})
  await phone.page.getByTestId('v1Seat-you').tap()
  await phone.page.getByRole('button', {name: /^Studio/}).tap()
  await phone.page.getByTestId('studioRoom-team').tap()
  return phone
}

test('somebody is invited, says yes, gets work, and hands it back when they are removed', async () => {
  const {amina, karim} = sandbox.accounts
  const {ask, backendToken} = callsTo(sandbox)
  const {page, problems} = await openTeam('amina')
  await page.getByTestId('teamAdd').tap()
  await page.getByTestId('memberSearch').fill('kar')
  await page.getByRole('button', {name: /Karim/}).first().tap()
  await page.getByTestId('memberSave').dblclick()

  const card = page.locator('[data-testid^=teamMember-]').filter({hasText: 'Karim'})
  await card.getByText('Invited').waitFor()
  expect(await card.count()).toBe(1)
  await card.getByRole('button').first().tap()
  await card.getByTestId('teamDuty-packing').tap()
  await expect
    .poll(() => card.getByTestId('teamDuty-packing').getAttribute('aria-checked'))
    .toBe('true')

  const his = await backendToken('karim')
  const {data: places} = await ask('/api/v1/commerce/staff/me', {token: his})
  const {id} = places.find(({storeDid}: {storeDid: string}) => storeDid === amina.did)
  await ask(`/api/v1/commerce/staff/${id}/accept`, {token: his, body: {}})
  const hers = await backendToken('amina')
  const {data: team} = await ask('/api/v1/commerce/team', {token: hers})
  const {resourceId} = team.find(({memberDid}: {memberDid?: string}) => memberDid === karim.did)
  const open = '/api/v1/commerce/orders/seller?status=confirmed&limit=2'
  const {data} = await ask(open, {token: hers})
  for (const {id: orderId} of data.orders) {
    const body = {orderId, duty: 'packing', resourceId}
    expect((await ask('/api/v1/jobs/assign', {token: hers, body})).success).toBe(true)
  }

  await page.evaluate(() => {
    const {appState} = (globalThis as never as {__preview: {appState: {set(to: string): void}}})
      .__preview
    appState.set('background')
    appState.set('active')
  })
  await card.getByText('Active').waitFor({timeout: 30_000})
  expect(await card.getByRole('button', {name: 'Edit'}).count()).toBe(1)
  await card.getByRole('button', {name: 'Remove'}).tap()
  await page.getByText('They no longer see your shop.').waitFor()
  await page.getByRole('button', {name: 'Remove'}).last().tap()
  await page.getByText('Removed: 2 jobs are open again').waitFor()
  await card.waitFor({state: 'detached'})
  expect(problems).toEqual([])
}, 120_000)

test('the owner takes days off for a teacher who is ill, and learns who has booked them then', async () => {
  const booking = sandbox.diary.bookings.get('booking-surf-nadia')!
  booking.resource_ids = ['houda-teaches']
  const day = booking.starts_at.slice(0, 10)
  const {page, problems, close} = await openTeam('karim')
  const card = page.getByTestId('teamMember-staff-houda')
  await card.getByRole('button').first().tap()
  await card.getByRole('button', {name: 'Add days off'}).tap()
  await card.getByLabel('First day').fill(day)
  await card.getByLabel('Last day').fill(day)
  await card.getByRole('button', {name: 'Add days off'}).tap()
  await page.getByText('1 booking is on these days').waitFor()
  expect(sandbox.diary.exceptions.map(({resource_id}) => resource_id)).toContain('houda-teaches')
  expect(problems).toEqual([])
  await close()
}, 60_000)

test('the owner reads who has left, and how many still come to them', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  sandbox.diary.bookings.get('booking-surf-nadia')!.resource_ids = ['houda-teaches']
  await ask('/api/v1/commerce/staff/staff-houda/decline', {
    token: await backendToken('houda'),
    body: {},
  })
  const {page, problems, close} = await openTeam('karim')
  const card = page.getByTestId('teamMember-staff-houda')
  await card.getByText('Has left').waitFor()
  await card.getByText('1 booking with them is still to come').waitFor()
  await card.getByRole('button').first().tap()
  await card.getByRole('button', {name: 'Remove'}).tap()
  await page.getByText('Remove Houda?').waitFor()
  expect(problems).toEqual([])
  await close()
}, 60_000)
