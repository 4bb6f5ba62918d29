/*
 * Answers the HTTP requests about online tables, invites, players and friends. The handlers take
 * the caller's did from the sign-in step and work on the state that sigTablesOf gives for the
 * world. Changes to tables and invites are left to that service, which throws BackendError when it
 * refuses. Lists of people are put together here from accounts, follows and records, and what they
 * show depends on who asks.
 */
import {Hono} from 'hono'
import {AtUri} from '@/atproto/ids/at-uri'
import {plainText} from '@/lib/strings/plain'
import {Viewer} from '../../appview/viewer'
import {personOf} from '../../backend/commerce/views'
import {showsPresence} from '../../chat/rules'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {World} from '../../world/world'
import {sigTablesOf} from './service'
import type {SigTable} from './table'

/**
 * The last word of the path and the state it sets: a post to /invites/x/accept calls answer with
 * 'accepted'.
 */
const ANSWERS = {accept: 'accepted', decline: 'declined', cancel: 'cancelled'} as const

/** What phones ask of the online tables beside their sockets. */
export function sigRoutes(world: World) {
  const tables = sigTablesOf(world)
  const app = new Hono<Signed>()
  // Has to stand before the routes, as they read the did it sets.
  app.use(signedIn(world))
  const follows = (did: string) => world.network.follows.from(did)
  /** Names the follow, so that it can be taken back. */
  const keyOf = (me: string, did: string) => {
    // Without a follow this gives undefined, and spreading that adds no rkey to the answer.
    const uri = world.network.follows.get(me, did)?.uri
    return uri && {rkey: new AtUri(uri).rkey}
  }
  const statusFor = (me: string, did: string) => {
    // Asked first, so that somebody whose presence is hidden from the caller looks offline even in
    // the middle of a match.
    if (!showsPresence(world, did, me)) return 'offline'
    if (tables.tableOf(did)?.phase === 'playing') return 'playing'
    return tables.isOn(did) ? 'online' : 'offline'
  }
  const isFriend = (me: string, did: string) => follows(me).has(did) && follows(did).has(me)

  app.get('/tables/open', c => {
    const me = c.get('did')
    const rows = [...tables.all.values()]
      .filter(({phase}) => phase !== 'over')
      .map(table => openRow(table, did => isFriend(me, did)))
    return ok(c, {tables: rows})
  })
  // The lookup ignores case and throws a 404 for an unknown code, so the handler needs no check of
  // its own.
  app.get('/tables/:code', c => ok(c, {table: tables.get(c.req.param('code')).view()}))
  app.post('/tables/:code/leave', c => {
    tables.get(c.req.param('code')).leave(c.get('did'), true)
    return ok(c)
  })

  app.get('/invites', c => {
    const me = c.get('did')
    // Both sent and received ones, whatever their state, so callers have to look at state and
    // expiresAt.
    const mine = [...tables.invites.values()].filter(({from, to}) =>
      [from.did, to.did].includes(me),
    )
    return ok(c, {invites: mine})
  })
  app.post('/tables/:code/invites', async c => {
    const body = await jsonBody(c)
    // A repeated requestKey gets the earlier invites back instead of new ones. Without one, the
    // time stands in.
    const key = body.textOr('requestKey', String(Date.now()))
    const made = tables.invite(c.get('did'), c.req.param('code'), body.texts('dids'), key)
    return ok(c, {invites: made})
  })
  app.post('/invites/:id/:answer', c => {
    const answer = ANSWERS[c.req.param('answer') as keyof typeof ANSWERS]
    if (!answer) throw new BackendError(404, 'Not found', 'NOT_FOUND')
    tables.answer(c.get('did'), c.req.param('id'), answer)
    return ok(c)
  })

  /** Who has played once, or sits at a table. */
  const isPlayer = (did: string) => tables.isOn(did) || !!tables.records.get(did)?.played
  app.post('/people/on-sig', async c => {
    const dids = (await jsonBody(c)).texts('dids')
    return ok(c, {on: dids.filter(isPlayer)})
  })
  app.get('/friends', c => {
    const me = c.get('did')
    const viewer = new Viewer(world, 'pds', me)
    // Own accounts without a status, other than the caller, that play and are not blocked in
    // either direction.
    const own = [...world.accounts.all()].filter(
      ({did, host, status}) =>
        host === 'own' && !status && did !== me && isPlayer(did) && !viewer.isBlockedEitherWay(did),
    )
    const people = own.flatMap(({did}) => {
      const you = follows(me).has(did)
      const them = follows(did).has(me)
      if (!you && !them) return []
      const {handle, displayName: name, avatar} = personOf(world, did)
      // A false or undefined part adds no field when spread: rkey is there only if the caller
      // follows them, and status only if both follow each other.
      const more = {...keyOf(me, did), ...(you && them && {status: statusFor(me, did)})}
      return [{did, handle, name, avatar, you, them, ...more}]
    })
    return ok(c, {people})
  })
  app.get('/people', c => {
    // If plainText leaves nothing of the query, every name contains it and the first 20 accounts
    // come back. The cut comes after the match, so it limits hits and not accounts searched.
    // People who don't play are found too, with onSig false.
    const wanted = plainText(queryOf(c).text('q'))
    const people = [...world.accounts.all()]
      .filter(({host, status, did}) => host === 'own' && !status && did !== c.get('did'))
      .map(({did}) => ({...personOf(world, did), onSig: isPlayer(did)}))
      .filter(({handle, displayName}) => plainText(`${handle} ${displayName}`).includes(wanted))
      .slice(0, 20)
      .map(({displayName, ...person}) => ({...person, name: displayName}))
    return ok(c, {people})
  })

  const recordFor = (did: string) => {
    // recordOf stores an empty record for whoever has none. Such a person gets no rank, and
    // isPlayer looks at the played count, so being looked up doesn't make anybody a player.
    const {played, won, points} = tables.recordOf(did)
    return {
      played,
      won,
      points,
      matches: played,
      wins: won,
      rank: played ? tables.rankOf(did) : null,
    }
  }
  const statsFor = (did: string) => {
    const {kills, sigs, donkeys} = tables.recordOf(did)
    return {kills, sigs, donkeys}
  }
  app.get('/me', c => {
    const did = c.get('did')
    return ok(c, {did, ...recordFor(did), stats: statsFor(did)})
  })
  app.get('/players/:did', c => {
    const me = c.get('did')
    const did = c.req.param('did')
    const account = world.accounts.get(did)
    // Also catches an unknown did, where account is undefined.
    if (account?.host !== 'own') {
      throw new BackendError(404, 'Player not found', 'NOT_FOUND')
    }
    const {handle, displayName: name, avatar} = personOf(world, did)
    const record = recordFor(did)
    // `from` holds those this player follows and `to` those who follow them; friends are in both
    // and play. Following A, B and C and followed by B, C and D, with only B playing, gives one
    // friend, three followers and three following.
    const from = follows(did)
    const to = world.network.follows.to(did)
    return ok(c, {
      did,
      handle,
      name,
      avatar,
      since: account.createdAt.slice(0, 10),
      month: '2026-12',
      record: {all: record, month: record},
      stats: statsFor(did),
      vs: {played: 0, won: 0},
      follow: {following: follows(me).has(did), followedBy: from.has(me), ...keyOf(me, did)},
      status: statusFor(me, did),
      counts: {
        friends: [...from.keys()].filter(other => to.has(other) && isPlayer(other)).length,
        followers: to.size,
        following: from.size,
      },
    })
  })
  return app
}

/**
 * One row of the list, as the caller sees it: isFriend is bound to them. fillIn is the time left
 * in milliseconds, 0 once fillsAt has passed, and absent when nothing is due to be filled.
 */
function openRow(table: SigTable, isFriend: (did: string) => boolean) {
  const {code, seats, owner, name, isPrivate, rules, sides, phase, fillsAt, watchers} = table
  const people = table.people()
  return {
    code,
    owner,
    name,
    quick: !isPrivate,
    preset: rules.preset,
    holes: rules.holes,
    sides,
    seats: seats.map(({person, houseName}) => ({person, houseName})),
    friend: people.some(isFriend),
    full: people.length === seats.length,
    playing: phase === 'playing',
    ...(fillsAt && {fillIn: Math.max(0, fillsAt - Date.now())}),
    watchers: watchers.size,
    watchFull: watchers.size >= 20,
  }
}
