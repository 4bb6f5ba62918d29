import type {Page} from 'playwright-core'
import {closeBrowser, ENGINE, openPhone, settle, workAs} from '../e2e/phone'
import {type Sandbox, startSandbox} from '../sandbox/server'
import {showBundle} from './page/bundle'
import {LISTS, type List, WORLDS} from './scroll/lists'
import {hurry, type Ride, ride, type Weight, weigh} from './scroll/scroller'
import {playAtTable} from './scroll/table'

/** Through the whole list, some stretches are measured, and the rest is hurried over. */
const STRETCHES = 8
const MEASURED = 12_000
/** So many late frames in all are the machine's own, and say nothing of a list. */
const STRAY_FRAMES = 2
const app = process.env.APP_PAGE ?? 'dist/web'

const sandboxes = new Map<string, Promise<Sandbox>>()

/** Filling a world takes its time: each starts when it is first asked for. */
function sandboxOf(world: List['world'] = 'all') {
  const sandbox = sandboxes.get(world) ?? startSandbox({port: 0, ...WORLDS[world], app})
  sandboxes.set(world, sandbox)
  return sandbox
}

/**
 * Frames and memory of the app's long lists, beside those of plain text rows on the same stack. One list is
 * open at a time. `tsx bench/scroll.ts feed market` measures only those with such words in their names.
 */
async function main(words: readonly string[]) {
  const lists = LISTS.filter(({name}) => !words.length || words.some(word => name.includes(word)))
  if (!lists.length) {
    console.error(`No list is called so. There are: ${LISTS.map(({name}) => name).join(', ')}`)
    process.exitCode = 1
    return
  }
  workAs(ENGINE.gathersAside)
  try {
    const plain = await openPhone(await sandboxOf(lists[0].world))
    await showBundle(plain.page, new URL('scroll/plain-rows.tsx', import.meta.url))
    const plainTools = await toolsOf(plain.page)
    const plainRides: Row[] = []
    const lateOf = new Map<string, number>()
    tell('', FIGURES)
    for (const {name, world, next, open} of lists) {
      const {page, close, before} = await open(await sandboxOf(world))
      await settle(page)
      const tools = await toolsOf(page)
      const rows: Row[] = []
      for (let stretch = 0; stretch < STRETCHES; stretch++) {
        await before?.(page)
        rows.push(await measure(page, tools))
        if (next) await hurry(page, next)
      }
      await close()
      tell(name, summary(rows))
      lateOf.set(name, sum(rows, 'late'))
      // A busy moment of the machine meets them, too. There are as many rides as through one list at least.
      for (let turn = 0; turn < STRETCHES / lists.length; turn++) {
        plainRides.push(await measure(plain.page, plainTools))
      }
    }
    tell('plain text rows', summary(plainRides))
    const plainLate = (sum(plainRides, 'late') * STRETCHES) / plainRides.length
    const most = 2 * Math.max(plainLate, STRAY_FRAMES)
    const rough = [...lateOf].filter(([, late]) => late > most).map(([name]) => name)
    console.log(
      `At most twice the late frames of plain rows: ${rough.length ? `NO: ${rough}` : 'yes'}`,
    )
    if (words.length) return

    const table = await playAtTable(await sandboxOf())
    console.table(table)
    const frames = (sum(plainRides, 'frames') * STRETCHES) / plainRides.length
    const share = Math.max(plainLate, STRAY_FRAMES) / frames
    const slow = Object.entries(table).filter(
      ([, one]) => one.late > Math.max(1, share * one.frames),
    )
    const names = slow.map(([name]) => name).join(', ')
    console.log(`No larger share of late frames at a card table: ${names ? `NO: ${names}` : 'yes'}`)
  } finally {
    await closeBrowser()
    for (const sandbox of sandboxes.values()) await (await sandbox).close()
  }
}

type Row = Ride & Weight

async function toolsOf(page: Page) {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Performance.enable')
  return devtools
}

async function measure(page: Page, devtools: Awaited<ReturnType<typeof toolsOf>>): Promise<Row> {
  // The browser gives less of the machine to a page that is not in front.
  await page.bringToFront()
  await page.waitForTimeout(500)
  return {...(await ride(page, MEASURED)), ...(await weigh(devtools))}
}

const sum = (rows: readonly Row[], of: keyof Row) => rows.reduce((total, row) => total + row[of], 0)

const FIGURES = ['scrolled', 'frames', 'late', 'longest, ms', 'memory, MB', 'nodes']

function summary(rows: readonly Row[]) {
  const [first, last] = [rows[0], rows[rows.length - 1]]
  return [
    sum(rows, 'points'),
    sum(rows, 'frames'),
    sum(rows, 'late'),
    Math.max(...rows.map(({longestMs}) => longestMs)),
    `${first.heapMB} → ${last.heapMB}`,
    `${first.nodes} → ${last.nodes}`,
  ]
}

/** Each row is told as soon as it is known: a whole run takes long, and may be cut off. */
function tell(name: string, figures: readonly (string | number)[]) {
  console.log(name.padEnd(30), ...figures.map(figure => String(figure).padStart(13)))
}

void main(process.argv.slice(2))
