/*
 * Plays the account settings of the app in a browser page against a sandbox that is opened before
 * each test, so a changed address or a deleted account stays within its test. A test first calls
 * `open`, which fills the shared `phone` and `page`; the small helpers read `page` when they are
 * called and fail before that. Codes are not fixed words: they are read from the last message in
 * the sandbox's outbox, so a test waits for the sign that it was sent. Faults are set just before
 * the step whose request should meet them.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'

let sandbox: Sandbox
let phone: Awaited<ReturnType<typeof openPhone>>
let page: Page

beforeEach(async () => {
  sandbox = await openSandbox()
})
// The page goes before the sandbox it talks to. Just the phone that `phone` holds at the end is
// closed here, so a test that opens a second one closes the first itself.
afterEach(async () => {
  await phone.close()
  await sandbox.close()
})
afterAll(closeBrowser)

/**
 * The options of the caller come last and win: {as: 'hind', path: ''} replaces the path of the
 * settings and keeps the reduced motion.
 */
async function open(options: PhoneOptions) {
  phone = await openPhone(sandbox, {reducedMotion: true, path: '/settings/account', ...options})
  page = phone.page
}
/**
 * With a dialog open, the page below may hold a button of the same name; the last in document
 * order is taken. `exact` counts for strings, while a pattern matches as it is written.
 */
const button = (name: string | RegExp) => page.getByRole('button', {name, exact: true}).last()
const press = (name: string | RegExp) => button(name).click()
const isShown = (text: string) => page.getByText(text, {exact: true}).last().waitFor()
/**
 * Waits until the dialog has left the document, which is more than being out of sight.
 */
const isClosed = (dialog: string) => page.getByTestId(dialog).waitFor({state: 'detached'})
const last = () => sandbox.outbox.at(-1)!
const enterCode = () => page.getByTestId('tokenField').fill(last().code!)
/**
 * Polls, since the dialog can be there before its message is. Without this wait `last` could still
 * give the message before, with a code for something else.
 */
const isMailed = (about: string) => expect.poll(() => sandbox.outbox.at(-1)?.about).toBe(about)

test('the address, the code at sign-in and the password change, and nobody is signed out', async () => {
  await open({as: 'amina'})
  await page.getByTestId('signInCodeRow').click()
  // The session can't be renewed just then: what the service has stored is a success all the same.
  sandbox.faults.next('com.atproto.server.refreshSession', {method: 'POST', status: 503})
  await press('Turn on')
  await isShown('The code at sign-in is on')
  // Closed and opened again at once, it stays open.
  await page.keyboard.press('Escape')
  await page.getByTestId('emailRow').click()
  await isShown('Change your e-mail address')
  // Long enough for a late close of the first dialog to take the second one with it; the field
  // below would then be missing.
  await page.waitForTimeout(1500)

  await page.getByTestId('newEmailField').fill('amina@new.example')
  await press('Change the address')
  await page.getByTestId('tokenField').waitFor()
  // The code that permits the change goes to the old address. The new one gets its own message
  // afterwards, to confirm it.
  expect(last().to).toBe('amina@mail.example')
  // A wrong code leaves the dialog as it is, so the right one is filled over it and the same
  // button is pressed again.
  await page.getByTestId('tokenField').fill('abcdefghij')
  await press('Change the address')
  await isShown('This code is not right, or it has expired. Please check it, or ask for a new one.')
  await enterCode()
  await press('Change the address')
  await isShown('Confirm your e-mail address')
  await isMailed('Confirm your email')
  expect(last().to).toBe('amina@new.example')
  await enterCode()
  await press('Confirm')
  await isShown('Your address is confirmed')
  await press('Done')
  await isClosed('emailDialog')
  // The two escapes are invisible marks that hold the address in left-to-right order. They belong
  // to the text of the page, and an exact match fails without them.
  await isShown('\u202Aamina@new.example\u202C')

  await page.getByTestId('signInCodeRow').click()
  await press('Send the code')
  await page.getByTestId('tokenField').waitFor()
  await enterCode()
  await press('Turn off')
  await isClosed('emailDialog')
  await button(/^Code at sign-in, Off$/).waitFor()

  await press('Password')
  await press('Send the code')
  await page.getByTestId('tokenField').waitFor()
  await enterCode()
  await page.getByTestId('newPasswordField').fill('tea-bowls-and-salt')
  await press('Set the password')
  await isShown(
    'You stay signed in here. Other phones will ask for it when the app is next opened there.',
  )
  await press('Done')
  // The pattern below matches a path in which "refreshSession" occurs nowhere. So the next other
  // request to that service is told that its token has expired, and the renewal itself goes
  // through.
  const ended = {status: 400, body: {error: 'ExpiredToken', message: 'Token has expired'}}
  // What keeps her signed in is the token that renews the others.
  sandbox.faults.next(/^(?!.*refreshSession)/, {...ended, service: 'pds'})
  await page.reload()
  await isShown('Signing in')
  // `count` does not wait, so it is read once the settings are seen to be there again.
  expect(await page.getByTestId('loggedOut').count()).toBe(0)
})

test('who signs in with a phone number gets the code there, and can delete the account', async () => {
  await open({as: 'karim'})
  await isShown('\u202A+212600000104\u202C')
  expect(await page.getByTestId('emailRow').count()).toBe(0)
  await press('Password')
  await press('Send the code')
  await page.getByTestId('tokenField').waitFor()
  expect(last().to).toBe('+212600000104')
  await page.keyboard.press('Escape')

  // The second click on Continue lands on whatever has taken its place. If it counted, the
  // deletion would be sent before the fault below is set, and the message about the trouble would
  // not come.
  await press('Delete the account')
  // The last button comes to stand where this one was.
  await button('Continue').dblclick()
  // One attempt fails and the account stays, so the same button must work a second time.
  sandbox.faults.next('/api/v1/users/account', {method: 'DELETE', status: 503})
  await press('Delete for good')
  await isShown('The service is having trouble. Please try again in a moment.')
  await press('Delete for good')
  await isShown('Your account is deleted')
  await page.getByTestId('loggedOut').waitFor()
  // The phone does not offer it any more.
  await press('Sign in')
  await page.getByTestId('loginUsernameInput').waitFor()
})

test('a date of birth is changed once in two days, and never to that of a child', async () => {
  await open({as: 'amina'})
  const year = page.getByLabel('Birthday: Year')
  await press(/^Date of birth/)
  // Counted from the running year, so it remains the birthday of a child of about five whenever
  // the test runs.
  await year.fill(String(new Date().getFullYear() - 5))
  await isShown('terms of service')
  expect(await button('Save').isDisabled()).toBe(true)
  await year.fill('1990')
  await press('Save')
  await isClosed('birthDateDialog')
  // The backend, which says who is an adult, has looked at it since.
  const lastTo = (path: string) => sandbox.requests.findLastIndex(one => one.path.endsWith(path))
  // Both are places in the log of requests: 9 for the registration after 7 for the preferences
  // passes. A registration that was not sent gives -1 and fails.
  expect(lastTo('/users/register')).toBeGreaterThan(lastTo('putPreferences'))
  await button(/^Date of birth, .*1990$/).waitFor()
  await press(/^Date of birth/)
  await isShown('You gave it a short while ago. It can be changed again after two days.')
})

test('a deactivated account comes back, and one that was taken down can appeal', async () => {
  await open({as: 'hind', path: ''})
  await page.getByTestId('deactivated').waitFor()
  expect(await page.getByTestId('bottomBar').count()).toBe(0)
  await press('Bring the account back')
  await page.getByTestId('deactivated').waitFor({state: 'detached'})
  await page.getByRole('tab').first().waitFor()
  // The next `open` overwrites `phone`, and the hook would then close just the second one.
  await phone.close()

  await open({as: 'walid', path: ''})
  await page.getByTestId('loginPasswordInput').fill(sandbox.accounts.walid.password)
  await press('Sign in')
  await page.getByTestId('takendown').waitFor()
  await press('Appeal this decision')
  await page.getByLabel('Why this decision is wrong').fill('These are lamps, not weapons.')
  await page.getByTestId('sendAppeal').click()
  await isShown('The moderators have your appeal.')
})
