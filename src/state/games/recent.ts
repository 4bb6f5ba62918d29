import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {flag, need, number, or, row, text} from '@/atproto/lexicon/read'
import {LIVE_GAMES, type LiveGame} from '@/lib/live/api/streaming/streams'
import {currentAccount} from '@/state/session/current-account'
import {Storage, useStorage} from '@/storage'
import {getSaved as getSavedMariass} from '../mariass/saved'
import {getSaved as getSavedRonda} from '../ronda/saved'
import {getSavedSig} from '../voz/saved'

/** The game that was left unfinished last. */
export interface RecentGame {
  game: string
  /** When it was left or saved, in milliseconds. */
  at: number
  /** The score of a card match. */
  label?: string
  /** Of a table that others hold open; `room`: it is played on somebody's phone. */
  params?: {code?: string; room?: true}
  /** Whose seat it is, at a table of others. What was saved on the phone is anybody's who plays on it. */
  did?: string
}

const readRecentGame = row<RecentGame>({
  game: or(text, ''),
  at: need(number),
  label: text,
  params: row({code: text, room: flag}),
  did: text,
})

interface Dismissed {
  game: string
  at: number
}

const readDismissed = row<Dismissed>({game: or(text, ''), at: need(number)})

export const RECENT_GAME_TTL = 43_200_000

const store = new Storage({id: 'mirvak_recent_game'})
const RECENT = ['recent']
const DISMISSED = ['dismissed']

const isOver = (at: number) => Date.now() - at > RECENT_GAME_TTL

const didOf = (account: {did: string} | undefined) => account?.did

function current(noted: RecentGame | null | undefined, me: string | undefined) {
  if (!noted || isOver(noted.at) || !LIVE_GAMES.includes(noted.game as LiveGame)) return
  return !noted.did || noted.did === me ? noted : undefined
}

export const getRecentGame = (): RecentGame | undefined =>
  current(store.get(RECENT, readRecentGame), didOf(currentAccount.get()))

export function useRecentGame(): RecentGame | undefined {
  const me = currentAccount.useValue(didOf)
  const [noted] = useStorage(store, RECENT, readRecentGame)
  return current(noted, me)
}

/** Notes the game that was left. One that was dismissed comes back only when it was played since. */
export function setRecentGame({at = Date.now(), ...entry}: Omit<RecentGame, 'at'> & {at?: number}) {
  const dismissed = store.get(DISMISSED, readDismissed)
  if (isOver(at) || (dismissed?.game === entry.game && at <= dismissed.at)) return
  const did = entry.params?.code ? (entry.did ?? didOf(currentAccount.get())) : undefined
  store.set(RECENT, {...entry, at, did})
}

/** Takes the note away; of `game` alone, when one is given. */
export function clearRecentGame(game?: string) {
  const noted = store.get(RECENT, readRecentGame)
  if (noted && (!game || noted.game === game)) store.set(RECENT, null)
}

export function dismissRecentGame() {
  const noted = store.get(RECENT, readRecentGame)
  if (!noted) return
  store.set(DISMISSED, {game: noted.game, at: Date.now()} satisfies Dismissed)
  store.set(RECENT, null)
}

const SAVED = {mariass: getSavedMariass, ronda: getSavedRonda, sig: getSavedSig}

/** Notes the match against house players that was just left, as it is saved on this phone. */
export function noteRecentGame(game: string, translate: (text: MessageDescriptor) => string) {
  if (!Object.hasOwn(SAVED, game)) return
  const saved = SAVED[game as keyof typeof SAVED]()
  if (!saved) return clearRecentGame(game)
  const scores = game === 'sig' || !('scores' in saved.state) ? [] : saved.state.scores
  const [ours, theirs] = scores
  const label = scores.length === 2 ? translate(msg`${ours} : ${theirs}`) : undefined
  setRecentGame({game, at: saved.savedAt, label})
}
