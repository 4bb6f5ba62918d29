/*
 * Takes requests for badges, lets the administrator decide on them, and tells anyone signed in who
 * holds which badge. A request moves from pending, perhaps through under_review, to approved or
 * rejected, and stays there. No separate record of badges is kept here: they are read off the
 * approved requests. Approval also writes a verification record, by which the rest of the network
 * learns of it.
 */
import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {graphemeLength} from '@/atproto/rich-text/graphemes'
import type {VerificationRequest} from '@/lib/people/api/badges'
import {BADGE_TYPES} from '@/lib/people/badge-kinds'
import {LONGEST_BADGE_REASON} from '@/lib/people/limits'
import {ADMINISTRATOR} from '../backend/commerce/payouts'
import {forbidden, missing, refused} from '../backend/commerce/requests'
import {personOf} from '../backend/commerce/views'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {LABELER_DID} from '../world/identities'
import {tidAt} from '../world/ids'
import {pageBy} from '../world/paging'
import type {World} from '../world/world'
import {badgeRequestsOf, type StoredRequest} from './badge-requests'

const DECISIONS = ['under_review', 'approved', 'rejected'] as const

/**
 * A request under review is still open and may be reviewed again.
 */
const isDecided = ({status}: StoredRequest) => status === 'approved' || status === 'rejected'

/** Badges, and those who ask for one. */
export function verification(world: World) {
  const requests = badgeRequestsOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  // Relies on new requests being put in front: the first match is the latest.
  const latestOf = (did: string) => requests.find(one => one.did === did)
  // Looks for an approved request of any age, unlike `latestOf`; somebody without one gets null.
  const badgeOf = (did: string) => ({
    badge_type:
      requests.find(one => one.did === did && one.status === 'approved')?.badge_type ?? null,
  })
  const view = (request: StoredRequest): VerificationRequest => {
    const {handle, displayName, avatar} = personOf(world, request.did)
    return {...request, handle, display_name: displayName, avatar}
  }

  app.get('/badge', c => ok(c, badgeOf(queryOf(c).text('did'))))
  app.post('/badges', async c => {
    const dids = (await jsonBody(c)).texts('dids')
    return ok(c, Object.fromEntries(dids.map(did => [did, badgeOf(did)])))
  })

  app.get('/status', c => {
    const {status = null, badge_type = null, reason = null} = latestOf(c.get('did')) ?? {}
    return ok(c, {status, badge_type, reason: reason || null})
  })

  app.post('/requests', async c => {
    const did = c.get('did')
    const body = await jsonBody(c)
    const before = latestOf(did)
    // A rejection alone opens the way to ask again. Pending, under review and approved all block a
    // second request.
    if (before && before.status !== 'rejected') {
      throw new BackendError(409, 'You have asked for a badge already.', 'ALREADY_ASKED')
    }
    const badge_type = body.text('badge_type')
    if (!BADGE_TYPES.some(type => type === badge_type)) throw refused('There is no such badge')
    const text = body.text('text').trim()
    // Counts what a reader sees as letters, after trimming: an emoji built from several code
    // points is one.
    if (graphemeLength(text) > LONGEST_BADGE_REASON)
      throw refused(`"text" has at most ${LONGEST_BADGE_REASON} letters`)
    const request: StoredRequest = {
      id: `badge-${randomUUID()}`,
      did,
      badge_type,
      category: body.text('category'),
      text,
      link: body.textOr('link', ''),
      status: 'pending',
      reason: '',
      created_at: new Date().toISOString(),
    }
    // In front, not at the end, as `latestOf` and the order of the administrator's list depend on
    // it.
    requests.unshift(request)
    return ok(c, view(request))
  })

  // Has to stand before the admin routes, because Hono runs handlers in the order they were added.
  app.use('/admin/*', async (c, next) => {
    if (c.get('did') !== ADMINISTRATOR) throw forbidden('Only for administrators')
    await next()
  })

  app.get('/admin/requests', c => {
    const query = queryOf(c)
    const status = query.textOr('status', '')
    const found = requests.filter(one => !status || one.status === status)
    const {items, cursor} = pageBy(found, query, ({id}) => id, 30)
    return ok(c, {requests: items.map(view), cursor})
  })

  app.post('/admin/requests/:id/review', async c => {
    const request = requests.find(({id}) => id === c.req.param('id'))
    if (!request) throw missing('Request')
    // Holds for the administrator too, whose own request stays undecided by them.
    if (request.did === c.get('did')) throw forbidden('Nobody decides on their own request')
    if (isDecided(request)) {
      throw new BackendError(409, 'Somebody has decided on this already.', 'ALREADY_DECIDED')
    }
    const body = await jsonBody(c)
    // Searching the list, rather than testing for membership, gives the value its narrow type; any
    // other word gives undefined and is refused.
    const decision = DECISIONS.find(one => one === body.text('decision'))
    if (!decision) throw refused(`"decision" must be one of ${DECISIONS.join(', ')}`)
    request.status = decision
    request.reason = body.textOr('reason', '').trim()
    // Under review and rejected leave the network as it is.
    if (decision === 'approved') verify(world, request.did)
    return ok(c, view(request))
  })
  return app
}

const VERIFICATION = 'app.zudi.graph.verification'

/** The whole network sees it, beside the name that the account has now. */
function verify(world: World, subject: string) {
  // Handle and display name are copied into the record at this moment. The record lies in the
  // labeler's repo, not in that of the person it speaks of.
  const {handle, displayName = ''} = personOf(world, subject)
  const createdAt = new Date().toISOString()
  const record = {$type: VERIFICATION, subject, handle, displayName, createdAt}
  world.repos.put(LABELER_DID, VERIFICATION, tidAt(Date.now()), record)
}
