import type {Page} from 'playwright-core'
import {afterAll, expect, test} from 'vitest'
import type {TableMessage} from '@/lib/games/live-table/wire'
import {press} from './hands'
import {framesOf, goOnAir} from './live'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const SLOW = {timeout: 30_000}
const {youssef} = sandbox.accounts

const cardsOf = (page: Page) => page.locator('[data-testid^="rondaCard-"]')

/** Throws a card upwards, by the finger. */
async function fling(page: Page, card: string) {
  const {x, y, width, height} = (await page.getByTestId(card).boundingBox())!
  const finger = await page.context().newCDPSession(page)
  const touch = (type: string, up?: number) =>
    finger.send('Input.dispatchTouchEvent', {
      type: type as 'touchStart',
      touchPoints: up === undefined ? [] : [{x: x + width / 3, y: y + height / 2 - up}],
    })
  await touch('touchStart', 0)
  for (let up = 12; up < 100; up += 12) await touch('touchMove', up)
  await touch('touchEnd')
}

test('a thrown card is played, and a match that was left waits with the same cards', async () => {
  const {page} = await openPhone(sandbox, {as: 'amina', path: '/games/ronda'})
  const cards = cardsOf(page)
  const held = () => cards.evaluateAll(all => all.map(one => one.dataset.testid!))
  await page.getByTestId('rondaPlayNow').tap(SLOW)
  await expect.poll(() => cards.count(), SLOW).toBe(3)
  // The deal is shown first, and the house may begin.
  const [first] = await held()
  await expect
    .poll(async () => {
      if ((await cards.count()) === 3) await fling(page, first)
      return held()
    }, SLOW)
    .not.toContain(first)

  const left = await held()
  const isLeft = () => page.getByTestId('rondaNew').isVisible()
  // So soon after a throw, the browser can make no press of a tap.
  await press(page.getByTestId('rondaExit'), isLeft)
  await page.getByTestId('rondaNew').tap()
  await page.getByTestId('rondaKeep').tap(SLOW)
  await expect.poll(held, SLOW).toEqual(left)
}, 120_000)

test('the host of a live plays Ronda with a guest, who alone sees their cards', async () => {
  const {page: hers} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const {id, roomId} = await goOnAir(hers, sandbox, 'Ronda tonight')
  const {page: his} = await openPhone(sandbox, {as: 'youssef', path: `/live/${id}`})
  await his.getByTestId('liveHand').tap(SLOW)
  const told = () => sandbox.shows.lines.gameIn(roomId) as TableMessage

  await hers.getByTestId('liveTools').tap()
  await hers.getByTestId('tool-battle').tap(SLOW)
  await hers.getByTestId('liveBattle-ronda').tap(SLOW)
  await hers.getByTestId('liveBattleStart').tap(SLOW)
  await hers.getByTestId('liveRondaStart').waitFor(SLOW)
  await hers.getByTestId('liveSeats').tap(SLOW)
  await hers.getByTestId('seat-1').tap(SLOW)
  await hers.getByTestId(`pick-${youssef.did}`).tap(SLOW)
  await his.getByTestId('rondaTakeSeat').tap(SLOW)
  await hers.getByTestId('liveSeatsDeal').tap(SLOW)
  for (const page of [hers, his]) await expect.poll(() => cardsOf(page).count(), SLOW).toBe(3)
  expect(told().dids[1]).toBe(youssef.did)
  expect(told().view.hand.cards).toEqual([])

  // While he plays she reads her orders: the table stands on her phone all the same.
  let isAway = false
  const leaveRoom = async (wish: boolean) => {
    if (wish !== isAway) await hers.getByTestId(wish ? 'liveMinimize' : 'spacePlayerOpen').tap()
    isAway = wish
  }
  const end = Date.now() + 60_000
  while (told().view.hand.counts.some(count => count > 1) && Date.now() < end) {
    const page = told().view.hand.turn === 0 ? hers : his
    await leaveRoom(page === his)
    const card = cardsOf(page).first()
    for (let tap = 0; tap < 2; tap++) await card.tap({force: true, timeout: 2000}).catch(() => {})
    await page.waitForTimeout(400)
  }
  expect(told().view.hand.counts).toEqual([1, 1])
  await leaveRoom(false)
  for (const page of [hers, his]) await expect.poll(() => cardsOf(page).count(), SLOW).toBe(1)

  // Whoever loads the page again still has their seat, and asks for their cards.
  await his.reload()
  await expect.poll(() => cardsOf(his).count(), SLOW).toBe(1)

  // The host puts the table away: both see her again.
  await hers.getByTestId('liveTools').tap()
  await hers.getByTestId('tool-battle').tap(SLOW)
  await hers.getByTestId('liveGameEnd').tap(SLOW)
  for (const page of [hers, his]) {
    await expect.poll(() => framesOf(page.getByTestId('liveRoom')), SLOW).toBeGreaterThan(5)
  }
  expect(await hers.getByTestId('liveRonda').count()).toBe(0)
}, 200_000)
