/*
 * Checks how a match is left, kept and taken up again from the lobby: against the house, at a
 * table of the house and at an online table, where invites come in, too. The tests share one
 * sandbox, so a setting that one of them changes stays for those after it. Helpers throw and
 * leave, and the way of leaving depends on whether something is sure to have been played.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {reopen} from './app'
import {closeBrowser, openPhone, openSandbox} from './phone'

const WIDE = {width: 844, height: 390}

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Returns once the button has gone. A caller that leaves next relies on the throw having been
 * taken, because only then is there a question to answer.
 */
async function throwSticks(page: Page) {
  await page.getByTestId('sigThrow').click({timeout: 20_000})
  await page.getByTestId('sigThrow').waitFor({state: 'detached'})
}

/**
 * For a match in which something was surely played: without the question, the second click runs
 * into its timeout.
 */
async function leave(page: Page) {
  await page.getByTestId('sigLeaveMatch').click()
  await page.getByRole('button', {name: 'Leave', exact: true}).click()
}

/** Whoever leaves is asked only where something was played since, which the house may have done by now. */
async function leaveSomehow(page: Page) {
  await page.getByTestId('sigLeaveMatch').click()
  const sure = page.getByRole('button', {name: 'Leave', exact: true})
  // Either the question or the lobby ends the wait, and `first()` keeps it valid should both
  // match. After that `count()` can decide at once, without waiting for a question that never
  // comes.
  await sure.or(page.getByTestId('sigLobby')).first().waitFor()
  if (await sure.count()) await sure.click()
}

test('a match against the house waits in the lobby, and a new one asks first', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/games/voz', ...WIDE})
  // The toss of who begins goes to the player: the house would play at once.
  await page.evaluate(() => {
    // The old function is taken out first, or the new one would call itself without end. Halved, a
    // draw of 0.9 becomes 0.45, so all draws stay below 0.5.
    const {random} = Math
    Math.random = () => random() / 2
  })
  await page.getByTestId('sigLobbyPlay-house').click()
  await throwSticks(page)
  await leave(page)
  await page.getByTestId('sigLobbyResume').click()
  await page.getByTestId('sigBoard').waitFor()

  // Held upright, the match waits; turned back, it is the same one.
  await page.setViewportSize({width: 390, height: 844})
  await page.getByTestId('turnThePhone').waitFor()
  await page.setViewportSize(WIDE)
  await page.getByTestId('turnThePhone').waitFor({state: 'detached'})
  await leaveSomehow(page)

  // With a match kept, the same button asks. The first answer must leave that match in the lobby,
  // the second gives it up for a new one.
  await page.getByTestId('sigLobbyPlay-house').click()
  await page.getByRole('button', {name: 'Keep my match'}).click()
  await page.getByTestId('sigLobbyResume').waitFor()
  await page.getByTestId('sigLobbyPlay-house').click()
  await page.getByRole('button', {name: 'Start again'}).click()
  await page.getByTestId('sigLobby').waitFor({state: 'detached'})
  // Nothing was played yet: there is nothing to ask, and nothing to come back to.
  await page.getByTestId('sigLeaveMatch').click()
  await page.getByTestId('sigLobby').waitFor()
  await expect.poll(() => page.getByTestId('sigLobbyResume').count()).toBe(0)
  await close()
})

test('a table of the house is taken over in its middle, and goes on later', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'youssef', path: '/games/voz', ...WIDE})
  const cards = page.locator('[data-testid^="sigHouseTable-"][role="button"]')
  await cards.first().click()
  await page.getByTestId('sigOpenTablePlay').click()
  await page.getByTestId('sigThrow').waitFor()
  await leaveSomehow(page)

  // With its match kept, the first card leads straight to the board. The second card would replace
  // that match, so it brings the question.
  await cards.first().click()
  await page.getByTestId('sigOpenTablePlay').click()
  await page.getByTestId('sigBoard').waitFor()
  await leaveSomehow(page)
  await cards.nth(1).click()
  await page.getByTestId('sigOpenTablePlay').click()
  await page.getByRole('button', {name: 'Keep my match'}).click()
  await page.getByTestId('sigBoard').waitFor({state: 'detached'})
  await close()
})

test('where the game is the home, an invite is a card, and a hold chooses how many play', async () => {
  Object.assign(sandbox.settings, {APPLICATION_ID: 'com.mirvak.games'})
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/games', ...WIDE})
  const quick = page.getByTestId('sigLobbyPlay-quick')
  // The delay lies between press and release, which makes this a hold of 600 ms and not a click.
  await quick.click({delay: 600})
  await page.getByTestId('sigQuickSides').waitFor()
  await page.getByTestId('sigInviteAccept-TEAA').click()
  await page.getByTestId('sigTable').getByText('TEAA').waitFor()
  await page.keyboard.press('Escape')
  await quick.waitFor()
  await expect.poll(() => page.getByTestId('sigLobbyInvites').count()).toBe(0)
  await close()
})

test('the second of two quick taps answers no other invite, and a seat is found again after a restart', async () => {
  Object.assign(sandbox.settings, {APPLICATION_ID: 'com.mirvak.games'})
  const {sigTables: tables, accounts} = sandbox
  const {salma, riad, youssef} = accounts
  // Two hosts, two invites: once the first is declined, the other can move up to where the finger
  // still is.
  for (const {did} of [riad, youssef]) {
    const table = tables.open(true, did)
    tables.visit(did, table.code)
    tables.addInvite(did, salma.did, table)
  }
  const {page, close} = await openPhone(sandbox, {as: 'salma', path: '/games', ...WIDE})
  const declines = page.locator('[data-testid^="sigInviteDecline-"]')
  await expect.poll(() => declines.count(), {timeout: 20_000}).toBe(2)
  // The cards may still be on their way.
  await declines.first().tap({trial: true})
  // The trial tap has waited until the card stood still, so this box is where it stays.
  const {x, y, width, height} = (await declines.first().boundingBox())!
  // Both taps go to the same point of the glass, since a locator would look for its card anew. The
  // second follows after 130 ms; the last second gives a wrong second answer time to show in the
  // count.
  for (const wait of [130, 1000]) {
    await page.touchscreen.tap(x + width / 2, y + height / 2)
    await page.waitForTimeout(wait)
  }
  expect(await declines.count()).toBe(1)

  tables.open(true, salma.did, {}, 'MINE')
  const home = page.url()
  await reopen(page, '/games/sig/MINE')
  await page.getByTestId('sigStartMatch').tap({timeout: 20_000})
  await page.getByTestId('sigBoard').waitFor()
  // A full load of the home, whose address was noted before the table was opened: the seat has to
  // be found without the page's memory.
  await page.goto(home)
  await page.getByTestId('sigLobbyResumeOnline').tap({timeout: 20_000})
  await page.getByTestId('sigBoard').waitFor()
  await close()
})
