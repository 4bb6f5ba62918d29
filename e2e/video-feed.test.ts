/*
 * Plays through the video feed and the full-screen clip as a finger would, and checks which media
 * run, whether they are heard and at what second. Since a sound may come from an element apart
 * from its video, the page's play method is wrapped and the elements it starts are remembered; the
 * helpers then ask that set what isn't paused. openHome joins this with the gestures, and openCard
 * goes on from there to a clip out of its card. The wrapper has to be in place before a clip
 * starts, and it lasts as long as the loaded page.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Clips need time to load and change, so a look is repeated for up to 15 seconds, longer than
 * expect.poll would by itself.
 */
const poll = <T>(look: () => Promise<T>) => expect.poll(look, {timeout: 15_000})

/** All that plays, seen or not: videos, and the sounds that take the place of theirs. */
async function followMedia(page: Page) {
  await page.evaluate(() => {
    // Elements are kept from the moment they are started, because one that was never put into the
    // document can't be found by a selector.
    const started = new Set<HTMLMediaElement>()
    const {play} = HTMLMediaElement.prototype
    // A plain function and not an arrow, so that `this` is the element that is played. The
    // original is called with it and its promise handed back, and the app notices no difference.
    HTMLMediaElement.prototype.play = function () {
      started.add(this)
      return play.call(this)
    }
    // Functions given to evaluate run in the page and can't see variables of earlier calls, so the
    // set is left on the global object.
    Object.assign(globalThis, {started})
  })
  // Reads the state anew at each call. A sound without a picture gets an empty film name, by which
  // the helpers below tell it from a video.
  const now = () =>
    page.evaluate(() =>
      [...(globalThis as unknown as {started: Set<HTMLMediaElement>}).started]
        .filter(({paused}) => !paused)
        .map(media => ({
          film: media instanceof HTMLVideoElement ? media.currentSrc : '',
          at: media.currentTime,
          isHeard: !media.muted && media.volume > 0,
        })),
    )
  return {
    // Drops the sounds: the names "" and "a.mp4" become just "a.mp4".
    playing: async () => (await now()).flatMap(({film}) => film || []),
    sounds: async () => (await now()).some(({isHeard}) => isHeard),
    /** The second of the video that plays. */
    second: async () => (await now()).find(({film}) => film)?.at ?? -1,
  }
}

/** Home, with what plays there. */
async function openHome(options: PhoneOptions = {}) {
  // The given options come last and can replace the account or the path.
  const phone = await openPhone(sandbox, {as: 'amina', path: '/home', ...options})
  const {page} = phone
  // Follows the media before any test opens Watch or a card, so the clips started there are all in
  // the set.
  const media = await followMedia(page)
  const {drag, lift} = await finger(page)
  return {
    ...phone,
    ...media,
    drag,
    lift,
    // Upwards, from 700 to 160, leads to the next clip; with false the finger goes down and the
    // one before returns.
    async swipe(up = true) {
      await drag([195, up ? 700 : 160], [195, up ? 160 : 700])
      await lift({flick: true})
    },
    /** Another clip plays, and it alone. */
    async comesAfter(film: string) {
      // The list must be exactly [true]. Nothing playing gives [], and an old clip still running
      // beside the new one gives a second entry, so both keep the poll waiting. With an empty name
      // any single clip will do.
      await poll(async () => (await media.playing()).map(now => now !== film)).toEqual([true])
      return (await media.playing())[0]
    },
  }
}

/** Opens the third of the videos that people watch, out of its card. */
async function openCard(page: Page) {
  const card = page.getByRole('button', {name: /^Video by /}).nth(2)
  // Each look scrolls another 600 points until the card exists and is visible. The hover puts the
  // mouse over the feed, where the wheel then acts.
  await poll(async () => {
    await page.getByTestId('homeFeed').first().hover()
    await page.mouse.wheel(0, 600)
    return card.isVisible()
  }).toBe(true)
  // Visible doesn't mean inside the screen to Playwright, so the card is still brought into view.
  await card.scrollIntoViewIfNeeded()
  const name = (await card.getAttribute('aria-label'))!.replace('Video by ', '')
  await card.tap()
  const lightbox = page.getByTestId('videoLightbox')
  /** What plays there; the feed below has videos of its own. */
  const clip = () =>
    lightbox.evaluate(view => {
      const playing = [...view.querySelectorAll('video')].filter(({paused}) => !paused)
      return playing.map(({currentSrc, currentTime}) => ({film: currentSrc, at: currentTime}))
    })
  return {card, lightbox, clip, name}
}

const watch = (page: Page) => page.getByRole('tab', {name: 'Watch', exact: true}).tap()

test('one clip after the other, and silence when one leaves', async () => {
  const {page, playing, sounds, swipe, comesAfter, problems, close} = await openHome()
  await watch(page)
  const first = await comesAfter('')
  await poll(sounds).toBe(true)
  await swipe()
  const second = await comesAfter(first)

  // A tap stops it, another one starts it.
  await page.touchscreen.tap(150, 300)
  await poll(playing).toEqual([])
  await poll(sounds).toBe(false)
  await page.getByTestId('clipPlay').tap()
  await poll(playing).toEqual([second])
  await poll(sounds).toBe(true)

  // What is muted stays so with the next clip.
  await page.getByTestId('clipSpeaker').nth(1).tap()
  await poll(sounds).toBe(false)
  await swipe(false)
  await poll(playing).toEqual([first])
  // A poll would pass at the first silent moment. Waiting half a second and looking once catches a
  // sound that comes on late.
  await page.waitForTimeout(500)
  expect(await sounds()).toBe(false)
  await page.getByTestId('clipSpeaker').first().tap()
  await poll(sounds).toBe(true)

  await page.getByRole('tab', {name: 'For you', exact: true}).tap()
  await poll(playing).toEqual([])
  await poll(sounds).toBe(false)
  expect(problems).toEqual([])
  await close()
})

test('after twelve clips come words that are read aloud', async () => {
  const {page, sounds, swipe, comesAfter, problems, close} = await openHome()
  await watch(page)
  await comesAfter('')
  // The place in pages: with a height of 800, a scroll of 1600 gives 2. Between two pages it is a
  // fraction.
  const top = () =>
    page.getByTestId('videoFeedPager').evaluate(pager => pager.scrollTop / pager.clientHeight)
  for (let turn = 1; turn <= 12; turn++) {
    await swipe()
    // An exact whole number means the page has come to rest, so one swipe can't run into the next.
    await poll(top).toBe(turn)
  }
  await page.getByRole('button', {name: 'Stops the voice'}).waitFor()
  await poll(sounds).toBe(true)
  await page.getByRole('button', {name: 'Stops the voice'}).tap()
  await poll(sounds).toBe(false)
  await page.getByRole('button', {name: 'Reads it aloud'}).tap()
  await poll(sounds).toBe(true)

  // The text is opened, and the voice is silent there.
  await page
    .getByRole('button', {name: 'Fire does not punish you. It only finishes what you began.'})
    .tap({position: {x: 40, y: 300}})
  await page.getByTestId('readerScreen').waitFor()
  await poll(sounds).toBe(false)
  expect(problems).toEqual([])
  await close()
})

test('no picture is missing, however one swipes', async () => {
  const {page, playing, swipe, comesAfter, close} = await openHome()
  await watch(page)
  await comesAfter('')
  await page.evaluate(() => {
    const pager = document.querySelector('[data-testid=videoFeedPager]')!
    // Counts the frames looked at, and those in which no picture was ready.
    const looks = {frames: 0, empty: 0}
    Object.assign(globalThis, {looks})
    // A video has a picture once its readyState is 2 or more, that is, with data for the current
    // position. An image has one once its natural width is known.
    const isSeen = (picture: HTMLImageElement | HTMLVideoElement) =>
      picture instanceof HTMLVideoElement ? picture.readyState > 1 : picture.naturalWidth > 0
    const look = () => {
      // The page that takes most of the screen.
      const {top, height} = pager.getBoundingClientRect()
      const pictures = [
        ...pager.querySelectorAll<HTMLImageElement | HTMLVideoElement>('img, video'),
      ]
      // Keeps what is taller than a third of the pager and starts less than half its height away.
      // In a pager of 800 points, a picture starting 390 lower counts and one starting 410 lower
      // doesn't.
      const near = pictures.filter(picture => {
        const box = picture.getBoundingClientRect()
        return box.height > height / 3 && Math.abs(box.top - top) < height / 2
      })
      looks.frames++
      // One ready picture is enough, so a poster may stand in until its video can show. A frame
      // with no picture near counts as empty too.
      if (!near.some(isSeen)) looks.empty++
      // Looks again at each frame the browser draws, so a gap between two swipes is caught even if
      // it is gone before the next step of the test.
      requestAnimationFrame(look)
    }
    look()
  })
  const looks = () => page.evaluate(() => (globalThis as never as {looks: object}).looks)
  for (let turn = 0; turn < 10; turn++) {
    await swipe()
    // Short and long pauses take turns, so clips are left both soon after they arrive and after
    // they had time to load.
    await page.waitForTimeout(turn % 2 ? 900 : 350)
  }
  for (let turn = 0; turn < 10; turn++) {
    await swipe(false)
    await page.waitForTimeout(turn % 2 ? 900 : 350)
  }
  expect(await looks()).toMatchObject({empty: 0})
  await poll(async () => (await playing()).length).toBe(1)
  await close()
})

test('the comments grow over the clip, which plays on and is whole again after them', async () => {
  const {page, playing, drag, lift, comesAfter, problems, close} = await openHome()
  await watch(page)
  const clip = await comesAfter('')
  await page.getByTestId('clipComments').first().tap()
  const sheet = page.getByTestId('commentsSheet')
  await sheet.getByText('The sound! More of the sound.').waitFor()
  expect(await playing()).toEqual([clip])

  const top = () => sheet.boundingBox().then(box => Math.round(box?.y ?? 0))
  // The sheet takes 66 percent of a screen 844 points high: 844 × 0.66 rounds to 557, which puts
  // its upper edge at 287.
  await poll(top).toBe(844 - Math.round(844 * 0.66))
  const open = await top()
  // It follows the finger, and springs back from a short way.
  await drag([195, open + 20], [195, open + 80])
  // The finger is still down after 60 points, and the sheet must have come along by more than 40
  // of them.
  expect(await top()).toBeGreaterThan(open + 40)
  await lift()
  await poll(top).toBe(open)
  // Three hundred points are far enough to close it.
  await drag([195, open + 20], [195, open + 320])
  await lift()
  await sheet.waitFor({state: 'detached'})
  expect(await playing()).toEqual([clip])
  expect(problems).toEqual([])
  await close()
})

test('with autoplay off each clip waits for its press', async () => {
  const {page, playing, swipe, comesAfter, close} = await openHome({reducedMotion: true})
  await watch(page)
  await page.getByTestId('clipPlay').waitFor()
  // Read once the play sign is there, so the clip has arrived and is waiting.
  expect(await playing()).toEqual([])
  await page.getByTestId('clipPlay').tap()
  await comesAfter('')
  await swipe()
  await poll(playing).toEqual([])
  await close()
})

test('a clip grows out of its card, opens its author’s profile, and goes on at its second', async () => {
  const {page, sounds, problems, close} = await openHome()
  const {card, lightbox, clip, name} = await openCard(page)
  // More than two seconds must have passed, or a clip that goes on couldn't be told from one that
  // starts again at 0.
  await poll(async () => (await clip())[0]?.at ?? 0).toBeGreaterThan(2)
  const [{film, at}] = await clip()

  await lightbox
    .getByRole('link', {name: `${name}’s profile`})
    .first()
    .tap()
  await page.getByTestId('profileScreen').getByText(name).first().waitFor()
  await poll(clip).toEqual([])
  await poll(sounds).toBe(false)
  // Long enough for the feed to let go of its players.
  await page.waitForTimeout(1500)
  await page.keyboard.press('Escape')
  await poll(async () => (await clip()).map(now => now.film)).toEqual([film])
  // Half a second of slack: a clip left at 2.4 may come back at 1.9.
  expect((await clip())[0].at).toBeGreaterThan(at - 0.5)

  await page.keyboard.press('Escape')
  await lightbox.waitFor({state: 'detached'})
  await poll(sounds).toBe(false)
  expect(await card.isVisible()).toBe(true)
  expect(problems).toEqual([])
  await close()
})

test('in Watch the bar’s upper edge tells how far the film is, and a finger that rests on the bar moves it', async () => {
  const {page, second, playing, drag, lift, problems, close} = await openHome()
  await page.getByRole('tab', {name: 'Watch', exact: true}).tap()
  const line = page.getByTestId('watchedLine').first()
  // Attached is enough here, since a line that has no width yet wouldn't count as visible.
  await line.waitFor({state: 'attached'})
  await poll(async () => (await playing()).length).toBe(1)
  const bar = (await page.getByTestId('spineBar').boundingBox())!
  const {y, height} = (await line.boundingBox())!
  // With 0 digits, toBeCloseTo allows less than half a point of difference.
  expect(y).toBeCloseTo(bar.y, 0)
  expect(height).toBeLessThan(4)
  const middle = bar.y + bar.height / 2
  // The finger rests 400 ms before it moves, then stops at 80 percent of the bar: about second 8
  // of ten, hence more than 7 below.
  await drag([bar.x + 40, middle], [bar.x + bar.width * 0.8, middle], {restMs: 400})
  await lift()
  // Films of the sandbox have ten seconds.
  await poll(second).toBeGreaterThan(7)
  expect(problems).toEqual([])
  await close()
})

test('the bar moves the clip, and leads to the tabs, from which one comes back to it', async () => {
  const {page, sounds, drag, lift, problems, close} = await openHome()
  const {lightbox, clip} = await openCard(page)
  await poll(async () => (await clip()).length).toBe(1)
  const line = (await lightbox.getByTestId('seekLine').boundingBox())!
  const y = line.y + line.height / 2
  await drag([40, y], [300, y])
  // The finger is still on the line, and the time it points at is shown meanwhile, for instance
  // "0:07 / 0:10".
  await lightbox.getByText(/^0:0\d \/ 0:/).waitFor()
  await lift()
  const length = () => lightbox.evaluate(view => view.querySelector('video')!.duration)
  // Position over length, so 7.7 of 10 seconds is 0.77.
  const share = async () => (await clip())[0].at / (await length())
  await poll(share).toBeGreaterThan(0.7)

  await lightbox.getByRole('tab', {name: 'You'}).tap()
  // Both conditions must hold for the same element: the seat is there and it is the selected one.
  await page.getByTestId('v1Seat-you').and(page.locator('[aria-selected=true]')).waitFor()
  await poll(sounds).toBe(false)
  // The lightbox was left behind the tab, so going back finds the clip and it plays again. Today,
  // pressed next, closes the lightbox for good.
  await page.keyboard.press('Escape')
  await poll(async () => (await clip()).length).toBe(1)
  await lightbox.getByRole('tab', {name: 'Today'}).tap()
  await lightbox.waitFor({state: 'detached'})
  await poll(sounds).toBe(false)
  expect(problems).toEqual([])
  await close()
})
