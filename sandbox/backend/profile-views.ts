import {Hono} from 'hono'
import {Viewer} from '../appview/viewer'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {didOf} from '../world/identities'
import {pageBy} from '../world/paging'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'

const DAY = 24 * 3600_000

interface View {
  profileDid: string
  viewerDid: string
  at: number
}

/** Whom the demo account finds when it asks who came by: each as often as it stands here, some long ago. */
const CAME_BY = [
  'salma',
  'youssef',
  'hugo',
  'youssef',
  'lea',
  'omar',
  'salma',
  'fatima',
  'yara',
  'ben',
  'zineb',
]

const viewsOf = perWorld((): View[] =>
  Array.from({length: 40}, (_, index) => ({
    profileDid: didOf('amina'),
    viewerDid: didOf(CAME_BY[(index * 3 + (index >> 3)) % CAME_BY.length]),
    at: Date.now() - (index + 0.4) ** 1.3 * 0.6 * DAY,
  })),
)

/** Who looked at whose profile. */
export function profileViews(world: World) {
  const views = viewsOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/profile-viewers', c => {
    const input = queryOf(c)
    const days = Number(/^(\d+)d$/.exec(input.textOr('period', '30d'))?.[1])
    if (!days) throw new BackendError(400, 'Unknown period', 'VALIDATION_ERROR')
    const since = Date.now() - days * DAY
    const its = views.filter(({profileDid, at}) => profileDid === c.get('did') && at >= since)
    const visitors = Map.groupBy(
      its.toSorted((a, b) => b.at - a.at),
      ({viewerDid}) => viewerDid,
    )
    const page = pageBy([...visitors], input, ([did]) => did, 30)
    const viewer = new Viewer(world, 'backend', c.get('did'))
    return ok(c, {
      viewers: page.items.map(([did, visits]) => visitor(viewer, did, visits)),
      cursor: page.cursor,
      views: its.length,
      visitors: visitors.size,
    })
  })

  app.post('/profile-view', async c => {
    const profileDid = (await jsonBody(c)).text('profileDid')
    if (!world.accounts.get(profileDid)) throw new BackendError(404, 'No such profile', 'NOT_FOUND')
    const viewerDid = c.get('did')
    if (viewerDid !== profileDid) views.push({profileDid, viewerDid, at: Date.now()})
    return ok(c)
  })
  return app
}

/** `visits` begin with the latest. */
function visitor(viewer: Viewer, did: string, visits: View[]) {
  const {handle, displayName = '', avatar = ''} = viewer.basic(did)
  return {
    viewerDid: did,
    handle,
    displayName,
    avatarUrl: avatar,
    lastViewed: new Date(visits[0].at).toISOString(),
    totalViews: visits.length,
  }
}
