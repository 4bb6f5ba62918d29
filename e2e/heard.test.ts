import {readFile} from 'node:fs/promises'
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {follow, shown} from './hands'
import {goOnAir, isHeard} from './live'
import {closeBrowser, openPhone, openSandbox} from './phone'
import {holdShutter, takeVideo} from './shoot'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

const MS = {timeout: 30_000}
const preview = (page: Page, script: string) =>
  page.evaluate(`(() => {const p = __preview; return ${script}})()`)

async function chatWith(name: string) {
  const calls = callsTo(sandbox)
  const token = await calls.backendToken('amina')
  const {did} = sandbox.accounts[name]
  const {data} = await calls.ask('/api/v1/chat/convo', {token, body: {members: [did]}})
  return `/messages/${data.id}`
}

/** The phone's own question puts the app away for a while. */
const askSlowly = (page: Page) =>
  page.evaluate(`(() => {
    const {ask} = __preview
    __preview.ask = name => {
      if (__preview.permissions[name] !== 'undetermined') return ask(name)
      window.__asked = (window.__asked ?? 0) + 1
      __preview.appState.set('background')
      const answer = ask(name)
      setTimeout(() => __preview.appState.set('active'), 300)
      return answer
    }
  })()`)

const clock = async (page: Page) => (await page.getByLabel(/^Recording, /).textContent())!

test('a voice message pauses under an island, goes on after it, and survives the question', async () => {
  const {page, problems} = await openPhone(sandbox, {as: 'amina', path: await chatWith('nour')})
  await page.getByLabel('Record a voice message').waitFor()
  await askSlowly(page)
  await page.getByLabel('Record a voice message').click()
  await page.getByText('0:02').waitFor()
  expect(await page.evaluate('window.__asked')).toBe(1)
  await preview(page, `p.tapPush({source: 'mirvak', reason: 'ride_accepted', rideId: 'x'})`)
  await page.waitForTimeout(1500)
  const before = await clock(page)
  await page.waitForTimeout(3000)
  expect(await clock(page)).toBe(before)
  await page.keyboard.press('Escape')
  await page.waitForTimeout(3000)
  const after = await clock(page)
  expect(after).not.toBe(before)
  await page.getByLabel('Send the voice message').click()
  await page.getByLabel('Play the voice message').waitFor()
  expect(problems).toEqual([])
}, 90_000)

const islandByPush = (page: Page) =>
  preview(page, `p.tapPush({source: 'mirvak', reason: 'ride_accepted', rideId: 'x'})`)
const isTalking = async (page: Page) => (await page.getByTestId('askListening').count()) > 0
const say = async (page: Page, words: string) => {
  await page.waitForFunction('__preview.speech.final')
  await page.evaluate(`__preview.speech.final(${JSON.stringify(words)})`)
}

test('talk: question for consent and for permission end nothing; an island and the field do', async () => {
  const {page, problems} = await openPhone(sandbox, {as: 'amina', path: '/ask'})
  await page.getByTestId('askInput').waitFor()
  await page.evaluate('__preview.speech = {}')
  await askSlowly(page)
  await page.getByLabel('Talk to Mirvak').click()
  await page.waitForTimeout(800)
  expect(await page.evaluate('window.__asked')).toBe(1)
  expect(await isTalking(page)).toBe(true)
  await say(page, 'tea')
  await page.getByText('May the assistant see this?').waitFor()
  await page.waitForTimeout(800)
  expect(await isTalking(page)).toBe(true)
  await page.getByText('Allow', {exact: true}).click()
  await page.waitForFunction('__preview.spoken.length > 0')
  // It listens again.
  await page.waitForFunction('__preview.speech.final')
  expect(await isTalking(page)).toBe(true)

  await islandByPush(page)
  await expect.poll(() => page.evaluate('!__preview.speech.final')).toBe(true)
  expect(await isTalking(page)).toBe(false)
  await page.waitForTimeout(700)
  await page.keyboard.press('Escape')
  await page.waitForTimeout(700)
  expect(await isTalking(page)).toBe(false)

  // An answer that comes under an island isn't read.
  await page.getByLabel('Talk to Mirvak').click()
  const held = sandbox.faults.hold('*/ai/stream')
  await say(page, 'a haircut')
  await held.arrived
  await islandByPush(page)
  await page.waitForTimeout(1000)
  const spoken = await page.evaluate('__preview.spoken.length')
  expect(await isTalking(page)).toBe(true)
  held.letGo()
  await expect.poll(() => isTalking(page), MS).toBe(false)
  expect(await page.evaluate('__preview.spoken.length')).toBe(spoken)
  expect(await page.evaluate('!__preview.speech.final')).toBe(true)
  await page.keyboard.press('Escape')
  await page.waitForTimeout(700)

  await page.getByLabel('Talk to Mirvak').click()
  await page.waitForFunction('__preview.speech.final')
  await page.getByTestId('spineAsk').click()
  await page.waitForTimeout(700)
  expect(await isTalking(page)).toBe(false)
  expect(problems).toEqual([])
}, 90_000)

test('talk: no consent', async () => {
  const {page} = await openPhone(sandbox, {as: 'amina', path: '/ask'})
  await page.getByTestId('askInput').waitFor()
  await page.evaluate('__preview.speech = {}')
  await page.getByLabel('Talk to Mirvak').click()
  await say(page, 'tea')
  await page.getByText('Not now', {exact: true}).click()
  await page.waitForTimeout(2500)
  expect(await isTalking(page)).toBe(true)
  expect(await page.evaluate('!!__preview.speech.final')).toBe(true)
}, 60_000)

test('live: nobody hears a host who dictates, and again afterwards', async () => {
  const {page: host} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const show = await goOnAir(host, sandbox, 'Clay')
  const {page: viewer} = await openPhone(sandbox, {as: 'youssef', path: `/live/${show.id}`})
  const room = viewer.getByTestId('liveRoom')
  await viewer.getByTestId('liveHand').waitFor(MS)
  await expect.poll(() => isHeard(room), MS).toBe(true)
  await host.getByTestId('liveMinimize').tap()
  await host.getByTestId('v1Seat-ask').tap()
  await host.evaluate('__preview.speech = {}')
  await host.getByLabel('Dictate', {exact: true}).click()
  await host.waitForFunction('__preview.speech.final')
  await viewer.waitForTimeout(500)
  expect(await isHeard(room)).toBe(false)
  await host.evaluate(`__preview.speech.final('what did I earn')`)
  await viewer.waitForTimeout(500)
  expect(await isHeard(room)).toBe(true)

  // Half a voice message in a chat, and its page left.
  await follow(host, await chatWith('nour'))
  await host.getByLabel('Record a voice message').click()
  // The live tells how long it has been on air, too.
  await host.getByLabel(/^Recording, 0:0[1-9]$/).waitFor()
  await viewer.waitForTimeout(500)
  expect(await isHeard(room)).toBe(false)
  await islandByPush(host)
  await viewer.waitForTimeout(2000)
  expect(await isHeard(room)).toBe(true)
  await host.keyboard.press('Escape')
  await viewer.waitForTimeout(1500)
  expect(await isHeard(room)).toBe(false)
  await host.getByLabel('Send the voice message').click()
  await viewer.waitForTimeout(1000)
  expect(await isHeard(room)).toBe(true)
}, 180_000)

test('camera: a film under an island ends and is kept', async () => {
  const {page, problems} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('composerPrompt').first().click()
  await page.getByTestId('composerTextInput').fill('Boats')
  await page.getByTestId('openCameraBtn').click()
  await page.getByTestId('viewfinder').waitFor()
  await page.waitForTimeout(800)
  await askSlowly(page)
  const lift = await holdShutter(page)
  await page.waitForTimeout(1500)
  await islandByPush(page)
  await page.waitForTimeout(1500)
  await lift()
  await page.keyboard.press('Escape')
  await page.getByTestId('shotPreview').waitFor()
  expect(problems).toEqual([])
}, 90_000)

test('late: a document tells, and opens from there', async () => {
  const path = await chatWith('youssef')
  const {page, problems} = await openPhone(sandbox, {as: 'amina', path})
  await page.getByLabel('Add a photo, a video or a file').click()
  const choosing = page.waitForEvent('filechooser')
  await page.getByText('Document', {exact: true}).click()
  await (await choosing).setFiles({
    name: 'Devis.txt',
    mimeType: 'text/plain',
    buffer: Buffer.from('Two lamps'),
  })
  await page.getByTestId('chatSend').click()
  const card = page.getByLabel('Document: Devis.txt')
  await card.waitFor()
  await page.waitForTimeout(2500)
  const {page: his} = await openPhone(sandbox, {as: 'youssef', path})
  const paper = his.getByLabel('Document: Devis.txt')
  await paper.waitFor()
  let go = () => {}
  const waits = new Promise<void>(done => {
    go = done
  })
  let asked = 0
  const urls: string[] = []
  await his.route(/Devis|documents?|\/files?\//, async route => {
    asked++
    urls.push(route.request().url())
    await waits
    await route.continue()
  })
  await paper.click()
  await expect.poll(() => asked, MS).toBeGreaterThan(0)
  await islandByPush(his)
  await his.getByText('Where are you?').waitFor()
  go()
  await his.getByText('The document is ready').waitFor()
  const shared = () => his.evaluate('__preview.shared.length')
  expect(await shared()).toBe(0)
  await his.getByRole('button', {name: 'Open', exact: true}).click()
  await expect.poll(shared).toBe(1)
  await his.getByText('Where are you?').waitFor({state: 'detached'})

  // In a pocket it waits for the next look, and then opens by itself: nobody has gone elsewhere.
  await his.evaluate(`__preview.appState.set('background')`)
  await paper.evaluate((button: HTMLElement) => button.click())
  await his.waitForTimeout(1500)
  expect(await shared()).toBe(1)
  await his.evaluate(`__preview.appState.set('active')`)
  await expect.poll(shared).toBe(2)
  expect(problems).toEqual([])
}, 90_000)

test('late: a video from the editor tells, and opens from there; in a pocket it waits', async () => {
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
  const chat = await chatWith('nour')
  const {page, problems} = await openPhone(sandbox, {
    as: 'amina',
    path: '/internal/gallery?part=Cutting',
  })
  const buffer = await readFile(new URL('../sandbox/films/sea-noon.mp4', import.meta.url))
  const choosing = page.waitForEvent('filechooser')
  await page.getByRole('button', {name: 'Cut a video'}).click()
  await (await choosing).setFiles({name: 'sea.mp4', mimeType: 'video/mp4', buffer})
  await page.getByRole('button', {name: /^Video, 8\.\ds$/}).waitFor()
  await page.getByRole('button', {name: 'Speed', exact: true}).last().click()
  await page.getByRole('radio', {name: '2 times the speed'}).click()
  const held = sandbox.faults.hold('/api/v1/video/render')
  await page.getByRole('button', {name: 'Next', exact: true}).last().click()
  await held.arrived
  await follow(page, chat)
  await shown(page, 'chatInput').fill('I am writing')
  held.letGo()
  await page.getByText('Your video is ready').waitFor(MS)
  expect(await page.getByTestId('composerPublishBtn').count()).toBe(0)
  await page.getByRole('button', {name: 'Open', exact: true}).click()
  await page.getByTestId('composerPublishBtn').waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Discard', exact: true}).last().click()
  await page.getByTestId('composerPublishBtn').waitFor({state: 'detached'})
  expect(problems).toEqual([])
}, 120_000)

test.each(['island', 'chat'])(
  'late: a story of the camera, under %s',
  async how => {
    const {page, problems} = await openPhone(sandbox, {as: 'amina', path: '/home'})
    const chat = await chatWith('nour')
    await page.getByRole('tab', {name: 'Explore', exact: true}).click()
    await page.getByTestId('storiesTrayCreate').click()
    await page.getByTestId('viewfinder').waitFor()
    await takeVideo(page, 1500)
    const press = (name: string | RegExp) =>
      page.getByRole('button', {name, exact: true}).last().click()
    await press('Edit')
    await page.getByRole('button', {name: /^Video, \d\.\ds$/}).waitFor()
    await press('Speed')
    await page.getByRole('radio', {name: '2 times the speed'}).click()
    const held = sandbox.faults.hold('/api/v1/video/render')
    await press('Next')
    await held.arrived
    if (how === 'island') {
      await islandByPush(page)
      await page.getByText('Where are you?').waitFor()
    } else await follow(page, chat)
    await page.waitForTimeout(1000)
    held.letGo()
    await page.getByText('Your video is ready').waitFor(MS)
    await press('Open')
    await page.getByTestId('noticeCard').getByRole('button', {name: 'Your story'}).click()
    await page.waitForTimeout(2000)
    await page.getByRole('button', {name: 'Frame 2'}).click()
    await press('Your story')
    await expect
      .poll(
        () =>
          sandbox.requests.filter(
            ({path, method}) => path === '/api/v1/stories' && method === 'POST',
          ).length,
      )
      .toBe(1)
    await page.waitForTimeout(1000)
    expect(problems).toEqual([])
  },
  100_000,
)

test('voice: under the search of its chat, and for a page that was left before the answer', async () => {
  const {page, problems} = await openPhone(sandbox, {as: 'amina', path: await chatWith('youssef')})
  await page.getByLabel('Record a voice message').waitFor()
  await page.evaluate(`(() => {
    const {ask} = __preview
    __preview.ask = async name => {
      await new Promise(done => { window.__answer = done })
      return ask(name)
    }
  })()`)
  await page.getByLabel('Record a voice message').click()
  await page.waitForFunction('window.__answer')
  await islandByPush(page)
  await page.getByText('Where are you?').waitFor()
  await page.evaluate('window.__answer()')
  await page.waitForTimeout(1000)
  await page.keyboard.press('Escape')
  await page.getByText('Where are you?').waitFor({state: 'detached'})
  await page.waitForTimeout(700)
  expect(await page.getByLabel(/^Recording, /).count()).toBe(0)

  await page.evaluate(`__preview.ask = name => __preview.permissions[name] = 'granted'`)
  await page.getByLabel('Record a voice message').click()
  await page.getByText(/^0:0[2-9]$/).waitFor()
  await page.getByLabel('What to do with this chat').click()
  await page.waitForTimeout(1000)
  await page
    .getByText(/^Search/)
    .last()
    .click()
  await page.getByTestId('searchMessagesInput').waitFor()
  await page.waitForTimeout(500)
  const before = await clock(page)
  await page.waitForTimeout(2500)
  expect(await clock(page)).toBe(before)
  await page.getByLabel('Close the search').click()
  await page.waitForTimeout(2500)
  expect(await clock(page)).not.toBe(before)
  expect(problems).toEqual([])
}, 90_000)

test('voice-over: pauses under an island', async () => {
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
  const {page, problems} = await openPhone(sandbox, {
    as: 'amina',
    path: '/internal/gallery?part=Cutting',
  })
  const buffer = await readFile(new URL('../sandbox/films/sea-noon.mp4', import.meta.url))
  const choosing = page.waitForEvent('filechooser')
  await page.getByRole('button', {name: 'Cut a video'}).click()
  await (await choosing).setFiles({name: 'sea.mp4', mimeType: 'video/mp4', buffer})
  await page.getByRole('button', {name: /^Video, 8\.\ds$/}).waitFor()
  const press = (name: string) => page.getByRole('button', {name, exact: true}).last().click()
  await press('Add sound')
  await press('Your voice')
  await press('Record your voice')
  await page
    .getByText(/^0:0[1-9]/)
    .last()
    .waitFor()
  await islandByPush(page)
  await page.getByText('Where are you?').waitFor()
  await page.waitForTimeout(2500)
  await page.keyboard.press('Escape')
  await page.getByText('Where are you?').waitFor({state: 'detached'})
  await press('Stop recording')
  const clip = page.getByRole('button', {name: /^Sound, /})
  await clip.waitFor()
  expect(problems).toEqual([])
}, 90_000)
