/*
 * Runs the composer in a real page and checks that no text, picture or description is lost, and
 * that nothing is posted twice, when sending fails, hangs, is stopped or is interrupted. The tests
 * share one sandbox: they set a fault on it or hold a request, act on the page as a writer would,
 * and then read either the page or the recorded requests. Since those records are counted, faults
 * and requests are emptied before each test. Most tests begin with `openComposer`, which returns
 * once the text field has the focus, as the typing goes to whatever is focused.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import type {Post} from '../src/atproto/lexicon/feed'
import {pickFilm} from './film'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
beforeEach(() => {
  // A fault that a failed test never used up would otherwise hit the next one.
  sandbox.faults.clear()
  // Emptied in place, so that the sandbox goes on writing into the same array that the tests read.
  sandbox.requests.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Names the call that publishes, both for setting faults on it and for finding it among the
 * recorded requests, whose paths end with it.
 */
const WRITES = 'com.atproto.repo.applyWrites'

const field = (page: Page) => page.getByTestId('composerTextInput')
const publish = (page: Page) => page.getByTestId('composerPublishBtn').click()
/**
 * Asserts instead of returning an answer, and polls because the focus may come a moment after the
 * field. `index` chooses a field when a thread has several: 0 is the first post, 1 the second.
 */
const isFocused = (page: Page, index = 0) =>
  expect
    .poll(() =>
      field(page)
        .nth(index)
        .evaluate(input => input === document.activeElement),
    )
    .toBe(true)

/** Opens the composer from the feed, and waits until one can write. */
async function openComposer(language: 'en' | 'ar' = 'en') {
  const phone = await openPhone(sandbox, {as: 'amina', path: '/home', language})
  await phone.page.getByTestId('composerPrompt').first().click()
  await isFocused(phone.page)
  return phone
}

/** A picture from the sandbox, as the phone's library would give it. */
async function pickPicture(page: Page, meanwhile = async () => {}) {
  // The link service tells where the picture is, and a second request gets its bytes.
  const about = `${sandbox.settings.LINK_META_URL}?url=https://pictures.test/boats`
  const {image} = await (await fetch(about)).json()
  const buffer = Buffer.from(await (await fetch(image)).arrayBuffer())
  // Listening starts before the click, since the chooser could open before a later listener was
  // there.
  const choosing = page.waitForEvent('filechooser')
  await page.getByTestId('openMediaBtn').click()
  const library = await choosing
  // At this point the chooser is open and has no file yet, which is the state that a caller can
  // look at or disturb.
  await meanwhile()
  await library.setFiles({name: 'boats.jpg', mimeType: 'image/jpeg', buffer})
}

test('a post that goes out as its writer is signed out follows after the sign-in, once', async () => {
  const {page, close} = await openComposer()
  await page.keyboard.type('Half a thought')
  const refusal = {status: 400, body: {error: 'ExpiredToken', message: 'Token has been revoked'}}
  sandbox.faults.next(WRITES, refusal)
  // The refresh is refused as well. Otherwise the app could renew the session by itself, and the
  // password would not be needed.
  sandbox.faults.next('com.atproto.server.refreshSession', refusal)
  await publish(page)
  await page.getByLabel('Password', {exact: true}).fill(sandbox.accounts.amina.password)
  await expect.poll(() => page.getByText('Half a thought').count()).toBe(0)
  await page.getByRole('button', {name: 'Sign in', exact: true}).click()
  await page.getByText('Your post is out').waitFor()
  await expect.poll(() => field(page).count()).toBe(0)
  // One is the write that was refused, the other the one after the sign-in. A third would be the
  // same post again.
  expect(sandbox.requests.filter(({path}) => path.endsWith(WRITES))).toHaveLength(2)
  await close()
})

test('a picture that hangs on its way can be stopped, and the text stays', async () => {
  const {page, close} = await openComposer()
  await page.keyboard.type('Boats, one day')
  await pickPicture(page)
  // The upload is kept waiting in the sandbox until `letGo`, so the test decides how long it
  // hangs.
  const upload = sandbox.faults.hold('com.atproto.repo.uploadBlob')
  await publish(page)
  // Stop is pressed only when the upload is known to be on its way. Pressed sooner, it could stop
  // something that had not begun.
  await upload.arrived
  await page.getByRole('button', {name: 'Stop', exact: true}).click()
  await page.getByTestId('composerPublishBtn').getByText('Post').waitFor()
  expect(await field(page).inputValue()).toBe('Boats, one day')
  // Stopping is the writer's own wish, so it must not be told as a failure.
  expect(await page.getByRole('alert').count()).toBe(0)
  upload.letGo()
  await publish(page)
  await page.getByText('Your post is out').waitFor()
  // The stopped attempt must not have written anything; the only write belongs to the second
  // press.
  expect(sandbox.requests.filter(({path}) => path.endsWith(WRITES))).toHaveLength(1)
  await close()
})

test('a post that fails keeps all of it, and goes out once when it is sent again', async () => {
  const {page, close} = await openComposer()
  await page.keyboard.type('Boats with @youss')
  await page.getByRole('button', {name: /^Mention Youssef/}).click()
  await page.keyboard.type('at six')
  await pickPicture(page)
  await page.getByRole('button', {name: 'Describe this picture'}).click()
  await page.getByRole('textbox', {name: 'Description'}).fill('Boats in the harbour')
  await page.getByRole('button', {name: 'Done'}).click()
  await page.getByRole('button', {name: 'Change the description'}).waitFor()

  // Only the next write fails, so the second press on publish gets through with the same text,
  // mention, picture and description.
  sandbox.faults.next(WRITES, {status: 500})
  await publish(page)
  await page.getByRole('alert').getByText('The service is having trouble').waitFor()
  expect(await field(page).inputValue()).toBe('Boats with @youssef.mirvak.test at six')
  await publish(page)
  await page.getByRole('button', {name: 'View your post'}).click()

  const thread = page.getByTestId('postThreadScreen').last()
  await thread.getByText('Boats with @youssef.mirvak.test at six').first().waitFor()
  await thread.getByRole('link', {name: 'Mention of @youssef.mirvak.test'}).waitFor()
  await thread.getByLabel('Boats in the harbour').first().waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('tab', {name: 'Following', exact: true}).click()
  const posted = page.getByTestId('postText').filter({hasText: 'Boats with @youssef'})
  await posted.first().waitFor()
  // Counted in the feed, where a copy left by the failed attempt would show as a second post.
  expect(await posted.count()).toBe(1)
  await close()
})

test('what was typed is not lost by a press on back', async () => {
  const {page, close} = await openComposer()
  // Nothing is written yet, so one press closes the composer without a question. With text in it,
  // the same key has to ask first.
  await page.keyboard.press('Escape')
  await expect.poll(() => field(page).count()).toBe(0)

  await page.getByTestId('composerPrompt').first().click()
  await isFocused(page)
  await page.keyboard.type('Not yet')
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Keep writing'}).click()
  expect(await field(page).inputValue()).toBe('Not yet')
  await page.getByRole('button', {name: 'Close', exact: true}).first().click()
  await page.getByRole('button', {name: 'Discard'}).click()
  await expect.poll(() => field(page).count()).toBe(0)
  await close()
})

test('what a link interrupts comes back, the newest first', async () => {
  const {page, close} = await openComposer()
  await page.keyboard.type('Half a sentence')
  // Hands the running app a link, as if one had been opened from outside. Unlike Escape, this
  // takes the writer away without asking, so the text has to be kept without their help.
  await page.evaluate(() => Reflect.get(globalThis, '__preview').links.set('mirvak://home'))
  await expect.poll(() => field(page).count()).toBe(0)
  await page.getByTestId('composerPrompt').filter({visible: true}).first().click()
  await expect.poll(() => field(page).inputValue()).toBe('Half a sentence')
  await close()
})

test('who leaves while a post goes out writes the next one, and loses no word of it', async () => {
  const {page, close} = await openComposer()
  const leave = () =>
    page.evaluate(() => Reflect.get(globalThis, '__preview').links.set('mirvak://home'))
  const goOn = () => page.getByTestId('composerPrompt').filter({visible: true}).first().click()
  await page.keyboard.type('The first boat')
  // Holding the write keeps the first post on its way while the writer leaves, comes back and
  // begins another.
  const write = sandbox.faults.hold(WRITES)
  await publish(page)
  await write.arrived
  await leave()
  await expect.poll(() => field(page).count()).toBe(0)
  await goOn()
  await isFocused(page)
  // Text that is being sent is no draft: brought back here, it could be sent a second time.
  expect(await field(page).inputValue()).toBe('')
  await page.keyboard.type('The second')
  write.letGo()
  await page.getByText('Your post is out').waitFor()
  // The success of the first post must clear only what belonged to it, not the text begun since.
  expect(await field(page).inputValue()).toBe('The second')

  // `pastePicture` is a constant declared further down. That works because the tests run only
  // after the whole module has been evaluated.
  await pastePicture(page)
  await page.getByRole('button', {name: 'Describe this picture'}).click()
  await page.getByRole('textbox', {name: 'Description'}).fill('Green')
  // Leaves with the description still open and 'Done' not pressed. The button for changing it,
  // awaited below, shows that the words were kept all the same.
  await leave()
  await expect.poll(() => field(page).count()).toBe(0)
  await goOn()
  await page.getByRole('button', {name: 'Change the description'}).waitFor()
  await close()
})

test('a film is sent while one writes, tried again when it fails, and posted upright', async () => {
  const {page, close} = await openComposer()
  // The upload is answered with an error, once. It starts with the picking and not with publish,
  // so the failure shows while the text is being written.
  sandbox.faults.next('app.zudi.video.uploadVideo', {body: {error: 'The harbour is closed'}})
  await pickFilm(page)
  await field(page).fill('Boats, moving')
  await page.getByText('The harbour is closed').waitFor()
  // A film that failed blocks the post, which would otherwise go out without it.
  expect(await page.getByTestId('composerPublishBtn').isDisabled()).toBe(true)
  await page.getByRole('button', {name: 'Try again'}).click()
  await publish(page)
  await page.getByText('Your post is out').waitFor()
  const [{body}] = sandbox.requests.filter(({path}) => path.endsWith(WRITES)) as unknown as [
    {body: {writes: {value: Post}[]}},
  ]
  // Taller than wide, so the film is posted upright. Fields of the record that are not named here
  // may hold anything.
  expect(body.writes[0]!.value).toMatchObject({
    text: 'Boats, moving',
    embed: {$type: 'app.zudi.embed.video', aspectRatio: {width: 270, height: 480}},
  })
  await close()
})

test('a post waits for a picture that is being picked, and a discarded one stays away', async () => {
  const {page, close} = await openComposer()
  await page.keyboard.type('Boats, soon')
  // While the chooser is open the post can't go out, and the writer discards it. Only then does
  // `pickPicture` hand over the file, to a composer that is no longer there.
  await pickPicture(page, async () => {
    expect(await page.getByTestId('composerPublishBtn').isDisabled()).toBe(true)
    await page.keyboard.press('Escape')
    await page.getByRole('button', {name: 'Discard'}).click()
    await expect.poll(() => field(page).count()).toBe(0)
  })
  // Gives the late picture time to turn up where it should not; its absence gives nothing to wait
  // for.
  await page.waitForTimeout(500)
  await page.getByTestId('composerPrompt').first().click()
  await isFocused(page)
  expect(await field(page).inputValue()).toBe('')
  expect(await page.getByRole('button', {name: 'Describe this picture'}).count()).toBe(0)
  await close()
})

/** Pastes a green picture where somebody writes. */
const pastePicture = (page: Page, where = field(page)) =>
  where.evaluate(async input => {
    const canvas = document.createElement('canvas')
    const pen = canvas.getContext('2d')!
    pen.fillStyle = 'green'
    pen.fillRect(0, 0, canvas.width, canvas.height)
    // `toBlob` answers through a callback, which the promise makes awaitable.
    const bytes = await new Promise<Blob | null>(done => canvas.toBlob(done))
    const clipboardData = new DataTransfer()
    clipboardData.items.add(new File([bytes!], 'green.png', {type: 'image/png'}))
    // The event bubbles, so it also reaches a listener on an element around the field.
    input.dispatchEvent(new ClipboardEvent('paste', {clipboardData, bubbles: true}))
  })

test('a pasted picture waits for its description when one asked to be reminded', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  // Before the app starts: while it runs, it writes its own settings over these.
  await page.addInitScript(() => {
    const settings = JSON.parse(localStorage.getItem('DERI_RUVARAR')!)
    // Only the one setting is changed, and the others are carried over. The script runs on the
    // reload below, before the app reads them.
    localStorage.setItem('DERI_RUVARAR', JSON.stringify({...settings, requireAltTextEnabled: true}))
  })
  await page.reload()
  await page.getByTestId('composerPrompt').first().click()
  await isFocused(page)
  await pastePicture(page)
  await page.getByTestId('selectedPhotosView').waitFor()
  await publish(page)
  const asked = page.getByRole('alert').getByText('Describe every picture and video first')
  await asked.waitFor()
  // Asked for before the description is written: the reminder must hold the post back, not merely
  // come along with it.
  expect(sandbox.requests.some(({path}) => path.endsWith(WRITES))).toBe(false)
  await page.getByRole('button', {name: 'Describe this picture'}).click()
  await page.getByRole('textbox', {name: 'Description'}).fill('Green')
  await page.getByRole('button', {name: 'Done'}).click()
  await expect.poll(() => asked.count()).toBe(0)
  await publish(page)
  await page.getByText('Your post is out').waitFor()
  await close()
})

test('a thread goes out in its order, and only those may reply who were chosen', async () => {
  const {page, close} = await openComposer()
  await page.keyboard.type('The first boat')
  await page.getByRole('button', {name: 'Add another post'}).click()
  await isFocused(page, 1)
  await page.keyboard.type('The second boat')
  await page.getByRole('button', {name: /Everybody can reply/}).click()
  await page.getByText('Nobody', {exact: true}).click()
  await page.getByTestId('saveInteractionSettings').click()
  await page.getByRole('button', {name: /Nobody can reply/}).waitFor()
  await publish(page)
  await page.getByRole('button', {name: 'View your post'}).click()
  const thread = page.getByTestId('postThreadScreen').last()
  await thread.getByText('The second boat').waitFor()
  // The texts come in the order of the page, so comparing the whole array checks the order and
  // also that neither post is there twice.
  const texts = await thread.getByText(/^The (first|second) boat$/).allTextContents()
  expect(texts).toEqual(['The first boat', 'The second boat'])
  await thread.getByText('Replies are off').first().waitFor()
  await close()
})

test('a post is quoted from its share sheet', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  const post = page.getByTestId(/^feedItem-by-/).first()
  const quoted = (await post.getByTestId('postText').first().textContent()) ?? ''
  await post.getByRole('button', {name: 'Share'}).click()
  await page.getByRole('button', {name: 'Quote', exact: true}).click()
  await isFocused(page)
  await page.keyboard.type('Read this')
  await publish(page)
  await page.getByRole('button', {name: 'View your post'}).click()
  const thread = page.getByTestId('postThreadScreen').last()
  await thread.getByText('Read this').first().waitFor()
  // The first thirty characters will do, as the search accepts a part of a text.
  await thread.getByText(quoted.slice(0, 30)).first().waitFor()
  await close()
})

test('a reply that was begun in the thread goes on in the composer, and shows in the thread', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await page.getByTestId('postText').first().click()
  const thread = page.getByTestId('postThreadScreen').last()
  await thread.getByTestId('replyBtn').first().click()
  await page.getByTestId('replyInput').fill('I would read')
  // Pasted into the reply field of the thread, not the composer's. The composer has to take over
  // both the picture and the words.
  await pastePicture(page, page.getByTestId('replyInput'))
  await page.getByTestId('removeReplyMedia').waitFor()
  await page.getByRole('button', {name: 'Add pictures and more'}).click()
  await isFocused(page)
  await page.getByTestId('selectedPhotosView').waitFor()
  // Typed without placing the caret, so it must stand at the end of the text taken over; anywhere
  // else, the sentence awaited below would come out broken.
  await page.keyboard.type(' the third page')
  await publish(page)
  await thread.getByText('I would read the third page').first().waitFor()
  await close()
})

test('Arabic begins at the right by itself, in any language of the app', async () => {
  const {page, close} = await openComposer()
  // Reads the direction that the browser arrived at, whichever way it was set. The app stays in
  // English, so only the typed letters can turn it.
  const side = () => field(page).evaluate(input => getComputedStyle(input).direction)
  expect(await side()).toBe('ltr')
  await page.keyboard.type('صباح الخير')
  expect(await side()).toBe('rtl')
  await close()
})
