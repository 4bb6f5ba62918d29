/*
 * Puts a host and a listener on two phones into the same live talk, and checks who is heard, who
 * is counted as present and what goes on once the room is made small. Steps on one phone are
 * confirmed on the other or in the sandbox's own record of shows, guests and requests. The tests
 * share one sandbox and its accounts, so a talk that is started has to be ended before the same
 * host begins another.
 */
import type {Page} from 'playwright-core'
import {afterAll, expect, test} from 'vitest'
import {finger} from './finger'
import {goOnAir, isHeard, pressGoLive} from './live'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const SLOW = {timeout: 30_000}
const {amina, youssef, hugo} = sandbox.accounts

/** A finger pulls the room down, and the player stands for it. */
async function makeSmall(page: Page) {
  // Pulls down by 330 pixels, from 150 to 480. The player alone isn't proof enough: the room
  // itself must be gone too.
  const touch = await finger(page)
  await touch.drag([195, 150], [200, 480])
  await touch.lift()
  await page.getByTestId('spacePlayer').waitFor()
  await expect.poll(() => page.getByTestId('spaceRoom').count()).toBe(0)
}

async function openLiveRows(page: Page) {
  await page.getByTestId('homeHeaderChats').tap()
  await page.getByTestId('roomsFolder').tap()
  // It may lie under the field at the foot.
  await page.getByTestId('room-live').dispatchEvent('click')
}

const clockOf = (page: Page) => page.getByTestId('spacePlayerClock').innerText()

test('a listener is heard, reads on, goes to another talk, and leaves it with the account', async () => {
  const {page: host} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const show = await goOnAir(host, sandbox, 'Clay, and what it teaches', 'talk')
  // The second account is signed in from the start, so that the phone can change hands later
  // without a password.
  const {page} = await openPhone(sandbox, {as: 'youssef', also: ['zineb'], path: '/home'})
  await openLiveRows(page)
  await page.getByTestId(`live-${show.id}`).tap(SLOW)
  expect(await isHeard(page.getByTestId(`spaceSound-${amina.did}`))).toBe(true)
  // The phone lets it go on in a pocket, and his microphone with it once it is open.
  const notice = () => page.evaluate('__preview.talkNotice')
  expect(await notice()).toMatchObject({title: show.title, hasMicrophone: false})

  // Nobody hears him before the host says so.
  await page.getByTestId('spaceHand').tap(SLOW)
  await host
    .getByTestId('spaceHands')
    .getByRole('button', {name: /^Let speak/})
    .tap(SLOW)
  await page.getByTestId('spaceMic').waitFor(SLOW)
  const voice = host.getByTestId(`spaceSound-${youssef.did}`)
  // Waits only until the element exists, not until it can be seen.
  await voice.waitFor({...SLOW, state: 'attached'})
  expect(await isHeard(voice)).toBe(true)
  expect(await notice()).toMatchObject({hasMicrophone: true})

  // What he read and wrote is not new when he opens the room again.
  const chat = page.getByTestId('spaceChat')
  await chat.tap()
  await page.getByTestId('liveChatField').fill('Good evening')
  await page.keyboard.press('Enter')
  await page.getByTestId('spaceLines').getByText('Good evening').waitFor()
  await makeSmall(page)
  await page.getByTestId('spacePlayerOpen').tap()
  await page.getByTestId('spaceMic').waitFor()
  // Exactly "Chat", with no number of unread lines beside it.
  expect(await chat.textContent()).toBe('Chat')

  await makeSmall(page)
  await page.getByTestId('homeRoom-foryou').tap()
  const before = await clockOf(page)
  // The clock must move on while he reads elsewhere, so the talk is still running and not just
  // still shown.
  await expect.poll(() => clockOf(page), SLOW).not.toBe(before)
  expect(await isHeard(page.getByTestId(`spaceSound-${amina.did}`))).toBe(true)

  // Another talk: the first one is left before, with its microphone.
  await openLiveRows(page)
  await page.getByTestId('live-stream-hugo').tap(SLOW)
  expect(await isHeard(page.getByTestId(`spaceSound-${hugo.did}`))).toBe(true)
  // The log keeps the order of the requests, so the place of each shows which came first.
  const paths = sandbox.requests.map(({path}) => path)
  const left = paths.findIndex(path => path.endsWith(`${show.id}/leave`))
  // findIndex gives -1 for a request that never came, and -1 would pass as "before the join". This
  // rules that out.
  expect(left).toBeGreaterThan(0)
  expect(left).toBeLessThan(paths.findIndex(path => path.endsWith('stream-hugo/join')))
  await expect.poll(() => voice.count(), SLOW).toBe(0)

  // Somebody else takes the phone.
  const other = sandbox.shows.get('stream-hugo')
  // Makes sure that he is counted there first, or his absence after the change of account would
  // prove nothing.
  expect(other.viewers.has(youssef.did)).toBe(true)
  await makeSmall(page)
  await page.getByTestId('v1Seat-you').tap()
  await page.getByTestId('youScreen').getByText('@zineb').last().tap()
  await expect.poll(() => page.getByTestId('spacePlayer').count(), SLOW).toBe(0)
  await expect.poll(() => other.viewers.has(youssef.did), SLOW).toBe(false)
  // The notice has to go with the talk, or the phone would still show one that its new user never
  // joined.
  expect(await notice()).toBeUndefined()

  // The host is asked, and with her it is over.
  await host.getByTestId('spaceLeave').tap()
  await host.getByRole('button', {name: 'End', exact: true}).last().tap()
  await expect.poll(() => show.status, SLOW).toBe('ended')
  await expect.poll(() => host.getByTestId('spaceRoom').count()).toBe(0)
}, 240_000)

test('whoever has made the room small is asked before they are heard', async () => {
  const {page: host} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const show = await goOnAir(host, sandbox, 'Glazes', 'talk')
  const {page} = await openPhone(sandbox, {as: 'youssef', path: '/home'})
  await openLiveRows(page)
  await page.getByTestId(`live-${show.id}`).tap(SLOW)
  const voice = host.getByTestId(`spaceSound-${youssef.did}`)
  // "No" comes first because it must leave the way open: he can raise his hand again, and "Yes"
  // then works as usual.
  for (const answer of ['No', 'Yes']) {
    await page.getByTestId('spaceHand').tap(SLOW)
    await makeSmall(page)
    await host
      .getByTestId('spaceHands')
      .getByRole('button', {name: /^Let speak/})
      .tap(SLOW)
    await page.getByTestId('liveTaken').waitFor(SLOW)
    // The host has let him speak, but until he answers, nothing of his voice may reach her phone.
    expect(await voice.count()).toBe(0)
    await page.getByTestId(`liveTaken${answer}`).tap()
    await page.getByTestId('liveTaken').waitFor({state: 'detached'})
    if (answer === 'No') {
      // The refusal has to be recorded before the next round, where he raises his hand again.
      // Tapping the player brings back the room, which has the button for it.
      await expect.poll(() => show.guests.get(youssef.did), SLOW).toBe('left')
      await page.getByTestId('spacePlayer').tap()
    }
  }
  await voice.waitFor({...SLOW, state: 'attached'})
  expect(await isHeard(voice)).toBe(true)
  await host.getByTestId('spaceLeave').tap()
  await host.getByRole('button', {name: 'End', exact: true}).last().tap()
  await expect.poll(() => show.status, SLOW).toBe('ended')
}, 120_000)

test('a host who changes her mind is never on air, and one whose app ends is asked', async () => {
  const {page} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const own = () => sandbox.shows.activeOf(amina.did)
  // Going on air takes two requests, one to create the stream and one to start it. She leaves
  // during each in turn.
  for (const path of ['/api/v1/streams', '/api/v1/streams/*/start']) {
    const answer = sandbox.faults.hold(path, {method: 'POST'})
    await pressGoLive(page, 'Second thoughts', 'talk')
    // She may only leave once the request is under way and unanswered. Leaving sooner would test a
    // talk that was never asked for.
    await answer.arrived
    await page.getByTestId('spaceLeave').tap()
    answer.letGo()
    sandbox.faults.clear()
    // That nothing happens can't be waited for, so the late answer gets a fixed time in which it
    // could still do harm.
    await page.waitForTimeout(1500)
    expect(own(), path).toBeUndefined()
    expect(await page.getByTestId('spaceRoom').count(), path).toBe(0)
  }

  const show = await goOnAir(page, sandbox, 'Still here', 'talk')
  await page.reload()
  const goOn = page.getByRole('button', {name: 'Continue with your talk'})
  await goOn.waitFor(SLOW)
  // After the reload nothing of hers is being sent: the talk still exists, but her microphone
  // waits for her answer.
  expect(sandbox.shows.lines.ownProducersOf(show.roomId)).toEqual([])
  await goOn.tap()
  await page.getByText(/\d listening/).waitFor(SLOW)
  // The very same show and not a new one with the same title.
  expect(own()).toBe(show)
  // Exactly one, so continuing doesn't send her voice twice.
  await expect.poll(() => sandbox.shows.lines.ownProducersOf(show.roomId).length, SLOW).toBe(1)
}, 180_000)
