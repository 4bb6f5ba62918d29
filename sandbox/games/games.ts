import {Hono} from 'hono'
import {keysBetween, localDateKey, shiftKey} from '@/lib/days'
import type {GamerReport, LeaderboardRow} from '@/lib/games/api/players'
import type {GamesReport} from '@/lib/games/api/reports'
import {GAMES_REPORT_REASONS} from '@/lib/games/report-reasons'
import {SIG_API_PATH} from '@/lib/voz/engine/protocol'
import {Viewer} from '../appview/viewer'
import {personOf} from '../backend/commerce/views'
import type {Realtime} from '../backend/socket'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {didOf} from '../world/identities'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {chipsOf, ITEMS, STAKES} from './chips'
import {mariassTablesOf} from './mariass/service'
import {roomsOf} from './rooms'
import {sigRoutes} from './sig/routes'
import {sigTablesOf} from './sig/service'

/** What players said of one another, for tests. */
const playerReportsOf = perWorld(
  (): (Omit<GamesReport, 'game'> & {game: string; by: string})[] => [],
)

/** What people's phones told of their games. */
const reportsOf = perWorld(() => new Map<string, GamerReport>())

/** Everything about the games but the tables that the backend runs. */
export function games(world: World, realtime: Realtime) {
  const chips = chipsOf(world)
  const rooms = roomsOf(world)
  const reports = reportsOf(world)
  realtime.addUpgrade('/api/v1/games/ws', rooms.upgrade)
  realtime.addUpgrade(`${SIG_API_PATH}/ws`, sigTablesOf(world).upgrade)
  realtime.addUpgrade('/api/v1/mariass/ws', mariassTablesOf(world).upgrade)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.route('/sig', sigRoutes(world))

  app.use('/purse/*', async (_, next) => {
    if (chips.isMissing) throw new BackendError(404, 'There is no purse', 'NOT_FOUND')
    await next()
  })
  app.get('/purse', c => ok(c, chips.view(c.get('did'))))
  app.get('/purse/catalog', c => ok(c, {items: ITEMS, stakes: STAKES}))
  app.get('/purse/history', c => {
    const {history} = chips.chestOf(c.get('did'))
    return ok(c, history.slice(0, queryOf(c).limit()))
  })
  app.get('/purse/of/:did', c => {
    const {frame} = chips.chestOf(c.req.param('did')).equipped
    return ok(c, {face: {frame}})
  })
  app.post('/purse/daily', async c => {
    const body = await jsonBody(c)
    return ok(c, chips.claim(c.get('did'), body.number('tz')))
  })
  app.post('/purse/exchange', async c => {
    const body = await jsonBody(c)
    return ok(c, chips.exchange(c.get('did'), body.number('coins'), body.text('key')))
  })
  app.post('/purse/buy', async c => {
    const body = await jsonBody(c)
    return ok(c, chips.buy(c.get('did'), body.text('item'), body.text('currency')))
  })
  app.post('/purse/equip', async c => {
    const body = await jsonBody(c)
    return ok(c, chips.equip(c.get('did'), body.text('slot'), body.text('item')))
  })
  app.post('/purse/local', async c => {
    const body = await jsonBody(c)
    body.text('game')
    return ok(c, chips.report(c.get('did'), body.flag('won'), body.text('key')))
  })

  app.get('/rooms', c => ok(c, rooms.open(queryOf(c).text('game'))))

  app.post('/reports', async c => {
    const body = await jsonBody(c)
    const did = body.text('did')
    const reason = body.text('reason')
    const by = c.get('did')
    const known = GAMES_REPORT_REASONS.find(one => one === reason)
    if (!known || did === by || !world.accounts.get(did)) {
      throw new BackendError(400, 'This can’t be reported', 'VALIDATION_ERROR')
    }
    const code = body.textOr('code', '')
    const game = body.textOr('game', 'sig')
    playerReportsOf(world).push({did, reason: known, game, ...(code && {code}), by})
    return ok(c)
  })
  app.post('/stats', async c => {
    const {all} = await jsonBody(c)
    reports.set(c.get('did'), all as unknown as GamerReport)
    return ok(c)
  })
  app.get('/leaderboard', c => {
    const query = queryOf(c)
    const board = query.text('board')
    if (board !== 'xp' && board !== 'chips') {
      throw new BackendError(400, 'There is no such board', 'VALIDATION_ERROR')
    }
    const rows = ranked(world, did =>
      board === 'chips'
        ? chips.view(did).chips
        : ((reports.get(did) ?? played(world, did))?.xp ?? 0),
    )
    const mine = rows.find(({did}) => did === c.get('did'))
    return ok(c, {
      rows: rows.slice(0, query.limit()),
      me: mine ? {rank: mine.rank, score: mine.score} : null,
    })
  })
  app.get('/players/:did', c => {
    const account = world.accounts.find(c.req.param('did'))
    if (account?.host !== 'own' || account.status) {
      throw new BackendError(404, 'Player not found', 'NOT_FOUND')
    }
    const {did, handle, displayName, avatar, description} = new Viewer(world, 'pds').person(
      account.did,
    )
    const face = {did, handle, displayName, avatar, bio: description?.split('\n')[0]}
    return ok(c, {...face, ...(reports.get(did) ?? played(world, did))})
  })
  return app
}

const DAY = 24 * 3_600_000

/** What somebody played whose phone has said nothing: the same each time, and nothing for who has just come. */
function played({accounts}: World, did: string): GamerReport | undefined {
  const joined = Date.parse(accounts.get(did)?.createdAt ?? '')
  if (joined > Date.now() - DAY) return
  const size = [...did].reduce((sum, letter) => sum + letter.charCodeAt(0), 0)
  if (did === didOf('amina') || size % 5 === 0) return
  const now = Date.now()
  const plays = {sig: size % 41, mariass: size % 23, ronda: size % 7}
  const last = {sig: now - (size % 90) * 60_000, mariass: now - 5 * 3_600_000, ronda: now - 3e8}
  const total = plays.sig + plays.mariass + plays.ronda
  const streak = size % 9
  const xp = 100 * total + 50 * streak
  let level = 1
  while (50 * level * (level + 3) <= xp) level++
  const today = localDateKey(new Date())
  const days = keysBetween(shiftKey(today, 1 - streak), today)
  return {plays, last, days, xp, level, streak}
}

const STRANGERS = (
  'Aïcha,Bilal,Chaimae,Dounia,Elias,Farah,Ghali,Hiba,Imane,Jad,Kawtar,Lina,Mounir,Nada,Othmane,' +
  'Rania,Saad,Tiziri,Wassim,Yasmine,Zakaria,أمينة,بشرى,جواد,حنان,رشيد,سلمى,عمر,ليلى,مريم,نور,ياسين'
).split(',')

/** Everybody who has played, among strangers. */
function ranked(world: World, scoreOf: (did: string) => number): LeaderboardRow[] {
  const known = world.accounts
    .all()
    .filter(({host, status}) => host === 'own' && !status)
    .map(({did}) => ({...personOf(world, did), score: scoreOf(did)}))
    .filter(({score}) => score > 0)
  const strangers = STRANGERS.map((displayName, index) => ({
    did: `did:plc:player${index + 1}`,
    displayName,
    score: 150 * (STRANGERS.length - index) + 50 * (index % 3),
  }))
  return [...known, ...strangers]
    .sort((a, b) => b.score - a.score)
    .map((row, index) => ({...row, rank: index + 1}))
}
