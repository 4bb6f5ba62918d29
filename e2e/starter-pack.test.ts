/*
 * Leads starter packs through their life: made, shared, followed, edited, deleted, and carried
 * along when a guest goes to sign up. What the screens show is checked against the sandbox, which
 * is asked directly for the pack and its list, and whose request log tells how many packs were
 * written. Log and faults are reset around each test, but the accounts and their packs stay, so
 * the tests work on packs of different makers or leave them as they found them.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => {
  // The array is emptied in place, so whoever else holds it goes on writing to the same log, and
  // counts start from zero in each test.
  sandbox.requests.length = 0
})
afterEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const PACK = 'app.zudi.graph.starterpack'

/**
 * Asks the server for the packs of an account and takes the first. The last part of its uri
 * becomes the end of the path: a uri ending in "/abc" gives "/starter-pack/<did>/abc". An account
 * without packs makes the destructuring throw, so the test stops here.
 */
async function packOf(name: string) {
  const {did} = sandbox.accounts[name]
  const method = `${sandbox.settings.PUBLIC_APPVIEW}/xrpc/app.zudi.graph.getActorStarterPacks`
  const {starterPacks} = await (await fetch(`${method}?actor=${did}`)).json()
  const [{uri, record}] = starterPacks
  return {path: `/starter-pack/${did}/${uri.split('/').pop()}`, list: record.list}
}

/**
 * Reads one page of at most 100 members and follows no cursor, which is enough for the handful of
 * people in these packs.
 */
async function membersOf(list: string): Promise<string[]> {
  const method = `${sandbox.settings.PUBLIC_APPVIEW}/xrpc/app.zudi.graph.getList`
  const {items} = await (await fetch(`${method}?list=${list}&limit=100`)).json()
  return items.map((item: {subject: {did: string}}) => item.subject.did)
}

/**
 * The path is tested before the body is looked into, so requests without a body don't get that
 * far. Filtering by collection leaves out other records that go through the same method.
 */
const packsWritten = () =>
  sandbox.requests.filter(
    ({path, body}) =>
      path.endsWith('createRecord') && (body as {collection: string}).collection === PACK,
  )

const back = (page: Page) => page.evaluate('__preview.back()')
const choose = (page: Page, name: string) => page.getByRole('checkbox', {name}).click()

test('people are gathered in a pack, and whoever opens it follows them all', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/lists'})
  await page.getByTestId('newStarterPackBtn').click()
  await page.getByTestId('packNameInput').fill('Quiet hands')
  await page.getByTestId('wizardNextBtn').click()
  // With nobody chosen yet the second step can't be left, so a pack of its maker alone isn't made.
  expect(await page.getByTestId('wizardNextBtn').isDisabled()).toBe(true)
  await choose(page, 'Clara Voss')
  await choose(page, 'Jonas Lindqvist')
  // The search narrows what is shown, while the two people chosen before it must stay chosen; the
  // member list below proves that they do.
  await page.getByTestId('wizardSearch').fill('hugo')
  await choose(page, 'Hugo Perrin')
  await page.getByTestId('wizardNextBtn').click()
  await choose(page, 'Made by hand')

  // A refusal takes nothing away, and the next press may try again. Two presses make one pack.
  sandbox.faults.next('*createRecord', {status: 500})
  await page.getByTestId('wizardFinishBtn').click()
  await page.getByTestId('formError').waitFor()
  await page.getByTestId('wizardFinishBtn').dblclick()
  await page.getByTestId('shareStarterPackDialog').getByText('Show QR code').click()
  await page.getByLabel('QR code: Quiet hands').waitFor()
  // Counted after the QR code is shown, when the pack is surely made. A second write from the
  // double press would make this 2.
  expect(packsWritten()).toHaveLength(1)
  await back(page)
  await page.getByTestId('qrCodeDialog').waitFor({state: 'detached'})

  const {path, list} = await packOf('amina')
  const {amina, clara, jonas, hugo} = sandbox.accounts
  // Three people were ticked, yet four are expected: the maker is put in as well. Both sides are
  // sorted, because the order of members is of no concern here.
  expect((await membersOf(list)).sort()).toEqual(
    [amina, clara, jonas, hugo].map(({did}) => did).sort(),
  )
  await page.getByTestId('starterPackScreen').getByLabel('Go back').click()
  await page.getByTestId('listsScreen').getByText('Quiet hands').waitFor()
  // The second try looks first whether the first one was heard.
  expect(problems.filter(text => !/500|getRecord/.test(text))).toEqual([])
  await close()

  const hers = await openPhone(sandbox, {as: 'lea', path})
  await hers.page.getByTestId('followAllBtn').click()
  const rows = hers.page.getByTestId('listMembers').getByTestId('followBtn')
  // All four rows, the maker's included, have to turn to "Following". The follows take a while to
  // go through, hence the longer wait.
  await expect
    .poll(() => rows.allInnerTexts(), {timeout: 15_000})
    .toEqual(Array(4).fill('Following'))
  expect(hers.problems).toEqual([])
  await hers.close()
}, 90_000)

test('a changed pack keeps its maker, and the way back leads through the steps', async () => {
  const {path, list} = await packOf('clara')
  const {page, close} = await openPhone(sandbox, {as: 'clara', path})
  await page.getByTestId('moreOptionsBtn').click()
  await page.getByText('Edit starter pack').click()
  await page.getByTestId('packNameInput').fill('Slower crafts')
  await page.getByTestId('wizardNextBtn').click()
  await page.getByTestId('wizardChosen').click()
  await page.getByTestId('wizardEditListDialog').getByLabel('Remove Jonas Lindqvist').click()
  // Three steps back, each with its own effect: the first closes the dialog, the second returns to
  // the name, and the third, with changes at stake, asks before leaving. Each is awaited before
  // the next, or two of them could hit the same layer.
  await back(page)
  await page.getByTestId('wizardEditListDialog').waitFor({state: 'detached'})
  await back(page)
  await page.getByTestId('packNameInput').waitFor()
  await back(page)
  await page.getByText('Leave without saving?').waitFor()
  await page.getByText('Stay').click()

  // "Stay" leaves one on the first step, so it takes two presses to reach the last one. The
  // removal made before going back has to survive the detour.
  await page.getByTestId('wizardNextBtn').click()
  await page.getByTestId('wizardNextBtn').click()
  await page.getByTestId('wizardFinishBtn').click()
  await page.getByTestId('starterPackScreen').getByText('Slower crafts').first().waitFor()
  const members = await membersOf(list)
  const {clara, jonas} = sandbox.accounts
  expect(members).toContain(clara.did)
  expect(members).not.toContain(jonas.did)
  // An edit must change the pack that exists. A create call for a pack here would mean that a
  // second one was made beside it.
  expect(packsWritten()).toEqual([])
  await close()
}, 60_000)

test('a pack without its people can only be deleted, by whoever made it', async () => {
  const {path} = await packOf('leila')
  const [hers, his] = await Promise.all([
    openPhone(sandbox, {as: 'leila', path}),
    openPhone(sandbox, {as: 'hugo', path}),
  ])
  // The visitor's message is awaited before the maker deletes anything. The other way round, it
  // could come from the deletion and say nothing about a pack that has lost its people.
  await his.page.getByText('This starter pack does not exist').waitFor()
  await hers.page.getByTestId('deleteStarterPackBtn').click()
  await hers.page.getByText('The starter pack was deleted').waitFor()
  await Promise.all([hers.close(), his.close()])
}, 60_000)

test('a guest joins with the pack that is open, and without one that was left', async () => {
  const {path} = await packOf('clara')
  const {page, close} = await openPhone(sandbox, {path})
  // Opens the sign-up form and comes straight back, so the state it leaves behind is that of
  // somebody who looked and changed their mind.
  const lookAtForm = async () => {
    await page.getByRole('button', {name: 'Create account'}).first().click()
    await page.getByTestId('loggedOut').getByTestId('backButton').click()
  }
  // A guest can't follow anyone yet. The press is remembered as the wish to join with this pack,
  // and the landing page shows again after the form is left.
  await page.getByTestId('followAllBtn').click()
  await lookAtForm()
  await page.getByTestId('starterPackLanding').waitFor()

  // After a reload the pack is left by its own back button. From then on, the form must lead back
  // to the plain welcome page.
  await page.reload()
  await page.getByTestId('starterPackScreen').getByLabel('Go back').click()
  await lookAtForm()
  // Counting doesn't wait, and on a page that is still empty it would give 0 as well. The button
  // is awaited first, so the zero speaks of the finished page.
  await page.getByTestId('loggedOut').getByRole('button', {name: 'Create account'}).waitFor()
  expect(await page.getByTestId('starterPackLanding').count()).toBe(0)
  await close()
}, 60_000)
