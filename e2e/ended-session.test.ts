/*
 * Drives a simulated phone through the loss of a session in the middle of work, and checks that
 * the unfinished work is there after the next sign-in. Each test opens a screen, leaves something
 * half done, calls `endSession`, and goes back to look for it. One sandbox serves all the tests.
 * Its faults are what ends the session, so they are cleared before each test and again before the
 * password is sent.
 */
import {fileURLToPath} from 'node:url'
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import type {RouteName} from '../src/state/shell/routes/table'
import {actUntil, tapMap} from './hands'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  // Their list opens every screen.
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
})
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/** The service takes her tokens no more, and she signs in again. */
async function endSession(page: Page) {
  const body = {error: 'ExpiredToken', message: 'Token has expired'}
  // The number is far above what one return asks, so repeated requests are refused too, until
  // `clear` takes the rest away.
  sandbox.faults.next('*', {status: 400, body, times: 1000, service: 'pds'})
  const comeBack = () =>
    page.evaluate(() => {
      // Background comes first, so that `active` is a change and counts as a return.
      const {appState} = Reflect.get(globalThis, '__preview')
      appState.set('background')
      appState.set('active')
    })
  // What is asked on return hears of it, unless it was on its way already.
  await actUntil(page, () => page.getByTestId('loggedOut').isVisible(), comeBack)
  // Must come before the sign-in: what is left of the 1000 refusals would meet that as well.
  sandbox.faults.clear()
  await page.getByLabel('Password', {exact: true}).fill('salam-salam')
  await page.getByRole('button', {name: 'Sign in', exact: true}).click()
  await page.getByTestId('loggedOut').waitFor({state: 'detached'})
}

// The third value is a test id to press inside the screen before the field shows. Where it is left
// out, the field is there at once.
test.each<[RouteName, field: string, door?: string]>([
  ['EditService', 'serviceTitle'],
  ['StarterPackWizard', 'packNameInput'],
  ['AddTeamMember', 'memberName', 'withoutAccount'],
  ['StorefrontLook', 'logoText'],
  ['StorefrontBuilder', 'setting-heading', 'sectionEdit'],
  ['LiveBroadcast', 'liveTitle'],
  ['Schedule', 'plannedTitle', 'planLive'],
])('%s has what was typed when a session ends in the middle of it', async (name, id, door) => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/internal/screens'})
  const openDoor = async () => door && page.getByTestId(door).first().click()
  const field = page.getByTestId(id)
  await page.getByTestId(`open-${name}`).press('Enter')
  await openDoor()
  await field.fill('Half a name')
  await endSession(page)
  // The door is pressed again, since only the text has to outlast the session, not what was open
  // around it.
  await openDoor()
  await expect.poll(() => field.inputValue()).toBe('Half a name')
  // The browser itself logs each refused request as "Failed to load resource". Those are expected
  // here; any other problem fails the test.
  expect(problems.filter(problem => !problem.startsWith('Failed to load'))).toEqual([])
  await close()
})

test('a zone that is being drawn has its corners, and goes on from them', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'youssef'})
  const openMap = async () => {
    await page.getByRole('tab', {name: 'More', exact: true}).tap()
    await page.getByRole('button', {name: 'Zones', exact: true}).tap()
    await page.getByRole('button', {name: 'Show Hassan on the map'}).tap()
    await page.getByTestId('mapWaiting').waitFor({state: 'detached'})
  }
  await page.getByTestId('v1Seat-you').tap()
  await page.getByRole('button', {name: /^Distribution/}).tap()
  await openMap()
  await page.getByTestId('drawZone').tap()
  await page.getByText('0 points').waitFor()
  // So long a finger needs from the button to the map.
  await page.waitForTimeout(500)
  await tapMap(page, [
    [0.3, 0.3],
    [0.7, 0.3],
  ])
  // Two corners now and one after the sign-in have to make three. A drawing that began anew would
  // count one.
  await page.getByText('2 points').waitFor()
  await endSession(page)
  await openMap()
  await page.getByText('2 points').waitFor()
  await tapMap(page, [[0.5, 0.8]])
  await page.getByText('3 points').waitFor()
  await page.getByTestId('shapeDone').tap()
  await page.getByText('Draw it again').waitFor()
  await close()
})

test('a film that is being cut is there as it was', async () => {
  const path = '/internal/gallery?part=Cutting'
  const {page, close} = await openPhone(sandbox, {as: 'amina', path})
  // Waiting starts before the click, or the event could pass unheard.
  const choosing = page.waitForEvent('filechooser')
  await page.getByRole('button', {name: 'Cut a video'}).click()
  await (await choosing).setFiles(
    fileURLToPath(new URL('../sandbox/films/sea-noon.mp4', import.meta.url)),
  )
  // The name holds the words and the length, so finding it again after the sign-in shows that both
  // were kept. A locator looks only when it is used, so it can stand here before the text exists.
  const text = page.getByRole('button', {name: 'Text, Low tide, 3.0s'})
  await page.getByRole('button', {name: 'Text', exact: true}).last().click()
  await page.getByRole('textbox', {name: 'Text'}).fill('Low tide')
  await page.getByRole('button', {name: 'Done', exact: true}).click()
  await text.waitFor()
  await endSession(page)
  await text.waitFor()
  await close()
})
