import {useSyncExternalStore} from 'react'
import {isRecord} from '@/base/values'
import {goesOn} from '@/lib/games/stored'
import {dealSize} from '@/lib/ronda/deal'
import {DECK, isCard} from '@/lib/ronda/deck'
import {apply, pendingReferee} from '@/lib/ronda/engine'
import {type Players, sidesOf} from '@/lib/ronda/seats'
import type {RondaAction, RondaState} from '@/lib/ronda/types'
import {isFreshHand, viewFor} from '@/lib/ronda/view'
import {logger} from '@/logger'
import {recordAbandoned} from './record'
import {type RondaSettings, readSettings} from './settings'
import {rondaStore} from './store'

/** The local match in progress. */
export interface SavedRonda {
  v: number
  state: RondaState
  /** By seat; seat 0 is the person. */
  names: string[]
  /** What the match was started with. */
  settings: RondaSettings
  /** Milliseconds since the epoch. */
  savedAt: number
}

const VERSION = 1
const SAVED = ['saved']
const PHASES: unknown[] = ['playing', 'dealing', 'counting', 'handOver']

/** What is stored, once it was read or written. */
let known: SavedRonda | null | undefined

export function getSaved(): SavedRonda | null {
  if (known === undefined) known = readStored()
  return known
}

function readStored(): SavedRonda | null {
  const text = rondaStore.text(SAVED)
  if (text === undefined) return null
  const stored = rondaStore.decode(text)
  if (stored === undefined) logger.warn('ronda: the saved match could not be read')
  const saved = checkSaved(stored)
  if (!saved) {
    logger.warn('ronda: a saved match that could not be dealt was let go')
    rondaStore.remove(SAVED)
  }
  return saved
}

/** Keeps the match, or drops the one that is kept. A finished match is not worth keeping. */
export function saveMatch(save: Omit<SavedRonda, 'v'> | null) {
  known = save && save.state.phase !== 'matchOver' ? {...save, v: VERSION} : null
  if (known) rondaStore.set(SAVED, known)
  else rondaStore.remove(SAVED)
}

export const useSavedMatch = () => useSyncExternalStore(rondaStore.subscribe, getSaved, getSaved)

/** Gives up the saved match. It counts as lost once a card was played. */
export function abandonSaved() {
  const state = getSaved()?.state
  if (state && (state.hand.no > 1 || !isFreshHand(viewFor(state, 0)))) {
    recordAbandoned(state.rules.players)
  }
  saveMatch(null)
}

/** A match that can be played on, or null. The first saves had no version. */
export function checkSaved(raw: unknown): SavedRonda | null {
  if (!isRecord(raw) || (raw.v ?? VERSION) !== VERSION || !looksLikeMatch(raw.state)) return null
  const {state, names, settings, savedAt} = raw
  if (
    !goesOn(
      () => (isInOrder(state) ? nextActions(state) : []),
      action => apply(state, action),
    )
  )
    return null
  const named = Array.isArray(names) && names.length >= state.rules.players
  if (!named || !isRecord(settings) || typeof savedAt !== 'number') return null
  return {v: VERSION, state, names, settings: readSettings(settings), savedAt}
}

/** The stock is enough for the deals to come, and from whose turn it is, nobody has played out of turn. */
function isInOrder({rules, hand: {hands, stock, turn, deal, deals}}: RondaState): boolean {
  const toCome = (deals - deal) * dealSize(rules, deal) * rules.players
  if (stock.length !== Math.round(toCome)) return false
  const counts = hands.map((_, i) => hands[(turn + i) % hands.length].length)
  const played = counts.map(count => counts[0] - count)
  return played.every((more, i) => (more === 0 || more === 1) && more >= (played[i - 1] ?? 0))
}

function nextActions(state: RondaState): RondaAction[] {
  const type = pendingReferee(state)
  if (type) return [{type}]
  if (state.phase === 'handOver') return [{type: 'next'}]
  const seat = state.hand.turn
  return state.hand.hands[seat].map(card => ({type: 'play', seat, card}))
}

function looksLikeMatch(value: unknown): value is RondaState {
  if (!isRecord(value) || !isRecord(value.rules) || !isRecord(value.hand)) return false
  const {rules, phase, scores, history, hand} = value
  if (![2, 3, 4].includes(rules.players as Players) || !PHASES.includes(phase)) return false
  const players = rules.players as Players
  const sides = sidesOf(players)
  const {hands, piles, stock, table} = hand
  if (!isList(scores, sides) || !isList(history)) return false
  if (!isLists(hands, players) || !isLists(piles, sides) || !isList(stock) || !isList(table)) {
    return false
  }
  const cards = [...hands.flat(), ...stock, ...table, ...piles.flat()]
  return cards.length === DECK.length && new Set(cards).size === DECK.length && cards.every(isCard)
}

const isList = (value: unknown, length?: number): value is unknown[] =>
  Array.isArray(value) && (length === undefined || value.length === length)

const isLists = (value: unknown, length: number): value is unknown[][] =>
  isList(value, length) && value.every(one => isList(one))
