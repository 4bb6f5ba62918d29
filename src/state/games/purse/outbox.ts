import {flag, list, need, or, row, text} from '@/atproto/lexicon/read'
import {registerAccountReset} from '@/base/account-scope'
import {IS_GAMES_APP} from '@/env'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {messageOf} from '@/lib/errors/log'
import {isPurseMissing, type LocalReport, reportLocalGame} from '@/lib/games/api/purse'
import {logger} from '@/logger'
import {changePurse, getCachedPurse, putPurse} from '@/state/games/queries/purse-cache'
import {queryClient} from '@/state/queries/client'
import {currentAccount} from '@/state/session/current-account'
import {Storage} from '@/storage'
import {rewards} from './rewards'

/** What was won on the phone and is not paid yet. */
interface Result {
  game: string
  won: boolean
  key: string
  /** Who played. Somebody who was not signed in leaves it to the next who is. */
  did?: string
}

const readResult = row<Result>({
  game: or(text, ''),
  won: or(flag, false),
  key: need(text),
  did: text,
})

const store = new Storage({id: 'mirvak_games_outbox'})
const ITEMS = ['items']
const MOST = 30
const KEY_LETTERS = 80
const SHORTEST_KEY = 6
/** The backend will never take this one. */
const REFUSED = [400, 422]

/** Counts the accounts that were left, so that a flush knows its own. */
let turn = 0
let isFlushing = false

registerAccountReset('games outbox', () => {
  turn++
  isFlushing = false
})

const items = () => store.get(ITEMS, list(readResult)) ?? []

/** A game on the phone is over. The same match counts once. */
export function noteLocalResult(game: string, won: boolean, id: string | number) {
  if (!IS_GAMES_APP) return
  const key = `${game}-${id}`.replace(/[^A-Za-z0-9:._-]/g, '').slice(0, KEY_LETTERS)
  if (key.length < SHORTEST_KEY) return
  const waiting = items()
  if (!waiting.some(item => item.key === key)) {
    const did = currentAccount.get()?.did
    store.set(ITEMS, [...waiting, {game, won, key, did}].slice(-MOST))
  }
  void flushOutbox()
}

/** The next one of this player's. What nobody was signed in for is theirs from here on, and paid to no other. */
function takeNext(did: string) {
  const waiting = items()
  const next = waiting.find(item => !item.did || item.did === did)
  if (!next || next.did) return next
  const taken = {...next, did}
  store.set(
    ITEMS,
    waiting.map(item => (item === next ? taken : item)),
  )
  return taken
}

const drop = (result: Result) =>
  store.set(
    ITEMS,
    items().filter(({key, did}) => key !== result.key || did !== result.did),
  )

/** Has the backend pay what the current player has won, one result after the other. */
export async function flushOutbox() {
  const did = currentAccount.get()?.did
  if (!did || isFlushing) return
  const mine = turn
  isFlushing = true
  try {
    for (;;) {
      const next = takeNext(did)
      if (!next) return
      let before: number | undefined
      let report: LocalReport
      try {
        report = await changePurse(async () => {
          before = getCachedPurse(queryClient, did)?.chips
          const reply = await reportLocalGame(next.game, next.won, next.key)
          // Only a status of its own refuses a result for good.
          if (!reply.success) throw new Error('The report was not taken')
          return reply
        })
      } catch (error) {
        if (mine !== turn) return
        if (error instanceof MirvakApiError && REFUSED.includes(error.status)) {
          drop(next)
          continue
        }
        if (!isPurseMissing(error)) {
          logger.warn('purse: report waits', {safeMessage: messageOf(error)})
        }
        return
      }
      if (mine !== turn) return
      drop(next)
      putPurse(queryClient, did, report.purse)
      if (report.applied) {
        const chips = before === undefined ? 0 : Math.max(0, report.purse.chips - before)
        rewards.set({chips, levels: report.levels, why: next.won ? 'win' : 'play'})
      }
    }
  } finally {
    if (mine === turn) isFlushing = false
  }
}
