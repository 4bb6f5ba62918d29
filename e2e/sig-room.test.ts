import type {Page} from 'playwright-core'
import {afterAll, expect, test} from 'vitest'
import type {SigView} from '@/lib/voz/engine/protocol'
import {reopen} from './app'
import {goOnAir} from './live'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const SLOW = {timeout: 30_000}
const SIDEWAYS = {width: 844, height: 390}
const {youssef} = sandbox.accounts

type Told = {seq: number; view: SigView} | undefined

/** What the host's phone told everybody last, in a room or in a live. */
const told = (place: string) =>
  (sandbox.rooms.all.get(place)?.told ?? sandbox.shows.lines.gameIn(place)) as Told
const seqOf = (place: string) => told(place)?.seq ?? -1

/** The numbers that lie in the sand, as a phone shows them: each is drawn in layers. */
const numbersOf = async (page: Page) =>
  (await page.getByTestId('sigSandNumber').allInnerTexts())
    .map(text => Number.parseInt(text, 10))
    .sort()

/** Plays each turn on the phone whose it is, until something is so. */
async function playUntil(pages: Page[], isSo: () => Promise<boolean> | boolean) {
  const deadline = Date.now() + 90_000
  while (!(await isSo()) && Date.now() < deadline) {
    for (const page of pages) {
      const [piece, landing] = ['piece', 'to'].map(kind =>
        page.locator(`[data-testid^="sig-${kind}-"]`).first(),
      )
      for (const target of [page.getByTestId('sigThrow'), landing, piece]) {
        if (!(await target.isVisible())) continue
        // What was there a moment ago may have been played by now.
        await target.tap({force: true, timeout: 2000}).catch(() => {})
        break
      }
    }
    await pages[0].waitForTimeout(100)
  }
  expect(await isSo()).toBe(true)
}

/** Plays so many steps. */
function play(pages: Page[], place: string, steps: number) {
  const end = seqOf(place) + steps
  return playUntil(pages, () => seqOf(place) >= end)
}

test('a host deals to friends in a room; neither a cut line nor a reload loses the match', async () => {
  const {page: hers} = await openPhone(sandbox, {as: 'amina', path: '/games'})
  await hers.getByTestId('friends-sig').tap(SLOW)
  await hers.getByRole('checkbox').first().tap(SLOW)
  await hers.getByTestId('gamesFriendsSend').tap()
  await hers.setViewportSize(SIDEWAYS)
  const code = (await hers.getByTestId('sigCode').innerText(SLOW)).trim()

  const his = (await openPhone(sandbox, {...SIDEWAYS, as: 'youssef', path: `/games/room/${code}`}))
    .page
  await his.getByText(/starts the game/).waitFor(SLOW)
  await hers.getByTestId('sigRoomSide-1').getByTestId(`sigSeatRow-${youssef.did}`).waitFor(SLOW)
  await hers.getByTestId('sigRoomStart').tap()
  for (const page of [hers, his]) await page.getByTestId('sigBoard').waitFor(SLOW)

  // What one throws and moves, the other sees: the same numbers lie in both sands.
  await play([hers, his], code, 8)
  const seen = told(code)!.view.banked.toSorted()
  for (const page of [hers, his]) await expect.poll(() => numbersOf(page)).toEqual(seen)

  sandbox.rooms.cut(youssef.did)
  await play([hers, his], code, 6)

  await hers.reload()
  await hers.getByTestId('resumeGame').tap(SLOW)
  await hers.getByTestId('sigBoard').waitFor(SLOW)
  await play([hers, his], code, 6)

  // He goes; the house plays for him until he is back.
  await his.getByTestId('sigLeaveRoom').tap()
  await his.getByRole('button', {name: 'Leave', exact: true}).tap(SLOW)
  const offer = hers.getByTestId('sigHouseTakes')
  await playUntil([hers], () => offer.isVisible())
  await offer.tap()
  await play([hers], code, 6)
  await reopen(his, '/games')
  await his.getByTestId('resumeGame').tap(SLOW)
  await his.getByTestId('sigBoard').waitFor(SLOW)
  await expect.poll(() => told(code)!.view.seats[1].house).toBe(false)
  await play([hers, his], code, 6)

  // Thrown out, he has no seat any more, and the house plays on at once.
  await hers.getByTestId('sigFace-1').tap({...SLOW, force: true})
  await hers.getByTestId('sigPersonKick').tap(SLOW)
  await hers.getByTestId('noticeCard').getByText('Remove', {exact: true}).tap(SLOW)
  await his.getByTestId('sigRoomEnded').waitFor(SLOW)
  await expect.poll(() => told(code)!.view.seats[1].house, SLOW).toBe(true)
}, 300_000)

test('the host of a live plays with a viewer, and everybody sees the board', async () => {
  const {page: hers} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const {id, roomId} = await goOnAir(hers, sandbox, 'Dud tonight')
  const {page: his} = await openPhone(sandbox, {as: 'youssef', path: `/live/${id}`})
  await his.getByTestId('liveHand').tap(SLOW)

  await hers.getByTestId('liveTools').tap()
  await hers.getByTestId('tool-battle').tap(SLOW)
  await hers.getByTestId('liveBattle-sig').tap(SLOW)
  await hers.getByTestId('liveBattleStart').tap(SLOW)
  await his.getByTestId('sigWaitingDeal').waitFor(SLOW)
  await hers.getByTestId('liveSeats').tap(SLOW)
  await hers.getByTestId('seat-1').tap(SLOW)
  await hers.getByTestId(`pick-${youssef.did}`).tap(SLOW)
  await hers.getByTestId('liveSeatsDeal').tap(SLOW)
  for (const page of [hers, his]) await page.getByTestId('sigBoard').waitFor(SLOW)
  await play([hers, his], roomId, 8)
  expect(told(roomId)!.view.seats.map(({house}) => house)).toEqual([false, false])
}, 200_000)
