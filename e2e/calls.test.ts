/*
 * Two phones on one sandbox call each other, first by sound and then with pictures, and the test
 * follows both ends until nothing of the call is left. The steps lean on each other: one end must
 * ring before it can answer, and a camera turned on at one end is looked for at the other.
 */
import type {Page} from 'playwright-core'
import {afterAll, expect, test} from 'vitest'
import {framesOf, isHeard} from './live'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
// Calls run in no edition: the gallery has them.
Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const SLOW = {timeout: 30_000}

const openGallery = async (as: string) => {
  const {page} = await openPhone(sandbox, {as, path: '/internal/gallery?part=Calls'})
  await page.getByTestId('gallery-Calls').waitFor(SLOW)
  return page
}

/**
 * Frames take a while to come, so the count is asked for again until it passes five or 30 seconds
 * are over.
 */
const expectPicture = (page: Page) =>
  expect.poll(() => framesOf(page.getByTestId('theirPicture')), SLOW).toBeGreaterThan(5)

test('a call rings, is answered, gets pictures, and ends for both', async () => {
  const amina = await openGallery('amina')
  const brahim = await openGallery('brahim')
  const both = [amina, brahim]

  await amina.getByTestId(`audio-${sandbox.accounts.brahim.handle}`).tap()
  await brahim.getByTestId('incomingCall').waitFor(SLOW)
  expect(await brahim.evaluate('__preview.callAudio.rings')).toBe(true)
  await brahim.getByTestId('callAnswer').tap()
  for (const page of both) {
    await page.getByTestId('callClock').waitFor(SLOW)
    expect(await isHeard(page.getByTestId('callSound'))).toBe(true)
  }

  // One of them turns the camera on, then the other does.
  await amina.getByTestId('callVideo').tap()
  await expectPicture(brahim)
  await brahim.getByTestId('callVideo').tap()
  await expectPicture(amina)
  await amina.getByTestId('callMute').tap()
  await brahim.getByTestId('remoteMuted').waitFor()

  // It goes on while one is elsewhere in the app.
  await brahim.getByTestId('callMinimize').tap()
  await brahim.getByTestId('callCapsule').tap()
  await expectPicture(brahim)

  await brahim.getByTestId('callEnd').tap()
  // Both must show the end before either is asked whether it is gone, since a count of nought also
  // holds before it comes.
  for (const page of both) await page.getByTestId('endedCall').waitFor(SLOW)
  for (const page of both) {
    // Nothing is pressed here, so the notice has to leave by itself.
    await expect.poll(() => page.getByTestId('endedCall').count()).toBe(0)
    expect(await page.evaluate('__preview.callAudio')).toMatchObject({isOn: false, rings: false})
  }
})
