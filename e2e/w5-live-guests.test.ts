/*
 * Puts two phones into one live, a host's and a viewer's, and checks on one what the other does:
 * speaking as a guest, being muted, voting, a battle and the room's sound. Every test starts from
 * twoPhones with a sandbox of its own. Some steps go through the pages, others change or read the
 * sandbox's show directly.
 */
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {goOnAir, isHeard} from './live'
import {closeBrowser, openPhone as open0, openSandbox} from './phone'
const openPhone: typeof open0 = async (...args) => {
  const phone = await open0(...args)
  phone.page.setDefaultTimeout(200_000)
  return phone
}

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
  sandbox.faults.emptyIsNull = true
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

const SLOW = {timeout: 200_000}
/**
 * For what has to vanish promptly. With the long limit, a tile that lingers for minutes would
 * still pass.
 */
const AT_ONCE = {timeout: 8000}

/** Her live, and him before it. */
async function twoPhones() {
  // The host goes first, because the viewer's path needs the id of the show. Waiting for the hand
  // button means that the viewer is in the room when a test begins.
  const {page: host} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const show = await goOnAir(host, sandbox, 'Clay and questions')
  const {page: viewer} = await openPhone(sandbox, {as: 'youssef', path: `/live/${show.id}`})
  await viewer.getByTestId('liveHand').waitFor(SLOW)
  return {host, viewer, show, youssef: sandbox.accounts.youssef.did}
}

test('whoever raises a hand is heard once let in, also after a tunnel, and is gone at once', async () => {
  const {host, viewer, youssef} = await twoPhones()
  const tile = host.getByTestId(`guest-${youssef}`)
  await viewer.getByTestId('liveHand').tap()
  await host.getByTestId('liveTools').tap()
  await host.getByTestId('tool-hands').tap()
  const hand = host.getByTestId(`hand-${youssef}`)
  await hand.getByRole('button', {name: /^Let speak/}).tap(SLOW)
  await viewer.getByTestId('liveOnAir').waitFor(SLOW)
  await tile.waitFor({...SLOW, state: 'attached'})
  expect(await isHeard(tile)).toBe(true)

  // The connection is ended on both sides: the page loses its network and the sandbox cuts its
  // lines. The tile has to go while the viewer is still offline, and come back without any tap.
  // Sound is asked for again, since a tile alone doesn't prove it.
  await viewer.context().setOffline(true)
  sandbox.shows.lines.cut(youssef)
  await expect.poll(() => tile.count(), AT_ONCE).toBe(0)
  await viewer.waitForTimeout(3000)
  await viewer.context().setOffline(false)
  await tile.waitFor({...SLOW, state: 'attached'})
  expect(await isHeard(tile)).toBe(true)

  await viewer.getByTestId('liveStopTalking').tap()
  await expect.poll(() => tile.count(), AT_ONCE).toBe(0)
  await viewer.getByTestId('liveHand').waitFor()
}, 900_000)

test('whoever is invited is on air by their own word alone, until the host or they end it', async () => {
  const {host, viewer, show, youssef} = await twoPhones()
  const tile = host.getByTestId(`guest-${youssef}`)
  // Writes the invitation straight into the show and then announces the change; the order matters,
  // as whoever hears of it should find the new state.
  const invite = async () => {
    show.guests.set(youssef, 'invited')
    sandbox.shows.changed(show, 'guests')
    await viewer.getByTestId('liveInvited').waitFor(SLOW)
  }
  await invite()
  // Gives a guest who went on air unasked the time to show up. A count taken at once could be 0
  // merely because it came too early.
  await viewer.waitForTimeout(1000)
  expect(await viewer.getByTestId('liveOnAir').count()).toBe(0)
  await viewer.getByTestId('liveInvitedYes').tap()
  await tile.waitFor({...SLOW, state: 'attached'})

  await host.getByTestId('liveTools').tap()
  await host.getByTestId('tool-hands').tap()
  const taken = host.getByTestId(`hand-${youssef}`)
  await taken.getByRole('button', {name: /^Take off stage/}).tap(SLOW)
  await expect.poll(() => tile.count(), AT_ONCE).toBe(0)
  await viewer.getByTestId('liveHand').waitFor(SLOW)

  await invite()
  await viewer.getByTestId('liveInvitedYes').tap()
  await tile.waitFor({...SLOW, state: 'attached'})
  await viewer.getByTestId('liveLeave').tap()
  await expect.poll(() => tile.count(), AT_ONCE).toBe(0)
  await expect.poll(() => show.guests.get(youssef), SLOW).toBe('left')
  // Back at once, they can ask again.
  await viewer.evaluate(
    address => Reflect.get(globalThis, '__preview').links.set(address),
    `mirvak://live/${show.id}`,
  )
  await viewer.getByTestId('liveHand').tap(SLOW)
  await expect.poll(() => show.guests.get(youssef), AT_ONCE).toBe('requested')
}, 900_000)

test('whoever was muted is found again, and can be let back into the chat', async () => {
  const {host, viewer, show, youssef} = await twoPhones()
  await viewer.getByTestId('liveChatField').fill('Buy my followers')
  await viewer.keyboard.press('Enter')
  // There is no filter, because the viewer's line is the only one; Playwright refuses a tap that
  // matches several.
  await host.getByTestId('liveLine').tap(SLOW)
  await host.getByTestId('livePerson-mute').tap()
  await viewer.getByTestId('liveChatClosed').waitFor(SLOW)
  // Their line, which led to them, is gone.
  await host.getByTestId('liveLine').waitFor({state: 'detached'})

  await host.getByTestId('liveTools').tap()
  await host.getByTestId('tool-hands').tap()
  // The second press must not mute again: the set has to be empty at the end.
  await host.getByTestId(`muted-${youssef}`).dblclick(SLOW)
  await viewer.getByTestId('liveChatField').waitFor(SLOW)
  expect(show.muted.size).toBe(0)
}, 900_000)

test('everybody votes once, and two rooms are one for as long as a battle lasts', async () => {
  const {host, viewer} = await twoPhones()
  await host.getByTestId('liveTools').tap()
  await host.getByTestId('tool-poll').tap()
  await host.getByTestId('pollQuestion').fill('Which glaze?')
  await host.getByTestId('pollOption1').fill('Blue')
  await host.getByTestId('pollOption3').fill('Green')
  await host.getByTestId('pollAsk').tap()
  // Only options 1 and 3 were filled in. The votes are numbered without the gaps, so Blue is 0 and
  // Green is 1.
  const green = viewer.getByTestId('pollVote1')
  await green.waitFor(SLOW)
  // With force, Playwright doesn't wait for the button to be ready, so both presses go out even if
  // the first one changes it. They have to count as one vote.
  await green.dblclick({force: true})
  const told = () => host.getByTestId('pollVote1').getAttribute('aria-label')
  await expect.poll(told, SLOW).toBe('Green, 100%')
  expect(await host.getByTestId('pollVotes').innerText()).toBe('1 vote')
  await host.getByTestId('pollClose').tap()
  await expect.poll(() => green.count(), SLOW).toBe(0)

  sandbox.shows.roundSecondMs = 100
  await host.getByTestId('liveTools').tap()
  await host.getByTestId('tool-battle').tap()
  await host.getByTestId('liveBattleStart').tap()
  await host.getByTestId('duo-stream-khadija').tap(SLOW)
  for (const page of [host, viewer]) {
    await page.getByTestId('battleTime').waitFor(SLOW)
    await page.getByTestId('theirPicture').waitFor(SLOW)
  }
  // Each stage is awaited on both pages before the next one is looked at, so neither phone may
  // miss the result or stay in the battle.
  for (const page of [host, viewer]) {
    expect(await page.getByTestId('battleResult').innerText(SLOW)).toBe('A draw')
  }
  for (const page of [host, viewer]) {
    await expect.poll(() => page.getByTestId('battleResult').count(), SLOW).toBe(0)
    expect(await page.getByTestId('theirPicture').count()).toBe(0)
  }
}, 900_000)

test('whoever comes later hears the room’s sound where it is by then', async () => {
  const {host, viewer, show} = await twoPhones()
  // Notes where an audio element stands, and when, at the moment it is told to play; video is
  // passed through unnoted. The note lives in the page's globals, so the viewer has to leave and
  // return by links within the app: a reload would undo the patch.
  await viewer.evaluate(() => {
    const {play} = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = function () {
      if (this instanceof HTMLAudioElement) {
        Object.assign(globalThis, {begun: {sound: this, from: this.currentTime, at: Date.now()}})
      }
      return play.call(this)
    }
  })
  await viewer.getByTestId('liveLeave').tap()
  await host.getByTestId('liveTools').tap()
  await host.getByTestId('tool-sounds').tap()
  const ferry = host.getByTestId('sound').filter({hasText: 'The late ferry'})
  await ferry.getByRole('button', {name: /^Use/}).tap(SLOW)
  const startedAt = Date.now()
  await viewer.waitForTimeout(2000)
  await viewer.evaluate(
    address => Reflect.get(globalThis, '__preview').links.set(address),
    `mirvak://live/${show.id}`,
  )
  const begun = () =>
    viewer.evaluate(() => {
      const {begun} = globalThis as unknown as {
        begun?: {sound: HTMLAudioElement; from: number; at: number}
      }
      // Before any play there is no sound, and the poll goes on. A readyState above 2 means that
      // there is data to play on with, not just the current moment.
      const {sound, from = 0, at = 0} = begun ?? {}
      const isHeard = !!sound && !sound.paused && sound.readyState > 2
      return isHeard && {from, at, length: sound.duration, volume: sound.volume}
    })
  await expect.poll(begun, SLOW).toBeTruthy()
  const told = await begun()
  if (!told) throw new Error('The sound has stopped')
  const {from, at, length, volume} = told
  // The sound loops, so the distance is measured around the loop. With a length of 20 s, a start
  // at 0.3 where 19.8 was due is 19.5 apart one way and 0.5 the other; the smaller counts. The 1.5
  // s allowed also cover the time between the tap and startedAt.
  const apart = Math.abs(from - (((at - startedAt) / 1000) % length))
  expect(Math.min(apart, length - apart)).toBeLessThan(1.5)
  expect(volume).toBeCloseTo(0.35)
}, 900_000)
