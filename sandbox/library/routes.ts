/*
 * Puts the library's routes together and answers those for documents, entities, topics and quotes
 * itself. The order of mounting decides who gets in: what stands before the sign-in check is open,
 * and what follows it knows the person by `did`. Lists are filtered from the entries of the world,
 * sorted, and handed to shared helpers that cut them into pages.
 */
import {type Context, Hono} from 'hono'
import type {LibraryDocument} from '@/lib/library/api/types'
import {ok, queryOf, type Signed, signedIn} from '../http/backend'
import type {World} from '../world/world'
import {documentPage, invalid, missing, page, recordsOf} from './answers'
import {ENTITIES} from './catalogue/entities'
import {type Entry, libraryOf} from './library'
import {offers, selections} from './offers'
import {ownReading} from './own-reading'
import {progressOf, readerOf} from './readers'
import {boughtFiles, purchases} from './shelf-routes'
import {sounds} from './sounds'

const DAY = 24 * 3600_000

/**
 * Days are an age, so the smallest number is the newest. Reads go the other way, with the largest
 * first.
 */
const SORTS: Record<string, (one: Entry, other: Entry) => number> = {
  new: (one, other) => one.draft.days - other.draft.days,
  popular: (one, other) => other.draft.reads - one.draft.reads,
}

/**
 * Without a wish the newest come first. An unknown one is refused, not ignored, so a misspelt sort
 * does not pass for a result.
 */
function sorted(c: Context, entries: Entry[]) {
  const sort = SORTS[queryOf(c).textOr('sort', 'new')]
  if (!sort) throw invalid('"sort" must be "new" or "popular"')
  return entries.toSorted(sort)
}

/** Documents to read and to hear. Guests get a taste (`offers`), players and links need no token. */
export function library(world: World) {
  // Looked up on each request rather than once at the start.
  const shelves = () => libraryOf(world)
  const all = () => [...shelves().documents.values()]
  const entryOf = (c: Context) => {
    const found = shelves().documents.get(c.req.param('slug') ?? '')
    if (!found) throw missing('Document')
    return found
  }

  const app = new Hono<Signed>()
  app.route('/', offers(world))
  app.route('/audio', sounds(world))
  app.route('/files', boughtFiles(world))
  // Middleware in Hono acts on what is registered after it, so moving a route across this line
  // changes whether it needs a token.
  app.use(signedIn(world))
  app.route('/', selections(world))
  app.route('/', ownReading(world))
  app.route('/purchases', purchases(world))

  app.get('/documents', c => {
    const query = queryOf(c)
    // An empty value sets no condition, and those that are given must all hold.
    const [topic, author, type] = ['topic', 'author', 'type'].map(name => query.textOr(name, ''))
    // Only "1" asks for sound. Any other value leaves the list as it is, and does not select
    // documents without a voice.
    const isHeard = query.textOr('audio', '') === '1'
    const found = all().filter(
      ({draft}) =>
        (!topic || draft.topics.includes(topic)) &&
        (!author || draft.by === author) &&
        (!type || draft.type === type) &&
        (!isHeard || draft.voice),
    )
    return documentPage(c, sorted(c, found))
  })

  app.get('/documents/:slug', c => {
    const entry = entryOf(c)
    const {slug, by} = entry.draft
    // The one answer that joins a record with its full text and with what this person did with it,
    // so it differs from reader to reader.
    const detail: LibraryDocument = {
      ...entry.record,
      ...entry.content,
      author: shelves().authors.find(author => author.slug === by),
      related: recordsOf(nearest(entry, all()).slice(0, 4)),
      isBookmarked: readerOf(world, c.get('did')).saved.includes(slug),
      progress: progressOf(world, c.get('did'), slug),
    }
    return ok(c, detail)
  })
  app.get('/documents/:slug/entities', c => ok(c, entryOf(c).entities))
  app.get('/documents/:slug/quotes', c => ok(c, entryOf(c).quotes))
  app.get('/documents/:slug/timestamps', c => ok(c, entryOf(c).times))

  app.get('/entities/:id', c => {
    const found = ENTITIES[c.req.param('id')]
    if (!found) throw missing('Entity')
    const {name, wikipedia_summary} = found
    return ok(c, {name, wikipedia_summary})
  })

  app.get('/topics/:slug', c => {
    const topic = shelves().topics.find(({slug}) => slug === c.req.param('slug'))
    if (!topic) throw missing('Topic')
    const found = all().filter(({draft}) => draft.topics.includes(topic.slug))
    // The topic goes along with its documents, so one request is enough for a topic's page. The
    // sort is checked in the same way as for the full list.
    return documentPage(c, sorted(c, found), 'documents', {beside: topic})
  })

  app.get('/quotes', c => {
    // From 0 on by default, which lets in quotes without English. Asking for 1 or more leaves
    // those out.
    const least = queryOf(c).number('importance', 0)
    // Quotes of equal importance keep the order of their documents, which keeps pages steady from
    // one request to the next.
    const found = all()
      .flatMap(({quotes}) => quotes.filter(({importance}) => importance >= least))
      .toSorted((one, other) => other.importance - one.importance)
    return page(c, found, {key: ({id}) => id, data: quotes => ({quotes}), size: 12})
  })
  app.get('/quotes/daily', c => {
    // Only quotes of importance 3 from a document with a sound can be the quote of a day.
    const best = all().flatMap(({quotes}) =>
      quotes.filter(({importance, audio_url}) => importance === 3 && audio_url),
    )
    // Whole days since the epoch, so it changes at midnight UTC and is the same for everyone. With
    // 5 quotes, day 12 takes index 2. With none, the index is no number and the answer is null.
    return ok(c, best[Math.floor(Date.now() / DAY) % best.length] ?? null)
  })

  return app
}

/** Others, beginning with those that have most in common with it. */
function nearest({draft: {slug, by, topics}}: Entry, all: Entry[]) {
  // The same author counts as much as one shared topic, so a document by the same author with two
  // topics in common gets 3.
  const common = ({draft}: Entry) =>
    Number(draft.by === by) + draft.topics.filter(topic => topics.includes(topic)).length
  // The document itself would win, so it is taken out first. Those with nothing in common stay at
  // the end and can still fill a short list.
  return all
    .filter(({draft}) => draft.slug !== slug)
    .toSorted((one, other) => common(other) - common(one))
}
