import {draw} from '@/lib/games/random'
import {type Card, DECK, nextRank, RANKS, rankOf} from './deck'
import {type Players, sidesOf} from './seats'
import type {RondaRules} from './types'

/** Cards that a seat gets at a time: the deck comes out even for two, three and four players. */
const BATCH = 3
const TABLE_CARDS = 4
const DRAWS_MAX = 400

export const tableStart = (rules: RondaRules) => (rules.deal === 'table' ? TABLE_CARDS : 0)
export const dealSize = (_rules: RondaRules, _deal: number) => BATCH
export const dealCount = (rules: RondaRules) =>
  (DECK.length - tableStart(rules)) / (BATCH * rules.players)

/** A side's share of the deck: each card beyond it is a point. */
export const countThreshold = (players: Players) => Math.floor(DECK.length / sidesOf(players))

/** Multiplied by an odd number, no two hands of a match meet. */
export const handSeed = (seed: number, no: number) =>
  (draw(seed)[0] ^ Math.imul(no, 0x9e3779b1)) >>> 0

/**
 * Takes the opening table off the given stock. Equal cards and a run of four go back into it, below
 * the top.
 */
export function layTable(stock: Card[], random: () => number): Card[] {
  const table: Card[] = []
  for (let draws = 0; draws < DRAWS_MAX && table.length < TABLE_CARDS; draws++) {
    const card = stock.shift()
    if (!card) break
    if (stock.length === 0 || fits(card, table)) table.push(card)
    else stock.splice(1 + Math.floor(random() * stock.length), 0, card)
  }
  return table
}

function fits(card: Card, table: readonly Card[]): boolean {
  const ranks = [...table, card].map(rankOf)
  if (new Set(ranks).size < ranks.length) return false
  const inRow = RANKS.filter(rank => ranks.includes(rank))
  return (
    ranks.length < TABLE_CARDS ||
    inRow.some((rank, at) => at > 0 && nextRank(inRow[at - 1]) !== rank)
  )
}
