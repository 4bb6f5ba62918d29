/*
 * Walks a newcomer through sign-up and the questions after it, against a sandbox and a phone that
 * are new in each test. `openSignUp` opens the phone, sets `page` and fills in password and date
 * of birth; `signUp` goes on from there until the account exists. The tests then upset the order
 * of things with answers that are held back, lost or refused, and compare what the screen says
 * with the requests that the sandbox has logged.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
/**
 * Both are set by `openSignUp`. The helpers below read `page` when they are called, so none of
 * them works before it, and the clean-up after a test counts on `phone` as well.
 */
let phone: Awaited<ReturnType<typeof openPhone>>
let page: Page

beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(async () => {
  await phone.close()
  await sandbox.close()
})
afterAll(closeBrowser)

const button = (name: string) => page.getByRole('button', {name, exact: true})
const press = (name: string) => button(name).click()
const write = (label: string, text: string) => page.getByLabel(label, {exact: true}).fill(text)
const isShown = (text: string) => page.getByText(text, {exact: true}).first().waitFor()

async function openSignUp() {
  phone = await openPhone(sandbox, {reducedMotion: true})
  page = phone.page
  await press('Create account')
  await write('Password, 8 characters or more', 'salam-salam')
  // Typed as fast as a keyboard can, from one field into the next.
  await page.getByLabel('Password, 8 characters or more').press('Enter')
  // No field is pressed in between: Enter has to move the focus to the date, and the date has to
  // pass it on from part to part, so that the last four digits end up in the year.
  await page.keyboard.type('07031995')
}

/** Makes an account, up to the first question of onboarding. */
async function signUp() {
  await openSignUp()
  await write('E-mail address', 'rim@mail.com')
  await press('Next')
  await write('Username', 'rim')
  await press('Create account')
  await isShown('What should people call you?')
}

interface Write {
  value: {subject: string}
}

/**
 * Gives the matching POST requests in the order in which they came. `sent` takes the body of the
 * latest, so after a repeated attempt it shows the last one.
 */
const asked = (method: string) =>
  sandbox.requests.filter(one => one.method === 'POST' && one.path.endsWith(method))
// biome-ignore lint/suspicious/noExplicitAny: whatever the app sent
const sent = (method: string) => asked(method).at(-1)?.body as any

test('whoever turns to e-mail while a code is checked stays there', async () => {
  await openSignUp()
  await page.getByRole('radio', {name: 'Phone number'}).click()
  await write('Phone number with the country code', '+212 611 22 33 44')
  await press('Next')
  await page.getByLabel('Code that we sent you', {exact: true}).waitFor()
  await write('Code that we sent you', sandbox.outbox.at(-1)!.code!)
  // The hold and the wait for the answer are both set up before the press, so that the request
  // can't slip past them.
  const check = sandbox.faults.hold('/api/v1/users/phone/verify')
  const checked = page.waitForResponse(/phone.verify/)
  await press('Next')
  // From here the server has the code and the app has no answer yet, which is the moment in which
  // the newcomer changes to e-mail.
  await check.arrived
  await page.getByRole('radio', {name: 'E-mail'}).click()
  check.letGo()
  // The late answer has to be in before the test goes on. Otherwise it would not show that the app
  // stays with e-mail in spite of it.
  await (await checked).finished()
  await write('E-mail address', 'rim@mail.com')
  await press('Next')
  await write('Username', 'rim')
  await press('Create account')
  await isShown('What should people call you?')
  expect(sent('createAccount').email).toBe('rim@mail.com')
})

test('a child is told so at the date, and a lost answer costs no name', async () => {
  await openSignUp()
  await write('E-mail address', 'rim@mail.com')
  const year = page.getByLabel('Date of birth: Year')
  // Typing replaces the old year only while its four digits are selected; begun too early, it
  // would mix old and new digits.
  const retypeYear = async (text: string) => {
    await year.tap()
    // The tap has taken up what stood there.
    await expect.poll(() => page.evaluate(() => String(getSelection()).length)).toBe(4)
    await page.keyboard.type(text)
  }
  await retypeYear(String(new Date().getFullYear() - 5))
  // The keyboard is up before the press, so that the places measured below are those with little
  // room left.
  await page.evaluate('__preview.keyboard.set(400)')
  await press('Next')
  const told = page.getByRole('alert')
  await told.getByText('To have an account you need to be 18 or older.').waitFor()
  expect(await told.count()).toBe(1)
  const [line, field, next] = await Promise.all(
    [told, year, button('Next')].map(async one => (await one.boundingBox())!),
  )
  // The message has to fit between the lower edge of the year and the upper edge of the button,
  // and cover neither.
  expect(line!.y).toBeGreaterThan(field!.y + field!.height)
  expect(line!.y + line!.height).toBeLessThanOrEqual(next!.y)
  await retypeYear('1995')
  // The message goes with the new year itself, before "Next" is pressed again.
  expect(await told.count()).toBe(0)
  await press('Next')

  await write('Username', 'Rîm')
  // The field corrects the name as it is written: the capital and the accent are gone before
  // anything is sent.
  expect(await page.getByLabel('Username', {exact: true}).inputValue()).toBe('rim')
  // The request arrives but its answer is lost. The account is then made with the first password
  // and name, while the app knows nothing of it.
  const held = sandbox.faults.hold('com.atproto.server.createAccount', {method: 'POST', lose: true})
  await press('Create account')
  await held.arrived
  // What it is made with can't be changed any more.
  await page.keyboard.press('Escape')
  held.letGo()
  await isShown('We can’t reach this service. Check your connection and try again.')
  // The Escape above came while the request was under way and must have changed nothing. The next
  // one, after the failure, does lead back to the password.
  expect(await page.getByTestId('signupHandleForm').count()).toBe(1)
  await page.keyboard.press('Escape')
  await write('Password, 8 characters or more', 'another-salam')
  await press('Next')
  await write('Username', 'rima')
  await press('Create account')
  await isShown('Your account has the password that you chose first.')
  await isShown('Your username is the one that you chose first. You can change it in the settings.')
  await press('Close')
  await isShown('What should people call you?')
  // The second attempt must find the account that is already there and not ask for another,
  // although password and name were changed in between.
  expect(asked('createAccount')).toHaveLength(1)
})

test('the keyboard alone leads a newcomer to a home with something to read', async () => {
  await signUp()
  await page.keyboard.type('Rim Alaoui')
  await page.keyboard.press('Enter')
  await isShown('Where are you?')
  await page.keyboard.type('nowhere at all')
  // A town service that fails and a town that does not exist have different messages. The failures
  // are cleared before the next press, as those left over would hide the second message.
  sandbox.faults.next(/geocoder/, {status: 503, times: 9})
  await page.keyboard.press('Enter')
  await isShown('Your town could not be sent. Check your connection and try again.')
  sandbox.faults.clear()
  await button('Next').press('Enter')
  await isShown('We can’t find this town. Check the spelling.')
  await write('Your town', 'rab')
  await page.keyboard.press('Enter')
  await isShown('What do you like?')
  await page.getByRole('checkbox', {name: 'Food'}).press('Enter')
  await button('Next').press('Enter')
  await button('Skip').press('Enter')

  await page.getByText('Omar Tazi').first().waitFor()
  // Once there is something to read, it is offered to follow people.
  await isShown('Find people to follow')
  const follow = page.getByTestId('person-darnaji.mirvak.test').getByTestId('followBtn')
  await follow.press('Enter')
  await follow.getByText('Following').waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('tab', {name: 'Today'}).waitFor()
  expect(sent('applyWrites').writes).toHaveLength(5)
  // No picture was chosen on the way, and yet the profile has to be saved with one.
  expect(sent('putRecord').record).toMatchObject({
    displayName: 'Rim Alaoui',
    avatar: {mimeType: 'image/jpeg'},
  })
})

test('what could not be saved is tried again, and nothing is done twice', async () => {
  await signUp()
  // The app was closed halfway: its next start goes on with the welcome.
  await page.reload()
  await write('Your name', 'Rim')
  // The second of two quick taps must not answer the next question.
  await button('Next').click({trial: true})
  const {x, y} = (await button('Next').boundingBox())!
  // The taps go to a point and not to a button, so the second one hits whatever stands there by
  // then. Had it answered the next question, the loop below would not find "Where are you?".
  for (const _ of [1, 2]) await page.touchscreen.tap(x + 40, y + 20)
  sandbox.faults.next('com.atproto.repo.putRecord', {status: 503, times: 2})
  sandbox.faults.next('com.atproto.repo.applyWrites', {status: 503})
  for (const question of ['Where are you?', 'What do you like?', 'Do you run a business?']) {
    await isShown(question)
    await press('Skip')
  }
  await press('Try again')
  await press('Try again')
  await page.getByTestId('homeFeed').waitFor()
  expect(sent('putRecord').record.displayName).toBe('Rim')
  // Three attempts, the first and two more by "Try again": the profile fails twice and is saved by
  // the third. The other writes fail once, so two requests mean that they were not sent again
  // after they had gone through.
  expect(asked('putRecord')).toHaveLength(3)
  expect(asked('applyWrites')).toHaveLength(2)
})

test('a newcomer finds friends in the address book and follows them in one go', async () => {
  // Queued before the phone is opened, so that the app is told France as soon as it asks. The
  // first number below then has the code of another country.
  sandbox.faults.next('/geolocation', {body: {countryCode: 'FR'}})
  await signUp()
  await press('Next')
  for (const question of ['Where are you?', 'What do you like?', 'Do you run a business?']) {
    await isShown(question)
    await press('Skip')
  }
  await write('Your phone number', '+212 600 000 100')
  await press('Send the code')
  const noFriends = page.getByText('We can’t find friends by numbers from this country yet.')
  await noFriends.waitFor()
  await page.getByTestId('countrySelect').click()
  await page.getByText(/France/).click()
  await noFriends.waitFor({state: 'detached'})
  await write('Your phone number', '+33 6 12 34 56 78')
  await press('Send the code')
  // No button is pressed after the code: the sixth digit alone sets off the check.
  await write('Code that we sent you', '000000')
  await isShown('That code is not right. Please check it.')
  await write('Code that we sent you', sandbox.outbox.at(-1)!.code!)
  await press('Look in my contacts')
  await isShown('3 friends are here')
  await press('Not Tom Hartley: remove this person from the list')
  await isShown('2 friends are here')
  await press('Follow all')
  await button('Follow all').waitFor({state: 'detached'})
  await button('Unfollow Léa Martin').waitFor()
  const {karim, lea} = sandbox.accounts
  // Exactly these two, in this order. The friend who was taken off the list must not be followed
  // with them.
  expect(sent('applyWrites').writes.map((one: Write) => one.value.subject)).toEqual([
    karim!.did,
    lea!.did,
  ])
  await press('Done')
  await page.getByText('Omar Tazi').first().waitFor()
})
