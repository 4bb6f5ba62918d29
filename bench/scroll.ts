import {parseArgs} from 'node:util'
import type {Page} from 'playwright-core'
import {ENGINE, workAs} from '../e2e/browser'
import {closeBrowser, openPhone, openSandbox, settle} from '../e2e/phone'
import type {Sandbox} from '../sandbox/server'
import {showBundle} from './page/bundle'
import {beginRound, tell, tellMissing, within} from './run/within'
import {LISTS, type List, WORLDS} from './scroll/lists'
import {hurry, type Ride, ride, type Weight, weigh} from './scroll/scroller'
import {playAtTable} from './scroll/table'

const MEASURED = 8000
/** So many late frames in all are the machine's own, and say nothing of a list. */
const STRAY_FRAMES = 2

const sandboxes = new Map<string, Promise<Sandbox>>()

/** Filling a world takes its time: each starts when it is first asked for. */
function sandboxOf(world: List['world'] = 'all') {
  const sandbox = sandboxes.get(world) ?? openSandbox(WORLDS[world])
  sandboxes.set(world, sandbox)
  return sandbox
}

/**
 * Frames and memory of the app's long lists, beside those of plain text rows on the same stack. One list is
 * open at a time, and measured once it has loaded more; `--stretches 8` goes on through the whole of it.
 * `tsx bench/scroll.ts feed market` measures only those with such words in their names.
 */
async function main(stretches: number, words: readonly string[]) {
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
    const missing: string[] = []
    const rideThrough = async ({name, world, next, open}: List) => {
      const {page, close, before} = await open(await sandboxOf(world))
      await settle(page)
      const tools = await toolsOf(page)
      const rows: Row[] = []
      for (let stretch = 0; stretch < stretches; stretch++) {
        if (next) await hurry(page, next)
        await before?.(page)
        rows.push(await measure(page, tools))
      }
      await close()
      tell(name, summary(rows))
      lateOf.set(name, sum(rows, 'late'))
    }
    for (const [at, list] of lists.entries()) {
      if (stretches > 1) beginRound()
      await within(60_000 * stretches, () => rideThrough(list)).catch(error => {
        missing.push(list.name)
        tellMissing(list.name, error)
      })
      // A busy moment of the machine meets them, too.
      if (at % 4 === 0) plainRides.push(await measure(plain.page, plainTools))
    }
    tell('plain text rows', summary(plainRides))
    const plainLate = (sum(plainRides, 'late') * stretches) / plainRides.length
    const most = 2 * Math.max(plainLate, STRAY_FRAMES)
    const rough = [...lateOf].filter(([, late]) => late > most).map(([name]) => name)
    console.log(
      `At most twice the late frames of plain rows: ${rough.length ? `NO: ${rough}` : 'yes'}`,
    )
    if (missing.length) console.log(`Not measured: ${missing.join(', ')}`)
    if (words.length) return

    const table = await within(40_000, async () => playAtTable(await sandboxOf()))
    console.table(table)
    const frames = (sum(plainRides, 'frames') * stretches) / plainRides.length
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
  const first = rows[0]
  const last = rows[rows.length - 1]
  return [
    sum(rows, 'points'),
    sum(rows, 'frames'),
    sum(rows, 'late'),
    Math.max(...rows.map(({longestMs}) => longestMs)),
    `${first.heapMB} → ${last.heapMB}`,
    `${first.nodes} → ${last.nodes}`,
  ]
}

const options = {stretches: {type: 'string', default: '1'}} as const
const {values, positionals} = parseArgs({options, allowPositionals: true})
void main(Number(values.stretches), positionals)
  .catch(error => tellMissing('a card table', error))
  // What was given up may still be waiting for something.
  .finally(() => process.exit())
