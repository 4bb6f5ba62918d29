/*
 * Lets people list, add, change and delete their own planned posts. Before each route runs,
 * whatever is due gets published, so answers and checks see the present status. Bodies pass
 * through `readPlan`, which checks each part alone, and then `checkTime`, which looks at status
 * and time together. The rows belong to the store from `plansOf`; what leaves here is a view with
 * the error in the reader's language.
 */
import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import type {ScheduledPost} from '@/lib/composer/api/plans'
import {missing, refused} from '../backend/commerce/requests'
import {inLanguageOf, jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import type {Fields} from '../http/fields'
import {pageBy} from '../world/paging'
import type {World} from '../world/world'
import {type PlannedPost, plansOf} from './plans'

/**
 * Publishing and published are absent: from the moment a post starts to go out, it can no longer
 * be changed or deleted.
 */
const OPEN = ['draft', 'scheduled', 'failed', 'cancelled']

const view = (c: Context, {error, ...post}: PlannedPost): ScheduledPost => ({
  ...post,
  error: error && inLanguageOf(c, error),
})

/** All that somebody has planned, as they are told of it. */
export const plannedPosts = (world: World, c: Context<Signed>) =>
  plansOf(world)
    .of(c.get('did'))
    .map(post => view(c, post))

/** What a body says of a post, each part checked. */
function readPlan(body: Fields): Partial<Pick<PlannedPost, 'text' | 'scheduled_at' | 'status'>> {
  const text = body.textOr('text', undefined)
  if (text !== undefined && !text.trim()) throw refused('Write something first')
  const status = body.textOr('status', undefined)
  if (status !== undefined && status !== 'draft' && status !== 'scheduled') {
    throw refused('"status" must be draft or scheduled')
  }
  const scheduled_at = body.textOr('scheduled_at', undefined)
  if (scheduled_at !== undefined && Number.isNaN(Date.parse(scheduled_at))) {
    throw refused('"scheduled_at" must be a time')
  }
  // Parts that were not sent are left out rather than set to undefined, or a PATCH of the text
  // would wipe the time. Times are rewritten as UTC because `publishDue` compares them as strings.
  return {
    ...(text !== undefined && {text}),
    ...(status && {status}),
    ...(scheduled_at && {scheduled_at: new Date(scheduled_at).toISOString()}),
  }
}

function checkTime({status, scheduled_at}: Partial<PlannedPost>) {
  // Drafts may have no time, or one that has passed.
  if (status !== 'scheduled') return
  if (!scheduled_at || Date.parse(scheduled_at) <= Date.now()) {
    throw refused('This time has passed. Choose a later one.')
  }
}

/** Posts that are planned ahead. */
export function schedule(world: World) {
  const plans = plansOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.use(async (_, next) => {
    await plans.publishDue()
    await next()
  })

  app.get('/posts', c => {
    const query = queryOf(c)
    const status = query.textOr('status', '')
    const found = plannedPosts(world, c).filter(one => !status || one.status === status)
    const {items, cursor} = pageBy(found, query, ({id}) => id, 30)
    return ok(c, {posts: items, cursor})
  })

  app.get('/calendar', c => {
    const query = queryOf(c)
    const [start, end] = [query.text('start'), query.text('end')].map(Date.parse)
    const posts = plannedPosts(world, c).filter(({status, scheduled_at}) => {
      // A plan without a time becomes NaN, which fails both comparisons and so stays off the
      // calendar. The start belongs to the range, the end does not.
      const at = Date.parse(scheduled_at ?? '')
      return status !== 'cancelled' && at >= start && at < end
    })
    return ok(c, {posts})
  })

  app.post('/posts', async c => {
    // Without a status the post counts as scheduled, so a body with text alone is refused for want
    // of a time.
    const {text, status = 'scheduled', ...more} = readPlan(await jsonBody(c))
    if (!text) throw refused('Write something first')
    const post = {id: `plan-${randomUUID()}`, text, status, ...more}
    checkTime(post)
    return ok(c, view(c, plans.add(c.get('did'), post)))
  })

  /** One that can still be changed. */
  const own = (c: Context<Signed>) => {
    const found = plans.find(c.req.param('id') ?? '')
    // The owner is checked before the status, so others cannot learn whether a post is out.
    if (found?.owner !== c.get('did')) throw missing('Planned post')
    if (OPEN.includes(found.row.status)) return found.row
    throw new BackendError(409, 'This post is out already.', 'ALREADY_POSTED')
  }

  app.patch('/posts/:id', async c => {
    // The body is read first. From `own` to the assignment there is no await, so the post cannot
    // start to go out in between.
    const changes = readPlan(await jsonBody(c))
    const post = own(c)
    // Checks the post as it would be after the change: a draft that becomes scheduled is judged by
    // its stored time if no new one was sent.
    checkTime({...post, ...changes})
    // Changes the stored row itself. An edit clears the old error but keeps the status, so a
    // failed post goes out again once it is sent as scheduled.
    return ok(c, view(c, Object.assign(post, {error: undefined}, changes)))
  })

  app.delete('/posts/:id', c => {
    plans.remove(own(c).id)
    return ok(c)
  })
  return app
}
