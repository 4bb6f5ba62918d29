import {useEffect} from 'react'
import {text} from '@/atproto/lexicon/read'
import {kindOf} from '@/lib/errors/kinds'
import {getPlayer, postGamerStats} from '@/lib/games/api/players'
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
  store.set(
    pathOf(did),
    joined(statsOf(did), played, (a, b) => a + b),
  )
}

function joined(one: GamerStats, other: GamerStats, plays: typeof Math.max): GamerStats {
  const merge = (a: GamerStats['plays'], b: GamerStats['plays'], join: typeof Math.max) =>
    Object.fromEntries(
      [...new Set([...Object.keys(a), ...Object.keys(b)])].map(game => [
        game,
        join(a[game] ?? 0, b[game] ?? 0),
      ]),
    )
  const days = [...new Set([...one.days, ...other.days])].sort().slice(-60)
  return {
    plays: merge(one.plays, other.plays, plays),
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
  useEffect(() => {
    if (did && !asked.has(did)) void takeUp(did)
  }, [did])
  return stats ?? NO_STATS
}

/** Those whose record the backend has told since the app began. */
const asked = new Set<string>()

/**
 * The backend keeps the last record that it was told. So a new phone, or the other edition, goes on from
 * there before it tells its own. Whether it may.
 */
async function takeUp(did: string): Promise<boolean> {
  asked.add(did)
  try {
    const {data} = await getPlayer(did)
    const told = readGamerStats(data)
    if (told) store.set(pathOf(did), joined(statsOf(did), told, Math.max))
    return true
  } catch (error) {
    // It knows nobody who has not played.
    if (kindOf(error) === 'refused') return true
    asked.delete(did)
    return false
  }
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
  const did = currentAccount.get()?.did
  if (!did || !(await takeUp(did)) || currentAccount.get()?.did !== did) return
  const stats = getGamerStats()
  const now = new Date()
  const told = {xp: xpOf(stats, now), level: levelOf(stats, now).level, streak: streak(stats, now)}
  await postGamerStats({...stats, ...told}).catch(() => {})
}
