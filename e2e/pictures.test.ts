/*
 * Tries the full-screen picture viewer on a phone: saving and sharing, a download that fails, and
 * a pinch. Each test has `findSet` search the sandbox for a post with four pictures, opens its
 * page, and goes into the viewer through `openPicture`, which finds a picture by its alt text and
 * returns once the viewer takes touches.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

interface Found {
  post: {uri: string; embed?: {images?: {fullsize: string; alt: string}[]}}
}

/** A post of several pictures, with the path of its page. */
async function findSet() {
  for (const {did, handle} of Object.values(sandbox.accounts)) {
    const {feed = []} = await callsTo(sandbox).xrpc(
      `app.zudi.feed.getAuthorFeed?actor=${did}&limit=50`,
      {on: 'PUBLIC_APPVIEW'},
    )
    const found = feed.find(({post}: Found) => post.embed?.images?.length === 4) as Found
    // A feed can hold reposts. The path is made from this account's handle, so the post has to be
    // its own.
    if (!found?.post.uri.includes(did)) continue
    const {uri, embed} = found.post
    return {images: embed!.images!, path: `/profile/${handle}/post/${uri.split('/').at(-1)}`}
  }
  throw new Error('Nobody posted four pictures')
}

async function openPicture(page: Page, alt: string) {
  await page.getByLabel(alt).first().click()
  await page.getByRole('button', {name: 'Close the picture'}).waitFor()
  // What has just opened heeds no finger until it is at rest.
  await page.getByTestId('tapCatch').waitFor({state: 'detached'})
}

const cidIn = (address: string) => address.match(/bafk\w+/)![0]

test('what is saved or shared is the picture in sight', async () => {
  const {images, path} = await findSet()
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path})
  const fetched: string[] = []
  page.on('request', request => {
    // Pictures drawn by the page are requests of type `image`; only those of type `xhr` land here,
    // so the last one is the file being saved or shared.
    if (request.resourceType() === 'xhr') fetched.push(request.url())
  })
  await openPicture(page, images[0]!.alt)
  for (const {fullsize} of images) {
    for (const name of ['Save the picture', 'Share the picture']) {
      const file = page.waitForEvent('download')
      await page.getByRole('button', {name}).click()
      await file
      expect(fetched.at(-1)).toContain(cidIn(fullsize))
    }
    // One picture on, if there is another.
    await page.mouse.move(340, 420)
    await page.mouse.down()
    await page.mouse.move(60, 420, {steps: 6})
    await page.mouse.up()
    await page.waitForTimeout(500)
  }
  await page.getByText('Picture saved').first().waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a picture that is gone is told, and the next press tries again', async () => {
  const {images, path} = await findSet()
  const {page, close} = await openPhone(sandbox, {as: 'amina', path})
  await openPicture(page, images[0]!.alt)
  // Only the requests made by script fail; pictures and everything else go through.
  await page.route('**/*', route =>
    route.request().resourceType() === 'xhr' ? route.abort() : route.continue(),
  )
  await page.getByRole('button', {name: 'Share the picture'}).click()
  await page.getByText('The picture could not be shared.').waitFor()
  await page.unroute('**/*')
  const file = page.waitForEvent('download')
  await page.getByRole('button', {name: 'Share the picture'}).click()
  await file
  await close()
})

test('two fingers zoom, however quickly they part, and leave the picture where it is', async () => {
  const {images, path} = await findSet()
  const {page, close} = await openPhone(sandbox, {as: 'amina', path})
  await openPicture(page, images[0]!.alt)
  const closer = page.getByRole('button', {name: 'Close the picture'})
  const devtools = await page.context().newCDPSession(page)
  // One number for each finger, whose id is its place in the list: two numbers are two fingers,
  // none is a lifted hand.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...ys: number[]) =>
    devtools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: ys.map((y, id) => ({x: 195, y, id})),
    })
  // The thumb rests.
  await touch('touchStart', 480)
  await touch('touchStart', 480, 400)
  // The upper finger goes from 400 to 260 while the lower stays at 480: 80 points between them
  // become 220 in ten moves.
  for (let step = 1; step <= 10; step++) {
    await touch('touchMove', 480, 400 - 14 * step)
    await page.waitForTimeout(16)
  }
  await touch('touchEnd')
  // Time for the viewer to close, had the movement been taken for a pull; the button still there
  // shows that it was not.
  await page.waitForTimeout(800)
  expect(await closer.count()).toBe(1)
  await close()
})
