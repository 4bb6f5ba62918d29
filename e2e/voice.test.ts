import type {Page} from 'playwright-core'
import {afterAll, expect, test} from 'vitest'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
// No table has people yet: the gallery has a room.
Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const SLOW = {timeout: 30_000}
const {amina, brahim} = sandbox.accounts

/** Gives what loses so many of a hundred packets between people, while their table's own line stands. */
async function voiceLine(page: Page) {
  const tools = await page.context().newCDPSession(page)
  const lose = (packetLoss: number) => {
    const speed = {latency: 1, downloadThroughput: 1e7, uploadThroughput: 1e7}
    return tools.send('Network.emulateNetworkConditions', {offline: false, ...speed, packetLoss})
  }
  await tools.send('Network.enable')
  // Only connections that begin with it can be cut later.
  await lose(0)
  return lose
}

const openGallery = async (as: string) => {
  const {page} = await openPhone(sandbox, {as, path: '/internal/gallery?part=Voice'})
  await page.getByTestId('voiceOpen').waitFor(SLOW)
  return page
}

async function join(page: Page, code: string) {
  await page.getByTestId('voiceCode').fill(code)
  await page.getByTestId('voiceJoin').tap()
}

const stateOf = (page: Page, {did}: {did: string}) =>
  expect.poll(() => page.getByTestId(`voiceState-${did}`).textContent(), SLOW)

const ringOf = (page: Page, {did}: {did: string}) =>
  expect.poll(() =>
    page.getByTestId(`ring-${did}`).evaluate(ring => +getComputedStyle(ring).opacity),
  )

test('people at one table hear each other, again after a gap, and not whom they muted', async () => {
  const hers = await openGallery('amina')
  const his = await openGallery('brahim')
  const lose = await voiceLine(hers)
  await hers.getByTestId('voiceOpen').tap()
  const code = (await hers.getByTestId('voiceRoomCode').textContent(SLOW))!
  await join(his, code)
  await stateOf(hers, brahim).toBe('Connected')
  await ringOf(hers, brahim).toBe(0)

  // He speaks: her ring around him moves, and her table steps back.
  await his.getByTestId('voiceMic').tap()
  await stateOf(hers, brahim).toBe('Speaking')
  await ringOf(hers, brahim).toBeGreaterThan(0.1)
  await hers.getByText('Now at 35%').waitFor()

  // Ten seconds in a lift: nobody has to tap anything.
  await lose(100)
  await new Promise(done => setTimeout(done, 10_000))
  await stateOf(hers, brahim).toBe('Connecting…')
  await lose(0)
  await stateOf(hers, brahim).toBe('Speaking')

  await hers.getByTestId(`mute-${brahim.did}`).tap()
  await stateOf(hers, brahim).toBe('Muted for you')
  await hers.reload()
  await join(hers, code)
  await stateOf(hers, brahim).toBe('Muted for you')
  await ringOf(hers, brahim).toBe(0)
  await hers.getByText('Now at 100%').waitFor()

  // Only she doesn't hear him: he hears her.
  await hers.getByTestId('voiceMic').tap()
  await stateOf(his, amina).toBe('Speaking')
  await his.getByTestId('voiceSound').tap()
  await ringOf(his, amina).toBe(0)
}, 120_000)
