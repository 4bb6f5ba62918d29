import {fileURLToPath} from 'node:url'
import type {Page} from 'playwright-core'
import {closeBrowser, openPhone, settle} from '../e2e/phone'
import {startSandbox} from '../sandbox/server'
import {hurry} from './scroll/scroller'

const POSTS = 2000
const app = process.env.APP_PAGE ?? 'dist/web'

/** A component as React keeps it: what of it is read here. */
interface Fiber {
  flags: number
  memoizedProps: {testID?: unknown} | null
  type: unknown
  child: Fiber | null
  sibling: Fiber | null
  alternate: Fiber | null
}

/** How many rows of the feed a like draws anew, with 2,000 posts loaded. */
export async function run() {
  const sandbox = await startSandbox({port: 0, posts: POSTS, app})
  try {
    const {page} = await openPhone(sandbox, {as: 'amina', path: '/home'})
    await page.addInitScript(watchRows)
    await page.reload()
    await page.getByRole('tab', {name: 'Following'}).tap()
    await settle(page)
    await loadAll(page, () => postsSent(sandbox.requests))

    const like = page.getByRole('button', {name: 'Like', exact: true}).last()
    await like.scrollIntoViewIfNeeded()
    await settle(page)
    await page.evaluate(() => drawnRows.clear())
    await like.tap()
    await page.waitForTimeout(2000)
    const drawn = await page.evaluate(() => drawnRows.size)
    console.table({
      'a like': {
        'posts loaded': postsSent(sandbox.requests),
        'rows on the page': await page.getByTestId(/^feedItem-by-/).count(),
        'rows drawn anew': drawn,
      },
    })
    console.log(`One row alone: ${drawn === 1 ? 'yes' : 'NO'}`)
  } finally {
    await closeBrowser()
    await sandbox.close()
  }
}

declare const drawnRows: Set<object>

/**
 * Runs in the page, before the app: React tells its developer tools of every drawing. Written with
 * methods alone: the build marks named functions with a helper that the page does not have.
 */
function watchRows() {
  const PERFORMED_WORK = 1
  const rows = new Set<object>()
  const tools = {
    supportsFiber: true,
    renderers: new Map(),
    checkDCE() {},
    onScheduleFiberRoot() {},
    inject() {
      return 1
    },
    onCommitFiberUnmount() {},
    onCommitFiberRoot(_: number, {current}: {current: Fiber}) {
      tools.look(current, current.alternate)
    },
    look(now: Fiber, before: Fiber | null) {
      const isRow = String(now.memoizedProps?.testID).startsWith('feedItem-by-')
      const isDrawn = now !== before && now.flags & PERFORMED_WORK
      // A component has two fibers, which take turns.
      if (isRow && isDrawn && typeof now.type === 'function' && !(before && rows.has(before))) {
        rows.add(now)
      }
      if (before && now.child === before.child) return
      for (let child = now.child; child; child = child.sibling) tools.look(child, child.alternate)
    },
  }
  Object.assign(globalThis, {drawnRows: rows, __REACT_DEVTOOLS_GLOBAL_HOOK__: tools})
}

async function loadAll(page: Page, count: () => number) {
  for (let before = -1; count() > before && count() < POSTS; ) {
    before = count()
    await hurry(page, 60_000)
  }
}

const postsSent = (requests: {path: string; query: Record<string, string>}[]) =>
  requests
    .filter(({path}) => path.endsWith('getTimeline'))
    .reduce((sum, {query}) => sum + (Number(query.limit) > 1 ? Number(query.limit) : 0), 0)

if (process.argv[1] === fileURLToPath(import.meta.url)) void run()
