/*
 * Sends requests about battles between two live streams to the backend. Paths start at BATTLES,
 * ids in them go through idInPath, and the client may be handed in as the last argument, else it
 * is looked up when the call is made. Starting a challenge and fetching a battle read the reply
 * through a reader, while the other calls pass on what the client gives. No state is kept between
 * calls, so callers carry the battle id themselves.
 */
import {having, id, need, or, orNone, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, replyOf, withQuery} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'

const BATTLES = '/api/v1/battles'

/**
 * `rest` is appended as it stands and must bring its own slash, as '/contribute' does.
 */
const battlePath = (id: string, rest = '') => `${BATTLES}/${idInPath(id)}${rest}`

interface Battle {
  id: string
  challengerStreamId: string
  opponentStreamId: string
  status: string
}

const readBattle = row<Battle>({
  id: need(id),
  challengerStreamId: need(id),
  opponentStreamId: need(id),
  status: or(text, ''),
})

/**
 * Left out or undefined, the rounds fall back to 60 and 1, so a caller with its own client can
 * pass undefined for both. Of the reply, the reader names just the id.
 */
export const challengeBattle = (
  challengerStreamId: string,
  opponentStreamId: string,
  roundDuration = 60,
  roundsTotal = 1,
  client = getMirvakApiClient(),
) =>
  client
    .post(`${BATTLES}/challenge`, {
      challengerStreamId,
      opponentStreamId,
      roundDuration,
      roundsTotal,
    })
    .then(replyOf(having({id: need(id)})))

/**
 * Fixes the last part of the path and gives back the function that posts there: act('accept')
 * posts an empty object to the battle's '/accept'.
 */
const act =
  (what: string) =>
  (battleId: string, client = getMirvakApiClient()) =>
    client.post(battlePath(battleId, `/${what}`), {})

export const acceptBattle = act('accept')
export const declineBattle = act('decline')
/**
 * For a page that leads a battle by itself; the app's own road is `useBattle`, which asks, answers, and
 * hears the rest. So are those below that it doesn't take.
 */
export const startBattle = act('start')
export const endBattle = act('end')

export const contributeToBattle = (
  battleId: string,
  streamId: string,
  coins: number,
  client = getMirvakApiClient(),
) => client.post(battlePath(battleId, '/contribute'), {streamId, coins})

export const getBattle = (battleId: string, client = getMirvakApiClient()) =>
  client.get(battlePath(battleId)).then(replyOf(readBattle))

/**
 * Looks up by stream, not by battle. Unlike in getBattle, the reader is wrapped in orNone, as a
 * stream may have no battle running.
 */
export const getActiveBattle = (streamId: string, client = getMirvakApiClient()) =>
  client.get(`${BATTLES}/stream/${idInPath(streamId)}/active`).then(replyOf(orNone(readBattle)))

export const getBattleLeaderboard = (battleId: string, client = getMirvakApiClient()) =>
  client.get(battlePath(battleId, '/leaderboard'))

export const activatePowerUp = (
  battleId: string,
  powerUpId: string,
  streamId: string,
  client = getMirvakApiClient(),
) => client.post(battlePath(battleId, '/power-up'), {powerUpId, streamId})

export const getMyPowerUps = (client = getMirvakApiClient()) =>
  client.get(`${BATTLES}/power-ups/my`)

export const getBattleHistory = (
  id: string,
  limit = 20,
  offset = 0,
  client = getMirvakApiClient(),
) => client.get(withQuery(`${BATTLES}/history/${idInPath(id)}`, {limit, offset}))

export const getBattleStats = (id: string, client = getMirvakApiClient()) =>
  client.get(`${BATTLES}/stats/${idInPath(id)}`)
