/*
 * Schedules 300 posts through the backend, then opens the list of them on the phone. The posts are
 * there before the phone opens.
 */
import {openPhone} from '../../e2e/phone'
import type {Sandbox} from '../../sandbox/server'
import {callsTo} from '../../sandbox/test-calls'

const PLANS = 300
const HOUR = 3600_000
const TEXTS = [
  'Sardines at noon, until they are gone.',
  'We feed twelve people at a table for ten. Bring cousins you like, and leave the others with a plate and a good book by the window.',
  'غدًا طاجين السمك بالزيتون. الطاولة الكبيرة محجوزة، والصغيرات لكم.',
]

/** What a cook will post in the next weeks. */
export async function openPlans(sandbox: Sandbox) {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('youssef')
  for (let at = 0; at < PLANS; at++) {
    // Three hours apart and all in the future: the first is due in 3 hours, the last in 900, which
    // is 37.5 days.
    const scheduled_at = new Date(Date.now() + (at + 1) * 3 * HOUR).toISOString()
    const body = {text: `${at + 1}. ${TEXTS[at % TEXTS.length]}`, scheduled_at, status: 'scheduled'}
    await ask('/api/v1/creator/schedule/posts', {token, body})
  }
  const phone = await openPhone(sandbox, {as: 'youssef'})
  await phone.page.getByTestId('v1Seat-you').tap()
  await phone.page.getByRole('button', {name: 'Your audience'}).tap()
  await phone.page.getByTestId('toPlannedPosts').tap()
  // Counted from zero, so this waits for the sixth plan.
  await phone.page.locator('[data-testid^="plan-plan-"]').nth(5).waitFor()
  return phone
}
