/*
 * Takes lists through the app: making, filling, pinning, renaming and deleting them, keeping a
 * half-typed one, and blocking everybody on one. All tests share one sandbox, so a list that a
 * test leaves behind, such as "Thursdays", is still there for those after it; faults are cleared
 * before each test. `describe` changes a list past the page, by writing its record straight to the
 * sandbox. Most steps wait for a visible result before the next, because the page answers in its
 * own time.
 */
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {isInFront} from './hands'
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

/** As from another phone. */
async function describe(list: string, description: string) {
  // Signs in apart from the page, so the page is not told of the change by its own actions.
  const {xrpc, signIn} = callsTo(sandbox)
  const {did: repo, accessJwt: token} = await signIn('amina')
  const place = {repo, collection: 'app.zudi.graph.list'}
  const {records} = await xrpc(`com.atproto.repo.listRecords?${new URLSearchParams(place)}`)
  // The list is found by its saved name. If none has that name, `find` gives undefined and the
  // destructuring throws.
  const {uri, value} = records.find((one: {value: {name: string}}) => one.value.name === list)
  const body = {...place, rkey: uri.split('/').at(-1), record: {...value, description}}
  await xrpc('com.atproto.repo.putRecord', {token, body})
}

test('a list is made, filled, pinned to Home, renamed and deleted', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/lists'})
  const list = page.getByTestId('profileListScreen')
  await page.getByTestId('newListBtn').click()
  await page.getByTestId('editNameInput').fill('Neighbours')
  await page.getByTestId('editSaveBtn').click()

  await list.getByTestId('listFeed').getByRole('button', {name: 'Add people'}).click()
  const dialog = page.getByTestId('listAddRemoveUsersDialog')
  for (const name of ['hugo', 'leila']) {
    await dialog.getByTestId('peopleSearch').fill(name)
    // The start and the dot pin down the first part of the handle: "person-hugo.mirvak.test"
    // matches, "person-hugolin.mirvak.test" does not.
    const row = dialog.getByTestId(new RegExp(`^person-${name}\\.`))
    await row.getByRole('button', {name: 'Add'}).click()
    // The button turns from Add to Remove once the person is on the list. Waiting for it keeps the
    // next search from overtaking this one.
    await row.getByRole('button', {name: 'Remove'}).waitFor()
  }
  await page.keyboard.press('Escape')
  await dialog.waitFor({state: 'detached'})
  // Several posts may match, and a wait on more than one element throws, hence `first()`. A post
  // by either person will do.
  await list
    .getByTestId(/^feedItem-by-(hugo|leila)\./)
    .first()
    .waitFor()
  await list.getByRole('tab', {name: 'People'}).click()
  // One edit button stands beside each person, so two people make two.
  await expect.poll(() => list.getByTestId(/^user-.*-editBtn$/).count()).toBe(2)

  await list.getByTestId('pinBtn').click()
  await list.getByRole('button', {name: 'Unpin Neighbours'}).waitFor()
  await list.getByTestId('moreOptionsBtn').click()
  await page.getByRole('menuitem', {name: 'Edit list details'}).click()
  await page.getByTestId('editNameInput').fill('The street')
  // The description changes while the dialog is open and holds the older one. Saving must then
  // bring the new name and keep this description, which shows that the dialog does not write back
  // what it loaded. The list is looked up as "Neighbours" because the new name is typed but not
  // yet saved.
  await describe('Neighbours', 'Who lives next door')
  await page.getByTestId('editSaveBtn').click()
  await list.getByRole('heading', {name: 'The street'}).waitFor()
  await list.getByText('Who lives next door').waitFor()
  await page.keyboard.press('Escape')
  await list.waitFor({state: 'detached'})
  await page.getByTestId('list-The street').waitFor()

  await page.getByRole('tab', {name: 'Today', exact: true}).click()
  await page.getByText('Home', {exact: true}).first().click()
  const chip = page.getByRole('tab', {name: 'The street', exact: true})
  // The chip must come to the front by itself; that it exists somewhere in the row is not enough
  // for the tap that follows.
  await expect.poll(() => isInFront(chip)).toBe(true)
  await chip.click()
  await page
    .getByTestId(/^feedItem-by-(hugo|leila)\./)
    .first()
    .waitFor()

  await page.getByRole('tab', {name: 'You', exact: true}).click()
  await page.getByText('Your lists', {exact: true}).last().click()
  await page.getByTestId('list-The street').click()
  await list.getByTestId('moreOptionsBtn').click()
  await page.getByRole('menuitem', {name: 'Delete list'}).click()
  // Compared before the deletion is confirmed, so it covers the steps up to here.
  expect(problems).toEqual([])
  await page.getByTestId('confirmBtn').click()
  await list.waitFor({state: 'detached'})
  // The list has to leave both places that showed it: the page of lists and the tabs of Home.
  await expect.poll(() => page.getByTestId('list-The street').count()).toBe(0)
  await expect.poll(() => page.getByRole('tab', {name: 'The street', exact: true}).count()).toBe(0)
  await close()
})

test('who fills a list is still at its top when the posts of each have come', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/lists'})
  const list = page.getByTestId('profileListScreen')
  await page.getByTestId('newListBtn').click()
  await page.getByTestId('editNameInput').fill('Thursdays')
  await page.getByTestId('editSaveBtn').click()
  await list.getByTestId('listFeed').getByRole('button', {name: 'Add people'}).click()
  const dialog = page.getByTestId('listAddRemoveUsersDialog')
  for (const name of ['thursday', 'youssef']) {
    await dialog.getByTestId('peopleSearch').fill(name)
    const row = dialog.getByTestId(new RegExp(`^person-${name}\\.`))
    await row.getByRole('button', {name: 'Add'}).click()
    const post = list.getByTestId(new RegExp(`^feedItem-by-${name}\\.`)).first()
    // Waits for a post of this person before the next is added, so the feed behind the dialog
    // grows in two steps. Being attached is enough, as the dialog still stands over the list.
    await post.waitFor({state: 'attached'})
  }
  await page.keyboard.press('Escape')
  await dialog.waitFor({state: 'detached'})
  // The pin button belongs to the top of the list. Had the arriving posts pushed the view down, it
  // would not be in front.
  await expect.poll(() => isInFront(list.getByTestId('pinBtn'))).toBe(true)
  await close()
})

test('what was typed into a list survives a swipe, a refusal and a change of mind', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/lists'})
  const sheet = page.getByTestId('createOrEditListDialog')
  const name = page.getByTestId('editNameInput')
  // An untouched form closes at once: no question is answered here, unlike below where something
  // has been typed.
  await page.getByTestId('newListBtn').click()
  await page.getByTestId('editCancelBtn').click()
  await sheet.waitFor({state: 'detached'})

  await page.getByTestId('newListBtn').click()
  // 65 characters are too many, so saving is barred. The shorter name below replaces them and is
  // the one that has to survive.
  await name.fill('x'.repeat(65))
  expect(await page.getByTestId('editSaveBtn').isDisabled()).toBe(true)
  await name.fill('Kept')
  await page.keyboard.press('Escape')
  // With text typed, Escape asks before it closes. Cancel answers that question and keeps the
  // form; `last()` takes the button that comes latest in the document.
  await page.getByRole('button', {name: 'Cancel'}).last().click()
  await page.getByTestId('confirmBtn').waitFor({state: 'detached'})
  // Makes the next createRecord fail with 500. The sheet must stay open with an alert and the
  // typed name, so that a second try needs no typing.
  sandbox.faults.next('com.atproto.repo.createRecord', {status: 500})
  await page.getByTestId('editSaveBtn').click()
  await sheet.getByRole('alert').waitFor()
  expect(await name.inputValue()).toBe('Kept')

  await page.getByTestId('editCancelBtn').click()
  await page.getByRole('button', {name: 'Cancel'}).last().click()
  expect(await name.inputValue()).toBe('Kept')
  // This time the question is confirmed, so the sheet goes and no list "Kept" may exist, neither
  // from this nor from the refused save.
  await page.getByTestId('editCancelBtn').click()
  await page.getByTestId('confirmBtn').click()
  await sheet.waitFor({state: 'detached'})
  expect(await page.getByTestId('list-Kept').count()).toBe(0)
  await close()
})

test('everybody on a moderation list is blocked at once, and heard again', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/profile/leila.mirvak.test'})
  const list = page.getByTestId('profileListScreen')
  await page.getByRole('tab', {name: 'Lists'}).click()
  await page.getByText('Trop de parapluies').click()
  await list.getByTestId('subscribeBtn').click()
  await page.getByRole('menuitem', {name: 'Block accounts'}).click()
  await page.getByTestId('confirmBtn').click()
  // The unblock button appears once the block holds. Pressing it has to bring back the button to
  // subscribe, which shows that the block is undone.
  await list.getByTestId('unblockBtn').click()
  await list.getByTestId('subscribeBtn').waitFor()
  await close()
})
