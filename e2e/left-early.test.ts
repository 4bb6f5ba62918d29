/*
 * Leaves a page while something on it is still under way, and checks what becomes of it: a voice
 * message is still sent, and a film that was cut short is found again in the camera. Each test has
 * a sandbox of its own, so stored messages and shots don't carry over. The recordings run in real
 * time, and the tests wait for the clock on the screen before they go on.
 */
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {finger} from './finger'
import {follow} from './hands'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

test('a place that comes late leaves the voice message, which goes out though its page is left at once', async () => {
  const calls = callsTo(sandbox)
  const token = await calls.backendToken('amina')
  const body = {members: [sandbox.accounts.nour.did]}
  const {data: chat} = await calls.ask('/api/v1/chat/convo', {token, body})
  const {page, problems} = await openPhone(sandbox, {as: 'amina', path: `/messages/${chat.id}`})
  // The place stays an open promise whose resolver is kept on `window`, so the test decides when
  // it is found. The closing `undefined` matters: `evaluate` waits for a promise that it is given,
  // and this one would hold it up.
  await page.evaluate(`
    Object.assign(__preview.permissions, {location: 'granted', microphone: 'granted'})
    __preview.place = new Promise(found => { window.__found = found })
    undefined
  `)
  await page.getByTestId('chatAttach').click()
  await page.getByText('Your place', {exact: true}).click()
  await page.getByLabel('Record a voice message').click()
  await page.getByText(/^0:0\d$/).waitFor()
  await page.evaluate(`window.__found({latitude: 33.6, longitude: -7.6, city: 'Casablanca'})`)
  // The place has arrived by now. That the clock still gets to 0:03 or beyond shows that the
  // recording went on.
  await page.getByText(/^0:0[3-9]$/).waitFor()
  const {x, y} = (await page.getByLabel('Send the voice message').boundingBox())!
  const {tapTwice} = await finger(page)
  // The taps go to a point measured beforehand, so the second one lands there even if the button
  // has gone after the first.
  await tapTwice([x + 20, y + 20], 120)
  await page.keyboard.press('Escape')
  await page.getByTestId('convoScreen').waitFor({state: 'detached'})
  const stored = async () =>
    (await calls.ask(`/api/v1/chat/messages/${chat.id}`, {token})).data.map(
      ({embed}: {embed?: {type: string}}) => embed?.type,
    )
  await expect.poll(stored).toContain('voice')
  // Asked once the voice message is stored, since before that a missing place would prove nothing.
  expect(await stored()).not.toContain('location')
  expect(problems).toEqual([])
}, 120_000)

test('a film that a link cuts short waits in the camera over Home', async () => {
  const {page, problems} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const openCamera = async () => {
    await page.getByRole('tab', {name: 'Explore', exact: true}).click()
    await page.getByTestId('storiesTrayCreate').click()
  }
  await openCamera()
  await page.getByTestId('viewfinder').waitFor()
  await page.getByTestId('spineShutter').hover()
  const {x, y, width, height} = (await page.getByTestId('spineShutter').boundingBox())!
  const {drag, lift} = await finger(page)
  const middle = [x + width / 2, y + height / 2] as const
  // Start and end are the same point, so the finger stays on the shutter. It is lifted only after
  // the link has taken the camera away.
  await drag(middle, middle)
  await page
    .getByTestId('storyCamera')
    .getByText(/^0:0[1-9]$/)
    .waitFor()
  await follow(page, '/notifications')
  await page.getByTestId('homeCamera').waitFor({state: 'detached'})
  await lift()
  await follow(page, '/home')
  await openCamera()
  await page.getByTestId('shotPreview').waitFor()
  expect(problems).toEqual([])
}, 120_000)
