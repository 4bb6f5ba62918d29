/*
 * Plays stories as a finger would and checks what is seen, heard and sent. Most tests start with
 * openStories, which finds a face in the tray, opens it and hands back gestures, the players and
 * the state of the progress line. They share one sandbox in which nobody is live; the test with
 * thirty stories opens and closes its own. What must go out once is counted in the sandbox's list
 * of requests, and the flight of the picture and the sound are recorded inside the page, as they
 * change between two looks from outside.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'
import {followPlayers} from './players'

/** Nobody is live: their faces would stand before all others. */
async function openQuiet(options?: Parameters<typeof openSandbox>[0]) {
  const opened = await openSandbox(options)
  for (const show of opened.shows.running()) opened.shows.end(show)
  return opened
}

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openQuiet()
})
// Some tests leave a fault behind on purpose, such as a hold that is never let go.
beforeEach(() => sandbox.faults.clear())
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const poll = <T>(look: () => Promise<T>) => expect.poll(look, {timeout: 15_000})

/** The stories of somebody, opened from their face, and what a finger does there. */
async function openStories(name: RegExp, options: PhoneOptions = {}, at = sandbox) {
  // The options come last, so a test can replace the person or the path given here.
  const phone = await openPhone(at, {as: 'amina', path: '/home', ...options})
  const {page} = phone
  await page.getByTestId('homeRoom-explore').click()
  const tray = page.getByTestId('storyTray')
  const face = tray.getByRole('button', {name}).first()
  // The mouse wheel turns what lies under the pointer, so the pointer has to be over the tray
  // first.
  await tray.hover()
  // Whoever comes late stands behind those in sight, where only a swipe draws them, or before them.
  let swipes = 0
  // Turns a failed tap into false instead of an error, and gives up after two seconds so that the
  // search can go on.
  const tapSoon = () =>
    face.tap({timeout: 2000}).then(
      () => true,
      () => false,
    )
  const find = async () => {
    // It may be gone again before a finger is there: the list still runs.
    if (await face.count()) return tapSoon()
    // Eleven swipes of 250 lead onwards and the twelfth jumps back to the start, because 12 % 12
    // is 0. That way a face that turned up before those in sight is found as well.
    await page.mouse.wheel(++swipes % 12 ? 250 : -9999, 0)
    return false
  }
  const hand = await finger(page)
  const media = await followPlayers(page)
  await expect.poll(find, {timeout: 40_000, interval: 200}).toBe(true)
  const isArabic = options.language === 'ar'
  const isOpen = () => page.getByTestId('story').waitFor()
  await isOpen()
  // Opens the same person again without searching, so the viewer must be closed and the face still
  // within reach.
  const open = async () => {
    await face.tap()
    await isOpen()
  }
  return {
    ...phone,
    face,
    open,
    media,
    ...hand,
    on: () => hand.tap([195, 400]),
    // The side that leads back is the left one, or the right one where the language is read from
    // the right.
    back: () => hand.tap([isArabic ? 330 : 60, 400]),
    /** How many lines are full, and how far the one that moves is. */
    line: () => lineOf(page),
    // Waits until the viewer has left the document, not just until it is out of sight.
    async closed() {
      await page.getByTestId('storyViewer').waitFor({state: 'detached'})
    },
  }
}

const lineOf = (page: Page) =>
  page.getByTestId('storyProgress').evaluate(line => {
    // The fill that moves lies in the segment of the current story. The place of that segment
    // among its siblings is the number of full lines before it, and the two widths give the part:
    // 30 of 120 is 0.25.
    const moving = line.querySelector('[data-testid=storyProgressFill]')!
    const segment = moving.parentElement!
    const part = moving.getBoundingClientRect().width / segment.getBoundingClientRect().width
    return {at: [...line.children].indexOf(segment), part}
  })

/**
 * Reads the shared sandbox only; requests to another one passed to openStories are not in this
 * list.
 */
const requestsTo = (path: RegExp, method = 'POST') =>
  sandbox.requests.filter(request => request.method === method && path.test(request.path))

test('stories go on by a tap, wait under a finger, and go back into the face', async () => {
  const phone = await openStories(/Youssef/)
  const {page, on, back, line, drag, lift, media} = phone
  const at = async () => (await line()).at
  expect(await at()).toBe(0)
  await page.getByTestId('storyWords').getByText('Six in the morning').waitFor()
  await on()
  await poll(at).toBe(1)
  // The video is seen, and drives its line.
  await poll(async () => (await media.playing()).map(({isShown}) => isShown)).toEqual([true])
  // Kept until the end, where this very film must no longer be playing.
  const [story] = await media.playing()
  await poll(async () => (await line()).part > 0.05).toBe(true)

  // The finger goes down without moving and stays there until lift, so this is a press and no
  // swipe.
  await drag([200, 400], [200, 400], {restMs: 600, steps: 1})
  expect(await media.playing()).toEqual([])
  const held = (await line()).part
  await page.waitForTimeout(700)
  // Over 700 ms the line may move by less than two hundredths of its length, which leaves room for
  // rounding but not for a running story.
  expect(Math.abs((await line()).part - held)).toBeLessThan(0.02)
  await poll(() =>
    page.getByTestId('storyReplyBar').evaluate(bar => getComputedStyle(bar.parentElement!).opacity),
  ).toBe('0')
  await lift()
  await poll(async () => (await media.playing()).length).toBe(1)
  // Letting go after a long press resumes the story and must not count as the tap that leads to
  // the next.
  expect(await at()).toBe(1)

  await on()
  await poll(at).toBe(2)
  await back()
  await poll(at).toBe(1)

  // Sixty pixels downwards are too few to close the viewer, while the 260 of the next drag are
  // enough.
  await drag([200, 300], [200, 360])
  await lift()
  expect(await page.getByTestId('storyViewer').count()).toBe(1)
  await drag([200, 300], [200, 560])
  // The finger is still down here: the tray has to be visible behind the story before it is let
  // go.
  expect(await page.getByTestId('storyTray').isVisible()).toBe(true)
  await lift()
  await phone.closed()
  await poll(() => page.getByTestId('photoFlight').count()).toBe(0)
  // What lies below may show a film of its own by now, in silence.
  const left = (await media.playing()).filter(({film, isHeard}) => isHeard || film === story.film)
  expect(left).toEqual([])
  expect(phone.problems).toEqual([])
  await phone.close()
}, 180_000)

test('an answer goes out once, also when its reply is lost, and its author reads it', async () => {
  const phone = await openStories(/khadija|خديجة/, {as: 'youssef'})
  const {page} = phone
  const fire = page.getByRole('button', {name: 'Send 🔥'})
  await fire.dblclick()
  await page.getByText('Sent').first().waitFor()
  // Two quick taps on the flame have made one request.
  expect(requestsTo(/\/replies$/)).toHaveLength(1)
  const field = page.getByTestId('storyReplyInput')
  await field.fill('Save me a bowl.')
  // Remembered to show later that the story stood still while somebody was writing.
  const before = await phone.line()
  sandbox.faults.next('/api/v1/stories/*/replies', {method: 'POST', lose: true})
  await page.getByTestId('storyReplySend').tap()
  await page
    .getByText(/reach the network/)
    .first()
    .waitFor()
  // The words wait, also while somebody is away.
  await page.keyboard.press('Escape')
  await phone.closed()
  // The picture still flies back to the face for a moment, and the face is tapped again only after
  // that.
  await poll(() => page.getByTestId('photoFlight').count()).toBe(0)
  await phone.open()
  expect(await field.inputValue()).toBe('Save me a bowl.')
  // The server has these words already, so sending them once more must not make a second reply.
  await page.getByTestId('storyReplySend').tap()
  await poll(() => field.inputValue()).toBe('')
  // It waited while somebody wrote.
  expect((await phone.line()).part).toBeLessThan(before.part + 0.6)
  await phone.close()

  const author = await openStories(/^Your stories/, {as: 'khadija'})
  await author.page.getByTestId('storySeenBy').tap()
  const sheet = author.page.getByTestId('storyViewers')
  await sheet.getByRole('button', {name: 'Youssef B.'}).waitFor()
  // One flame and one text make two, although the text was sent twice.
  await sheet.getByRole('tab', {name: 'Replies 2'}).tap()
  expect(await sheet.getByText('Save me a bowl.').count()).toBe(1)
  await sheet.getByRole('button', {name: 'Delete'}).first().tap()
  // The question comes after the list in the document, so the last button of that name is the one
  // that confirms.
  await author.page.getByRole('button', {name: 'Delete', exact: true}).last().tap()
  await sheet.getByRole('tab', {name: 'Replies 1'}).waitFor()
  await author.close()
})

test('a report is thanked for only when it was taken', async () => {
  const {page, close} = await openStories(/Youssef/)
  const report = async () => {
    await page.getByRole('button', {name: 'More about this story'}).tap()
    await page.getByRole('menuitem', {name: 'Report'}).tap()
    await page.getByRole('menuitem', {name: 'Violence'}).tap()
  }
  // The refusal stands only in the body, as success: false, so the app has to read the answer
  // before it thanks anybody.
  sandbox.faults.next('/api/v1/reports', {body: {success: false, message: 'No'}})
  await report()
  await page.getByText('The report could not be sent').waitFor()
  expect(await page.getByText('Thank you').count()).toBe(0)
  await page.getByRole('button', {name: 'OK'}).tap()
  await report()
  await page.getByText('Thank you').waitFor()
  // The refused report is in the list too, so the latest one is looked at.
  expect(requestsTo(/reports/).at(-1)!.body).toMatchObject({
    targetType: 'story',
    reason: 'violence',
    targetId: expect.any(String),
  })
  await close()
})

test('what is said to a story made of a post stands under the post', async () => {
  const {page, close, problems} = await openStories(/Ben Okafor/)
  const fire = page.getByRole('button', {name: 'Send 🔥'})
  await fire.tap()
  await poll(() => fire.getAttribute('aria-selected')).toBe('true')
  // The flame is already chosen, and a second tap must not take it back: one request in all, and
  // none to delete.
  await fire.tap()
  await page.getByText('Sent').first().waitFor()
  expect(requestsTo(/\/reactions$/)).toHaveLength(1)
  expect(requestsTo(/\/reactions$/, 'DELETE')).toEqual([])
  const field = page.getByPlaceholder('Public reply')
  await field.fill('A fine story.')
  await field.press('Enter')
  await poll(() => field.inputValue()).toBe('')

  await page.getByRole('button', {name: 'More about this story'}).tap()
  await page.getByRole('menuitem', {name: 'See the post'}).tap()
  const thread = page.getByTestId('postThreadDialog')
  await thread.getByText('A fine story.').waitFor()
  await thread.getByRole('button', {name: /back/i}).first().tap()
  await thread.waitFor({state: 'detached'})
  // The thread lay over the story, so going back ends in the viewer and not in the tray.
  expect(await page.getByTestId('storyViewer').count()).toBe(1)
  expect(problems).toEqual([])
  await close()
})

test('posts don’t wait for a service that keeps silent', async () => {
  // Held and never let go: the story made of a post has to open without this answer.
  sandbox.faults.hold('/api/v1/stories/author/*')
  const {page, close} = await openStories(/Inês/)
  await page.getByPlaceholder('Public reply').waitFor()
  await close()
})

test('the face grows into the very place of the picture', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('homeRoom-explore').click()
  const face = page.getByTestId('storyTray').getByRole('button', {name: /Inês/}).first()
  await face.waitFor()
  await face.scrollIntoViewIfNeeded()
  // Gives false while the picture loads and 0 if it is broken, so only a picture that is really
  // there gets past.
  await poll(() =>
    face.locator('img').evaluate((img: HTMLImageElement) => img.complete && img.naturalWidth),
  ).toBeGreaterThan(0)
  // Must run before the tap, or the first steps of the flight would be missed. It notes the place
  // at each animation frame and puts the list on globalThis, where a later evaluate can read it.
  await page.evaluate(() => {
    const places: number[][] = []
    Object.assign(globalThis, {places})
    const look = () => {
      const flight = document.querySelector('[data-testid=photoFlight]')
      // Without a flight the empty rectangle has width 0, and nothing is noted.
      const {x, y, width, height} = flight?.getBoundingClientRect() ?? new DOMRect()
      if (width) places.push([x, y, width, height])
      requestAnimationFrame(look)
    }
    look()
  })
  await face.tap()
  await page.getByTestId('story').waitFor()
  await poll(() => page.getByTestId('photoFlight').count()).toBe(0)
  const places = await page.evaluate(() => (globalThis as unknown as {places: number[][]}).places)
  const rest = await page
    .getByTestId('story')
    .locator('img')
    .first()
    .evaluate((img: HTMLImageElement) => {
      const {width, height} = img.getBoundingClientRect()
      // The smaller ratio makes the whole picture fit, and the rest is shared evenly between both
      // sides. A picture of 1000 by 1000 in a box of 390 by 800 gets 0.39, so it is 390 by 390
      // with 0 at the left and 205 at the top.
      const share = Math.min(width / img.naturalWidth, height / img.naturalHeight)
      const wide = img.naturalWidth * share
      const tall = img.naturalHeight * share
      return [(width - wide) / 2, (height - tall) / 2, wide, tall]
    })
  // Left, top, width and height of the last noted step are each compared, and may be off by less
  // than two pixels.
  for (const [side, at] of places.at(-1)!.entries()) {
    expect(Math.abs(at - rest[side]!)).toBeLessThan(2)
  }
  const widths = places.map(([, , width]) => width!)
  // The face may only grow: the widths must already be in rising order. The copy is needed because
  // sort changes the array it is given.
  expect(widths).toEqual([...widths].sort((one, other) => one - other))
  await close()
})

test('thirty stories in a row each show their picture at the tap', async () => {
  // The shared sandbox keeps its own stories, so this test needs one of its own.
  const full = await openQuiet({stories: 30})
  const {page, on, close} = await openStories(/Youssef/, {}, full)
  for (let at = 1; at < 30; at++) {
    await page.waitForTimeout(470)
    await on()
    const state = await page.waitForFunction(at => {
      const full = document.querySelector('[data-testid=storyProgressFill]')?.parentElement
      // Nothing is returned until the line has reached the story asked for, which makes
      // waitForFunction try again.
      if (!full || [...full.parentElement!.children].indexOf(full) !== at) return
      const images = [...document.querySelectorAll<HTMLImageElement>('[data-testid=story] img')]
      // The object counts as true even when isThere is false, so the very first look at the new
      // story is kept. A bare false would be waited away until the picture had loaded, and a late
      // picture would go unnoticed.
      return {isThere: images.some(({complete, naturalWidth}) => complete && naturalWidth > 0)}
    }, at)
    // The number stands in both pairs so that a failure names the story.
    expect([at, await state.jsonValue()]).toEqual([at, {isThere: true}])
  }
  await close()
  // The closing at the end of all tests reaches only the shared sandbox.
  await full.close()
})

test('of many stories with a sound one is heard at most', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('salma')
  const path = '/api/v1/stories'
  const {data: own} = await ask(`${path}/author/${sandbox.accounts.salma.did}`, {token})
  const key = encodeURIComponent(own.stories[0].mediaKey)
  const {data: media} = await ask(`${path}/media-url?key=${key}`, {token})
  // A picture that is already stored serves for all the new stories, which saves having a file for
  // it.
  const picture = await (await fetch(media.url)).arrayBuffer()
  for (let index = 0; index < 6; index++) {
    const body = {mimeType: 'image/jpeg', mediaType: 'image'}
    const {data} = await ask(`${path}/upload-url`, {token, body})
    const headers = {'content-type': 'image/jpeg'}
    await fetch(data.uploadUrl, {method: 'PUT', headers, body: picture})
    const {mediaKey} = data
    // Each story starts the same sound a second later, from 0 to 5000 ms, so that they can't be
    // taken for one and the same stretch.
    const sound = {soundId: 'sound-lamp', soundStartMs: 1000 * index}
    await ask(path, {
      token,
      body: {...sound, requestKey: `sound ${index}`, mediaKey, mediaType: 'image'},
    })
  }
  const {page, on, line, close} = await openStories(/Salma/)
  await page.evaluate(() => {
    const started = new Set<HTMLMediaElement>()
    const {play} = HTMLMediaElement.prototype
    let most = 0
    // Each element that is told to play is remembered, and the real play still runs with the right
    // this and hands back its promise.
    HTMLMediaElement.prototype.play = function () {
      started.add(this)
      return play.call(this)
    }
    const count = () => [...started].filter(({paused}) => !paused).length
    // Looks every 10 ms and keeps the highest number, so a short overlap between two stories is
    // caught even if it is over when the test asks.
    setInterval(() => {
      most = Math.max(most, count())
    }, 10)
    Object.assign(globalThis, {heard: () => ({now: count(), most})})
  })
  const heard = () => page.evaluate(() => (globalThis as unknown as {heard: () => object}).heard())
  for (let tap = 0; tap < 5; tap++) {
    await on()
    await page.waitForTimeout(300)
  }
  // From index 0, five taps lead to 5; it may be more, since stories also go on by themselves. By
  // then one sound plays, and there were never two at once.
  await poll(async () => [(await line()).at >= 5, await heard()]).toEqual([true, {now: 1, most: 1}])
  await page.keyboard.press('Escape')
  // Closing the viewer has to silence the last sound too.
  await poll(heard).toEqual({now: 0, most: 1})
  await close()
})

test('a second tap on a suggested person follows nobody else', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'lea', path: '/home'})
  // Empty answers for stories and posts, repeated 99 times to last through the test, leave the
  // tray with people to follow.
  const nobody = {times: 99, body: {success: true, data: {authors: {}, stories: []}}}
  sandbox.faults.next('/api/v1/stories/*', nobody)
  sandbox.faults.next(/getFeed|getPosts/, {times: 99, body: {feed: [], posts: []}})
  // The first load came before these faults were set, so the page is loaded again under them.
  await page.reload()
  await page.getByTestId('homeRoom-explore').click()
  const follow = page.getByTestId('storyTray').getByRole('button', {name: /^Follow /})
  await follow.first().waitFor()
  const [first, second] = await follow.evaluateAll(all => all.map(one => one.ariaLabel))
  // The place is measured once. After the first person is gone the next one moves there, and the
  // second tap hits that spot without looking for a button.
  const {x, y, width, height} = (await follow.first().boundingBox())!
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  // Earlier tests write to the same list of requests, so only the difference counts.
  const before = requestsTo(/createRecord$/).length
  await tap()
  await page.getByRole('button', {name: first!}).waitFor({state: 'detached'})
  await tap()
  // A follow sent by mistake needs a moment to show, and there is no sign to wait for when nothing
  // happens.
  await page.waitForTimeout(300)
  expect(await follow.first().getAttribute('aria-label')).toBe(second)
  expect(requestsTo(/createRecord$/)).toHaveLength(before + 1)
  await close()
})

test('the author’s name leads from the story to their profile', async () => {
  const {page, closed, problems, close} = await openStories(/Youssef/)
  await page.getByTestId('storyAuthor').getByText('Youssef B.').tap()
  // The viewer has to go before the profile counts, as it would otherwise lie over it.
  await closed()
  await page.getByTestId('profileHeader').waitFor()
  // The way back from the profile leads to the tray, not into the story again.
  await page.keyboard.press('Escape')
  await page.getByTestId('storyTray').waitFor()
  expect(problems).toEqual([])
  await close()
})
