import {text} from '@/atproto/lexicon/read'
import {postGamerStats} from '@/lib/games/api/players'
import {
  type GamerStats,
  levelOf,
  NO_STATS,
  readGamerStats,
  streak,
  withPlay,
  xpOf,
} from '@/lib/games/levels'
import {currentAccount} from '@/state/session/current-account'
import {Storage, useStorage} from '@/storage'

const store = new Storage({id: 'mirvak_gamer_stats'})

const FIRST = ['stats']
const OWNER = ['owner']
/** A match that follows a press on the game's card is the play that the press counted. */
const PRESS_COUNTS_MS = 5000

let pressed: {game: string; at: number} | undefined

/**
 * The phone's first record belongs to whoever played first, or signed in first after that. Everybody else
 * has one of their own.
 */
function pathOf(did: string | undefined) {
  const owner = store.get(OWNER, text)
  return !owner || owner === did ? FIRST : [...FIRST, did ?? 'nobody']
}

/** What was played signed out goes to the first who signs in. */
function adopt(did: string | undefined) {
  if (!did) return
  if (!store.get(OWNER)) store.set(OWNER, did)
  const played = store.get([...FIRST, 'nobody'], readGamerStats)
  if (!played) return
  store.remove([...FIRST, 'nobody'])
  store.set(pathOf(did), joined(statsOf(did), played))
}

function joined(one: GamerStats, other: GamerStats): GamerStats {
  const merge = (a: GamerStats['plays'], b: GamerStats['plays'], join: typeof Math.max) =>
    Object.fromEntries(
      [...new Set([...Object.keys(a), ...Object.keys(b)])].map(game => [
        game,
        join(a[game] ?? 0, b[game] ?? 0),
      ]),
    )
  const days = [...new Set([...one.days, ...other.days])].sort().slice(-60)
  return {
    plays: merge(one.plays, other.plays, (a, b) => a + b),
    last: merge(one.last, other.last, Math.max),
    days,
  }
}

const statsOf = (did: string | undefined) => store.get(pathOf(did), readGamerStats) ?? NO_STATS

adopt(currentAccount.get()?.did)
currentAccount.subscribe(account => adopt(account?.did))

export const getGamerStats = (): GamerStats => statsOf(currentAccount.get()?.did)

/** The current record, followed by a view. */
export function useGamerStats(): GamerStats {
  const did = currentAccount.useValue(account => account?.did)
  const [owner] = useStorage(store, OWNER, text)
  const [stats] = useStorage(store, !owner || owner === did ? FIRST : pathOf(did), readGamerStats)
  return stats ?? NO_STATS
}

/** A match began. */
export function notePlay(game: string) {
  if (pressed?.game === game && Date.now() - pressed.at < PRESS_COUNTS_MS) return
  count(game)
}

/** A game was opened from a player's page, which counts as a play. */
export function noteCardPress(game: string) {
  pressed = {game, at: Date.now()}
  count(game)
}

function count(game: string) {
  const did = currentAccount.get()?.did
  store.set(pathOf(did), withPlay(statsOf(did), game, new Date()))
  void syncGamerStats()
}

/** Tells the backend the whole record. What gets lost is told with the next play. */
export async function syncGamerStats() {
  if (!currentAccount.get()) return
  const stats = getGamerStats()
  const now = new Date()
  const told = {xp: xpOf(stats, now), level: levelOf(stats, now).level, streak: streak(stats, now)}
  await postGamerStats({...stats, ...told}).catch(() => {})
}
