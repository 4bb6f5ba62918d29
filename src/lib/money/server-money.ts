/*
 * Turns an unknown reply into a seller's cash and ledger figures, or into null. serverMoneyOf
 * opens the outer objects, then readAll runs cashOf and lineOf over the lists, and one entry that
 * can't be read discards the whole result. Only the timezone is lenient and falls back to an empty
 * string.
 */
import {readWire} from '@/lib/api/mirvak/wire'
import type {LedgerLine} from '@/lib/orders/ledger'
import {codeOf, listOf, numberOf, readAll} from './wire'

/** A seller's money as the backend has summed it up. */
export interface ServerMoney {
  weekCash: {currency: string; amount: number; count: number}[]
  ledger: LedgerLine[]
  week: {start: Date; timezone: string}
}

function cashOf(value: unknown) {
  const raw = readWire(value)
  const currency = codeOf(raw?.currency)
  const numbers = readAll([raw?.amount, raw?.count], numberOf)
  // The array is tested and not its numbers, so an amount or a count of 0 passes.
  return currency && numbers ? {currency, amount: numbers[0], count: numbers[1]} : undefined
}

function bucketsOf(value: unknown) {
  const raw = readWire(value)
  const numbers = readAll([raw?.collected, raw?.owed, raw?.lost], numberOf)
  return numbers && {collected: numbers[0], owed: numbers[1], lost: numbers[2]}
}

function lineOf(value: unknown): LedgerLine | undefined {
  const raw = readWire(value)
  const currency = codeOf(raw?.currency)
  // Amounts lie on the line itself and counts one level below, under the same three names, so one
  // reader serves both.
  const amounts = bucketsOf(raw)
  const counts = bucketsOf(raw?.counts)
  return currency && amounts && counts ? {currency, ...amounts, counts} : undefined
}

/** Null when any part of it is malformed: half a sum is worse than none. */
export function serverMoneyOf(value: unknown): ServerMoney | null {
  const raw = readWire(value)
  const week = readWire(raw?.week)
  const [cash, lines] = [listOf(raw?.weekCash), listOf(raw?.ledger)]
  if (!raw || !week || !cash || !lines) return null
  const weekCash = readAll(cash, cashOf)
  const ledger = readAll(lines, lineOf)
  const start = new Date(typeof week.start === 'string' ? week.start : Number.NaN)
  if (!weekCash || !ledger || Number.isNaN(start.getTime())) return null
  const timezone = typeof week.timezone === 'string' ? week.timezone : ''
  return {weekCash, ledger, week: {start, timezone}}
}
