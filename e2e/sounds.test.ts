/*
 * Checks which sound can be heard while clips, previews and the camera take over from one another,
 * and how a sound that is still being made announces itself. openClip does the groundwork: it
 * begins listening, opens the videos and swipes to the wanted clip. What it returns lets a test
 * open that clip's sound sheet and ask at any time what is playing.
 */
import type {Page} from 'playwright-core'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
// What is saved, or has been made, stays so.
beforeEach(async () => {
  sandbox = await openSandbox()
})
afterEach(() => sandbox.close())
afterAll(closeBrowser)

/**
 * Media need longer to start or stop than the usual wait allows.
 */
const poll = <T>(look: () => Promise<T>) => expect.poll(look, {timeout: 15_000})

/** What is heard: "video", or the id of a sound. */
async function listen(page: Page) {
  // Wraps play() to remember every element that is started, even one that was never put into the
  // document. It has to be in place before the videos open, and a reload of the page would undo
  // it.
  await page.evaluate(() => {
    const started = new Set<HTMLMediaElement>()
    const {play} = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = function () {
      started.add(this)
      return play.call(this)
    }
    Object.assign(globalThis, {started})
  })
  // Of all that was ever started, only what sounds now counts: not paused, not muted, volume above
  // zero. A source with sounds/sound-lute/stream in it gives "sound-lute", and any other gives
  // "video".
  return () =>
    page.evaluate(() =>
      [...(globalThis as unknown as {started: Set<HTMLMediaElement>}).started]
        .filter(({paused, muted, volume}) => !paused && !muted && volume > 0)
        .map(({currentSrc}) => currentSrc.match(/sounds\/(.+)\/stream/)?.[1] ?? 'video'),
    )
}

/** The room of videos, swiped on to the one of which its author says that. */
async function openClip(words: string) {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const {page} = phone
  const heard = await listen(page)
  const {drag, lift} = await finger(page)
  await page.getByRole('tab', {name: 'Watch', exact: true}).tap()
  await page.getByTestId('soundName').first().waitFor()
  const clip = page.getByRole('button', {name: words})
  // In sight means that the upper edge lies within the 844 pixels of the screen's height. The
  // count comes first, because boundingBox would wait for a clip that isn't loaded yet.
  const isInSight = async () => {
    const box = (await clip.count()) ? await clip.first().boundingBox() : null
    return box !== null && box.y > 0 && box.y < 844
  }
  // Each flick moves the finger up by 500 pixels, and the pause lets the clip settle before the
  // next look. After 15 swipes it stops without an error of its own.
  for (let swipes = 0; swipes < 15 && !(await isInSight()); swipes++) {
    await drag([195, 600], [195, 100])
    await lift({flick: true})
    await page.waitForTimeout(700)
  }
  /** Of the clip in front: the others lie above and below. */
  async function openSheet(name: string) {
    const lines = await page.getByRole('button', {name: `Sound: ${name}`}).all()
    for (const line of lines) {
      const box = await line.boundingBox()
      if (box && box.y > 0 && box.y < 844) await line.tap()
    }
  }
  return {...phone, heard, openSheet, sheet: page.getByTestId('soundDetailSheet')}
}

test('a borrowed sound is heard in place of the video’s own, a preview in place of both', async () => {
  const {page, heard, openSheet, sheet, problems, close} = await openClip('Hole 413.')
  // A single entry: if the video's own sound were on as well, "video" would stand beside it.
  await poll(heard).toEqual(['sound-lute'])
  await page.getByRole('button', {name: 'Turn the sound off'}).first().tap()
  await poll(heard).toEqual([])
  await page.getByRole('button', {name: 'Turn the sound on'}).first().tap()
  await poll(heard).toEqual(['sound-lute'])

  await openSheet('نهاوند، مع قطة')
  await poll(() => sheet.getByTestId('soundUsage').count()).toBe(10)
  await sheet.getByRole('button', {name: 'Listen to the sound'}).tap()
  await sheet.getByRole('button', {name: 'Stop the sound'}).waitFor()
  // Clip and preview have the same sound, so this can only fail by number: if both played, the id
  // would be listed twice.
  await poll(heard).toEqual(['sound-lute'])
  await sheet.getByRole('button', {name: 'Save the sound'}).tap()
  await sheet.getByRole('button', {name: 'Remove the sound from your saved sounds'}).waitFor()
  await sheet.getByRole('button', {name: 'Use this sound'}).tap()
  // There it goes on, and nowhere else.
  await page.getByTestId('viewfinder').waitFor()
  await poll(heard).toEqual(['sound-lute'])
  expect(problems).toEqual([])
  await close()
})

test('a sound in the making calls when it is ready, wherever one is by then', async () => {
  // Held back before the clip is opened, so the sound can't be ready until the test lets the
  // answer go.
  const making = sandbox.faults.hold('/api/v1/sounds/sound-cat/status')
  const {page, openSheet, sheet, problems, close} = await openClip('كيف أرسم قطة')
  await openSheet('ست خطوات')
  await sheet.getByRole('button', {name: 'Use this sound'}).tap()
  await page.getByText('The sound is being prepared.').waitFor()
  await sheet.getByRole('button', {name: 'Preparing the sound'}).waitFor()
  await page.keyboard.press('Escape')
  await sheet.waitFor({state: 'detached'})
  // Sheet and clip are left behind before the sound is ready, so the message has to reach another
  // screen.
  await page.getByRole('tab', {name: 'For you', exact: true}).tap()
  making.letGo()
  await page.getByText('“ست خطوات” is ready').waitFor()
  await page.getByRole('button', {name: 'Use this sound'}).tap()
  await page.getByText('Camera', {exact: true}).waitFor()
  expect(problems).toEqual([])
  await close()
})
