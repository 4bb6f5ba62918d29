/*
 * Goes through the account's settings in a browser against a sandbox: username, domain, app
 * passwords, interests and icon. Each test gets a new sandbox, then calls open, which fills the
 * shared phone and page that press and the cleanup use. So open comes first in a test, and tests
 * that share these variables can't run at the same time. Most steps wait for a text or an element
 * to come or go, so they follow the app's pace.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'

let sandbox: Sandbox
let phone: Awaited<ReturnType<typeof openPhone>>
let page: Page

beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(async () => {
  // The phone goes first, so that its page doesn't keep asking a sandbox that has closed.
  await phone.close()
  await sandbox.close()
})
afterAll(closeBrowser)

async function open(options: PhoneOptions) {
  // The options are spread last, so a test can replace the account or the motion setting.
  phone = await openPhone(sandbox, {reducedMotion: true, as: 'amina', ...options})
  page = phone.page
}
/**
 * Takes the last match, as several buttons of one name can be in the document at once. exact keeps
 * 'Remove' from also meaning 'Remove Tablet'. It has no effect on a regular expression, which is
 * why /^Username,/ brings its own anchor.
 */
const press = (name: string | RegExp) =>
  page.getByRole('button', {name, exact: true}).last().click()

test('a taken username says so, and a free one stands on You at once', async () => {
  await open({path: '/me'})
  await press('Settings')
  await page.getByTestId('settingsAccountSettings').click()
  await press(/^Username,/)
  const field = page.getByTestId('newHandleField')
  await field.fill('karim')
  await page.getByTestId('changeHandle').click()
  await page.getByText('Somebody already has this username.').waitFor()

  // Who doesn't wait for the answer hears it all the same.
  const late = sandbox.faults.hold('com.atproto.identity.updateHandle', {status: 500})
  await field.fill('amina-clay')
  await page.getByTestId('changeHandle').click()
  // The request has to be under way before Escape, or there would be no answer left to miss.
  await late.arrived
  await page.keyboard.press('Escape')
  await field.waitFor({state: 'detached'})
  // The failure is let go only after the field has gone, so the message that follows can't come
  // from the open dialog.
  late.letGo()
  await page.getByText('Your username could not be changed. Please try again.').waitFor()
  await press(/^Username,/)

  // No button is pressed between this and the message: the capitals and the space are refused
  // while typing.
  await field.fill('Amina Clay')
  await page.getByText('Only the letters a to z, digits and hyphens.').waitFor()
  await field.fill('amina-clay')
  await page.getByTestId('changeHandle').click()
  // Each unescaped dot before and after the name takes any one character, whichever mark the app
  // sets there.
  await page.getByText(/^You are .@amina-clay. now\.$/).waitFor()
  await press('Done')
  await page.getByTestId('changeHandleDialog').waitFor({state: 'detached'})
  await page.getByTestId('accountSettingsBackBtn').click()
  await page.getByTestId('settingsScreenBackBtn').click()
  await page.getByText('@amina-clay').last().waitFor()
})

test('a domain of somebody else is refused, and the own one becomes the username', async () => {
  await open({path: '/settings/account'})
  await press(/^Username,/)
  await page.getByTestId('ownHandle').click()
  const check = page.getByTestId('checkDomain')
  await page.getByTestId('ownDomainField').fill('elsewhere.example')
  await check.click()
  await page.getByText(/^This domain names another account: .@lea\.example.\.$/).waitFor()
  // The scheme and the closing slash must be dropped: the next text names the bare amina.example.
  await page.getByTestId('ownDomainField').fill('https://amina.example/')
  await check.click()
  await page.getByText(/amina\.example. is yours\.$/).waitFor()
  // The same button does two things: its first press checks the domain, and the next one, after
  // the domain proved to be one's own, makes it the username.
  await check.click()
  await page.getByText(/^You are .@amina\.example. now\.$/).waitFor()
})

test('an app password is made once however often one presses, opens the account, and is removed', async () => {
  await open({path: '/settings/app-passwords'})
  // This password is in the sandbox from the start, which is what makes its name a duplicate
  // below.
  await page.getByTestId('appPassword-Old phone').waitFor()
  await page.getByTestId('addAppPasswordBtn').click()
  await page.getByTestId('appPasswordName').fill('Old phone')
  await page.getByTestId('createAppPassword').click()
  await page.getByText('You have an app password with this name already.').waitFor()
  await page.getByTestId('appPasswordName').fill('Tablet')
  // Two quick clicks may make only one password. A second Tablet would still be listed after the
  // removal, and the wait for it to go would fail.
  await page.getByTestId('createAppPassword').dblclick()
  const password = await page.getByTestId('newAppPassword').textContent()
  const {MIRVAK_SERVICE} = sandbox.settings
  // Asks the service directly instead of through the page, so the status tells whether the
  // password itself still works: 200 while it exists, 401 once it is removed.
  const signIn = () =>
    fetch(`${MIRVAK_SERVICE}/xrpc/com.atproto.server.createSession`, {
      method: 'POST',
      headers: {'content-type': 'application/json'},
      body: JSON.stringify({identifier: sandbox.accounts.amina.handle, password}),
    }).then(({status}) => status)
  expect(await signIn()).toBe(200)
  await press('Done')
  await press('Remove Tablet')
  await press('Remove')
  await page.getByTestId('appPassword-Tablet').waitFor({state: 'detached'})
  expect(await signIn()).toBe(401)
})

test('an interest that was chosen right before leaving is kept, and only for who chose it', async () => {
  // The second account is signed in as well, so that the test can switch to it later.
  await open({path: '/settings/content', also: ['youssef']})
  const isChosen = async (interest: string) =>
    (await page.getByTestId(`interest-${interest}`).getAttribute('aria-checked')) === 'true'
  await press('Your interests')
  expect(await isChosen('comics')).toBe(false)
  await page.getByTestId('interest-comics').click()
  // Leaves straight after the click, so the choice has to be saved although its screen is closing.
  await page.getByTestId('interestsSettingsBackBtn').click()
  await page.getByText('Your interests are saved').waitFor()
  await press('Your interests')
  expect(await isChosen('comics')).toBe(true)

  await reopen(page, '/me')
  await page
    .getByRole('button', {name: /Youssef/})
    .last()
    .click()
  // Waits until the switch shows. Opening the settings earlier could still show the interests of
  // the first account.
  await expect.poll(() => page.getByText('@youssef').count()).toBeGreaterThan(0)
  await reopen(page, '/settings/interests')
  await page.getByTestId('interest-comics').waitFor()
  expect(await isChosen('comics')).toBe(false)
})

test('another icon is asked for once, and comes with the next start', async () => {
  await open({path: '/settings/app-icon'})
  // Cancelling must change nothing, which is why Classic is expected before the second try.
  await press('Aurora')
  await press('Cancel')
  const current = () =>
    page
      .getByTestId('appIconSettings')
      .locator('[role=button][aria-selected=true]')
      .getAttribute('aria-label')
  expect(await current()).toBe('Classic')
  await press('Aurora')
  await press('Change')
  await page.getByText(/^You will see the new icon/).waitFor()
  expect(await current()).toBe('Aurora')
  // After one change the other icons are locked until the app starts again, here by the reload.
  // Then the choice must still stand and the lock be gone.
  expect(await page.getByRole('button', {name: 'Sunset'}).isDisabled()).toBe(true)
  await page.reload()
  await expect.poll(current).toBe('Aurora')
  expect(await page.getByRole('button', {name: 'Sunset'}).isDisabled()).toBe(false)
})
