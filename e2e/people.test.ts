/*
 * Follows, blocks and mutes people in one place of the app and checks that the other places show
 * it: lists beneath, profiles, Home and Moderation. One sandbox serves all the tests, so what one
 * of them writes is still there for the next; only the queued faults are cleared in between.
 * Screens that were left open stay in the document under the newer ones, which is why so many
 * lookups ask for the last or the visible match.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * With several profiles open on top of each other, the last in the document is the one in front.
 * `back` picks its arrow in the same way.
 */
const header = (page: Page) => page.getByTestId('profileScreen').last()
const back = (page: Page) => page.getByRole('button', {name: 'Go back'}).last().click()

test('a follow in a list stands in the open profile before the server knows, and goes if it refuses', async () => {
  const {page, close} = await openPhone(sandbox, {
    as: 'amina',
    path: '/profile/youssef.mirvak.test/followers',
  })
  const row = page.getByTestId('person-paolo.example')
  const follow = row.getByTestId('followBtn')
  // The write is held until the profile has shown "Following", so the profile can't have learned
  // it from the server's answer.
  const write = sandbox.faults.hold('com.atproto.repo.createRecord')
  await follow.click()
  await row.getByText('Paolo Ferri').click()
  await header(page).getByRole('button', {name: 'Following', exact: true}).waitFor()
  write.letGo()
  await page.getByText(/You now follow .*Paolo Ferri/).waitFor()
  await header(page).getByRole('button', {name: 'Following', exact: true}).click()
  await header(page).getByRole('button', {name: 'Follow', exact: true}).waitFor()
  // The next page has its arrow in the same place: a second tap that comes too soon is not for it.
  const arrow = page.getByRole('button', {name: 'Go back'}).last()
  const {x, y} = (await arrow.boundingBox())!
  // Taps by coordinates don't wait for a button, so both land in the same place at once. If the
  // second one counted, the list of followers would be left too and the row below would not be
  // found.
  await page.touchscreen.tap(x + 20, y + 20)
  await page.touchscreen.tap(x + 20, y + 20)
  await follow.getByText('Follow', {exact: true}).waitFor()

  // This time the server refuses: the button has to return to "Follow" by itself.
  sandbox.faults.next('com.atproto.repo.createRecord', {status: 500})
  await follow.click()
  await page.getByText('That did not work. Please try again.').waitFor()
  await follow.getByText('Follow', {exact: true}).waitFor()
  await close()
})

test('who is blocked on their profile leaves Home, until Moderation takes it back', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByRole('tab', {name: 'Following', exact: true}).click()
  const posts = page.getByTestId('feedItem-by-omar.mirvak.test')
  await posts
    .first()
    .getByRole('link', {name: /Omar.*picture/})
    .first()
    .click()
  // Before the profile has answered, too.
  await header(page).getByTestId('profileHeaderDropdownBtn').click()
  await page.getByText('Block account', {exact: true}).click()
  await page.getByTestId('confirmBtn').click()
  await page.getByText('Account blocked').waitFor()
  await header(page).getByRole('button', {name: 'Unblock'}).waitFor()
  await back(page)
  await expect.poll(() => posts.count()).toBe(0)
  await close()

  // A new phone has nothing of the earlier one in memory, so the block that it lists comes from
  // the server.
  const later = await openPhone(sandbox, {as: 'amina', path: '/moderation'})
  await later.page.getByText('Blocked accounts').click()
  const row = later.page.getByTestId('person-omar.mirvak.test')
  await row.getByRole('button', {name: 'Unblock'}).click()
  // The row stays after the press and offers the way back. It is gone only when the list is opened
  // anew.
  await row.getByRole('button', {name: 'Block'}).waitFor()
  await back(later.page)
  await later.page.getByText('Blocked accounts').click()
  // Another blocked account has to show first. In a list that is still loading, a count of zero
  // would mean nothing.
  await later.page.getByTestId('person-deals.zudi.test').waitFor()
  expect(await row.count()).toBe(0)
  await later.close()
})

test('who is muted on their profile is marked in the list that led there, and in one that is opened later', async () => {
  const path = '/profile/amina.mirvak.test/followers'
  const {page, close} = await openPhone(sandbox, {as: 'amina', path})
  const rows = page.getByTestId('person-hugo.zudi.test')
  await rows.getByText('Hugo Perrin').click()
  await header(page).getByTestId('profileHeaderDropdownBtn').click()
  await page.getByText('Mute account', {exact: true}).click()
  await page.getByText('Account muted').waitFor()
  await header(page)
    .getByRole('button', {name: /followers/})
    .click()
  // She is in the list beneath, too: a press that found her there first would wait for that row to show.
  const sofia = page.getByTestId('person-sofia.zudi.test').locator('visible=true')
  await sofia.getByText('Sofía Ríos').click()
  await header(page)
    .getByRole('button', {name: /followers/})
    .click()
  await rows.last().getByText('You muted this person').waitFor()
  // Back from Sofía's followers to Sofía, to Hugo's followers, to Hugo and to the first list,
  // which was loaded before the mute and has to show it all the same.
  for (const _ of [1, 2, 3, 4]) await back(page)
  await rows.getByText('You muted this person').waitFor()
  await close()
})

test('whom a list blocks is offered no follow, and their menu leads to the list', async () => {
  const path = '/profile/leila.mirvak.test'
  const {page, close} = await openPhone(sandbox, {as: 'amina', path})
  await page.getByTestId('profilePager-tabs').getByRole('tab', {name: 'Lists'}).click()
  await page.getByText('Trop de parapluies').click()
  await page.getByRole('button', {name: 'Subscribe'}).click()
  await page.getByRole('menuitem', {name: 'Block accounts'}).click()
  await page.getByTestId('confirmBtn').click()
  await page.getByRole('button', {name: 'Unblock'}).waitFor()
  await page.getByTestId('person-brahim.mirvak.test').click()

  await header(page).getByTestId('profileHeaderDropdownBtn').click()
  const list = 'Blocked by “Trop de parapluies”'
  await page.getByRole('menuitem', {name: list}).waitFor()
  // Counted only after the menu has named the list, when the profile is known to have the block.
  // The pattern covers both states of the button, to follow and to unfollow.
  expect(
    await header(page)
      .getByTestId(/^(un)?followBtn$/)
      .count(),
  ).toBe(0)
  await page.getByTestId('profileHeaderDropdownShareBtn').click()
  await page.getByTestId('profileIsland').getByRole('button', {name: list}).click()
  await page.getByTestId('profileIsland').waitFor({state: 'detached'})
  // Shows that the menu did lead to the list, and takes the block back. The same list is also open
  // further down, so the visible button has to be picked.
  await page.getByRole('button', {name: 'Unblock'}).locator('visible=true').click()
  await close()
})
