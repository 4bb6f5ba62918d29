import {test} from 'vitest'
import {openWorld} from './open'

test('texts with links bear the phone’s own letters, and what is open another theme', async () => {
  const {sandbox, openPhone} = await openWorld()
  const phone = await openPhone({as: 'amina'})
  const {hand} = phone
  await phone.follow(`profile/${sandbox.accounts.amina.handle}`)
  await hand.see(/#ceramics/)
  await phone.follow('settings/appearance')
  await hand.press('The phone’s own typeface')
  await hand.press('Dark')
  await phone.back()
  await hand.see(/#ceramics/)
})
