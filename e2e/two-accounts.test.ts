/*
 * Two people share one phone, and a tapped push for the second one asks the app to change accounts
 * while the first is in the middle of something. The tests tell two kinds of unfinished work
 * apart: drafts that are put away silently and found again by their owner, and things that would
 * be lost, for which the app asks first. After each push the signed-in account is read from
 * storage, then the screen is checked. The sandbox is shared by all tests.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {goOnAir} from './live'
import {closeBrowser, openPhone, openSandbox} from './phone'
import {pickPhotos} from './photos'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const onPhone = {as: 'amina', also: ['zineb']}

/** A push for the other one of the two who share the phone is tapped. */
const tapPushForZineb = (page: Page) =>
  page.evaluate(recipientDid => {
    const {__preview} = globalThis as unknown as {__preview: {tapPush(data: object): void}}
    __preview.tapPush({source: 'mirvak', reason: 'mirvak_chat', recipientDid})
  }, sandbox.accounts.zineb.did)

const isSignedInAs = (page: Page, name: string) =>
  expect
    .poll(() =>
      page.evaluate(() => JSON.parse(localStorage.DERI_RUVARAR).session.currentAccount?.did),
    )
    .toBe(sandbox.accounts[name].did)

async function changeTo(page: Page, name: string) {
  await page.getByTestId('v1Seat-you').click()
  await page.getByTestId('youScreen').getByText(`@${name}`).last().click()
}

/**
 * Reads the field once, without polling for a value, so the editor must have its content by then.
 */
const listed = (page: Page) => page.getByTestId('listingTitle').inputValue()
const question = (page: Page) => page.getByRole('alertdialog')

async function openNewListing(page: Page) {
  await reopen(page, '/store/amina.mirvak.test')
  await page.getByRole('button', {name: 'Add a product'}).click()
}

test('a half-written listing is nobody else’s, and waits for its seller', async () => {
  const {page, problems, close} = await openPhone(sandbox, {
    ...onPhone,
    path: '/store/amina.mirvak.test',
  })
  await page.getByRole('button', {name: 'Add a product'}).click()
  await page.getByTestId('listingTitle').fill('Blue bowl')
  await pickPhotos(sandbox, page, 1, 'Choose photos')
  await page.getByTestId('listingEditorPhoto-0').waitFor()
  await page.getByTestId('listingPrice').fill('120')
  await tapPushForZineb(page)
  await isSignedInAs(page, 'zineb')
  await page.getByTestId('listingEditor').waitFor({state: 'detached'})
  // A listing is kept for its owner, so the change goes ahead without a question. This is counted
  // once the editor has gone, when a question would have come up.
  expect(await question(page).count()).toBe(0)

  await page.getByRole('tab', {name: 'Today'}).click()
  // The second person must not find the first one's editor in the tab she opens.
  expect(await page.getByTestId('listingEditor').count()).toBe(0)
  await changeTo(page, 'amina')
  await isSignedInAs(page, 'amina')
  await openNewListing(page)
  // The photo is waited for before the fields are read, as a sign that the draft has been put
  // back.
  await page.getByTestId('listingEditorPhoto-0').waitFor()
  expect(await listed(page)).toBe('Blue bowl')
  expect(await page.getByTestId('listingPrice').inputValue()).toBe('120')

  // Once it is thrown away, it doesn't come back.
  await page.keyboard.press('Escape')
  await question(page).getByText('Leave', {exact: true}).click()
  await page.getByTestId('listingEditor').waitFor({state: 'detached'})
  await openNewListing(page)
  expect(await listed(page)).toBe('')
  expect(problems).toEqual([])
  await close()
})

test('how somebody is paid is not kept: they are asked before the account changes', async () => {
  const {page, problems, close} = await openPhone(sandbox, {...onPhone, path: '/shop-home'})
  await page.getByRole('button', {name: 'Money', exact: true}).click()
  await page
    .getByTestId('v1Money')
    .getByRole('button', {name: /^Getting paid/})
    .click()
  await page.getByTestId('toPayoutDetails').click()
  const name = page.getByTestId('payout-beneficiaryName')
  await name.fill('Amina Haddad')
  await tapPushForZineb(page)
  await question(page).getByText('Stay', {exact: true}).click()
  // Gives a change that wrongly goes ahead the time to happen; checked at once, the old account
  // would still be found either way.
  await page.waitForTimeout(500)
  await isSignedInAs(page, 'amina')
  expect(await name.inputValue()).toBe('Amina Haddad')

  await tapPushForZineb(page)
  await question(page).getByText('Leave', {exact: true}).click()
  await isSignedInAs(page, 'zineb')
  await name.waitFor({state: 'detached'})
  // One answer is enough: after `Leave` the question may not come up a second time.
  expect(await question(page).count()).toBe(0)
  expect(problems).toEqual([])
  await close()
})

test('a walk-in that is being written down waits while somebody else has the phone', async () => {
  const {page, problems, close} = await openPhone(sandbox, onPhone)
  // Goes the whole way from the shop each time, since the change of account closes the form and
  // leaves another screen in front.
  const openWalkIn = async () => {
    await reopen(page, '/shop-home')
    await page.getByRole('button', {name: 'Bookings', exact: true}).click()
    await page.getByRole('tab', {name: 'Bookings', exact: true}).click()
    await page.getByRole('button', {name: 'Record a walk-in'}).click()
  }
  await openWalkIn()
  const name = page.getByTestId('walkInName')
  await name.fill('Madame Tazi')
  await tapPushForZineb(page)
  await isSignedInAs(page, 'zineb')
  await name.waitFor({state: 'detached'})
  await changeTo(page, 'amina')
  await isSignedInAs(page, 'amina')
  await openWalkIn()
  // Her words come back although no question was asked when the phone changed hands.
  expect(await name.inputValue()).toBe('Madame Tazi')

  // Closed by her own hand, it is gone.
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Discard', exact: true}).click()
  await name.waitFor({state: 'detached'})
  // Opened again in the same place, without a change of account: an empty name shows that
  // discarding removed the draft as well as the form.
  await page.getByRole('button', {name: 'Record a walk-in'}).click()
  expect(await name.inputValue()).toBe('')
  expect(problems).toEqual([])
  await close()
})

test('a host on air is asked before their live ends with the account', async () => {
  const {page, close} = await openPhone(sandbox, {...onPhone, path: '/home'})
  const show = await goOnAir(page, sandbox, 'Glazes', 'talk')
  // Asks the sandbox whether the show is still running, so a page that merely looks live or ended
  // doesn't decide the test.
  const isRunning = () => sandbox.shows.running().includes(show)
  await tapPushForZineb(page)
  await page.getByRole('button', {name: 'Stay live'}).click()
  await page.waitForTimeout(500)
  await isSignedInAs(page, 'amina')
  expect(isRunning()).toBe(true)

  await tapPushForZineb(page)
  await page.getByRole('button', {name: 'End it and go on'}).click()
  await isSignedInAs(page, 'zineb')
  // Polled because the end of the show may reach the server a little after the account has
  // changed.
  await expect.poll(isRunning).toBe(false)
  await close()
})
