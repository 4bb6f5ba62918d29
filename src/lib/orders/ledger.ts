import {roundMoney} from '@/lib/currency/sums'
import {paidByCard, type Sale} from './sale'

type Bucket = 'collected' | 'owed' | 'lost'

/** The money of one currency, but for what buyers pay by card. */
export interface LedgerLine extends Record<Bucket, number> {
  currency: string
  /** How many sales it comes from. */
  counts: Record<Bucket, number>
}

export const emptyLine = (currency: string): LedgerLine => ({
  currency,
  collected: 0,
  owed: 0,
  lost: 0,
  counts: {collected: 0, owed: 0, lost: 0},
})

function bucketOf({state, pay}: Sale): Bucket | undefined {
  if (state === 'refused' || state === 'no_show') return 'lost'
  if (pay === 'card') return undefined
  if (state === 'paid') return 'collected'
  if (state === 'open') return pay === 'prepaid' ? 'collected' : 'owed'
}

/** What changes hands without a card. Of what was refused or missed, a deposit that stays is not lost. */
export const cashOf = ({total, captured, couriers = 0, currency, state}: Sale) =>
  state === 'refused' ? total : roundMoney(total - captured - couriers, currency)

export function ledgerOf(sales: Sale[]): LedgerLine[] {
  const lines = new Map<string, LedgerLine>()
  for (const sale of sales) {
    const bucket = bucketOf(sale)
    if (!bucket) continue
    const line = lines.get(sale.currency) ?? emptyLine(sale.currency)
    line[bucket] = roundMoney(line[bucket] + cashOf(sale), sale.currency)
    line.counts[bucket]++
    lines.set(sale.currency, line)
  }
  return [...lines.values()].sort((a, b) => (a.currency < b.currency ? -1 : 1))
}

/** The platform pays out on Fridays, by the calendar of UTC. */
const PAY_WEEKDAY = 5

function nextPaymentDay(time: string | null): string | null {
  const day = new Date(time ?? Number.NaN)
  if (Number.isNaN(day.getTime())) return null
  day.setUTCDate(day.getUTCDate() + ((PAY_WEEKDAY - day.getUTCDay() + 7) % 7))
  return day.toISOString().slice(0, 10)
}

/** When the seller gets the money of a card payment: after the sale, on a day ("2025-03-07"), or no more. */
export type CardPayoutWhen = {when: 'after'} | {when: 'on'; day: string} | {when: 'none'}

export function cardPayoutOf(sale: Sale, now: Date): CardPayoutWhen | null {
  if (!paidByCard(sale)) return null
  if (sale.state === 'to_confirm' || sale.state === 'open') return {when: 'after'}
  const day = nextPaymentDay(sale.cardReleaseAt)
  return day && day >= now.toISOString().slice(0, 10) ? {when: 'on', day} : {when: 'none'}
}
