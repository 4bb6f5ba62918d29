/*
 * Walks through the ways into an account: password, mailed code, phone number, another service, a
 * new account, and a second account on the same phone. Each test has a sandbox of its own, because
 * passwords, accounts and sent codes would otherwise carry over. A test must call open first: it
 * sets the phone and page that the small helpers use and that the clean-up closes. From there the
 * tests work by visible labels, and take codes from the sandbox's outbox.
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
afterEach(async () => {
  await phone.close()
  await sandbox.close()
})
// The browser serves all tests here, so it is closed once at the end and not with each phone.
afterAll(closeBrowser)

/**
 * The options are spread last, so a test can turn the reduced motion off again.
 */
async function open(options?: PhoneOptions) {
  phone = await openPhone(sandbox, {reducedMotion: true, ...options})
  page = phone.page
}
/**
 * The exact name matters: "Sign in" would otherwise also match "Sign in to another account".
 */
const press = (name: string) => page.getByRole('button', {name, exact: true}).click()
const write = (label: string, text: string) => page.getByLabel(label, {exact: true}).fill(text)
const isShown = (text: string) => page.getByText(text, {exact: true}).first().waitFor()
/**
 * Reads the newest message at the moment of the call, so it may only be called once the app has
 * had a code sent. With an empty outbox it throws.
 */
const mailedCode = () => sandbox.outbox.at(-1)!.code!

test('whoever mistypes is told so in one line, and then sees what they came for', async () => {
  await open({path: '/settings/privacy'})
  await page.getByRole('button', {name: 'Sign in', exact: true}).waitFor()
  // There is nothing to go back to: what they came for is not forgotten for it.
  await page.keyboard.press('Escape')
  await press('Sign in')
  await write('Username, e-mail or phone number', 'Nadia')
  await write('Password', 'salam')
  await press('Sign in')
  await isShown('The username or the password is not right.')

  await page.context().setOffline(true)
  // The right password from here on. What fails now is the connection and then the service, and
  // each has a line of its own.
  await write('Password', 'salam-salam')
  await press('Sign in')
  await isShown('We can’t reach this service. Check your connection and try again.')
  // The phone must be online again first, or the request would never get as far as the prepared
  // 503.
  await page.context().setOffline(false)
  sandbox.faults.next('com.atproto.server.createSession', {method: 'POST', status: 503})
  await press('Sign in')
  await isShown('The service is having trouble. Please try again in a moment.')

  // Nothing has to be typed again, and the service now asks for the code that it mails.
  await press('Sign in')
  // It has the right shape but isn't the code that was mailed, so the answer is "not right" and
  // not a remark about its form.
  await write('Code from your e-mail', 'ABCDE-FGH23')
  await press('Sign in')
  await isShown('That code is not right. Please check it.')
  // A blank does for the hyphen: ABCDE-FGH23 would be typed as ABCDE FGH23.
  await write('Code from your e-mail', mailedCode().replace('-', ' '))
  await press('Sign in')
  await isShown('Privacy and security')
  // count() doesn't wait, which is enough here, as the privacy page is already on screen.
  expect(await page.getByTestId('loggedOut').count()).toBe(0)
})

test('whose session ends in the middle of a thread reads on there after signing in', async () => {
  await open({as: 'omar', path: '/home'})
  await page.getByTestId('postText').first().click()
  const thread = page.getByTestId('postThreadScreen')
  await thread.getByRole('button', {name: 'Save', exact: true}).first().waitFor()
  const ended = {status: 400, body: {error: 'ExpiredToken', message: 'Token has expired'}}
  // Refuses any request to this service, and so often that trying again doesn't help. It lasts
  // until it is cleared.
  sandbox.faults.next('*', {...ended, times: 1000, service: 'pds'})
  // Unless another request comes before it.
  const save = thread.getByRole('button', {name: 'Save', exact: true}).first()
  // Not awaited, and its failure is swallowed: the screen for signing in may come up first and
  // take the button out of reach. All that matters is that some request meets the ended session.
  void save.click({timeout: 2000}).catch(() => undefined)
  await page.getByTestId('loggedOut').waitFor()
  // Before the password is sent, as signing in would be refused like everything else.
  sandbox.faults.clear()
  await write('Password', 'salam-salam')
  await press('Sign in')
  await page.getByTestId('loggedOut').waitFor({state: 'detached'})
  await thread.getByRole('button', {name: 'Save', exact: true}).first().waitFor()
})

/**
 * Polls, since the focus moves only after the key press has been dealt with.
 */
const hasFocus = (label: string) =>
  expect
    .poll(() => page.getByLabel(label, {exact: true}).evaluate(it => it === document.activeElement))
    .toBe(true)

test('the keyboard alone signs in, by phone number', async () => {
  await open()
  await page.getByRole('button', {name: 'Sign in', exact: true}).focus()
  await page.keyboard.press('Enter')
  await hasFocus('Username, e-mail or phone number')
  // Keys go to whatever has the focus, so each field is checked before typing. The number begins
  // with 00 in place of a plus sign, and holds a blank and a hyphen, all of which must be
  // accepted.
  await page.keyboard.type('00212 600-000104')
  await page.keyboard.press('Enter')
  await hasFocus('Password')
  await page.keyboard.type('salam-salam')
  await page.keyboard.press('Enter')
  await page.getByRole('tablist').waitFor()
})

test('a forgotten password is replaced, even by one of blanks', async () => {
  await open()
  await press('Sign in')
  await write('Username, e-mail or phone number', sandbox.accounts.amina.email)
  await press('Forgot your password?')
  await press('Send the code')
  // Eight blanks. Signing in with the same eight further down shows that they are neither trimmed
  // nor taken for an empty field.
  await write('New password', '        ')
  // Too short to be a code at all, so the answer shows what one looks like.
  await write('Code that we sent you', 'abcde')
  await press('Set the password')
  await isShown('That is not a code from us. It looks like ABCDE-FGH23.')
  // Small letters and a blank must do as well: ABCDE-FGH23 would go in as abcde fgh23.
  await write('Code that we sent you', mailedCode().replace('-', ' ').toLowerCase())
  await press('Set the password')
  await isShown('Your password was changed')
  await press('Sign in')
  await write('Password', '        ')
  await press('Sign in')
  await page.getByRole('tablist').waitFor()
})

test('an account from elsewhere signs in on its own service', async () => {
  await open()
  await press('Sign in')
  await press('Change the hosting service')
  await write('Address of another service', sandbox.settings.ZUDI_SERVICE!)
  await press('Done')
  // Only the host of the address is shown, without its scheme.
  await isShown(new URL(sandbox.settings.ZUDI_SERVICE!).host)
  await write('Username, e-mail or phone number', 'tom')
  await write('Password', 'salam-salam')
  await press('Sign in')
  await page.getByRole('tablist').waitFor()
})

test('a newcomer proves a phone number, finds a free name and is in', async () => {
  await open()
  await press('Create account')
  await page.getByRole('radio', {name: 'Phone number'}).click()
  await write('Phone number with the country code', '+212 611 22 33 44')
  await write('Password, 8 characters or more', 'salam-salam')
  await write('Date of birth: Day', '2')
  await write('Date of birth: Month', '3')
  await write('Date of birth: Year', '1996')
  await press('Next')
  await write('Code that we sent you', '0000')
  await press('Next')
  await isShown('That code is not right. Please check it.')
  // Puts a blank after the first three digits, as people copy codes: 123456 would become 123 456.
  await write('Code that we sent you', mailedCode().replace(/\d{3}/, '$& '))
  await press('Next')

  await write('Username', 'Amina')
  await isShown('Somebody already has this username.')
  // The free name that is offered ends in the last two digits of the year: 2031 % 100 gives
  // amina-31. It is worked out here so that the test holds in any year.
  await press(`Take the username amina-${new Date().getFullYear() % 100}`)
  await press('Create account')
  await isShown('What should people call you?')
  const made = sandbox.requests.filter(({path}) => path.endsWith('createAccount'))
  // The wrong code and the taken name must not have sent a request to create the account.
  expect(made).toHaveLength(1)
})

test('two people share a phone: one signs in beside the other, they change places, both leave', async () => {
  await open({as: 'amina', path: '/me'})
  await press('Sign in to another account')
  // Whoever has no other one yet can make it.
  await press('Create account')
  await press('Go back')
  await press('Not now')
  await press('Sign in to another account')
  await write('Username, e-mail or phone number', 'omar')
  await write('Password', 'salam-salam')
  await press('Sign in')
  await page.getByTestId('todayScreen').waitFor()

  await page.getByTestId('v1Seat-you').click()
  await press('Continue as Amina Haddad')
  await page.getByText('Signed in as').waitFor()
  // Amina is the one in use, so she leaves first. The phone still knows Omar, who goes on without
  // a password. After him nobody is left to continue as, hence the break.
  for (const name of ['Amina Haddad', 'Omar Tazi']) {
    await page.getByTestId('v1Seat-you').click()
    await page.getByRole('heading', {name}).waitFor()
    await press('Sign out')
    await page.getByRole('dialog').getByRole('button', {name: 'Sign out'}).click()
    await page.getByTestId('loggedOut').waitFor()
    if (name === 'Omar Tazi') break
    await press('Sign in')
    await press('Continue as Omar Tazi')
  }
})
