/*
 * Keeps what each person reads, saves and follows, in memory and separately for each world.
 * Callers get the reader itself and change it in place, so there is no step for saving. Readings
 * hold only what the person did; title, author and length are added from the document or the
 * bought file when progress is asked for.
 */
import type {LibraryDocument, ReadingProgress} from '@/lib/library/api/types'
import {didOf} from '../world/identities'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {missing} from './answers'
import {libraryOf} from './library'
import {purchasesOf, recordOf} from './shelf'

const HOUR = 3600_000
/** Bought files are called by it and the id of their download. */
const SHELF = 'shelf:'

/**
 * The part of a progress that belongs to the reader. The rest is looked up, so it is not stored
 * twice.
 */
type Reading = Pick<
  ReadingProgress,
  'scroll_pct' | 'is_completed' | 'time_spent_sec' | 'updated_at'
>

/** What somebody has read, saved and followed, by slug. What was saved or followed last stands in front. */
type Reader = {readings: Map<string, Reading>; saved: string[]; followed: string[]}

/**
 * The train, for instance, becomes a share of 0.65 with 180 seconds, last touched 31 hours ago. A
 * share of exactly 1 makes a document finished.
 */
const BEGUN: [slug: string, share: number, minutes: number, hoursAgo: number][] = [
  ['long-evening', 0.42, 96, 9],
  ['train', 0.65, 3, 31],
  ['late-light', 0.2, 1, 75],
  ['goat', 1, 6, 190],
]

/**
 * A function, because its lists are changed in place: each world needs its own, with times counted
 * back from its own start.
 */
const aminaReads = (): Reader => ({
  readings: new Map(
    BEGUN.map(([slug, share, minutes, hoursAgo]) => [
      slug,
      {
        scroll_pct: share,
        is_completed: share === 1,
        time_spent_sec: minutes * 60,
        updated_at: new Date(Date.now() - hoursAgo * HOUR).toISOString(),
      },
    ]),
  ),
  saved: ['kiln', 'soup', 'cat', 'star-names', 'tar', 'knots', 'irrigation'],
  followed: ['jonas-lindqvist', 'omar-tazi'],
})

/**
 * Amina alone has a past here. Others come in when they are first asked for.
 */
const readersOf = perWorld(() => new Map([[didOf('amina'), aminaReads()]]))

/**
 * A new reader is put into the map at once, even for a mere look, so that what the caller then
 * changes is found by the next request.
 */
export function readerOf(world: World, did: string): Reader {
  const readers = readersOf(world)
  const found = readers.get(did) ?? {readings: new Map(), saved: [], followed: []}
  readers.set(did, found)
  return found
}

/** In the list, or no longer; tells which. */
export function toggle(list: string[], slug: string) {
  const at = list.indexOf(slug)
  if (at < 0) list.unshift(slug)
  else list.splice(at, 1)
  // Still the place from before the change, so true means that the slug was added.
  return at < 0
}

/**
 * What progress tells about its document, in a form that catalogue records and bought files can
 * both fill.
 */
type AboutIt = Pick<
  LibraryDocument,
  | 'id'
  | 'title'
  | 'author_slug'
  | 'author_name'
  | 'author_avatar_url'
  | 'word_count'
  | 'content_type'
  | 'reading_time_min'
>

/** The document of a slug, or the file that this person bought. */
export function aboutOf(world: World, did: string, slug: string): AboutIt {
  // The id is encoded and compared, rather than the slug decoded. As this searches the purchases
  // of one person, another's file is not found.
  const bought = purchasesOf(world, did).find(({id}) => slug === SHELF + encodeURIComponent(id))
  const found = bought ? recordOf(world, bought) : libraryOf(world).documents.get(slug)?.record
  if (!found) throw missing('Document')
  return found
}

/**
 * Null means that this person has not begun it. The document is looked up after that, so a slug
 * never read gives null and no error, known or not.
 */
export function progressOf(world: World, did: string, slug: string): ReadingProgress | null {
  const reading = readerOf(world, did).readings.get(slug)
  if (!reading) return null
  const about = aboutOf(world, did, slug)
  return {
    document_id: about.id,
    document_slug: slug,
    document_title: about.title,
    author_slug: about.author_slug,
    author_name: about.author_name,
    author_avatar_url: about.author_avatar_url,
    word_count: about.word_count,
    content_type: about.content_type,
    reading_time_min: about.reading_time_min,
    ...reading,
  }
}

/** The latest first. */
export const allProgressOf = (world: World, did: string) =>
  [...readerOf(world, did).readings.keys()]
    .flatMap(slug => progressOf(world, did, slug) ?? [])
    .toSorted((one, other) => (one.updated_at < other.updated_at ? 1 : -1))
