/*
 * Drives the camera from each place that opens it, the stories tray, a comment, a reply and the
 * composer, and checks where the shot and the words beside it end up. One sandbox serves all the
 * tests, and its record of requests is the proof of what was sent: stories are counted by their
 * POSTs and files by their PUTs. Most counts and field values are polled, as a press comes back
 * before the app has done its work.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'
import {takePhoto, takeVideo} from './shoot'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
// Faults and requests would otherwise reach into the next test, where `made()` and `sentFiles()`
// count from nought. Setting the length empties the sandbox's own array and doesn't put another in
// its place.
beforeEach(() => {
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const STORIES = '/api/v1/stories'
/**
 * Takes the last match in the document when several buttons share a name. `exact` counts for
 * strings only, and a pattern is matched as it stands.
 */
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', {name, exact: true}).last().click()
const preview = (page: Page) => page.getByTestId('shotPreview')

/** What was sent to make stories, oldest first. */
const made = () =>
  sandbox.requests
    .filter(({path, method}) => path === STORIES && method === 'POST')
    .map(({body}) => body as Record<string, unknown>)
/**
 * Counts every PUT, whatever its path, so a file that is sent twice shows up as two.
 */
const sentFiles = () => sandbox.requests.filter(({method}) => method === 'PUT').length

/**
 * The options are spread last, so a test can replace the account or the path. It returns once the
 * viewfinder is there, and a shot can follow at once.
 */
async function openCamera(options: PhoneOptions = {}) {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/home', ...options})
  const {page} = phone
  await page.getByRole('tab', {name: 'Explore', exact: true}).click()
  await page.getByTestId('storiesTrayCreate').click()
  await page.getByTestId('viewfinder').waitFor()
  return phone
}

test('a story goes out once, however often it is pressed, and after a lost answer, too', async () => {
  const {page, problems, close} = await openCamera()
  await takePhoto(page)
  await page.getByTestId('shotCaption').fill('The sea, again')
  const toPost = preview(page).getByRole('button', {name: 'Post', exact: true})
  // The button has to be seen first, or its absence after the choice of close friends would prove
  // nothing.
  await toPost.waitFor()
  await press(page, /^Everybody who follows you/)
  await page.getByRole('radio', {name: 'Close friends'}).click()
  // A post would be for everybody.
  await toPost.waitFor({state: 'detached'})
  // The story's request is recorded, but its answer gets lost, so the app has to offer another try
  // for something that may have arrived.
  sandbox.faults.next(STORIES, {method: 'POST', lose: true})
  // Both clicks run in one script within the page, with no trip back to the test between them. Two
  // clicks by Playwright would leave the app time to take the button away.
  await page
    .getByRole('button', {name: 'Your story'})
    .last()
    .evaluate((button: HTMLElement) => {
      button.click()
      button.click()
    })
  await preview(page).waitFor({state: 'detached'})
  await page.getByRole('button', {name: 'Your story was not sent'}).click()
  // A toast offers the same.
  await page.getByRole('alertdialog').getByRole('button', {name: 'Try again'}).click()
  // One request had its answer lost and one is the second try. Had the double press counted twice,
  // there would be three.
  await expect.poll(() => made().length).toBe(2)
  const [first, second] = made()
  // The second try must repeat the first body in full, and the single PUT below shows that the
  // picture wasn't sent again.
  expect(second).toEqual(first)
  expect(second).toMatchObject({
    text: 'The sea, again',
    mediaType: 'image',
    listId: expect.any(String),
  })
  expect(sentFiles()).toBe(1)
  await page.getByRole('button', {name: 'Your stories'}).waitFor()
  // The lost answer is planned, so messages about failed loading are let through, and any other
  // problem fails the test.
  expect(problems.filter(text => !/Failed to load/.test(text))).toEqual([])
  await close()
})

test('a video for some is a story once it is cut, and nobody is asked', async () => {
  const {page, close} = await openCamera()
  await takeVideo(page, 1500)
  await press(page, /^Everybody who follows you/)
  await page.getByRole('radio', {name: 'Close friends'}).click()
  await press(page, 'Edit')
  // A take of 1500 ms may come out somewhat shorter or longer, so any label from 1.0s to 2.9s will
  // do.
  await page.getByRole('button', {name: /^Video, [12]\.\ds$/}).waitFor()
  await press(page, 'Next')
  await page.getByRole('button', {name: 'Frame 2'}).click()
  await press(page, 'Your story')
  // No card is answered on the way here, unlike in the next test, because close friends were
  // chosen before the cut.
  await expect.poll(() => made().length).toBe(1)
  expect(made()[0]).toMatchObject({mediaType: 'video', listId: expect.any(String)})
  await close()
})

test('a video that was made to a sound is cut, and becomes a story with a cover', async () => {
  const {page, close} = await openCamera()
  await press(page, 'Choose a sound')
  await page.getByTestId('sound').first().getByRole('button', {name: /^Use /}).click()
  await page.getByRole('button', {name: /^Sound: /}).waitFor()
  await takeVideo(page, 2500)
  await press(page, 'Edit')
  await page.getByRole('button', {name: /^Video, [23]\.\ds$/}).waitFor()
  await press(page, 'Text')
  await page.getByRole('textbox', {name: 'Text'}).fill('Hello')
  await press(page, 'Done')
  await press(page, 'Next')
  // Nobody was chosen as audience in this test, so the card has to be answered before the frames
  // for the cover appear.
  await page.getByTestId('noticeCard').getByRole('button', {name: 'Your story'}).click()
  await page.getByRole('button', {name: 'Frame 2'}).click()
  await press(page, 'Your story')
  await expect.poll(() => made().length).toBe(1)
  expect(made()[0]).toMatchObject({
    mediaType: 'video',
    thumbnailKey: expect.any(String),
    soundId: expect.any(String),
    soundStartMs: 0,
  })
  await page.getByTestId('storyTray').waitFor()
  // This count is read once, not polled: when the tray is back, the camera must be gone already.
  expect(await page.getByTestId('storyCamera').count()).toBe(0)
  await close()
})

test('an editor that is left gives the video back to the camera', async () => {
  const {page, close} = await openCamera()
  await takeVideo(page, 1200)
  await page.getByTestId('shotCaption').fill('Waves')
  await press(page, 'Edit')
  await page.getByRole('button', {name: /^Video, /}).waitFor()
  await press(page, 'Go back')
  // The caption was typed before the editor opened, so it has to outlive the way there and back,
  // and then go on into the composer.
  await expect.poll(() => page.getByTestId('shotCaption').inputValue()).toBe('Waves')
  await press(page, 'Post')
  await page.getByTestId('composerPublishBtn').waitFor()
  await expect.poll(() => page.getByTestId('composerTextInput').inputValue()).toBe('Waves')
  await close()
})

test('a comment gets its photo, or its words alone, and the next shot is nobody else’s', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page
    .getByRole('button', {name: /^Reply/})
    .first()
    .click()
  const field = page.getByTestId('commentInput')
  await field.fill('Look at this')
  await page.getByTestId('commentCamera').click()
  await page.getByTestId('cameraClose').click()
  await expect.poll(() => field.inputValue()).toBe('Look at this')
  // A camera that is closed without a shot must leave the words and add no picture. The second
  // visit then brings one.
  expect(await page.getByRole('button', {name: 'Remove the picture'}).count()).toBe(0)

  await page.getByTestId('commentCamera').click()
  await page.getByTestId('viewfinder').waitFor()
  await takePhoto(page)
  await press(page, 'Use it')
  await page.getByRole('button', {name: 'Remove the picture'}).waitFor()
  expect(await field.inputValue()).toBe('Look at this')
  await close()
})

test('a reply in its thread and a post that waits get their shots', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('postText').first().click()
  await page.getByTestId('postThreadScreen').last().getByTestId('replyBtn').first().click()
  await page.getByTestId('replyInput').fill('I was there')
  await page.getByTestId('replyCamera').click()
  await takePhoto(page)
  await press(page, 'Use it')
  await page.getByTestId('replyMedia').waitFor()
  expect(await page.getByTestId('replyInput').inputValue()).toBe('I was there')

  // The reply already has a photo, and now it moves to the composer, where another shot is taken.
  // The words must come along.
  await page.getByRole('button', {name: 'Add pictures and more'}).click()
  await page.getByTestId('openCameraBtn').click()
  await takePhoto(page)
  await press(page, 'Use it')
  await page.getByTestId('selectedPhotosView').waitFor()
  await page.getByText('I was there').last().waitFor()
  await close()
})

test('a post that was left for the camera is there again without a shot, and with one', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const field = page.getByTestId('composerTextInput')
  await page.getByTestId('composerPrompt').first().click()
  await field.fill('Boats')
  await page.getByTestId('openCameraBtn').click()
  await page.getByTestId('cameraClose').click()
  await expect.poll(() => field.inputValue()).toBe('Boats')
  // The first visit ended without a shot. This one brings a photo to the same draft, which must
  // still say “Boats”.
  await page.getByTestId('openCameraBtn').click()
  await takePhoto(page)
  await press(page, 'Post')
  await page.getByTestId('selectedPhotosView').waitFor()
  expect(await field.inputValue()).toBe('Boats')
  await close()
})

test('a link closes the camera, and its shot waits there; one that went out does not', async () => {
  const {page, close} = await openCamera()
  await takePhoto(page)
  await page.getByTestId('shotCaption').fill('Waves')
  // The link is handed to the running app. Loading an address instead would start the page anew,
  // and the test couldn't tell whether the camera keeps its shot while it is closed.
  await page.evaluate(
    handle => Reflect.get(globalThis, '__preview').links.set(`mirvak://profile/${handle}`),
    sandbox.accounts.hugo.handle,
  )
  await page.getByText('Bouillabaisse').first().waitFor()
  await page.getByTestId('storyCamera').waitFor({state: 'detached'})
  await page.evaluate(() => Reflect.get(globalThis, '__preview').back())
  await page.getByTestId('storiesTrayCreate').click()
  await expect.poll(() => page.getByTestId('shotCaption').inputValue()).toBe('Waves')

  // Wanted again while it is still on its way out.
  await page.evaluate(() => {
    // Sending and opening again happen in one script, so the camera is wanted before it has had
    // time to leave. It must come back with an empty viewfinder, while the story still goes out
    // once.
    const buttons = [...document.querySelectorAll<HTMLElement>('[aria-label="Your story"]')]
    buttons.at(-1)!.click()
    document.querySelector<HTMLElement>('[data-testid="storiesTrayCreate"]')!.click()
  })
  await page.getByTestId('viewfinder').waitFor()
  expect(await preview(page).count()).toBe(0)
  await expect.poll(() => made().length).toBe(1)
  await close()
})
