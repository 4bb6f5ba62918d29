import {useSyncExternalStore} from 'react'
import {isRecord} from '@/base/values'
import {goesOn} from '@/lib/games/stored'
import {DECK, isCard} from '@/lib/mariass/deck'
import {apply} from '@/lib/mariass/engine'
import {legalBids} from '@/lib/mariass/open'
import {legalPlays} from '@/lib/mariass/play'
import {SEATS, type Seat} from '@/lib/mariass/seats'
import type {MariassAction, MariassHand, MariassState} from '@/lib/mariass/types'
import {type MariassSettings, readSettings} from './settings'
import {mariassStore} from './store'

/** The local match in progress. */
export interface MariassSave {
  v: number
  state: MariassState
  /** By seat; seat 0 is the person. */
  names: string[]
  /** What the match was started with. */
  settings: MariassSettings
  /** Milliseconds since the epoch. */
  savedAt: number
}

const VERSION = 1
const SAVED = ['saved']
const PHASES: unknown[] = ['bidding', 'playing', 'review', 'handOver', 'matchOver']

/** What is stored, once it was read or written. */
let known: MariassSave | null | undefined

export function getSaved(): MariassSave | null {
  if (known === undefined) {
    const stored = mariassStore.get(SAVED)
    known = readSaved(stored)
    if (stored !== undefined && !known) mariassStore.remove(SAVED)
  }
  return known
}

/** Keeps the match, or drops the one that is kept. A finished match is not worth keeping. */
export function saveMatch(save: Omit<MariassSave, 'v'> | null) {
  known = save && save.state.phase !== 'matchOver' ? {...save, v: VERSION} : null
  if (known) mariassStore.set(SAVED, known)
  else mariassStore.remove(SAVED)
}

export const useSavedMatch = () => useSyncExternalStore(mariassStore.subscribe, getSaved, getSaved)

export function readSaved(raw: unknown): MariassSave | null {
  if (!looksLikeSave(raw)) return null
  return {...raw, v: VERSION, settings: readSettings(raw.settings)}
}

/** A match that can be played on. The first saves had no version. */
export function looksLikeSave(value: unknown): value is MariassSave {
  if (!isRecord(value) || (value.v ?? 1) !== VERSION) return false
  const {state, names, savedAt} = value
  const named = isFour(names) && names.every(name => typeof name === 'string')
  if (!looksLikeMatch(state) || state.phase === 'matchOver' || !named) return false
  return (
    isNumber(savedAt) &&
    goesOn(
      () => (isDealt(state.hand) ? nextActions(state) : []),
      action => apply(state, action),
    )
  )
}

/** Each card is in one place, and everybody has as many as the others. */
function isDealt({hands, stock, turned, fullDeal, trick, tricks}: MariassHand): boolean {
  const plays = [...tricks.flatMap(({plays}) => plays), ...trick]
  const cards = [...hands.flat(), ...stock, ...plays.map(({card}) => card)]
  if (turned && !fullDeal) cards.push(turned)
  const held = SEATS.map(at => hands[at].length + plays.filter(({seat}) => seat === at).length)
  return (
    cards.length === DECK.length &&
    DECK.every(card => cards.includes(card)) &&
    held.every(count => count === (fullDeal ? 8 : 5))
  )
}

function nextActions(state: MariassState): MariassAction[] {
  const {phase, hand} = state
  if (phase === 'review') return [{type: 'settle'}]
  if (phase === 'handOver') return [{type: 'next'}]
  const seat = phase === 'bidding' ? hand.bidding.turn : hand.turn
  if (phase === 'bidding') {
    return legalBids(state, seat).map(action => ({type: 'bid', seat, action}))
  }
  return legalPlays(state, seat).map(card => ({type: 'play', seat, card}))
}

export function looksLikeMatch(value: unknown): value is MariassState {
  if (!isRecord(value) || !isRecord(value.rules) || !isRecord(value.hand)) return false
  const {rules, phase, seed, scores, history, hand} = value
  const played = rules.mode === 'billet' || rules.mode === 'turnike'
  if (!played || !isNumber(rules.target) || !PHASES.includes(phase) || !isNumber(seed)) return false
  if (!Array.isArray(scores) || scores.length !== 2 || !scores.every(isNumber)) return false
  return Array.isArray(history) && looksLikeHand(hand)
}

function looksLikeHand(hand: Record<string, unknown>): boolean {
  const {hands, stock, trick, tricks, violations, bidding, dealer, turn, leader} = hand
  if (!isFour(hands) || !hands.every(held => Array.isArray(held) && held.every(isCard)))
    return false
  if (!isRecord(bidding) || ![bidding.turn, dealer, turn, leader].every(isSeat)) return false
  return [stock, trick, tricks, violations, bidding.calls].every(Array.isArray)
}

const isNumber = (value: unknown) => typeof value === 'number'
const isSeat = (value: unknown) => SEATS.includes(value as Seat)
const isFour = (value: unknown): value is unknown[] => Array.isArray(value) && value.length === 4
