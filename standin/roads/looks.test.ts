/*
 * Checks how things are drawn: texts with links after a change of typeface and theme, the scroll
 * place of a profile page that appears mid-swipe, and words put where a phone draws none. The
 * first two run the app and look at its views, while the last builds bare nodes by hand and needs
 * no phone.
 */
import {expect, test} from 'vitest'
import {all, lostWordsIn, Node} from '../views/nodes'
import {isScrolling, scrollTo} from '../views/scroll'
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

test('a page that is drawn while one scrolls beside it begins under the header, too', async () => {
  const {openPhone} = await openWorld()
  const {fabric, follow, hand} = await openPhone({as: 'amina'})
  await follow('profile/youssef.mirvak.test')
  await hand.see('profilePager-tabs')
  await hand.rest(1000)
  // A node that has no place yet counts as empty, so the searches below pass it over.
  const placeOf = (node: Node) => fabric.placeOf(node) ?? {x: 0, width: 0, height: 0}
  const row = [...all(hand.byId('profilePager')!)].find(
    node => isScrolling(node) && placeOf(node).height > 400,
  )!
  const {width} = placeOf(row)
  const swipeTo = async (page: number) => {
    // A swipe is two scrolls: for page 2 at a width of 400 it stops at 560, then lands at 800.
    scrollTo(fabric, row, {x: (page - 0.6) * width, y: 0})
    await new Promise(done => setTimeout(done, 40))
    scrollTo(fabric, row, {x: page * width, y: 0})
    // The page has turned, and the one after it isn't drawn yet.
    await new Promise(done => setTimeout(done, 5))
  }
  // Each page has a feed of this name, and the one at x 0 is in front. It has to be looked up
  // again after each swipe.
  const grid = () => hand.named('postsFeed', node => isScrolling(node) && placeOf(node).x === 0)!
  await swipeTo(1)
  const media = grid()
  scrollTo(fabric, media, {x: 0, y: 150})
  await hand.rest()
  scrollTo(fabric, media, {x: 0, y: 0})
  await swipeTo(2)
  await hand.rest()
  // Without this, the check of the offset could pass on the page that was already scrolled back to
  // 0.
  expect(grid().tag).not.toBe(media.tag)
  expect(fabric.scrolled.get(grid().tag)?.y ?? 0).toBe(0)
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
