/*
 * Puts a host on air with a real picture and sound and checks that the live survives whatever
 * happens around it, then ends when she says so. State is read on two sides: in the pages, through
 * frames, sound and elements, and in the sandbox, through `show.status` and `activeOf`. The tests
 * share one sandbox and one host, so each live has to be over before the next begins. Later tests
 * cover moving through the app during a live, giving up while it starts, and opening one from a
 * link.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeEach, expect, test} from 'vitest'
import {brightnessOf, framesOf, goOnAir, isHeard} from './live'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
const amina = sandbox.accounts.amina.did
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const SLOW = {timeout: 30_000}

/** The picture moves: more frames are drawn than a moment ago. */
async function expectMoving(page: Page, room = page.getByTestId('liveRoom')) {
  // From 40 frames, 46 are needed. A place without a video reads 0, so it cannot pass by being
  // empty.
  const before = await framesOf(room)
  await expect.poll(() => framesOf(room), SLOW).toBeGreaterThan(before + 5)
}

const heartsOn = (page: Page) => page.getByTestId('liveHearts').locator('svg').count()

test('on air, seen and heard, through a tunnel, and over for both', async () => {
  const phones = [
    await openPhone(sandbox, {as: 'amina', path: '/home'}),
    await openPhone(sandbox, {as: 'youssef', path: '/home'}),
  ] as const
  const [{page: host}, {page: viewer}] = phones
  const show = await goOnAir(host, sandbox, 'Bowls from the wheel')

  await viewer.getByTestId('homeHeaderChats').tap()
  await viewer.getByTestId('roomsFolder').tap()
  await viewer.getByTestId('room-live').filter({hasText: 'people are live now'}).tap()
  await viewer.getByTestId(`live-${show.id}`).tap(SLOW)
  await viewer.getByTestId('liveHeart').waitFor(SLOW)
  await expectMoving(viewer)
  expect(await isHeard(viewer.getByTestId('liveRoom'))).toBe(true)

  // In a pocket nothing comes in. It comes back with the first look.
  await viewer.evaluate(`__preview.appState.set('background')`)
  // The first half second lets the picture come to rest. The two counts after it, half a second
  // apart, must then be equal.
  await viewer.waitForTimeout(500)
  const stood = await framesOf(viewer.getByTestId('liveRoom'))
  await viewer.waitForTimeout(500)
  expect(await framesOf(viewer.getByTestId('liveRoom'))).toBe(stood)
  await viewer.evaluate(`__preview.appState.set('active')`)
  await expectMoving(viewer)

  // A heart rises once on each phone.
  await viewer.getByTestId('liveHeart').tap()
  await expect.poll(() => heartsOn(host)).toBe(1)
  // The viewer's own heart is drawn on his phone. By now the host has it too, so one that came
  // back to him from the sandbox would make 2.
  expect(await heartsOn(viewer)).toBe(1)

  // The host's phone is in a tunnel: both read so, and nobody taps anything afterwards.
  await host.context().setOffline(true)
  // The browser is offline and the open line is cut on the sandbox's side, so both phones have to
  // notice the loss.
  sandbox.shows.lines.cut(amina)
  for (const page of [host, viewer]) await page.getByTestId('liveReconnecting').waitFor(SLOW)
  await host.waitForTimeout(3000)
  // What was seen last stands still.
  expect(await brightnessOf(viewer.getByTestId('liveRoom'))).toBeGreaterThan(0)
  await host.context().setOffline(false)
  for (const page of [host, viewer]) {
    await expect.poll(() => page.getByTestId('liveReconnecting').count(), SLOW).toBe(0)
  }
  await expectMoving(viewer)

  await host.getByTestId('liveLeave').tap()
  // Stay must leave the live as it was: the viewer's picture has to move on before the host leaves
  // for good.
  await host.getByRole('button', {name: 'Stay', exact: true}).tap()
  await expectMoving(viewer)
  await host.getByTestId('liveLeave').tap()
  await host.getByRole('button', {name: 'End', exact: true}).tap()
  for (const page of [host, viewer]) await page.getByTestId('liveEnd').waitFor(SLOW)
  expect(show.status).toBe('ended')
  expect(sandbox.shows.activeOf(amina)).toBeUndefined()
  await viewer.getByTestId('liveDone').tap()
  await expect.poll(() => viewer.getByTestId('liveRoom').count()).toBe(0)
  for (const phone of phones) await phone.close()
}, 180_000)

test('a host goes through the whole app and back: she is on air, sees it all the time, and ends it herself', async () => {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/home', width: 360, height: 640})
  const {page} = phone
  const show = await goOnAir(page, sandbox, 'Glazing day')
  const text = 'Which clay is that?'
  // Youssef has no page in this test; his line is put straight into the show, so that there is a
  // writer to open.
  sandbox.shows.say(show, {did: sandbox.accounts.youssef.did, kind: 'chat', text})
  const small = page.getByTestId('spacePlayer')

  // From a line of the chat to the page of who wrote it, also where such a page is open behind the room.
  const openWriter = async () => {
    await page.getByTestId('liveLine').filter({hasText: text}).tap(SLOW)
    await page.getByTestId('livePersonProfile').tap()
    await small.waitFor()
  }
  await openWriter()
  // A menu covers the player: what stands above it leads back, too.
  await page.getByTestId('profileHeaderDropdownBtn').tap()
  await page.getByTestId('spaceDrop').tap()
  await openWriter()
  // "today" comes twice at the end, so a seat that is already chosen is tapped as well. After each
  // tap the small player must be there and its picture must move.
  for (const seat of ['today', 'orders', 'ask', 'shop', 'you', 'today', 'today']) {
    await page.getByTestId(`v1Seat-${seat}`).tap()
    await small.waitFor()
    await expectMoving(page, small)
  }
  expect(show.status).toBe('live')
  await page.getByTestId('spacePlayerOpen').tap()
  await page.getByTestId('liveTools').tap()
  await page.getByTestId('toolEnd').tap()
  await page.getByRole('button', {name: 'Stay', exact: true}).tap()
  await page.getByTestId('liveMinimize').tap()
  // Closing the small player asks the same question as leaving the room, and the live ends only
  // with the answer End.
  await page.getByTestId('spacePlayerClose').tap()
  await page.getByRole('button', {name: 'End', exact: true}).tap()
  await page.getByTestId('liveDone').tap()
  await expect.poll(() => page.getByTestId('liveRoom').count()).toBe(0)
  expect(show.status).toBe('ended')
  await phone.close()
}, 180_000)

test('who changes her mind is never on air, at whatever step of the start', async () => {
  const {page} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.evaluate(() => {
    // Wraps getUserMedia before the first start, so each camera and microphone track the page
    // opens is noted. The tracks stay in the list after they are stopped, which is why
    // `openTracks` filters by state instead of counting them all.
    const media = navigator.mediaDevices
    // Bound to its object, because getUserMedia throws when called without it.
    const open = media.getUserMedia.bind(media)
    const tracks: MediaStreamTrack[] = []
    Object.assign(globalThis, {tracks})
    media.getUserMedia = async wish => {
      const stream = await open(wish)
      tracks.push(...stream.getTracks())
      return stream
    }
  })
  const openTracks = () =>
    page.evaluate(() => {
      const {tracks} = globalThis as unknown as {tracks: MediaStreamTrack[]}
      return tracks.filter(({readyState}) => readyState === 'live').length
    })
  const toldNetwork = () => sandbox.requests.filter(({path}) => path.endsWith('putRecord')).length
  const before = toldNetwork()

  // Each entry sets up an obstacle when called and gives a promise that settles once the start has
  // run into it. That fixes the moment of leaving without guessing at times.
  const steps = {
    'the stream is made': () => sandbox.faults.hold('/api/v1/streams', {method: 'POST'}).arrived,
    'the line is silent': () => {
      const {lines} = sandbox.shows
      // The sandbox takes this value back to undefined when it uses it, so the poll ends when the
      // silent line has been reached.
      lines.nextAuth = 'silence'
      return expect.poll(() => lines.nextAuth, SLOW).toBeUndefined()
    },
    'the stream begins': () => sandbox.faults.hold('/api/v1/streams/*/start').arrived,
  }
  for (const [step, hold] of Object.entries(steps)) {
    await page.getByRole('tab', {name: 'Explore', exact: true}).tap()
    await page.getByTestId('storiesTrayCreate').tap()
    await page.getByTestId('viewfinder').waitFor()
    await page.getByRole('tab', {name: 'Live', exact: true}).last().tap()
    await page.getByTestId('spineShutter').tap()
    // The obstacle must stand before the press on Go; set up later, the start could already be
    // past it.
    const isThere = hold()
    await page.getByTestId('liveGo').tap()
    await isThere
    await page.getByTestId('liveLeave').tap()
    // Read straight after leaving, while the start is still held up: the camera has to be let go
    // without waiting for an answer. The step's name is passed along so that a failure tells which
    // round it was.
    expect(await openTracks(), step).toBe(0)
    sandbox.faults.clear()
    // Leaves a second for a late answer to the abandoned start. It must neither put her on air,
    // nor open the camera again, nor bring back the room.
    await page.waitForTimeout(1000)
    expect(sandbox.shows.activeOf(amina), step).toBeUndefined()
    expect(await openTracks(), step).toBe(0)
    expect(await page.getByTestId('liveRoom').count(), step).toBe(0)
  }
  // Across all three rounds no record may have been written, so nobody was told of a live that
  // never was.
  expect(toldNetwork()).toBe(before)
}, 120_000)

test('a live that a link opens waits until the backend knows who is there', async () => {
  // The hold is set before the page opens, as the page may register on its first load.
  const {arrived, letGo} = sandbox.faults.hold('/api/v1/users/register')
  const {page, close} = await openPhone(sandbox, {as: 'youssef', path: '/live/stream-khadija'})
  await arrived
  await page.getByTestId('liveRoom').waitFor(SLOW)
  // The room is already open while the registration is held. After it is let go, the heart must
  // come without a tap or a reload, within eight seconds.
  await page.waitForTimeout(1000)
  letGo()
  await page.getByTestId('liveHeart').waitFor({timeout: 8000})
  await close()
}, 60_000)
