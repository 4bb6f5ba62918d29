/*
 * Chooses documents for the places where nobody browses a list: picks and a passage search in one
 * app, featured documents and the full search in the other. They are two apps so that the routes
 * can mount the first before the sign-in check and the second after it. Picks and passages prefer
 * the asked language, and both searches compare texts through the same `finder`.
 */
import {type Context, Hono} from 'hono'
import {plainText} from '@/lib/strings/plain'
import {ok, queryOf, type Signed} from '../http/backend'
import {createRandom, seedOf} from '../world/random'
import type {World} from '../world/world'
import {recordsOf} from './answers'
import {type Entry, libraryOf} from './library'

/**
 * Shown in this order. A slug that the catalogue does not have is skipped.
 */
const FEATURED = ['kiln', 'red-sea', 'road', 'goat', 'star-names', 'train']

/** A taste of the library, for guests, too. */
export function offers(world: World) {
  const all = () => [...libraryOf(world).documents.values()]
  const app = new Hono<Signed>()

  app.get('/picks', c => {
    const query = queryOf(c)
    const interests = query.textOr('interests', '').split(',')
    // Chance comes from the seed in the query, not from the clock, so that the picks can be asked
    // for again.
    const random = createRandom(seedOf(query.textOr('seed', '')))
    const fits = ({topics}: Entry['draft']) => topics.some(topic => interests.includes(topic))
    // Each entry draws its number once, before the sorting, since a number drawn inside the
    // comparison would change from one look to the next. Interests outweigh chance: a fitting
    // document with 0.9 stands before another with 0.1.
    const found = all()
      .map(entry => ({entry, chance: random.next(), fits: fits(entry.draft)}))
      .toSorted((one, other) => Number(other.fits) - Number(one.fits) || one.chance - other.chance)
      .map(({entry}) => entry)
    // Sorting is stable, so language decides first, then interests, then chance. Tonight's
    // document is taken off the front and cannot come again below, though one document may be both
    // among the listens and among the reads.
    const [tonight, ...more] = recordsOf(inLanguage(c, found))
    const {topics} = libraryOf(world)
    return ok(c, {
      topics: topics.toSorted(
        (one, other) =>
          Number(interests.includes(other.slug)) - Number(interests.includes(one.slug)),
      ),
      tonight,
      listens: more.filter(({audio_url}) => audio_url).slice(0, 3),
      reads: more.slice(0, 4),
    })
  })

  app.get('/passages/search', c => {
    const query = queryOf(c)
    const fits = finder(query.text('q'))
    // Gives at most one hit for a document: its first passage that fits, or else its summary when
    // the title or the author's name does.
    const passages = inLanguage(c, all()).flatMap(({draft, record, passages}) => {
      const {slug: id, title, summary} = draft
      const text = passages.find(fits) ?? (fits(`${title} ${record.author_name}`) && summary)
      return text ? {id, title, text} : []
    })
    // Cut after sorting by language, so hits in other languages are the first to fall away.
    return ok(c, {passages: passages.slice(0, query.limit(6))})
  })
  return app
}

/** What it shows first, and what a search finds. */
export function selections(world: World) {
  const app = new Hono<Signed>()

  app.get('/featured', c => {
    const {documents, authors, topics} = libraryOf(world)
    const featured = FEATURED.flatMap(slug => documents.get(slug) ?? [])
    return ok(c, {documents: recordsOf(featured), authors, topics})
  })

  app.get('/search', c => {
    const fits = finder(queryOf(c).text('q'))
    const {documents, authors, topics} = libraryOf(world)
    // The fields are joined with spaces into one string, in which missing ones count as empty.
    // Passages are tried one by one, so words must stand together within a passage.
    const found = [...documents.values()].filter(({record, passages}) => {
      const {title, title_ar, subtitle, summary, author_name} = record
      return (
        fits([title, title_ar, subtitle, summary, author_name].join(' ')) || passages.some(fits)
      )
    })
    return ok(c, {
      documents: recordsOf(found),
      authors: authors.filter(({name, name_ar}) => fits(`${name} ${name_ar}`)),
      topics: topics.filter(({name, name_ar}) => fits(`${name} ${name_ar}`)),
    })
  })

  return app
}

/** What can be read in the asked language comes first. */
function inLanguage(c: Context, entries: Entry[]) {
  // Two letters are enough, so "ar-MA" counts as "ar".
  const wanted = queryOf(c).textOr('lang', 'en').slice(0, 2)
  // Gives 1 or 0. A draft without a language is English, and for Arabic a translation counts as
  // much as an original.
  const fits = ({draft: {lang = 'en', arabic}}: Entry) =>
    Number(lang === wanted || (wanted === 'ar' && Boolean(arabic)))
  // This orders and removes nothing, so a reader of a rare language still gets a full list.
  return entries.toSorted((one, other) => fits(other) - fits(one))
}

/**
 * Both sides go through `plainText`, the wanted words once and each text as it is tried. A part of
 * a word is enough to match.
 */
function finder(words: string) {
  const wanted = plainText(words)
  return (text: string) => plainText(text).includes(wanted)
}
