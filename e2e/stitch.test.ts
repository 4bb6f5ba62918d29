/*
 * Joins a part of somebody's video with a half filmed in the browser, and follows the result until
 * it is out as a story or a post. The source is looked up once, before all tests, and shared,
 * while faults and the request log are cleared before each. The usual path is trim, film, sheet
 * and then the work in the background, shown on a progress card; helpers cover the stretches that
 * the tests have in common. What matters is read from the requests: what was rendered, what was
 * published, and how often.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
/**
 * The cid is that of the video inside the post, not of the post itself; downloads of the clip are
 * recognised by it.
 */
let source: {uri: string; cid: string; path: string}
beforeAll(async () => {
  sandbox = await openSandbox()
  const {did, handle} = sandbox.accounts.karim
  const {feed} = await callsTo(sandbox).xrpc(`app.zudi.feed.getAuthorFeed?actor=${did}`, {
    on: 'PUBLIC_APPVIEW',
  })
  type Found = {post: {uri: string; embed?: {$type: string; cid: string}}}
  // Takes the first post in the feed with a video of its own. If there were none, the
  // destructuring would throw and no test would start.
  const {post} = feed.find(({post}: Found) => post.embed?.$type === 'app.zudi.embed.video#view')
  const {uri, embed} = post
  source = {uri, cid: embed.cid, path: `/profile/${handle}/post/${uri.split('/').at(-1)}`}
})
beforeEach(() => {
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Screens that lie under the current one can hold a button of the same name, such as "Next" or
 * "Post". The last in document order is taken as the one in front.
 */
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', {name, exact: true}).last().click()
const card = (page: Page) => page.getByTestId('stitchProgress')
/**
 * Gives the bodies of the POST requests whose path ends this way, in the order in which they came.
 * Failed ones are among them, so a retry adds to the count.
 */
const sent = (end: string) =>
  sandbox.requests
    .filter(({path, method}) => method === 'POST' && path.endsWith(end))
    .map(({body}) => body as Record<string, unknown>)
/**
 * Counts attempts, not successes: a download that was cut off is one of them.
 */
const fetched = () => sandbox.requests.filter(({query}) => query.cid === source.cid).length

/** From the post to the page on which a part of its video is chosen. */
async function openTrim(page: Page) {
  await page.getByTestId('postShareBtn').first().click()
  await press(page, 'Stitch')
  await page.getByTestId('stitchRange').waitFor()
}

/** One's own half, two seconds long. */
async function filmHalf(page: Page) {
  await page.getByTestId('viewfinder').waitFor()
  // It flies to its place first.
  await page.getByTestId('spineShutter').hover()
  await page.mouse.down()
  // The button is let go by what the counter shows, not after a fixed time, so a slow start of the
  // camera doesn't make the half too short.
  await page.getByText('0:02').waitFor()
  await page.mouse.up()
}

async function film(page: Page) {
  await filmHalf(page)
  await press(page, 'Post')
  await page.getByTestId('stitchSheet').waitFor()
}

const openSource = () => openPhone(sandbox, {as: 'amina', path: source.path})

test('five seconds of a clip and one’s own half become a story, while one reads on', async () => {
  const {page, close} = await openSource()
  await openTrim(page)
  const strip = (await page.getByTestId('stitchRange').boundingBox())!
  // Takes hold of the right handle, 6 pixels inside the edge, and pulls it to five eighths of the
  // strip. The moves in between are sent as well, as a drag needs them to be followed.
  await page.mouse.move(strip.x + strip.width - 6, strip.y + 20)
  await page.mouse.down()
  await page.mouse.move(strip.x + (strip.width * 5) / 8, strip.y + 20, {steps: 8})
  await page.mouse.up()

  // What was cut short is fetched anew, and then never again.
  sandbox.faults.next('com.atproto.sync.getBlob', {drop: true})
  await press(page, 'Next')
  await press(page, 'OK')
  await press(page, 'Next')
  await page.getByTestId('viewfinder').waitFor()
  // One's own half is a video, by the timer, too.
  await page.getByTestId('cameraTimer').click()
  await page.getByRole('radio', {name: 'A video of 15 seconds'}).waitFor()
  // Counted after the video choice is visible, so that an empty sheet can't pass for one without
  // photos.
  expect(await page.getByRole('radio', {name: 'A photo'}).count()).toBe(0)
  await press(page, 'Close')
  await page.getByTestId('timerSheet').waitFor({state: 'detached'})
  // Goes back to the trim page and on again. This second "Next" would be the occasion for another
  // download if the clip had not been kept.
  await press(page, 'Close')
  await press(page, 'Next')
  await film(page)
  // One for the download that was dropped and one for the repeat. Going back and forth has added
  // none.
  expect(fetched()).toBe(2)

  await page.getByTestId('stitchCaption').fill('And then me')
  await press(page, 'Post')
  await page.getByTestId('stitchTrimScreen').waitFor({state: 'detached'})
  await card(page).getByText('Your stitch is out').waitFor()
  await card(page).waitFor({state: 'hidden'})

  const [{composition}] = sent('/video/render') as {composition: {tracks: {clips: object[]}[]}}[]
  const [first, second] = composition!.tracks[0]!.clips as Record<string, number>[]
  expect(first!.trimStartMs).toBe(0)
  // Five eighths of the strip should come to about five seconds. The margin of one second either
  // way allows for the width of the handle and rounding.
  expect(first!.trimEndMs).toBeGreaterThan(4000)
  expect(first!.trimEndMs).toBeLessThan(6000)
  // One's own half starts at the very moment the clip ends: a gap would show as a blank, an
  // overlap would cover a part of either.
  expect(second!.startMs).toBe(first!.trimEndMs)
  expect(sent('/stories')).toEqual([
    expect.objectContaining({
      text: 'And then me',
      mediaType: 'video',
      embedUri: source.uri,
      embedType: 'stitch',
    }),
  ])
  await close()
})

test('a second stitch waits for the first; as a post, it quotes the source', async () => {
  const {page, close} = await openSource()
  await openTrim(page)
  await press(page, 'Next')
  await film(page)
  // Keeps the first stitch in the middle of its work for as long as the test likes. Its arrival is
  // awaited, so the second one surely meets a first that is unfinished.
  const held = sandbox.faults.hold('/api/v1/video/render', {method: 'POST'})
  await press(page, 'Post')
  await card(page).waitFor()
  await held.arrived

  await openTrim(page)
  await press(page, 'Next')
  await film(page)
  await press(page, 'Post')
  await page.getByText(/^Another stitch is still on its way/).waitFor()
  held.letGo()
  // The first has to be out before the second is sent again, or it would be turned away once more.
  // The sheet has stayed open with its film, so nothing has to be filmed twice.
  await expect.poll(() => sent('/stories').length).toBe(1)

  await page.getByRole('radio', {name: 'A post'}).click()
  await page.getByTestId('stitchCaption').fill('My answer')
  await press(page, 'Post')
  // A post goes out through another call than a story. It carries the video as media and the
  // source as the quoted record.
  await expect.poll(() => sent('repo.applyWrites').length).toBe(1)
  const [{writes}] = sent('repo.applyWrites') as {writes: object[]}[]
  expect(writes[0]).toMatchObject({
    value: {
      text: 'My answer',
      embed: {
        $type: 'app.zudi.embed.recordWithMedia',
        record: {record: {uri: source.uri}},
        media: {$type: 'app.zudi.embed.video'},
      },
    },
  })
  await close()
})

test('one’s own half can be cut first, and a failed stitch goes on where it was', async () => {
  const {page, close} = await openSource()
  await openTrim(page)
  await press(page, 'Next')
  await filmHalf(page)
  await press(page, 'Edit')
  // The half was held for about two seconds. Any length from 1.0 to 3.9 is accepted, since
  // recording doesn't start and stop to the tenth.
  await page.getByRole('button', {name: /^Video, [123]\.\ds$/}).waitFor()
  await press(page, 'Text')
  await page.getByRole('textbox', {name: 'Text'}).fill('Hello')
  await press(page, 'Done')
  await press(page, 'Next')
  await page.getByTestId('stitchSheet').waitFor()
  // Only the last step fails: the video is rendered by then, and the new try has to begin at the
  // publishing.
  sandbox.faults.next('/api/v1/stories', {method: 'POST', status: 500})
  await press(page, 'Post')
  await card(page).getByRole('button', {name: 'Try again'}).click()
  // The refused request and the repeated one. That both bodies are equal shows that the caption
  // and the video were taken over as they were.
  await expect.poll(() => sent('/stories').length).toBe(2)
  const [first, second] = sent('/stories')
  expect(second).toEqual(first)
  // The cut itself, then the stitch, and nothing of it twice.
  expect(sent('/video/render')).toHaveLength(2)
  await page.getByTestId('postShareBtn').first().waitFor()
  await close()
})

test('an author who forbids stitches between the choice and the post is heeded', async () => {
  const {page, close} = await openSource()
  await openTrim(page)
  await press(page, 'Next')
  await film(page)
  // The author acts from outside the phone, over a session of his own, while the sheet is already
  // open. The app can therefore learn of the ban only by asking again at the moment of posting.
  const calls = callsTo(sandbox)
  const {accessJwt, did} = await calls.signIn('karim')
  // The rule is stored under the same key as the post it speaks of; that is how the two are found
  // together.
  const rkey = source.uri.split('/').at(-1)
  const record = {
    $type: 'app.zudi.feed.postgate',
    createdAt: new Date().toISOString(),
    post: source.uri,
    embeddingRules: [{$type: 'app.mirvak.feed.postgate#disableStitchRule'}],
  }
  const collection = record.$type
  // An account's records live with the host it belongs to, so the write goes to whichever of the
  // two services keeps this author.
  const written = await calls.xrpc('com.atproto.repo.putRecord', {
    token: accessJwt,
    body: {repo: did, collection, rkey, record},
    on: sandbox.accounts.karim.host === 'own' ? 'MIRVAK_SERVICE' : 'ZUDI_SERVICE',
  })
  expect(written.status).toBe(200)
  await press(page, 'Post')
  // The refusal is awaited before the log is read. Read earlier, the empty list would only show
  // that nothing had been sent yet.
  await page.getByText('The author does not allow stitches of this video.').waitFor()
  expect(sent('/stories')).toEqual([])
  await close()
})
