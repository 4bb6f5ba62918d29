/*
 * Changes what a person is notified about and checks that the phone, the settings and the list of
 * news agree. Each test opens a phone on a sandbox shared by the whole file, and nothing is reset
 * in between: switches stay as an earlier test left them and the request log keeps growing. New
 * tests should therefore pick an account or setting whose state they know.
 */
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const SETTINGS = '/settings/notifications'
/**
 * Counts from the start of the file, so the expected 1 below relies on no earlier test having
 * registered a phone.
 */
const askedFor = (end: string) => sandbox.requests.filter(({path}) => path.endsWith(end)).length

test('the phone is allowed to notify, and the backend learns where to', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'karim', path: SETTINGS})
  await page.getByText('Notifications are off').click()
  await page.getByText('Notifications are off').waitFor({state: 'detached'})
  await expect.poll(() => askedFor('/notifications/tokens')).toBe(1)

  // Refused for good: only the phone's own page helps, and what is chosen there shows on return.
  const turn = (answer: string, state: string) =>
    page.evaluate(`__preview.permissions.push = '${answer}'; __preview.appState.set('${state}')`)
  // The answer changes while the app is in the background; becoming active is what makes it look
  // again.
  await turn('denied', 'background')
  await turn('denied', 'active')
  await page.getByText('Notifications are off').click()
  // After a refusal the tap opens the phone's settings instead of asking once more.
  await expect.poll(() => page.evaluate('__preview.opened')).toEqual(['notifications:'])
  await turn('granted', 'background')
  await turn('granted', 'active')
  await page.getByText('Notifications are off').waitFor({state: 'detached'})
  await close()
})

test('a list without replies, quotes and mentions says why, until one of them is back', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: SETTINGS})
  const press = async (kind: string, name: string) => {
    await page.getByTestId(kind).first().click()
    await page.getByTestId(`${name}List`).click()
    await expect
      .poll(() => page.getByTestId(`${name}List`).getAttribute('aria-checked'))
      .toBe(String(isOn))
    await page.keyboard.press('Escape')
    await page
      .getByTestId(kind)
      .first()
      .getByText(isOn ? /^In the app/ : 'Off')
      .waitFor()
  }
  // press reads this when it is called, so it may stand below press but has to come before the
  // first call.
  let isOn = false
  await press('notifReplies', 'reply')
  await press('notifQuotes', 'quote')
  await press('notifMentions', 'mention')
  await close()

  const other = await openPhone(sandbox, {as: 'amina', path: '/notifications'})
  const warning = other.page.getByText(/You have turned off replies/)
  await warning.waitFor()
  await other.page.getByText('Change this').click()
  await other.page.getByTestId('notifReplies').click()
  await other.page.getByTestId('replyList').click()
  isOn = true
  await other.page.keyboard.press('Escape')
  await other.page.keyboard.press('Escape')
  // Quotes and mentions are still off: one of the three is enough to end the warning.
  await warning.waitFor({state: 'detached'})
  await other.close()
})

test('a refused switch goes back, with a word', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'youssef', path: SETTINGS})
  const typing = page.getByTestId('typing')
  await typing.waitFor()
  // Held as well as refused, so that the switch can be seen on before the 500 arrives and turns it
  // off again.
  const held = sandbox.faults.hold('/api/v1/notifications/preferences', {
    status: 500,
    method: 'PUT',
  })
  await typing.click()
  await expect.poll(() => typing.getAttribute('aria-checked')).toBe('true')
  held.letGo()
  await expect.poll(() => typing.getAttribute('aria-checked')).toBe('false')
  await page.getByText(/^The service is having trouble/).waitFor()
  await close()
})

test('whose posts one hears is changed behind their name', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: SETTINGS})
  await page.getByTestId('notifActivity').click()
  const leila = page.getByTestId(/^subscription-leila/)
  await leila.click()
  await page.getByRole('switch', {name: 'Posts'}).last().click()
  await page.getByRole('button', {name: 'Save'}).click()
  await leila.waitFor({state: 'detached'})
  // The other subscription is still listed, so only the chosen one was changed.
  await page.getByTestId(/^subscription-soukaina/).waitFor()
  await close()
})

test('an older link leads to the settings, and back does not lead to it again', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/notifications/settings'})
  await page.getByTestId('notifReplies').waitFor()
  // If the older address had stayed in the history, going back would land on it and lead here
  // again.
  await page.keyboard.press('Escape')
  await page.getByTestId('notifReplies').waitFor({state: 'detached'})
  await close()
})

test('a job is taken from the list of news, and can be handed back then', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/notifications'})
  const job = page.getByTestId('news-news-amina-2')
  await page.getByTestId('notificationFeed').waitFor()
  // The wheel acts on whatever lies under the pointer, so the pointer goes over the list first.
  // Each poll then scrolls 600 further until the job is in the document.
  await page.mouse.move(200, 500)
  await expect
    .poll(async () => {
      await page.mouse.wheel(0, 600)
      return job.count()
    })
    .toBe(1)
  const accept = job.getByRole('button', {name: 'Accept'})
  // Measured before the click, since the button may move or vanish with it.
  const {x, y} = (await accept.boundingBox())!
  await accept.click()
  // The second of two taps meets what has moved there.
  await page.mouse.click(x + 20, y + 10)
  await page.getByText('The job is yours').waitFor()
  // Had the second tap hit 'Hand back', the job would be gone again at once.
  expect(await page.getByText('You handed the job back').count()).toBe(0)
  await job.getByRole('button', {name: 'Hand back'}).click()
  await page.getByText('You handed the job back').waitFor()
  // Once handed back, the entry offers nothing more to press.
  await job.getByRole('button').waitFor({state: 'detached'})
  await close()
})
