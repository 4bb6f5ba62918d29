import {localDateKey} from '@/lib/days'
import {hasBegun} from './moves'
import {beginsAt, type Sale} from './sale'

/** The stages that a seller's sales stand in. */
const STAGE_ORDER = ['to_confirm', 'today', 'upcoming', 'done'] as const

export type SaleStage = (typeof STAGE_ORDER)[number]
export type SaleStages = Record<SaleStage, Sale[]>

function stageOf(sale: Sale, now: Date): SaleStage {
  const {kind, state, status} = sale
  if (state === 'to_confirm') return 'to_confirm'
  if (state !== 'open') return 'done'
  if (kind === 'order') return status === 'shipped' ? 'upcoming' : 'today'
  const start = new Date(beginsAt(sale))
  if (Number.isNaN(start.getTime()) || hasBegun(sale, now)) return 'today'
  return localDateKey(start) <= localDateKey(now) ? 'today' : 'upcoming'
}

/** The oldest first, what is over the newest first, and last what has no readable time. */
const byTime = (newestFirst: boolean) => (a: Sale, b: Sale) => {
  const first = Date.parse(a.at)
  const second = Date.parse(b.at)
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
