/*
 * Lets a person keep bookmarks, follow authors and report reading. Each request finds its reader
 * by the identity that the sign-in check left in the context, so these routes must be mounted
 * behind that check. Changes are made directly in the reader's lists and map, after the input has
 * been looked at.
 */
import {type Context, Hono} from 'hono'
import {jsonBody, ok, type Signed} from '../http/backend'
import type {World} from '../world/world'
import {documentPage, invalid, missing} from './answers'
import {libraryOf} from './library'
import {aboutOf, allProgressOf, readerOf, toggle} from './readers'

/** What the signed-in person saves, follows and reads. */
export function ownReading(world: World) {
  const reader = (c: Context<Signed>) => readerOf(world, c.get('did'))
  // Throws rather than returning nothing, so callers can use the result at once and an unknown
  // slug ends as an error for a missing author.
  const authorCalled = (wanted?: string) => {
    const found = libraryOf(world).authors.find(({slug}) => slug === wanted)
    if (!found) throw missing('Author')
    return found
  }

  const app = new Hono<Signed>()

  app.get('/bookmarks', c => {
    const {documents} = libraryOf(world)
    // The saved order is kept, with the latest in front. Slugs without a document in the catalogue
    // are left out.
    const saved = reader(c).saved.flatMap(slug => documents.get(slug) ?? [])
    return documentPage(c, saved, 'bookmarks', {size: 5})
  })
  app.post('/bookmarks', async c => {
    const slug = (await jsonBody(c)).text('documentSlug')
    // Called for its error alone: an unknown slug must fail before the list is changed.
    aboutOf(world, c.get('did'), slug)
    return ok(c, {bookmarked: toggle(reader(c).saved, slug)})
  })

  app.get('/followed-authors', c => ok(c, reader(c).followed.map(authorCalled)))
  app.get('/authors/:slug', c => ok(c, authorCalled(c.req.param('slug'))))
  app.post('/authors/:slug/follow', c => {
    // The author is looked up first, so no unknown slug gets into the list.
    toggle(reader(c).followed, authorCalled(c.req.param('slug')).slug)
    return ok(c)
  })

  app.get('/progress', c => ok(c, allProgressOf(world, c.get('did'))))
  app.post('/progress', async c => {
    const body = await jsonBody(c)
    const slug = body.text('documentSlug')
    const share = body.number('scrollPct')
    const seconds = body.number('timeSpentSec')
    // The slug may also be that of a file this person bought. For anybody else it is missing, and
    // nothing is stored.
    aboutOf(world, c.get('did'), slug)
    if (share < 0 || share > 1) throw invalid('"scrollPct" must lie between 0 and 1')
    if (seconds < 0 || !Number.isInteger(seconds)) throw invalid('"timeSpentSec" must be whole')
    // Absent means no news, so there is no need for false, and it is refused.
    if (body.has('isCompleted') && !body.flag('isCompleted')) {
      throw invalid('"isCompleted" is true or absent')
    }
    const {readings} = reader(c)
    const before = readings.get(slug)
    // The place is replaced, the time is added and finishing sticks. After 10 seconds, a report of
    // 20 more at 0.3 leaves 30 seconds at 0.3.
    readings.set(slug, {
      scroll_pct: share,
      is_completed: body.has('isCompleted') || (before?.is_completed ?? false),
      time_spent_sec: (before?.time_spent_sec ?? 0) + seconds,
      updated_at: new Date().toISOString(),
    })
    return ok(c)
  })

  return app
}
