import type {ActorViewerState, MutedWord} from '../lexicon/actor'
import type {Facet} from '../lexicon/richtext'
import {isPictograph} from '../rich-text/graphemes'
import {isPunctuationOrSpace} from '../rich-text/punctuation'

interface MutedWordQuestion {
  mutedWords: readonly MutedWord[]
  text: string
  facets?: readonly Facet[]
  /** Tags that a post has beside those in its text. */
  outlineTags?: readonly string[]
  /** Who wrote it, for words that spare the accounts one follows. */
  actor?: {viewer?: ActorViewerState}
}

/** The muted words that a text, or one of its tags, holds. */
export function matchMutedWords(question: MutedWordQuestion): MutedWord[] {
  const {mutedWords, facets = [], outlineTags = [], actor} = question
  if (!mutedWords.length) return []
  const text = plain(question.text)
  const tags = new Set(outlineTags.map(plain))
  for (const feature of facets.flatMap(facet => facet.features)) {
    if (feature.$type === 'app.zudi.richtext.facet#tag') tags.add(plain(feature.tag))
  }
  return mutedWords.filter(({value, targets, actorTarget, expiresAt}) => {
    if (expiresAt && Date.parse(expiresAt) <= Date.now()) return false
    if (actorTarget === 'exclude-following' && actor?.viewer?.following) return false
    const word = plain(value.trim())
    if (!word) return false
    return tags.has(word) || (targets.includes('content') && holdsWord(text, word))
  })
}

export function hasMutedWord(question: MutedWordQuestion) {
  return matchMutedWords(question).length > 0
}

/**
 * Without capitals, and without the vowel marks and the long joins that Arabic may be written with. Keyboards
 * differ in how they write an accent and an apostrophe.
 */
const plain = (text: string) =>
  text
    .normalize('NFC')
    .toLowerCase()
    .replaceAll('’', "'")
    .replace(/[\u0640\u064b-\u0652]+/g, '')

/** Whole words only: "cat" is not in "category". */
function holdsWord(text: string, word: string) {
  const bound = isLetter(word, 0)
  const boundAtEnd = isLetter(word, word.length - 1)
  for (let at = text.indexOf(word); at >= 0; at = text.indexOf(word, at + 1)) {
    const end = at + word.length
    const starts = !bound || at === 0 || !isLetter(text, at - 1) || isJoined(text, at)
    if (starts && (!boundAtEnd || end === text.length || !isLetter(text, end))) return true
  }
  return false
}

/**
 * Whether only "the", or "and", stands before this place in its word: Arabic writes them as one with what
 * follows. Its other small words do so, too, but alone they make other words: "فكرة" is no "كرة".
 */
function isJoined(text: string, at: number) {
  let start = at
  while (start > 0 && at - start <= LONGEST_JOINED && isLetter(text, start - 1)) start--
  return JOINED.test(text.slice(start, at))
}

const JOINED = /^(?:و|[وف]?(?:[بكل]?ال|لل))$/
const LONGEST_JOINED = 4

/**
 * Whether a word goes on at this place. Thai, Khmer, Chinese, Japanese and Korean are written
 * without spaces, or with endings tied to the word, so their letters bound nothing.
 */
function isLetter(text: string, at: number) {
  const code = text.charCodeAt(at)
  if (code < 0x80) return /[a-z0-9_]/i.test(text[at])
  if (code >= 0xd800 && code < 0xe000) return false
  const unspaced =
    (code >= 0x0e00 && code <= 0x0eff) ||
    (code >= 0x1000 && code <= 0x11ff) ||
    (code >= 0x1780 && code <= 0x17ff) ||
    (code >= 0x2e80 && code <= 0xd7ff) ||
    (code >= 0xf900 && code <= 0xfaff)
  return !unspaced && !isPunctuationOrSpace(text[at]) && !isPictograph(code)
}

/** A word as it is kept: without its "#" and without a line break or a character that can't be seen. */
export function sanitizeMutedWordValue(value: string) {
  return value
    .trim()
    .replace(/^#(?!\ufe0f)/, '')
    .replace(/[\r\n\u00ad\u2060\u200b-\u200d]+/, '')
}
