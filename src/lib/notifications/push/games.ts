/*
 * Turns the payload of a push into a destination within the games edition. An invite to a table is
 * tried first, then a new follower, and a push that is neither stays where it is. Both functions
 * take the same options, so edition, tables and clock can be passed in.
 */
import {IS_GAMES_APP} from '@/env'
import {SIG_TABLES} from '@/lib/voz/screen/editions'
import {sigInvitePush} from '@/lib/voz/table/invite-push'
import type {NotificationPayload} from './payload'
import {followerProfile, sigFollowPush} from './voz-follow'

interface Options {
  gamesApp?: boolean
  tables?: boolean
  now?: number
}

export function sigInviteRoute(
  payload: NotificationPayload,
  {gamesApp = IS_GAMES_APP, tables = SIG_TABLES, now = Date.now()}: Options = {},
) {
  const invited = gamesApp && tables ? sigInvitePush(payload) : null
  if (!invited) return null
  const {code, invite, team, seat} = invited
  // Team and seat are compared with null because seat 0 counts: a truthiness check would drop it.
  return {
    code,
    ...(invite && {invite}),
    ...(team !== null && {team}),
    ...(seat !== null && {seat}),
    at: now,
  }
}

/** Where a tapped push leads in the games edition; null in any other. */
export function gamesPushTap(payload: NotificationPayload, options: Options = {}) {
  const {gamesApp = IS_GAMES_APP, tables = SIG_TABLES} = options
  if (!gamesApp) return null
  const params = sigInviteRoute(payload, options)
  if (params) return {to: 'table' as const, params}
  const follow = tables ? sigFollowPush(payload) : null
  if (follow) return {to: 'profile' as const, target: followerProfile(follow)}
  return {to: 'stay' as const}
}
