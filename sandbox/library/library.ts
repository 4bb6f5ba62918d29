/*
 * Builds the fixed part of the library for a world: authors and topics with their counts, and for
 * each draft an entry with its record, text, quotes, entities and passages. Authors and topics
 * come first, because the entries look them up. Texts are read from their sources, except one long
 * book that is composed out of the others. The routes take the finished entries and filter, sort
 * or page them.
 */
import type {
  DocumentEntity,
  DocumentTimestamp,
  LibraryAuthor,
  LibraryDocument,
  LibraryQuote,
  LibraryTopic,
} from '@/lib/library/api/types'
import {personOf} from '../backend/commerce/views'
import {didOf} from '../world/identities'
import {uuidOf} from '../world/ids'
import {perWorld} from '../world/per-world'
import {AUTHORS} from './catalogue/authors'
import {DOCUMENTS} from './catalogue/documents'
import type {DocumentDraft} from './catalogue/draft'
import {ENTITIES} from './catalogue/entities'
import {TOPICS} from './catalogue/topics'
import {longEvening} from './long-evening'
import {clock, type LibraryText, minutesFor, textOf, wordsIn} from './texts'

/**
 * In milliseconds, to turn a draft's age in days into a time.
 */
const DAY = 24 * 3600_000
/** It is put together from the others, and as long as a text gets. */
const LONG = {slug: 'long-evening', lines: 3000}

/** A document with all that is fixed about it. */
export type Entry = {
  draft: DocumentDraft
  /** As lists show it. */
  record: LibraryDocument
  /**
   * Kept apart from the record so that lists do not carry whole texts. The page of a single
   * document puts the two together.
   */
  content: Pick<LibraryDocument, 'content_md' | 'content_md_ar'>
  /**
   * An importance of 0 marks a quote without English, and its English text is then left empty.
   */
  quotes: (LibraryQuote & {id: string; importance: number})[]
  /**
   * One for each word of an entity that really occurs in the text or its translation, so an entity
   * can stand here several times or not at all.
   */
  entities: DocumentEntity[]
  times: DocumentTimestamp[]
  /** What a search looks through. */
  passages: string[]
}

/** The documents, their authors and topics. What people do with them stands in `readers.ts`. */
export const libraryOf = perWorld(world => {
  // The link to a person is taken out and replaced by that person's picture, or null where there
  // is none. Documents are counted from the catalogue, so the number follows when a draft is
  // added.
  const authors = AUTHORS.map(
    ({person, ...author}): LibraryAuthor => ({
      ...author,
      avatar_url: person ? (personOf(world, didOf(person)).avatar ?? null) : null,
      document_count: DOCUMENTS.filter(({by}) => by === author.slug).length,
    }),
  )
  // A document with several topics counts in each of them, so these numbers can add up to more
  // than there are documents.
  const topics = TOPICS.map(
    (topic): LibraryTopic => ({
      ...topic,
      document_count: DOCUMENTS.filter(one => one.topics.includes(topic.slug)).length,
    }),
  )
  const sounds = `${world.addresses.backend}/api/v1/library/audio`

  const entryOf = (draft: DocumentDraft): Entry => {
    // A draft must name an author of the catalogue. With an unknown one, building the library
    // fails here rather than on a later request.
    const author = authors.find(({slug}) => slug === draft.by)!
    const text = draft.slug === LONG.slug ? longText() : textOf(draft.slug)
    // Must come before the heading, which takes its date from the record.
    const record = recordOf(draft, {text, author, topics, sounds})
    // Both languages get the same author and day, and differ in the title. The first ten
    // characters of the time are year, month and day.
    const head = (title: string) =>
      `# ${title}\n\n**${author.name}** | ${record.created_at.slice(0, 10)}\n\n`
    const {slug, title, arabic} = draft
    // The translation is a text of its own, called by the slug with ".ar" after it, and is looked
    // up only when the draft has Arabic details.
    const twin = arabic && textOf(`${slug}.ar`)
    return {
      draft,
      record,
      content: {
        content_md: head(title) + text.markdown,
        content_md_ar: arabic && twin ? head(arabic.title) + twin.markdown : null,
      },
      quotes: text.quotes.map((quote, index) => ({
        id: `${slug}-${index + 1}`,
        importance: quote.importance,
        // Some were never put into English.
        text_en: quote.importance ? quote.text : '',
        document_slug: slug,
        document_title: title,
        author_name: author.name,
        author_slug: author.slug,
        audio_url: record.audio_url,
        audio_start_sec: quote.start ?? null,
        audio_end_sec: quote.end ?? null,
      })),
      entities: (draft.entities ?? []).flatMap(name =>
        ENTITIES[name].words
          .filter(word => `${text.markdown} ${twin?.markdown}`.includes(word))
          .map(word => ({slug: name, text_in_doc: word})),
      ),
      times: text.times,
      passages: slug === LONG.slug ? [] : [...text.passages, ...(twin?.passages ?? [])],
    }
  }

  // The map keeps the order of the catalogue, which later decides between documents that sort
  // alike.
  return {authors, topics, documents: new Map(DOCUMENTS.map(one => [one.slug, entryOf(one)]))}
})

/**
 * What a record needs beyond its draft, looked up or computed once by the caller.
 */
type Around = {text: LibraryText; author: LibraryAuthor; topics: LibraryTopic[]; sounds: string}

/**
 * Turns a draft into the shape that the API gives out. What a draft leaves out becomes null, and
 * reading time and duration are worked out from the text.
 */
function recordOf(draft: DocumentDraft, {text, author, topics, sounds}: Around): LibraryDocument {
  const {slug, arabic, voice, video} = draft
  // Ages are counted back from the moment of building, so a draft of 3 days is always 72 hours old
  // at that point and the library does not grow stale.
  const created_at = new Date(Date.now() - draft.days * DAY).toISOString()
  return {
    id: uuidOf(`document ${slug}`),
    slug,
    title: draft.title,
    title_ar: arabic?.title ?? null,
    subtitle: draft.subtitle ?? null,
    subtitle_ar: arabic?.subtitle ?? null,
    author_slug: author.slug,
    author_name: author.name,
    author_avatar_url: author.avatar_url,
    date_published: created_at,
    duration: text.seconds ? clock(text.seconds) : null,
    word_count: text.words,
    content_type: draft.type,
    source_url: draft.source ?? null,
    summary: draft.summary,
    summary_ar: arabic?.summary ?? null,
    additional_info: null,
    reading_time_min: minutesFor(text.words),
    status: 'published',
    topics: topics.filter(topic => draft.topics.includes(topic.slug)),
    audio_url: voice ? `${sounds}/${slug}${voice === 'film' ? '.mp4' : ''}` : null,
    audio_url_ar: draft.dub ? `${sounds}/${slug}.ar.mp4` : null,
    has_translation: Boolean(arabic),
    youtube_url: video ? `https://videos.example/watch?v=${encodeURIComponent(video)}` : null,
    video_url: null,
    created_at,
    updated_at: created_at,
  }
}

/**
 * The result has no seconds, so its record gets no duration, and its empty lists leave it without
 * quotes and times.
 */
function longText(): LibraryText {
  // The book itself is left out, since its text is just being made. So are drafts that name a
  // language, which leaves those that count as English.
  const others = DOCUMENTS.filter(({slug, lang}) => slug !== LONG.slug && !lang)
  // A line that held nothing but a time, such as "[0:10]", becomes empty and is dropped, as blank
  // lines are. Headings go from two marks to four, because the evenings take two and the titles
  // three.
  const read = others.map(({slug, title}) => ({
    title,
    // Nobody played a sound, so there are no times.
    lines: textOf(slug).lines.flatMap(
      line => line.replace(/^\[[\d:]+\] ?/, '').replace(/^## /, '#### ') || [],
    ),
  }))
  const lines = longEvening(read, LONG.lines)
  return {
    lines,
    markdown: lines.join('\n'),
    quotes: [],
    times: [],
    passages: [],
    words: wordsIn(lines.join(' ')),
  }
}
