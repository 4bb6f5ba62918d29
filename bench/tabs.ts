import {fileURLToPath} from 'node:url'
import type {Page} from 'playwright-core'
import {finger} from '../e2e/finger'
import {closeBrowser, openPhone, openSandbox, settle} from '../e2e/phone'
import {type Frames, framesOf} from './swipe/frames'

const SWIPES = 10
const REST_MS = 500
/** They give each of the busiest topics 500. */
const POSTS = 4000
const TOPICS = ['art', 'books']
/** So many late frames in all are the machine's own. */
const STRAY_FRAMES = 3

/** Frames while one swipes between two tabs of the explore page, full ones beside empty ones. */
export async function run() {
  const full = await openSandbox({posts: POSTS})
  const empty = await openSandbox()
  try {
    empty.faults.next('app.zudi.feed.searchPosts', {times: 1000, body: {posts: []}})
    const nothing = {success: true, data: {posts: []}}
    empty.faults.next('/api/v1/feed/search', {times: 1000, body: nothing})
    const rows: Record<string, Frames> = {}
    for (const [name, sandbox] of Object.entries({full, empty})) {
      const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
      await page.getByTestId('homeRoom-explore').tap()
      for (const topic of TOPICS) {
        await page.getByTestId(`exploreTab-${topic}`).tap()
        await page.getByTestId(`explore-${topic}`).waitFor()
        if (sandbox === full) await fill(page, topic)
      }
      await settle(page, 3000)
      rows[name] = await framesOf(page, () => swipe(page))
      await close()
    }
    console.table(rows)
    const isSmooth = rows.full.late <= 2 * Math.max(rows.empty.late, STRAY_FRAMES)
    console.log(`At most twice the late frames of empty tabs: ${isSmooth ? 'yes' : 'NO'}`)
  } finally {
    await closeBrowser()
    await Promise.all([full.close(), empty.close()])
  }
}

/** Scrolls to the last of a topic's posts, so that all of them are there, and back. */
async function fill(page: Page, topic: string) {
  const list = page.getByTestId(`explore-${topic}`)
  for (let [height, still] = [0, 0]; still < 5; ) {
    const now = await list.evaluate(view => {
      view.scrollTop = view.scrollHeight
      return view.scrollHeight
    })
    still = now > height ? 0 : still + 1
    height = Math.max(now, height)
    await page.waitForTimeout(200)
  }
  await list.evaluate(view => view.scrollTo(0, 0))
  await page.waitForTimeout(REST_MS)
}

async function swipe(page: Page) {
  const {drag, lift} = await finger(page)
  for (let turn = 0; turn < SWIPES; turn++) {
    const [from, to] = turn % 2 ? [340, 60] : [60, 340]
    await drag([from, 500], [to, 500])
    await lift({flick: true})
    await page.waitForTimeout(REST_MS)
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) void run()
