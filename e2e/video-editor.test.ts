/*
 * Drives the video editor as a finger on a phone would, and compares what the screen shows with
 * what the sandbox server was sent. A test opens the gallery, hands an eight-second film to the
 * file chooser and waits until it stands on the strip; then it presses named buttons or drags
 * between measured points. The labels of the clips tell the state on screen, and the last render
 * request tells what left the page. One sandbox serves all these tests, so its request log is
 * emptied whenever the gallery opens, and tests running side by side would mix their requests.
 */
import {readFile} from 'node:fs/promises'
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import type {EditorClip, EditorTrackType} from '../src/lib/video-editor/composition'
import {reopen} from './app'
import {finger} from './finger'
import {closeBrowser, openPhone, openSandbox, settle} from './phone'
import {followPlayers} from './players'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
  // The gallery opens the editor with a video of the library.
  Object.assign(sandbox.settings, {IS_INTERNAL: 'true'})
})
// A fault that one test queued and never used up must not answer a request of the next.
beforeEach(() => sandbox.faults.clear())
// The browser goes first, so that no open page is left asking a server that has stopped.
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const RENDER = '/api/v1/video/render'
/**
 * Several buttons can share a name, and Playwright refuses to click an ambiguous match, so the
 * last one in the document is taken. The exact flag matters for strings alone; a pattern ignores
 * it.
 */
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', {name, exact: true}).last().click()

/** Eight seconds of the sea. */
async function pickSea(page: Page, button: string) {
  const buffer = await readFile(new URL('../sandbox/films/sea-noon.mp4', import.meta.url))
  // The wait begins before the click, because the chooser may open before a later listener is in
  // place.
  const choosing = page.waitForEvent('filechooser')
  await page.getByRole('button', {name: button}).click()
  await (await choosing).setFiles({name: 'sea.mp4', mimeType: 'video/mp4', buffer})
}

/**
 * Setting the length to zero empties the same array that the sandbox writes to, so later counts
 * and lookups see only what was sent since this call. What followPlayers returns is spread last
 * and would win over a phone member of the same name.
 */
async function openGallery() {
  sandbox.requests.length = 0
  const phone = await openPhone(sandbox, {as: 'amina', path: '/internal/gallery?part=Cutting'})
  return {...phone, ...(await followPlayers(phone.page))}
}

/**
 * Returns only once a clip labelled 8.0 to 8.9 seconds is there, so callers may measure and cut at
 * once.
 */
async function openEditor() {
  const phone = await openGallery()
  await pickSea(phone.page, 'Cut a video')
  await phone.page.getByRole('button', {name: /^Video, 8\.\ds$/}).waitFor()
  return phone
}

/**
 * Gives labels such as "Text, Hello, 3.0s". It doesn't wait: with no match it returns an empty
 * list right away, which is why callers poll after an action that takes time. The kind goes into
 * the pattern unescaped, so it has to be a plain word.
 */
const clips = (page: Page, kind: string) =>
  page
    .getByRole('button', {name: new RegExp(`^${kind}, `)})
    .evaluateAll(found => found.map(one => one.getAttribute('aria-label')))

/** The clips that the renderer was given last. */
function rendered(type: EditorTrackType) {
  // Fails if no render was asked for since the gallery opened, so call it after Next has led to
  // the composer.
  const sent = sandbox.requests.findLast(({path, method}) => path === RENDER && method === 'POST')!
  const {composition} = sent.body as {
    composition: {tracks: {type: EditorTrackType; clips: EditorClip[]}[]}
  }
  // Reads the first track of the type, and throws when the composition has none.
  return composition.tracks.find(track => track.type === type)!.clips
}

test('a video is cut, gets a text and a sticker, and goes out as its maker left it', async () => {
  const {page, playing, problems, close} = await openEditor()
  const hand = await finger(page)
  const film = page.getByRole('button', {name: /^Video, /}).first()
  const {y = 0} = (await film.boundingBox()) ?? {}
  // Three seconds of the strip, drawn beside its clips.
  await hand.drag([300, y - 20], [120, y - 20], {steps: 30})
  await hand.lift()

  // The strip was drawn by 180 points for three seconds, which makes 60 points a second. The split
  // therefore falls near second 3 and leaves pieces of about 3 and 5 seconds.
  await press(page, 'Edit')
  await press(page, 'Split')
  await expect.poll(() => clips(page, 'Video')).toHaveLength(2)
  // Takes the later piece: what stays is the one of about three seconds. The pattern below also
  // accepts 2.x, since the drag needn't land on the exact second.
  await press(page, 'Delete')
  await expect
    .poll(() => clips(page, 'Video'))
    .toEqual([expect.stringMatching(/^Video, [23]\.\ds$/)])

  await press(page, 'Text')
  // The spaces around the word are typed on purpose; both the clip's label and the rendered text
  // must come out as plain "Hello".
  await page.getByRole('textbox', {name: 'Text'}).fill('  Hello ')
  await press(page, 'Done')
  await expect.poll(() => clips(page, 'Text')).toEqual(['Text, Hello, 3.0s'])

  await press(page, 'Stickers')
  await press(page, '🌊')
  const sticker = page.getByTestId('editorCanvas').getByLabel('🌊')
  await sticker.waitFor()
  // The picture has made room for the panel by then.
  await page.waitForTimeout(300)
  const at = (await sticker.boundingBox())!
  // The text lies over its middle.
  const edge = [at.x + at.width / 2, at.y + 12] as const
  // Moves 40 points to the right; the check below asks for more than 20, which leaves room for
  // what the gesture loses at its start.
  await hand.drag(edge, [edge[0] + 40, edge[1] - 60])
  await hand.lift()
  await expect.poll(async () => (await sticker.boundingBox())!.x).toBeGreaterThan(at.x + 20)

  // One step each: the place of the sticker, the sticker, the text, the deleted half.
  for (const _ of ['place', 'sticker']) await press(page, 'Undo')
  // Two steps back remove the sticker but not the text. If the drag had left more than one step
  // behind, the sticker would still be here.
  await expect.poll(() => clips(page, 'Sticker')).toEqual([])
  expect(await clips(page, 'Text')).toHaveLength(1)
  for (const _ of ['text', 'half']) await press(page, 'Undo')
  await expect.poll(() => clips(page, 'Video')).toHaveLength(2)
  expect(await clips(page, 'Text')).toEqual([])
  // Redo runs in the opposite order and must bring back all four steps, because the render checked
  // below is made from them.
  for (const _ of ['half', 'text', 'sticker', 'place']) await press(page, 'Redo')
  await expect.poll(() => clips(page, 'Sticker')).toHaveLength(1)

  await press(page, 'Next')
  // Waited for ahead of the composer, so the test also holds that progress is shown while the
  // video is made.
  await page.getByText('73%').waitFor()
  await page.getByTestId('composerPublishBtn').waitFor()
  // A cut near second 3 gives a range of about 0 to 3000 ms: longer than 2000, and ending before
  // 4000. The deleted piece would end near 8000.
  const [part] = rendered('video')
  expect(part!.trimEndMs - part!.trimStartMs).toBeGreaterThan(2000)
  expect(part!.trimEndMs).toBeLessThan(4000)
  expect(rendered('text')).toMatchObject([{text: 'Hello'}])
  const [wave] = rendered('overlay')
  expect(wave).toMatchObject({emoji: '🌊'})
  expect((wave as {positionX: number}).positionX).toBeGreaterThan(0.5)

  await page.getByTestId('composerPublishBtn').click()
  await page.getByTestId('composerPublishBtn').waitFor({state: 'detached'})
  expect(await page.getByTestId('videoEditorScreen').count()).toBe(0)
  await reopen(page, `/profile/${sandbox.accounts.amina.handle}`)
  // The page was opened anew, so its players are followed anew; the result isn't kept, as the
  // checks below go on using the first `playing`.
  await followPlayers(page)
  await page.getByTestId('profileFeed').getByText('now').first().waitFor()
  // Wheel events land where the mouse is, so it is put over the list first.
  await page.mouse.move(200, 500)
  // Scrolls only while nothing plays. Once a video has begun, further looks leave the list alone
  // and can't push it out of sight.
  const roll = async () => {
    if (!(await playing()).length) await page.mouse.wheel(0, 150)
    return playing()
  }
  // It begins once the list rests.
  await expect.poll(roll, {interval: 700}).toMatchObject([{isShown: true}])
  expect(problems).toEqual([])
  await close()
})

test('a video cut at its front, with music and a voice over it, is sent as it was heard', async () => {
  const {page, problems, close} = await openEditor()
  const hand = await finger(page)
  const {x, y: top} = (await page.getByTestId('timelineClip').boundingBox())!
  const y = top + 20
  // The tap selects the clip, and its trim handle is looked up only afterwards.
  await hand.tap([x + 40, y])
  const edge = (await page.getByTestId('trim-start').boundingBox())!.x
  // Starts 8 points inside the handle and draws 90 points, which is 1.5 seconds at 60 points a
  // second: 8 − 1.5 leaves about 6.5.
  await hand.drag([edge + 8, y], [edge + 98, y], {steps: 30})
  await hand.lift()
  await expect.poll(() => clips(page, 'Video')).toEqual([expect.stringMatching(/^Video, 6\.\ds$/)])

  await press(page, 'Add sound')
  await press(page, 'Use Sunrise, with camel')
  await expect.poll(() => clips(page, 'Sound')).toHaveLength(1)
  // She speaks over the second second of what is left. The panel has moved it up.
  await settle(page)
  const now = (await page.getByTestId('timelineClip').first().boundingBox())!.y + 20
  // Sixty points are one second, so the voice should start near 1000 ms; the limits of 500 and
  // 1500 below stand around that.
  await hand.drag([300, now], [240, now], {steps: 30})
  await hand.lift()
  await press(page, 'Your voice')
  await press(page, 'Record your voice')
  // Lets at least a second be recorded before the stop.
  await page.getByText('0:01').waitFor()
  await press(page, 'Stop recording')
  await expect.poll(() => clips(page, 'Sound')).toHaveLength(2)

  await press(page, 'Next')
  await page.getByTestId('composerPublishBtn').waitFor()
  const [film] = rendered('video')
  // The sounds come in the order in which they were added.
  const [song, voice] = rendered('audio')
  expect(film).toMatchObject({startMs: 0})
  // The front is cut inside the film (trimStartMs near 1500), while the clip itself still starts
  // at 0, so no gap is left before it.
  expect(film!.trimStartMs).toBeGreaterThan(1000)
  expect(song).toMatchObject({startMs: 0, trimStartMs: 0})
  expect(voice!.startMs).toBeGreaterThan(500)
  expect(voice!.startMs).toBeLessThan(1500)
  // The end of a sound is its start plus its length: a voice from 1000 ms that lasts 1500 ends at
  // 2500. The latest end may not pass the film's own, so the song has to be shortened with it.
  const ends = rendered('audio').map(({startMs, durationMs}) => startMs + durationMs)
  expect(Math.max(...ends)).toBeLessThanOrEqual(film!.durationMs)
  // The sandbox can't mix: the song takes the place of the film's own sound.
  expect(sandbox.renders.at(-1)).toEqual([
    `${voice!.id}: sound`,
    `${film!.id}: sound under ${song!.id}`,
  ])
  expect(problems).toEqual([])
  await close()
})

test('a video that could not be made says why, and the second try sends nothing twice', async () => {
  const {page, close} = await openEditor()
  await press(page, 'Speed')
  await page.getByRole('radio', {name: '2 times the speed'}).click()
  // Eight seconds at double speed.
  await expect.poll(() => clips(page, 'Video')).toEqual(['Video, 4.0s'])
  const answer = {success: true, data: {status: 'failed', error: 'The machine is full'}}
  // Only a GET below the render path is answered with the failure. The POST that starts the job
  // goes through, so the editor learns of the failure when it asks how the job is doing.
  sandbox.faults.next(`${RENDER}/*-*`, {body: answer, method: 'GET'})
  await press(page, 'Next')
  await page.getByText('Render failed: The machine is full').waitFor()
  await press(page, 'Try again')
  await page.getByTestId('composerPublishBtn').waitFor()
  // The film goes up by PUT. One such request after two tries means the second try used the upload
  // of the first.
  const sent = sandbox.requests.filter(({method}) => method === 'PUT')
  expect(sent).toHaveLength(1)
  await close()
})

test('back undoes one step, and a post that is thought better of leaves the cut', async () => {
  const {page, problems, close} = await openEditor()
  const back = () => page.keyboard.press('Escape')
  await press(page, 'Edit')
  await press(page, 'Split')
  // The handle of the new half lies over it.
  await press(page, 'Transition')
  await press(page, 'Fade')
  await back()
  // Back has closed only the panel; waiting for its button to go keeps the next press from meeting
  // it halfway.
  await page.getByRole('button', {name: 'Fade'}).waitFor({state: 'detached'})
  await press(page, 'Text')
  await page.getByRole('textbox', {name: 'Text'}).fill('Helo')
  // Back instead of Done still keeps the typed word: "Helo" is found on the canvas next.
  await back()
  // It lies over the sign for playing.
  await page.getByTestId('editorCanvas').getByLabel('Helo').click()
  // A click goes to the middle by default, where the text lies, so the corner is pressed instead.
  await page.getByRole('button', {name: 'Pause'}).click({position: {x: 20, y: 20}})
  await page.getByTestId('editorCanvas').getByLabel('Helo').click()
  await press(page, 'Edit')
  await press(page, 'Rewrite')
  await page.getByRole('textbox', {name: 'Text'}).fill('Hello')
  await press(page, 'Done')
  await expect.poll(() => clips(page, 'Text')).toEqual(['Text, Hello, 3.0s'])

  const jobs = () =>
    sandbox.requests.filter(({path, method}) => path === RENDER && method === 'POST').length
  // Both rounds leave the cut unchanged, so the second Next must reach the composer with the
  // render of the first; the count of jobs after the loop is 1.
  for (const _ of ['first', 'second']) {
    await press(page, 'Next')
    await page.getByTestId('composerPublishBtn').waitFor()
    await back()
    await press(page, 'Discard')
    await page.getByTestId('composerPublishBtn').waitFor({state: 'detached'})
    expect(await clips(page, 'Text')).toHaveLength(1)
  }
  expect(jobs()).toBe(1)
  await back()
  await press(page, 'Leave')
  await page.getByTestId('videoEditorScreen').waitFor({state: 'detached'})
  expect(problems).toEqual([])
  await close()
})

test('a slider that is drawn through many values is one step back', async () => {
  const {page, close} = await openEditor()
  await press(page, 'Adjust')
  const slider = page.getByRole('slider', {name: 'Brightness'})
  // The panel has its place by then.
  await page.waitForTimeout(300)
  const {x, y, width, height} = (await slider.boundingBox())!
  const hand = await finger(page)
  // Runs from the middle, where the value is 0, to the right end, where it is 100, in 40 moves.
  await hand.drag([x + width / 2, y + height / 2], [x + width, y + height / 2], {steps: 40})
  await hand.lift()
  await expect.poll(() => slider.getAttribute('aria-valuenow')).toBe('100')
  await press(page, 'Undo')
  await expect.poll(() => slider.getAttribute('aria-valuenow')).toBe('0')
  // One Undo went from 100 to 0 and nothing is left to undo, so the 40 moves made a single step.
  expect(await page.getByRole('button', {name: 'Undo'}).isDisabled()).toBe(true)
  await close()
})

test('a frame of a video is chosen to stand for it', async () => {
  const {page, close} = await openGallery()
  await pickSea(page, 'Choose a cover')
  await page.getByRole('button', {name: 'Frame 5'}).click()
  await press(page, 'Done')
  // Any moment from 4000 to 4999 ms passes, so the test doesn't hang on the exact frame.
  await page.getByRole('img', {name: /^Cover at 4\d{3} ms$/}).waitFor()
  await close()
})

test('a finger drags the strip, a held clip moves under it, and a handle trims', async () => {
  const {page, problems, close} = await openEditor()
  const hand = await finger(page)
  const film = page.getByTestId('timelineClip')
  const {x: left, y: top, width} = (await film.boundingBox())!
  const y = top + 20
  /** How far the clip has moved since, and how much shorter it is; to twenty points. */
  const change = async () => {
    const now = (await film.boundingBox())!
    // A move of −65 points gives −3.25, rounded to −3, so −60. A small move such as −5 would round
    // to −0, which toEqual tells apart from 0; the `|| 0` turns it into a plain 0.
    return [now.x - left, width - now.width].map(points => Math.round(points / 20) * 20 || 0)
  }

  // Drawn across the clip, the strip follows and the clip stays whole.
  await hand.drag([300, y], [228, y], {steps: 6, atOnce: true})
  await hand.lift()
  await expect.poll(change).toEqual([-60, 0])

  // A second less at its front, and the rest where it was.
  await hand.tap([300, y])
  const {x: edge} = (await page.getByTestId('trim-start').boundingBox())!
  await hand.drag([edge + 8, y], [edge + 68, y], {steps: 30})
  await hand.lift()
  // The left edge stood at −60; cutting 60 points off the front brings it to 0 while the right
  // edge stays put.
  await expect.poll(change).toEqual([0, 60])

  // The finger rests 600 ms before it moves, which picks up the clip instead of drawing the strip.
  // The clip goes 80 points to the right and keeps its trimmed width.
  await hand.drag([300, y], [380, y], {restMs: 600})
  await hand.lift()
  await expect.poll(change).toEqual([80, 60])
  expect(problems).toEqual([])
  await close()
})
