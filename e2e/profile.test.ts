/*
 * Drives the app in a browser as somebody who looks at another's profile and edits their own,
 * against a sandbox that plays the server. One sandbox serves all the tests in order, so what a
 * test writes stays for the next; only the faults are cleared in between. Faults hold back or
 * refuse single calls, which lets a test look at the screen before an answer comes and after it
 * fails. The helpers narrow lookups to what is visible.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const PAOLO = 'paolo.example'

/**
 * Signs in as Amina and gives the phone back only once a post of Paolo is drawn and stands still,
 * so callers can press it at once.
 */
const openHome = async () => {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await phone.page.getByTestId('homeFeed').waitFor()
  // The wheel scrolls what lies under the pointer, so the pointer goes over the feed first.
  await phone.page.mouse.move(195, 500)
  // A press on a post that still moves would be tried again after a scroll, which can turn the room.
  let last: number | undefined
  const isAtRest = async () => {
    // Further posts are drawn once somebody scrolls.
    if (!(await postsOf(phone.page, PAOLO).count())) {
      await phone.page.mouse.wheel(0, 250)
      return false
    }
    // At rest means two readings in a row with the same top edge. With readings of 620, 412 and
    // 412 the third gives true; the first never can, as there is nothing to compare it with. A
    // post without a box gives undefined and counts as moving.
    const before = last
    last = (await postsOf(phone.page, PAOLO).first().boundingBox())?.y
    return last !== undefined && last === before
  }
  await expect.poll(isAtRest, {interval: 250}).toBe(true)
  return phone
}
/**
 * A count of 0 means that no such post is visible, though one may still be in the page.
 */
const postsOf = (page: Page, handle: string) =>
  page.getByTestId(`feedItem-by-${handle}`).locator('visible=true')
const header = (page: Page) => page.getByTestId('profileHeader').locator('visible=true')
const tap = (page: Page, id: string) => page.getByTestId(id).locator('visible=true').click()

test('a tapped face is a profile at once, a refused follow turns back, and the bell keeps what is chosen', async () => {
  const {page, close} = await openHome()
  // With the answer held, the name in the header can only come from what the post carried.
  const profile = sandbox.faults.hold('app.zudi.actor.getProfile', {times: 9})
  await postsOf(page, PAOLO).first().getByLabel('Paolo Ferri’s picture').click()
  await header(page).getByText('Paolo Ferri', {exact: true}).waitFor()
  // What a post knows of its author has no figures.
  expect(await header(page).getByText('followers').count()).toBe(0)
  profile.letGo()
  await header(page).getByText('followers').waitFor()

  // The refusal is held too: the button has to be seen as followed before letGo() brings the 500,
  // or the turn back would prove nothing.
  const refused = sandbox.faults.hold('com.atproto.repo.createRecord', {status: 500})
  await header(page).getByTestId('followBtn').click()
  await header(page).getByTestId('unfollowBtn').waitFor()
  refused.letGo()
  await header(page).getByTestId('followBtn').waitFor()

  sandbox.faults.clear()
  await header(page).getByTestId('followBtn').click()
  await page.getByText(/You now follow .*Paolo Ferri/).waitFor()
  await header(page).getByTestId('unfollowBtn').waitFor()

  const posts = page.getByRole('switch', {name: 'Posts'})
  await header(page).getByTestId('subscribeBtn').click()
  await posts.click()
  await tap(page, 'saveSubscription')
  // Once the old switch is gone, the one read below belongs to a newly opened sheet and shows what
  // was saved, not what was pressed.
  await posts.waitFor({state: 'detached'})
  await header(page).getByTestId('subscribeBtn').click()
  await expect.poll(() => posts.getAttribute('aria-checked')).toBe('true')
  await close()
})

test('who is blocked leaves Home, and can be unblocked among the blocked accounts', async () => {
  const {page, close} = await openHome()
  await postsOf(page, PAOLO).first().getByLabel('Paolo Ferri’s picture').click()
  await header(page).getByTestId('profileHeaderDropdownBtn').click()
  await page.getByRole('menuitem', {name: 'Block account'}).click()
  await tap(page, 'confirmBtn')
  await header(page).getByTestId('unblockBtn').waitFor()
  await page.keyboard.press('Escape')
  await page.getByTestId('homeFeed').waitFor()
  await expect.poll(() => postsOf(page, PAOLO).count()).toBe(0)
  await close()

  // The first phone is closed by now, so this list is opened afresh. Unblocking also gives the
  // shared sandbox back the state it had before this test.
  const later = await openPhone(sandbox, {as: 'amina', path: '/moderation/blocked-accounts'})
  const row = later.page.getByTestId(`person-${PAOLO}`)
  await row.getByRole('button', {name: 'Unblock'}).click()
  await row.getByRole('button', {name: 'Block'}).waitFor()
  await later.page.waitForLoadState('networkidle')
  await later.close()

  // openHome() waits for a post of Paolo itself, so its return already shows that his posts are
  // back.
  const again = await openHome()
  await postsOf(again.page, PAOLO).first().waitFor()
  await again.close()
})

test('one’s profile is changed, and nothing that was typed is lost by accident', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/me'})
  await tap(page, 'youFace')
  await header(page).getByTestId('profileHeaderEditProfileButton').click()
  const name = page.getByTestId('editProfileDisplayNameInput')
  await name.fill('Amina H.')

  const touch = await finger(page)
  // A pull of 680 pixels down with a flick is what would throw a sheet away. The form has to
  // survive it, since the next step presses its Cancel button.
  await touch.drag([195, 20], [195, 700])
  await touch.lift({flick: true})
  await tap(page, 'editCancelBtn')
  await page.getByText('Discard your changes?').waitFor()
  await page.getByTestId('confirmModal').getByRole('button', {name: 'Cancel'}).click()
  await page.getByText('Discard your changes?').waitFor({state: 'detached'})
  // The first Escape raises the question, the second puts it away again. Neither may close the
  // form or touch the typed name, which is read further down.
  for (const asks of [true, false]) {
    await page.keyboard.press('Escape')
    await page.getByText('Discard your changes?').waitFor({state: asks ? 'visible' : 'detached'})
  }

  // One refusal only: the first save fails and leaves the form open with its text, and the second
  // goes through with nothing typed again.
  sandbox.faults.next('com.atproto.repo.putRecord', {status: 500})
  await tap(page, 'editSaveBtn')
  await page.getByTestId('formError').waitFor()
  expect(await name.inputValue()).toBe('Amina H.')

  await tap(page, 'editSaveBtn')
  await name.waitFor({state: 'detached'})
  await header(page).getByText('Amina H.', {exact: true}).waitFor()
  // The new name has to reach the posts below the header as well. It stays in the sandbox for the
  // tests that follow.
  await postsOf(page, 'amina.mirvak.test').first().getByText('Amina H.').waitFor()
  await close()
})

test('the form for one’s profile waits for all that the profile says', async () => {
  sandbox.faults.hold('app.zudi.actor.getProfile', {times: 50})
  const path = '/profile/youssef.mirvak.test/followers'
  const {page, close} = await openPhone(sandbox, {as: 'paolo', path})
  // Paolo comes to his own profile from a row in a list of followers, while the full profile is
  // still held.
  await page.getByTestId(`person-${PAOLO}`).click()
  await tap(page, 'profileHeaderEditProfileButton')
  await page.getByTestId('editCancelBtn').waitFor()
  const about = page.getByTestId('editProfileDescriptionInput')
  // The form is open but offers no description field yet. An empty one could be saved over the
  // text that is still on its way.
  expect(await about.count()).toBe(0)
  sandbox.faults.clear()
  await expect.poll(() => about.inputValue()).toContain('Focaccia')
  await close()
})
