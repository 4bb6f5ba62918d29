/*
 * Runs one long live between two pages, a host and a viewer, and follows what each sees of the
 * other. The parts build on one another in order: the viewer asks to speak and is let in, loses
 * his line and returns, leaves the stage, votes in a poll, and then watches a battle with a third
 * account. What is done on one page is mostly checked on the other, so the waits are long.
 */
import {afterAll, expect, test} from 'vitest'
import {goOnAir, isHeard} from './live'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const SLOW = {timeout: 30_000}

test('a viewer is let in, heard through a tunnel, and gone at once; a poll; a battle', async () => {
  const {page: host} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const show = await goOnAir(host, sandbox, 'Clay and questions')
  const {page: viewer} = await openPhone(sandbox, {as: 'youssef', path: `/live/${show.id}`})
  const youssef = sandbox.accounts.youssef.did
  const tile = host.getByTestId(`guest-${youssef}`)

  // A raised hand, and nobody hears him before the host says so.
  await viewer.getByTestId('liveHand').tap(SLOW)
  await host.getByTestId('liveTools').tap()
  await host.getByTestId('tool-hands').tap()
  const hand = host.getByTestId(`hand-${youssef}`)
  await hand.getByRole('button', {name: /^Let speak/}).tap(SLOW)
  await hand.getByRole('button', {name: /^Take off stage/}).waitFor(SLOW)
  await viewer.getByTestId('liveOnAir').waitFor(SLOW)
  await tile.waitFor({...SLOW, state: 'attached'})
  expect(await isHeard(tile)).toBe(true)

  // A tunnel of three seconds: nobody taps anything.
  await viewer.context().setOffline(true)
  // Going offline bears on the viewer's browser; the line he already holds is cut on the sandbox's
  // side as well.
  sandbox.shows.lines.cut(youssef)
  await viewer.waitForTimeout(3000)
  await viewer.context().setOffline(false)
  // Exactly one tile: the guest who returns must not stand beside his older self.
  await expect.poll(() => tile.count(), SLOW).toBe(1)
  await expect.poll(() => isHeard(tile), SLOW).toBe(true)

  await viewer.getByTestId('liveStopTalking').tap()
  // Two seconds instead of SLOW: leaving by choice must show quickly, not after a lost line is
  // given up.
  await expect.poll(() => tile.count(), {timeout: 2000}).toBe(0)
  await viewer.getByTestId('liveHand').waitFor()

  // A poll, voted on with two quick taps.
  await host.getByTestId('mirvakSheetWayOut').tap()
  await host.getByTestId('tool-poll').tap()
  await host.getByTestId('pollQuestion').fill('Which glaze?')
  await host.getByTestId('pollOption1').fill('Blue')
  // Fields 1 and 3 are filled with a gap between them, yet Green is `pollVote1` below: answers are
  // numbered from zero and blank fields are left out.
  await host.getByTestId('pollOption3').fill('Green')
  await host.getByTestId('pollAsk').tap()
  const green = viewer.getByTestId('pollVote1')
  await green.waitFor(SLOW)
  // `force` skips Playwright's checks before the click, since the first tap may change the button
  // under the second. Both taps together must count as one vote.
  await green.dblclick({force: true})
  await expect
    .poll(() => host.getByTestId('pollVote1').getAttribute('aria-label'), SLOW)
    .toBe('Green, 100%')
  expect(await host.getByTestId('pollVotes').innerText()).toBe('1 vote')
  await host.getByTestId('pollClose').tap()
  await expect.poll(() => green.count(), SLOW).toBe(0)

  // A short round against a show that is on as well: both hosts in both rooms, then each their own.
  sandbox.shows.roundSecondMs = 100
  await host.getByTestId('liveTools').tap()
  await host.getByTestId('tool-battle').tap()
  await host.getByTestId('liveBattleStart').tap()
  await host.getByTestId('duo-stream-khadija').tap(SLOW)
  // Both pages must show the running round before either result is read. Nobody gives anything in
  // it, hence the draw.
  for (const page of [host, viewer]) await page.getByTestId('battleTime').waitFor(SLOW)
  for (const page of [host, viewer]) {
    expect(await page.getByTestId('battleResult').innerText(SLOW)).toBe('A draw')
  }
  await expect.poll(() => host.getByTestId('battleResult').count(), SLOW).toBe(0)
  const khadija = sandbox.accounts.khadija.did
  await expect.poll(() => host.getByTestId(`guest-${khadija}`).count(), SLOW).toBe(0)
}, 240_000)
