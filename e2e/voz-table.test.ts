import type {Page} from 'playwright-core'
import {afterAll, expect, test} from 'vitest'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
sandbox.faults.emptyIsNull = true
Object.assign(sandbox.settings, {APPLICATION_ID: 'com.mirvak.games'})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const SLOW = {timeout: 30_000}
const {amina, youssef, salma, riad} = sandbox.accounts
const tables = sandbox.sigTables

const open = async (as: string, path: string) =>
  (await openPhone(sandbox, {as, path, width: 844, height: 390})).page

const toThrow = (page: Page) => page.getByTestId('sigThrow')

/** Throws whenever a phone may, until the match has come so many steps on. */
async function play(pages: Page[], code: string, steps: number) {
  const end = tables.get(code).seq + steps
  const deadline = Date.now() + 60_000
  while (tables.get(code).seq < end && Date.now() < deadline) {
    for (const page of pages) {
      if (await toThrow(page).isVisible()) await toThrow(page).click({...SLOW, force: true})
    }
    await pages[0].waitForTimeout(200)
  }
  expect(tables.get(code).seq).toBeGreaterThanOrEqual(end)
}

test('a friend is asked to a table, both play, and a lost line costs nobody a move', async () => {
  const table = tables.open(true, amina.did, {}, 'MINE')
  const his = await open('youssef', '/games')
  const hers = await open('amina', '/games/sig/MINE')
  await hers.getByTestId('sigInvite').tap(SLOW)
  await hers.getByTestId(`sigInvite-${youssef.did}`).tap(SLOW)
  await hers.getByTestId('sigInviteSend').tap()
  await hers.getByTestId(`sigInvited-${youssef.did}`).getByText('Asked').waitFor(SLOW)

  // He hears of it wherever he is, and sits down.
  await his.getByTestId('sigInviteBanner').tap(SLOW)
  await his.getByText(/starts the game/).waitFor(SLOW)
  await hers.getByTestId(`sigSeatRow-${youssef.did}`).waitFor(SLOW)
  // Nobody throws a sig for a while: there is nothing to move.
  tables.nextSeed = 3
  await hers.getByTestId('sigStartMatch').tap()

  // Each has the own face near and the other's across.
  const faceOf = async (page: Page, name: string) =>
    (await page.getByTestId('sigSeats').getByText(name, {exact: true}).last().boundingBox())!.y
  await his.getByTestId('sigBoard').waitFor(SLOW)
  await hers.getByTestId('sigBoard').waitFor(SLOW)
  expect(await faceOf(hers, 'Amina Haddad')).toBeGreaterThan(200)
  expect(await faceOf(his, 'Amina Haddad')).toBeLessThan(100)
  await play([hers, his], 'MINE', 4)

  // A tunnel: his line comes back by itself, to the same position.
  tables.cut(youssef.did)
  await expect.poll(() => tables.isOn(youssef.did), SLOW).toBe(true)
  expect(table.seats.every(({away}) => !away)).toBe(true)
  await play([hers, his], 'MINE', 4)

  // A word across the board.
  await his.getByTestId('sigTalkButton').tap()
  await his.getByTestId('sigEmote-clap').tap(SLOW)
  await hers.getByTestId('sigBurst-clap').waitFor(SLOW)

  // Whoever leaves is asked, keeps the seat, and finds back to it.
  await his.getByTestId('sigLeaveTable').tap()
  await his.getByRole('button', {name: 'Leave', exact: true}).tap(SLOW)
  await hers.getByText('Left', {exact: true}).waitFor(SLOW)
  await his.getByTestId('sigLobbyPlay-seat').tap(SLOW)
  await his.getByTestId('sigBack').tap(SLOW)
  await expect.poll(() => table.seats.some(({left, away}) => left || away), SLOW).toBe(false)
})

test('who sits at a table is asked before they go to another, and plays on where the line is theirs', async () => {
  const first = tables.open(true, salma.did, {}, 'ONEE')
  const page = await open('salma', '/games/sig/ONEE')
  await page.getByTestId('sigStartMatch').tap(SLOW)
  await page.getByTestId('sigBoard').waitFor(SLOW)
  const other = tables.open(true, riad.did, {}, 'OTHR')
  tables.visit(riad.did, 'OTHR')
  tables.addInvite(riad.did, salma.did, other)
  await page.getByTestId('sigInviteBanner').tap(SLOW)
  await page.getByRole('button', {name: 'Join the new one'}).tap(SLOW)
  await page.getByTestId(`sigSeatRow-${riad.did}`).waitFor(SLOW)
  expect(first.seatOf(salma.did)).toBe(-1)

  // Another phone takes the line, with a sheet open here.
  await page.getByTestId('sigTalkButton').tap(SLOW)
  await page.getByTestId('sigEmote-tea').waitFor(SLOW)
  tables.shut(salma.did, 4001)
  await page.getByRole('button', {name: 'Play here'}).tap(SLOW)
  await page.getByTestId(`sigSeatRow-${salma.did}`).waitFor(SLOW)
  await expect.poll(() => page.getByTestId('sigEmote-tea').count()).toBe(0)
})
