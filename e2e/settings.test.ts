/*
 * Drives the settings screens in a phone page against one sandbox, and checks that a choice both
 * survives a reopen and changes the rest of the app. The tests share that sandbox, and only its
 * faults are cleared between them. Each test opens its own phone page, works a switch or a radio
 * button, then loads a path anew with reopen, so that what it reads afterwards can't merely be
 * left over on the old screen.
 */
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {writeComments} from './comments'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
// A fault that one test sets up and doesn't use up would otherwise hit a request of the next.
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const PREFERENCES = '*/app.zudi.actor.putPreferences'

test('dark is found by its word and holds, and Arabic asks before it turns the app round', async () => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/me'})
  await page.getByRole('button', {name: 'Settings', exact: true}).click()
  const root = page.getByTestId('settingsScreen')
  await root.getByTestId('settingsSearch').fill('dark')
  // Matches the rows of settings pages, not the parts around them: settingsScreen and
  // settingsSearch begin alike but don't end in "Settings".
  const found = root.getByTestId(/^settings\w+Settings$/)
  await expect.poll(() => found.count()).toBe(1)
  // Address books can't be matched in this country, so no search finds their page.
  await root.getByTestId('settingsSearch').fill('address book')
  await root.getByText('No setting matches.').waitFor()
  await root.getByTestId('settingsSearch').fill('DARK')
  // A click fails when its locator matches more than one element, so this also proves that
  // capitals narrow the list to a single row.
  await found.click()
  const appearance = page.getByTestId('appearanceSettings')
  // Inside evaluate, "page" is the element and not the browser page. The locator is looked up
  // again at each call, so the same function still works after a reopen.
  const ground = () => appearance.evaluate(page => getComputedStyle(page).backgroundColor)
  await appearance.getByRole('radio', {name: 'Dark', exact: true}).click()
  await expect.poll(ground).toBe('rgb(0, 0, 0)')

  await reopen(page, '/settings/language')
  const arabic = page.getByTestId('languageSettings').getByRole('radio', {name: 'العربية'})
  await arabic.click()
  await page.getByRole('button', {name: 'Cancel'}).click()
  // The first press only brings up the question. Once that is cancelled, the radio button must not
  // have stayed checked.
  expect(await arabic.getAttribute('aria-checked')).toBe('false')
  await arabic.click()
  await page.getByRole('button', {name: 'Change and restart'}).click()
  // Either word will do, depending on which screen the restart leads to. If both are there,
  // first() keeps the wait from failing over two matches.
  await page.getByText('الإعدادات').or(page.getByText('أنت')).first().waitFor()

  await reopen(page, '/settings/appearance')
  await expect.poll(ground).toBe('rgb(0, 0, 0)')
  await appearance.getByRole('heading', {name: 'المظهر'}).waitFor()
  expect(problems).toEqual([])
  await close()
})

test('replies leave the Following feed with their switch, and a refused switch goes back', async () => {
  await writeComments(sandbox, {by: 'khadija', from: 'omar', text: 'Who is in?', count: 1})
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  // Tells whether the reply is in the Following feed. count() doesn't wait, so a post has to be
  // there first: a feed that is still loading would otherwise pass for one without replies.
  const readsReply = async () => {
    await page.getByRole('tab', {name: 'Following', exact: true}).click()
    await page.getByTestId('postText').first().waitFor()
    return (await page.getByText(/^Comment 1\./).count()) > 0
  }
  await expect.poll(readsReply).toBe(true)
  await reopen(page, '/settings/following-feed')
  const settings = page.getByTestId('followingFeedSettings')
  const isOn = async (id: string) =>
    (await settings.getByTestId(id).getAttribute('aria-checked')) === 'true'
  // Has to be in place before the click that it refuses.
  sandbox.faults.next(PREFERENCES, {status: 500, method: 'POST'})
  await settings.getByTestId('hideReposts').click()
  await page.getByText(/^The service is having trouble/).waitFor()
  // The switch is on while reposts are shown, whatever its id says. The message is awaited first,
  // because the switch was on before the click too, and a look taken too early would prove
  // nothing.
  await expect.poll(() => isOn('hideReposts')).toBe(true)

  // Two in quick succession are both kept.
  await settings.getByTestId('hideReplies').click()
  await settings.getByTestId('hideQuotePosts').click()
  // More than two means at least three: the refused change and the two after it. Reopening before
  // they have gone out could cut them off.
  await expect
    .poll(() => sandbox.requests.filter(({path}) => path.includes('putPreferences')).length)
    .toBeGreaterThan(2)
  await reopen(page, '/settings/following-feed')
  await settings.getByTestId('hideReplies').waitFor()
  const switches = ['hideReplies', 'hideReposts', 'hideQuotePosts']
  // In the order of the list: replies off, reposts still on after the refusal, quote posts off.
  expect(await Promise.all(switches.map(isOn))).toEqual([false, true, false])
  await reopen(page, '/home')
  await expect.poll(readsReply).toBe(false)
  await close()
})

test('who can join in is chosen once, and new posts begin with it', async () => {
  const {page, close} = await openPhone(sandbox, {
    as: 'youssef',
    path: '/settings/post-interactions',
  })
  const settings = page.getByTestId('postInteractionSettings')
  await settings.getByText('Some people', {exact: true}).click()
  await settings.getByText('Your followers', {exact: true}).waitFor()
  // The choice isn't saved yet, so leaving has to ask. "Stay" keeps the screen open for the next
  // choice.
  await page.keyboard.press('Escape')
  await page.getByText('Leave without saving?').waitFor()
  await page.getByRole('button', {name: 'Stay'}).click()
  await settings.getByText('Nobody', {exact: true}).click()
  await settings.getByTestId('saveInteractionSettings').click()
  await page.getByText('Saved', {exact: true}).waitFor()
  await reopen(page, '/home')
  await page.getByTestId('composerPrompt').first().click()
  // The composer names its rule on a button, so the saved choice shows before anything is written.
  await page.getByRole('button', {name: 'Nobody can reply'}).waitFor()
  await close()
})
