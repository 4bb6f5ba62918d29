import type {Page} from 'playwright-core'
import {afterAll, expect, test} from 'vitest'
import {follow} from './hands'
import {goOnAir} from './live'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
sandbox.faults.emptyIsNull = true
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const SLOW = {timeout: 30_000}
const {amina, youssef} = sandbox.accounts
const tables = sandbox.mariassTables

const open = async (as: string, path: string) => (await openPhone(sandbox, {as, path})).page

const cards = (page: Page) => page.locator('[data-testid^="mariassCard-"]')

/** Takes the turns of a phone as they come, until it has so few cards. */
async function play(page: Page, left: number) {
  const deadline = Date.now() + 90_000
  let wasDealt = false
  while (Date.now() < deadline) {
    const count = await cards(page).count()
    if (count > 5) wasDealt = true
    if (wasDealt && count <= left) return
    const bid = page.locator('[data-testid^="mariassBid-"]').first()
    if (await bid.isVisible()) await bid.click({force: true, timeout: 500}).catch(() => {})
    for (let at = 0; at < count && wasDealt; at++) {
      const card = cards(page).nth(at)
      for (let tap = 0; tap < 2; tap++) {
        await card.click({position: {x: 10, y: 30}, force: true, timeout: 500}).catch(() => {})
      }
      if ((await cards(page).count()) < count) break
    }
    await page.waitForTimeout(200)
  }
  throw new Error('No hand was played')
}

test('a friend comes by the code, both play, and a page that is loaded again finds its seat', async () => {
  tables.pace = 0.5
  const hers = await open('amina', '/games/mariass')
  await hers.getByTestId('mariassWay-code').click(SLOW)
  await hers.getByTestId('mariassTab-new').click()
  await hers.getByTestId('mariassNewGo').click()
  const code = (await hers.getByTestId('mariassCode').innerText(SLOW)).trim()

  const his = await open('youssef', '/games/mariass')
  await his.getByTestId('mariassWay-code').click(SLOW)
  const field = his.getByTestId('mariassCodeField')
  await field.fill(`${code}X`)
  await his.getByTestId('mariassCodeGo').click()
  // A mistyped code is put right where it was typed.
  await his.getByTestId('mariassCodeWrong').waitFor(SLOW)
  expect(await field.inputValue()).toBe(`${code}X`)
  await field.fill(`${code.slice(0, 2)} ${code.slice(2).toLowerCase()}`)
  await his.getByTestId('mariassCodeGo').click()
  await hers.getByText('Youssef', {exact: false}).first().waitFor(SLOW)
  await hers.getByTestId('mariassStart').click()
  await Promise.all([play(hers, 7), play(his, 7)])

  // Who goes on playing is asked again by the next press.
  const question = hers.getByTestId('noticeCard')
  for (let press = 0; press < 2; press++) {
    await hers.keyboard.press('Escape')
    await question.getByRole('button', {name: 'Keep playing'}).click(SLOW)
    await question.waitFor({state: 'detached'})
  }

  // A rose from his face to hers.
  const seat = tables.all.get(code)!.seatOf(amina.did)
  await his
    .getByTestId(`mariassSeat-${seat}`)
    .getByRole('button')
    .click({...SLOW, force: true})
  await his.getByTestId('mariassThrow-rose').click()
  await hers.getByTestId('thrownThing').waitFor({state: 'attached', timeout: 5000})

  await his.reload()
  await his.getByTestId('mariassBackTo').click(SLOW)
  await his.getByTestId('mariassTable').waitFor(SLOW)
  expect(tables.all.get(code)!.seatOf(youssef.did)).toBeGreaterThanOrEqual(0)
  await expect.poll(() => cards(his).count(), SLOW).toBeLessThan(8)
}, 240_000)

test('nothing leads back to a table that one has left, and a seat goes with the phone in the hand', async () => {
  const open1 = await open('khadija', '/games/mariass')
  await open1.getByTestId('mariassWay-code').click(SLOW)
  await open1.getByTestId('mariassTab-new').click()
  await open1.getByTestId('mariassNewGo').dblclick()
  const code = (await open1.getByTestId('mariassCode').innerText(SLOW)).trim()
  const own = () =>
    [...tables.all.values()].filter(({opening}) => opening.owner === sandbox.accounts.khadija.did)
  expect(own()).toHaveLength(1)

  const open2 = await open('khadija', `/games/mariass/${code}`)
  await open2.getByTestId('mariassCode').waitFor(SLOW)
  // The first phone says so, and can take the seat again.
  await open1.getByTestId('mariassTryAgain').click(SLOW)
  await open1.getByTestId('mariassCode').waitFor(SLOW)
  await open2.getByTestId('mariassTryAgain').waitFor(SLOW)

  await open1.getByRole('button', {name: 'Back', exact: true}).click()
  await open1.getByTestId('mariassPlayNow').waitFor(SLOW)
  expect(tables.all.get(code)!.people()).toEqual([])
  const kept = await open1.evaluate(() => localStorage.getItem('mirvak_mariass/table'))
  expect(kept).toBeNull()
}, 120_000)

test('a link in the middle of a match asks each time, and nobody comes back to a seat that is gone', async () => {
  const his = await open('karim', '/games/mariass')
  await his.getByTestId('mariassWay-quick').click(SLOW)
  await his.getByTestId('mariassQuickGo').click()
  await his.getByTestId('mariassTable').waitFor(SLOW)
  const {code} = [...tables.all.values()].find(({phase}) => phase === 'waiting')!
  const answer = his.getByTestId('noticeCard').getByRole('button', {name: 'Keep playing'})
  for (let time = 0; time < 2; time++) {
    await follow(his, `//games/mariass/${code}`)
    await answer.click(SLOW)
    await answer.waitFor({state: 'detached'})
    await his.getByTestId('mariassTable').last().waitFor(SLOW)
  }
  await his.keyboard.press('Escape')
  await his.getByRole('button', {name: 'Leave', exact: true}).click(SLOW)
  await his.getByTestId('mariassPlayNow').last().waitFor(SLOW)
  expect(await his.getByTestId('mariassTryAgain').count()).toBe(0)
}, 120_000)

test('a guest goes on to the table they wanted, once they have signed in', async () => {
  const {page} = await openPhone(sandbox, {path: '/games/mariass'})
  await page.getByTestId('mariassWay-quick').click(SLOW)
  await page.getByTestId('mariassQuickGo').click()
  await page.getByRole('button', {name: 'Sign in'}).first().click(SLOW)
  const {handle, password} = sandbox.accounts.salma
  await page.locator('input').first().fill(handle)
  await page.locator('input[type=password]').fill(password)
  await page.keyboard.press('Enter')
  await page.getByTestId('mariassWaiting').waitFor(SLOW)
}, 90_000)

test('the host of a live plays with a viewer, and everybody sees the table', async () => {
  tables.pace = 0.5
  const hers = await open('amina', '/home')
  const {id} = await goOnAir(hers, sandbox, 'Cards tonight')
  const his = await open('youssef', `/live/${id}`)
  await his.getByTestId('liveHand').tap(SLOW)

  await hers.getByTestId('liveTools').tap()
  await hers.getByTestId('tool-battle').tap(SLOW)
  await hers.getByTestId('liveBattle-mariass').tap(SLOW)
  await hers.getByTestId('liveBattleStart').tap(SLOW)
  await hers.getByTestId('liveSeats').tap(SLOW)
  await hers.getByTestId('seat-2').tap(SLOW)
  await hers.getByTestId(`pick-${youssef.did}`).tap(SLOW)
  await hers.getByTestId('liveSeatsDeal').tap(SLOW)
  for (const page of [hers, his]) await page.getByTestId('mariassTable').waitFor(SLOW)
  await Promise.all([play(hers, 7), play(his, 7)])
}, 240_000)
