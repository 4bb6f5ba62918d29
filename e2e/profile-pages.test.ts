/*
 * Checks the pages of a profile: the header that folds as they scroll, the tabs under it, and what
 * becomes of them when something loads late, fails, is blocked or is posted. `seams` measures
 * where the tabs and the first tile stand, so that scrolling is checked by numbers instead of
 * pictures. One sandbox serves the whole file, so blocks, visits and posts of one test remain for
 * those after it; faults are cleared before each. The fixed waits let a movement end where no
 * element tells that it has.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {isInFront} from './hands'
import {closeBrowser, openPhone, openSandbox, settle} from './phone'
import {pickPhotos} from './photos'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const tab = (page: Page, name: string) => page.getByRole('tab', {name, exact: true})
/**
 * An element without a box gives NaN instead of null, so callers can reckon on without a check.
 */
const boxOf = async (page: Page, testID: string) =>
  (await page.getByTestId(testID).boundingBox()) ?? {x: NaN, y: NaN, width: NaN, height: NaN}
/**
 * Positive points scroll down, which folds the header; negative ones bring it back.
 */
const wheel = async (page: Page, points: number) => {
  await page.mouse.move(200, 500)
  await page.mouse.wheel(0, points)
  await page.waitForTimeout(400)
}

/** Where the row of tabs stands, and where what the open page shows first begins under it. */
async function seams(page: Page) {
  const {y, height} = await boxOf(page, 'profilePager-tabs')
  const first = await page.evaluate(() => {
    // The pages beside the open one can be in the document too, out to the left or right; a tile
    // counts if it lies within the width of the screen.
    const isHere = (element: Element) => {
      const {left, right} = element.getBoundingClientRect()
      return left >= 0 && right <= innerWidth
    }
    const tiles = [...document.querySelectorAll('[data-testid=postsFeed] [role=button]')]
    return tiles.find(isHere)?.getBoundingClientRect().top ?? Number.NaN
  })
  // Tabs at 100 that are 48 high and a tile at 150 make a gap of 2. Below zero the tile would lie
  // under the tabs; without a tile in sight it is NaN.
  return {tabs: Math.round(y), gap: Math.round(first - y - height)}
}

test('the header stays where it is from page to page, and what a page shows begins under it', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/profile/hugo.zudi.test'})
  const touch = await finger(page)
  await page.getByTestId('profileHeader').waitFor()
  await settle(page)
  const open = await seams(page)

  await wheel(page, 600)
  // Where the tabs stand with the header scrolled away; the heights below are reckoned from it.
  const folded = (await seams(page)).tabs
  expect(folded).toBeLessThan(open.tabs - 200)
  await touch.drag([330, 600], [40, 600])
  await touch.lift({flick: true})
  await expect.poll(() => tab(page, 'Media').getAttribute('aria-selected')).toBe('true')
  await page.waitForTimeout(600)
  // One photo is far too little to fill the screen, and the header slides over it all the same.
  const media = await seams(page)
  expect(media.tabs).toBe(folded)
  expect(media.gap).toBeGreaterThanOrEqual(0)
  expect(media.gap).toBeLessThan(20)

  await wheel(page, -150)
  expect((await seams(page)).tabs).toBe(folded + 150)
  await tab(page, 'Posts').click()
  await page.waitForTimeout(600)
  // The header was brought down by 150 on another page, and a change of page must not move it.
  expect((await seams(page)).tabs).toBe(folded + 150)

  // The header itself can be taken hold of.
  await touch.drag([200, folded + 100], [200, folded + 220])
  await touch.lift()
  // From 150 below `folded`, a drag of 120 would reach 270; asking for more than 220 leaves room
  // for points lost before the drag is taken up.
  await expect.poll(async () => (await seams(page)).tabs).toBeGreaterThan(folded + 220)

  await wheel(page, 600)
  // Posts is open already: pressing its tab again sends the page to the top.
  await tab(page, 'Posts').click()
  await expect.poll(async () => (await seams(page)).tabs).toBe(open.tabs)

  // The header still runs out from a flick as its page is sent to the top.
  await touch.drag([200, open.tabs - 60], [200, open.tabs - 200])
  await touch.lift({flick: true})
  // `click` would first wait for the tab to stand still; the event sent directly arrives while the
  // header still moves.
  await tab(page, 'Posts').dispatchEvent('click')
  await expect.poll(async () => (await seams(page)).tabs).toBe(open.tabs)
  await close()
})

test.each([
  ['nobody.mirvak.test', 'There is no account with this name'],
  ['walid.mirvak.test', 'This account was suspended'],
])('%s has no profile, and the page says why', async (name, sentence) => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: `/profile/${name}`})
  await page.getByText(sentence).waitFor()
  expect(await page.getByRole('button', {name: 'Try again'}).count()).toBe(0)
  await close()
})

test('photos that wait behind many pages of words are found, and one’s visits are counted', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/profile/scribe.zudi.test'})
  await page.getByTestId('profileHeader').waitFor()
  await tab(page, 'Media').click()
  await page
    .getByRole('button', {name: /One more, and then a picture/})
    .first()
    .waitFor()
  await page.getByTestId('profileBackBtn').click()
  await close()

  const own = await openPhone(sandbox, {as: 'youssef', path: '/profile/amina.mirvak.test'})
  await own.page.getByTestId('profileHeader').waitFor()
  // Time for the visit to be reported, before this phone closes and the visited account looks at
  // the list.
  await settle(own.page)
  await own.close()
  const mine = await openPhone(sandbox, {as: 'amina', path: '/profile/me'})
  await mine.page.getByTestId('profileViewsBtn').click()
  const island = mine.page.getByTestId('profileIsland')
  await island.getByText('Youssef B.').waitFor()
  await island.getByRole('button', {name: 'See all'}).click()
  await mine.page.getByTestId(`viewer-${sandbox.accounts.youssef.did}`).waitFor()
  await mine.close()
})

test('a profile that could not be loaded comes with the next try', async () => {
  const path = '/profile/hugo.zudi.test'
  sandbox.faults.next('app.zudi.actor.getProfile', {status: 500, times: 50})
  const {page, close} = await openPhone(sandbox, {as: 'amina', path})
  const again = page.getByRole('button', {name: 'Try again'})
  await again.waitFor()
  // Whatever is left of the fifty failures has to go before the press, or the new try would fail
  // as well.
  sandbox.faults.clear()
  await again.click()
  await page.getByTestId('profileHeader').getByText('Hugo Perrin').waitFor()
  await close()
})

test('a shop that comes late pushes no tabs down', async () => {
  const shops = sandbox.faults.hold('/api/v1/shops/of/*')
  const {page, close} = await openPhone(sandbox, {as: 'lea', path: '/profile/amina.mirvak.test'})
  await tab(page, 'Media').click()
  // The request for the shops has come in and gets no answer yet, so this measure is of a profile
  // without them.
  await shops.arrived
  const before = await boxOf(page, 'profilePager-tabs')
  shops.letGo()
  await page.waitForTimeout(1000)
  expect(await boxOf(page, 'profilePager-tabs')).toEqual(before)
  await close()
})

test('a playlist takes the place of the posts, until it is pressed again or its owner blocked', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/profile/tarik.mirvak.test'})
  const pill = page.getByTestId('playlistPills').getByRole('button')
  const own = page.getByTestId('profileFeed').getByText('Wind report for Essaouira')
  await own.waitFor()
  await pill.click()
  await own.waitFor({state: 'detached'})
  await page.getByTestId('profileFeed').getByTestId('postText').first().waitFor()
  await pill.click()
  await own.waitFor()
  // Chosen once more, so that the block falls while the playlist is open.
  await pill.click()
  await own.waitFor({state: 'detached'})
  await page.getByTestId('profileHeaderDropdownBtn').click()
  await page.getByTestId('profileHeaderDropdownBlockBtn').click()
  await page.getByTestId('confirmBtn').click()
  await page.getByText('There is a block between you and this account').first().waitFor()
  expect(await pill.count()).toBe(0)
  await close()
})

test('whoever is blocked from their shop, which goes with it, is shown by their posts', async () => {
  const path = `/profile/${sandbox.accounts.khadija.handle}`
  const {page, close} = await openPhone(sandbox, {as: 'amina', path})
  // The app's own bar has a shop, too.
  const tabs = page.getByTestId('profilePager-tabs')
  const shop = tabs.getByRole('tab', {name: 'Shop'})
  await shop.click()
  // The shop must be the open page when it goes, or nothing would have to be chosen in its place.
  await expect.poll(() => shop.getAttribute('aria-selected')).toBe('true')
  await page.getByTestId('profileHeaderDropdownBtn').click()
  await page.getByTestId('profileHeaderDropdownBlockBtn').click()
  await page.getByTestId('confirmBtn').click()
  await shop.waitFor({state: 'detached'})
  await page.waitForTimeout(600)
  const posts = tabs.getByRole('tab', {name: 'Posts', exact: true})
  expect(await posts.getAttribute('aria-selected')).toBe('true')
  await close()
})

test('on a small phone no tab lies under the button that floats; it comes once they are out of its way', async () => {
  const path = `/profile/${sandbox.accounts.amina.handle}`
  const {page, close} = await openPhone(sandbox, {as: 'amina', path, width: 360, height: 640})
  const tabs = page.getByTestId('profilePager-tabs').getByRole('tab')
  await expect.poll(() => isInFront(tabs.last()), {timeout: 20_000}).toBe(true)
  await settle(page)
  for (const one of await tabs.all()) expect(await isInFront(one)).toBe(true)
  // Until now the button that floats may be away; after this scroll it is there, and the same tabs
  // are checked beside it.
  await wheel(page, 200)
  await page.getByTestId('composeFAB').waitFor()
  for (const one of await tabs.all()) expect(await isInFront(one)).toBe(true)
  await close()
})

test('a photo that one posts stands among one’s own without a pull', async () => {
  const path = `/profile/${sandbox.accounts.amina.handle}`
  const {page, close} = await openPhone(sandbox, {as: 'amina', path})
  await tab(page, 'Media').click()
  // The photos already there are waited for first. Otherwise the first load could bring the new
  // one along, and the test would prove nothing.
  await page.getByTestId('postsFeed').getByRole('button').first().waitFor()
  await wheel(page, 250)
  await page.getByTestId('composeFAB').click()
  await page.getByTestId('composerTextInput').fill('New bowls, still warm')
  await pickPhotos(sandbox, page, 1, 'Add pictures or a video')
  await page.getByTestId('selectedPhotosView').waitFor()
  await page.getByTestId('composerPublishBtn').click()
  // Right after the pinned one, not behind all the others.
  const photo = page.getByTestId('postsFeed').getByRole('button', {name: /New bowls/})
  await photo.waitFor()
  // To be in the document is not enough: the photo has to be in front where the list now stands.
  await expect.poll(() => isInFront(photo)).toBe(true)
  await close()
})
