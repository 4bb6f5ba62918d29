import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {forbidden, missing, refused} from '../backend/commerce/requests'
import {jsonBody, ok, type Signed, signedIn} from '../http/backend'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {type Show, showsOf} from './shows'

export type Battle = {
  id: string
  challengerStreamId: string
  opponentStreamId: string
  roundDuration: number
  status: 'asked' | 'on' | 'over' | 'declined'
  askedAt: string
  startedAt?: string
  scores: Record<string, number>
  timer?: ReturnType<typeof setTimeout>
  /** Gives each room back to its own host. */
  part?: () => void
}

/** So long the result stands, with both hosts in both rooms. */
const RESULT_MS = 6000

/** The latest last. */
export const battlesOf = perWorld(() => new Map<string, Battle>())

/** Two lives against each other, for a round. */
export function battles(world: World) {
  const shows = showsOf(world)
  const all = battlesOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const sides = ({challengerStreamId, opponentStreamId}: Battle) =>
    [challengerStreamId, opponentStreamId].flatMap(id => shows.all.get(id) ?? [])
  const scores = ({scores: given, challengerStreamId, opponentStreamId}: Battle) => ({
    challengerScore: given[challengerStreamId] ?? 0,
    opponentScore: given[opponentStreamId] ?? 0,
  })
  const view = ({timer: _, part: __, scores: ___, ...battle}: Battle) => battle
  const tell = (battle: Battle, type: string, more: object = {}) => {
    const {id: battleId, challengerStreamId, opponentStreamId} = battle
    for (const show of sides(battle)) {
      shows.tell(show, {type, battleId, challengerStreamId, opponentStreamId, ...more})
    }
  }
  const runningOf = (streamId: string) =>
    [...all.values()].find(
      ({status, challengerStreamId, opponentStreamId}) =>
        status === 'on' && [challengerStreamId, opponentStreamId].includes(streamId),
    )
  const startOf = ({id: battleId, ...battle}: Battle) => ({
    type: 'battle-started',
    battleId,
    startedAt: battle.startedAt,
    roundDuration: battle.roundDuration,
    challengerStreamId: battle.challengerStreamId,
    opponentStreamId: battle.opponentStreamId,
  })
  const end = (battle: Battle) => {
    if (battle.status !== 'on') return
    clearTimeout(battle.timer)
    battle.status = 'over'
    const {challengerScore, opponentScore} = scores(battle)
    const isDraw = challengerScore === opponentScore
    const winner =
      challengerScore > opponentScore ? battle.challengerStreamId : battle.opponentStreamId
    const winnerStreamId = isDraw ? null : winner
    tell(battle, 'battle-ended', {isDraw, winnerStreamId, ...scores(battle)})
    setTimeout(() => battle.part?.(), RESULT_MS).unref()
  }
  const start = (battle: Battle) => {
    if (battle.status !== 'asked') return
    Object.assign(battle, {status: 'on', startedAt: new Date().toISOString()})
    battle.timer = setTimeout(() => end(battle), battle.roundDuration * shows.roundSecondMs)
    battle.timer.unref()
    for (const show of sides(battle)) shows.tell(show, startOf(battle))
    const [challenger, opponent] = sides(battle)
    if (!challenger || !opponent) return
    shows.tell(challenger, pipe(battle, opponent))
    shows.tell(opponent, pipe(battle, challenger))
    battle.part = shows.join(challenger, opponent)
  }
  const pipe = ({id: battleId}: Battle, other: Show) => ({
    type: 'battle-pipe-ready',
    battleId,
    opponentDid: other.broadcasterDid,
  })

  shows.missedOf = show => {
    const battle = runningOf(show.id)
    const other = battle && sides(battle).find(one => one !== show)
    if (!battle || !other) return []
    const score = {type: 'battle-score-update', battleId: battle.id, ...scores(battle)}
    return [startOf(battle), score, pipe(battle, other)]
  }
  shows.onGift = (show, coins) => {
    const battle = runningOf(show.id)
    if (!battle) return
    battle.scores[show.id] = (battle.scores[show.id] ?? 0) + coins
    tell(battle, 'battle-score-update', scores(battle))
  }

  shows.onEnd = show => {
    const battle = runningOf(show.id)
    if (battle) end(battle)
  }

  const find = (id: string, did: string) => {
    const battle = all.get(id)
    if (!battle) throw missing('Battle')
    const isHost = sides(battle).some(({broadcasterDid}) => broadcasterDid === did)
    if (!isHost) throw forbidden('Only the hosts')
    return battle
  }

  app.post('/challenge', async c => {
    const body = await jsonBody(c)
    const own = shows.ledBy(String(body.all.challengerStreamId), c.get('did'))
    const other = shows.get(String(body.all.opponentStreamId))
    if (own === other || other.status !== 'live') throw refused('They are not live')
    if (runningOf(own.id) || runningOf(other.id)) throw refused('A battle is on', 'BATTLE_ON')
    const battle: Battle = {
      id: `battle-${randomUUID()}`,
      challengerStreamId: own.id,
      opponentStreamId: other.id,
      roundDuration: body.number('roundDuration', 60),
      status: 'asked',
      scores: {},
      askedAt: new Date().toISOString(),
    }
    all.set(battle.id, battle)
    tell(battle, 'battle-challenge', {
      challengerDid: own.broadcasterDid,
      roundDuration: battle.roundDuration,
    })
    // Whoever is no phone always takes part.
    if (other.isTaped) setTimeout(() => start(battle), 1500).unref()
    return ok(c, view(battle))
  })
  app.post('/:id/accept', c => {
    const battle = find(c.req.param('id'), c.get('did'))
    if (battle.status !== 'asked') throw refused('It is too late')
    start(battle)
    return ok(c, view(battle))
  })
  app.post('/:id/start', c => {
    const battle = find(c.req.param('id'), c.get('did'))
    start(battle)
    return ok(c, view(battle))
  })
  app.post('/:id/decline', c => {
    const battle = find(c.req.param('id'), c.get('did'))
    if (battle.status === 'asked') battle.status = 'declined'
    tell(battle, 'battle-declined')
    return ok(c, view(battle))
  })
  app.post('/:id/end', c => {
    const battle = find(c.req.param('id'), c.get('did'))
    end(battle)
    return ok(c, view(battle))
  })
  app.post('/:id/contribute', async c => {
    const body = await jsonBody(c)
    const battle = all.get(c.req.param('id'))
    if (battle?.status !== 'on') throw missing('Battle')
    shows.onGift(shows.get(body.text('streamId')), body.number('coins'))
    return ok(c, scores(battle))
  })
  app.get('/stream/:id/active', c => {
    const battle = runningOf(c.req.param('id'))
    return ok(c, battle ? {...view(battle), ...scores(battle)} : null)
  })
  app.get('/power-ups/my', c => ok(c, {powerUps: []}))
  app.get('/history/:id', c => ok(c, {battles: []}))
  app.get('/stats/:id', c => ok(c, {won: 0, lost: 0}))
  app.get('/:id', c => ok(c, view(find(c.req.param('id'), c.get('did')))))
  app.get('/:id/leaderboard', c => ok(c, {rows: []}))
  return app
}
