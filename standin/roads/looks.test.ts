import {expect, test} from 'vitest'
import {lostWordsIn, Node} from '../views/nodes'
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

test('words that a phone would not draw are noticed', () => {
  const words = new Node(1, 'RCTRawText', 1, {text: 'Sold out'}, null)
  const within = (name: string) => lostWordsIn(new Node(2, name, 1, {}, null, [words]))
  expect(['RCTView', 'RCTText', 'RCTVirtualText'].map(within)).toEqual([
    'Sold out',
    undefined,
    undefined,
  ])
})
