/*
 * Makes the same series of swipes through a feed of videos and one of pictures, and compares their
 * late frames. Each feed has its own sandbox, and the one for pictures has its feed answer
 * replaced by posts picked from a few accounts. Pictures are the yardstick, so a slow machine
 * weighs on both sides. The verdict is printed and leaves the exit code alone.
 */
import {fileURLToPath} from 'node:url'
import type {Page} from 'playwright-core'
import {finger} from '../e2e/finger'
import {closeBrowser, openPhone, openSandbox, settle} from '../e2e/phone'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {type Frames, framesOf} from './swipe/frames'

const SWIPES = 50
/** Up so many pages, then down again. */
const PAGES = 10
const REST_MS = 500
/** So many late frames in all are the machine's own. */
const STRAY_FRAMES = 5

/** Frames while one swipes from video to video, beside those from picture to picture. */
export async function run() {
  const videos = await openSandbox()
  const pictures = await openSandbox()
  try {
    const feed = await picturePosts(pictures)
    // Set before a phone opens, since the feed is asked for as soon as the tab shows. The high
    // count covers repeated requests during the swipes.
    pictures.faults.next('*getFeedSkeleton', {times: 1000, body: {feed}})
    const rows: Record<string, Frames> = {}
    for (const [name, sandbox] of Object.entries({videos, pictures})) {
      const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
      await page.getByRole('tab', {name: 'Watch', exact: true}).tap()
      await page.getByTestId('videoFeedPager').waitFor()
      // Loading and first drawing should be over before frames are counted.
      await settle(page, 3000)
      rows[name] = await framesOf(page, () => swipe(page))
      await close()
    }
    console.table(rows)
    // With 3 late frames for pictures the floor of 5 applies, and videos may have up to 10. With
    // 8, they may have 16.
    const isSmooth = rows.videos.late <= 2 * Math.max(rows.pictures.late, STRAY_FRAMES)
    console.log(`At most twice the late frames of pictures: ${isSmooth ? 'yes' : 'NO'}`)
  } finally {
    await closeBrowser()
    await Promise.all([videos.close(), pictures.close()])
  }
}

/** Posts with pictures, as the own feed names them. */
async function picturePosts(sandbox: Sandbox) {
  const {ask} = callsTo(sandbox)
  const authors = ['amina', 'youssef', 'hugo', 'lea'].map(name => sandbox.accounts[name].did)
  const pages = await Promise.all(
    authors.map(actor =>
      ask(`/xrpc/app.zudi.feed.getAuthorFeed?actor=${actor}&filter=posts_with_media&limit=50`, {
        on: 'PUBLIC_APPVIEW',
      }),
    ),
  )
  // The embed's own type decides, whatever else the media filter lets through. Only the address of
  // each post is kept, as a feed skeleton holds no more.
  return pages
    .flatMap(({feed}) => feed)
    .filter(({post}) => post.embed?.$type === 'app.zudi.embed.images#view')
    .map(({post}) => ({post: post.uri}))
}

async function swipe(page: Page) {
  const {drag, lift} = await finger(page)
  for (let turn = 0; turn < SWIPES; turn++) {
    // Turns 0 to 9 go up, 10 to 19 down, 20 to 29 up again. Going back also measures pages that
    // were shown before.
    const up = Math.floor(turn / PAGES) % 2 === 0
    await drag([195, up ? 700 : 160], [195, up ? 160 : 700])
    await lift({flick: true})
    await page.waitForTimeout(REST_MS)
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) void run()
