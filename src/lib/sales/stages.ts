import {hasBegun} from './moves'
import type {Sale} from './sale'

/** The stages that a seller's sales stand in. */
const STAGE_ORDER = ['to_confirm', 'today', 'upcoming', 'done'] as const

export type SaleStage = (typeof STAGE_ORDER)[number]
export type SaleStages = Record<SaleStage, Sale[]>

/** Making one is slow on a phone. */
const formatters = new Map<string, Intl.DateTimeFormat>()

/** The calendar day in a place, as a text in the order of the days. */
export function dayIn(time: Date, timeZone = ''): string {
  let formatter = formatters.get(timeZone)
  if (!formatter) {
    const parts = {year: 'numeric', month: '2-digit', day: '2-digit'} as const
    try {
      formatter = new Intl.DateTimeFormat('en', {...parts, timeZone: timeZone || undefined})
    } catch {
      // A zone that this phone doesn't know: its own will do.
      formatter = new Intl.DateTimeFormat('en', parts)
    }
    formatters.set(timeZone, formatter)
  }
  const told = new Map(formatter.formatToParts(time).map(({type, value}) => [type, value]))
  return `${told.get('year')}-${told.get('month')}-${told.get('day')}`
}

function stageOf(sale: Sale, now: Date): SaleStage {
  const {kind, state, status, at, timezone} = sale
  if (state === 'to_confirm') return 'to_confirm'
  if (state !== 'open') return 'done'
  if (kind === 'order') return status === 'shipped' ? 'upcoming' : 'today'
  const start = new Date(at)
  if (Number.isNaN(start.getTime()) || hasBegun(sale, now)) return 'today'
  const zone = timezone ?? undefined
  return dayIn(start, zone) <= dayIn(now, zone) ? 'today' : 'upcoming'
}

/** The oldest first, what is over the newest first, and last what has no readable time. */
const byTime = (newestFirst: boolean) => (a: Sale, b: Sale) => {
  const [first, second] = [Date.parse(a.at), Date.parse(b.at)]
  if (Number.isNaN(first) || Number.isNaN(second)) {
    return Number(Number.isNaN(first)) - Number(Number.isNaN(second))
  }
  return newestFirst ? second - first : first - second
}

export function groupSales(sales: Sale[], now: Date): SaleStages {
  const stages: SaleStages = {to_confirm: [], today: [], upcoming: [], done: []}
  for (const sale of sales) stages[stageOf(sale, now)].push(sale)
  for (const stage of STAGE_ORDER) stages[stage].sort(byTime(stage === 'done'))
  return stages
}
