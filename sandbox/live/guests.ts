import type {Hono} from 'hono'
import type {GuestStatus} from '@/lib/live/api/streaming/guests'
import {forbidden, refused} from '../backend/commerce/requests'
import {jsonBody, ok, type Signed} from '../http/backend'
import {reasonFor} from './reasons'
import type {Shows} from './shows'

const MOST_GUESTS = 4

/** Who talks along. */
export function guestRoutes(app: Hono<Signed>, shows: Shows) {
  const path = '/:id/guests'
  app.get(path, c => {
    const {guests} = shows.get(c.req.param('id'))
    return ok(c, {guests: [...guests].map(([guestDid, status]) => ({guestDid, status}))})
  })
  const place = (id: string, did: string, status: GuestStatus) => {
    const show = shows.get(id)
    show.guests.set(did, status)
    if (!show.isOnStage(did)) shows.lines.silence(show.roomId, did)
    shows.changed(show, 'guests')
  }
  app.post(`${path}/invite`, async c => {
    const show = shows.ledBy(c.req.param('id'), c.get('did'), true)
    place(show.id, (await jsonBody(c)).text('guestDid'), 'invited')
    return ok(c)
  })
  app.post(`${path}/request`, c => {
    const show = shows.get(c.req.param('id'))
    const did = c.get('did')
    if (show.blocked.has(did)) throw forbidden(reasonFor(c, 'removed'))
    if (show.guestSettings.guestRequestsEnabled === false) throw forbidden(reasonFor(c, 'unasked'))
    if (!show.isOnStage(did)) place(show.id, did, 'requested')
    return ok(c)
  })
  app.post(`${path}/:did/approve`, c => {
    const show = shows.get(c.req.param('id'))
    const did = c.req.param('did')
    const status = show.guests.get(did)
    // Whoever was invited lets themselves in; whoever asked is let in by the host.
    if (!(status === 'invited' && c.get('did') === did)) shows.ledBy(show.id, c.get('did'))
    if (status !== 'invited' && status !== 'requested') throw refused('They have not asked')
    const onStage = [...show.guests.keys()].filter(one => show.isOnStage(one)).length
    const most = Number(show.guestSettings.maxGuests ?? MOST_GUESTS)
    if (onStage >= most) throw refused(reasonFor(c, 'full'), 'STAGE_FULL')
    place(show.id, did, 'approved')
    return ok(c)
  })
  app.post(`${path}/:did/leave`, c => {
    if (c.get('did') !== c.req.param('did')) throw forbidden('Only they themselves')
    place(c.req.param('id'), c.req.param('did'), 'left')
    return ok(c)
  })
  for (const [what, status] of [
    ['reject', 'rejected'],
    ['kick', 'kicked'],
  ] as const) {
    app.post(`${path}/:did/${what}`, c => {
      const show = shows.get(c.req.param('id'))
      const did = c.req.param('did')
      const isOwnNo = what === 'reject' && c.get('did') === did
      if (!isOwnNo) shows.ledBy(show.id, c.get('did'))
      place(show.id, did, status)
      return ok(c)
    })
  }
  app.get('/:id/guest-settings', c => ok(c, shows.get(c.req.param('id')).guestSettings))
  app.put('/:id/guest-settings', async c => {
    const show = shows.ledBy(c.req.param('id'), c.get('did'))
    Object.assign(show.guestSettings, (await jsonBody(c)).all)
    return ok(c, show.guestSettings)
  })
  app.put('/:id/layout', async c => {
    const show = shows.ledBy(c.req.param('id'), c.get('did'))
    show.layout = (await jsonBody(c)).text('layout')
    return ok(c)
  })
}
