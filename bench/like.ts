/*
 * Counts the rows that are drawn anew after a single press in a long list, once for a like and
 * once for a follow. Each case has its own sandbox and loads its list before `press` empties the
 * page's record, taps and reads it again. The browser is closed once, after both.
 */
import {fileURLToPath} from 'node:url'
import type {Locator, Page} from 'playwright-core'
import {closeBrowser, openPhone, openSandbox, settle} from '../e2e/phone'
import type {Sandbox} from '../sandbox/server'
import {watchRows} from './redraw/watch'
import {hurry} from './scroll/scroller'

const POSTS = 2000
const FOLLOWERS = 300

/** How many rows a press draws anew: a like among 2,000 posts, a follow among 300 people. */
export async function run() {
  try {
    await like()
    await follow()
  } finally {
    await closeBrowser()
  }
}

async function like() {
  const sandbox = await openSandbox({posts: POSTS})
  try {
    const page = await openWatched(sandbox, '/home', 'feedItem-by-')
    await page.getByRole('tab', {name: 'Following'}).tap()
    await settle(page)
    await loadAll(page, () => postsSent(sandbox.requests))
    // Without `exact`, a name that merely contains the word, such as "Unlike", would match too.
    // The last button belongs to a post far down the list.
    await press(page, page.getByRole('button', {name: 'Like', exact: true}).last(), {
      'a like, with posts loaded': postsSent(sandbox.requests),
      'rows on the page': await page.getByTestId(/^feedItem-by-/).count(),
    })
  } finally {
    await sandbox.close()
  }
}

async function follow() {
  const sandbox = await openSandbox({followers: FOLLOWERS})
  try {
    const path = `/profile/${sandbox.accounts.darnaji.handle}/followers`
    const page = await openWatched(sandbox, path, 'person-')
    const rows = page.getByTestId(/^person-/)
    await rows.first().waitFor()
    // Ten turns for 300 followers.
    for (let turn = 0; turn < FOLLOWERS / 30; turn++) await hurry(page, 10_000)
    await press(page, rows.getByRole('button', {name: /^Follow/}).last(), {
      'a follow, with people loaded': FOLLOWERS,
      'rows on the page': await rows.count(),
    })
  } finally {
    await sandbox.close()
  }
}

/** `row` is how the `testID` of a row begins. */
async function openWatched(sandbox: Sandbox, path: string, row: string) {
  const {page} = await openPhone(sandbox, {as: 'amina', path})
  // Such a script runs only in documents loaded after it was added, so the open page must be
  // loaded again.
  await page.addInitScript(watchRows, row)
  await page.reload()
  return page
}

async function press(page: Page, button: Locator, figures: Record<string, number>) {
  await button.scrollIntoViewIfNeeded()
  await settle(page)
  // Cleared only after scrolling and settling, which draw rows of their own.
  await page.evaluate(() => drawnRows.clear())
  await button.tap()
  // Leaves time for what is drawn late, such as after the server's answer.
  await page.waitForTimeout(2000)
  const drawn = await page.evaluate(() => drawnRows.size)
  console.table({...figures, 'rows drawn anew': drawn})
  // No row at all is a NO as well: the press must have shown somewhere.
  console.log(`One row alone: ${drawn === 1 ? 'yes' : 'NO'}`)
}

async function loadAll(page: Page, count: () => number) {
  // Starting from -1 lets the first turn run even when nothing has been sent. It ends once a turn
  // brings no more posts, or at `POSTS`.
  for (let before = -1; count() > before && count() < POSTS; ) {
    before = count()
    await hurry(page, 60_000)
  }
}

/**
 * Adds up what was asked for, not what came back. Limits of 1, 30 and 30 make 60: a limit of one,
 * or none, counts as nothing.
 */
const postsSent = (requests: {path: string; query: Record<string, string>}[]) =>
  requests
    .filter(({path}) => path.endsWith('getTimeline'))
    .reduce((sum, {query}) => sum + (Number(query.limit) > 1 ? Number(query.limit) : 0), 0)

if (process.argv[1] === fileURLToPath(import.meta.url)) void run()
