/*
 * Pins down how a library text is cut into blocks, list rows and inline runs, and how quotes are
 * matched against it. Most cases run through small helpers that write the result as short strings,
 * so a table row shows input and outcome side by side. The index of names is built once and shared
 * by the inline tests, which makes the state inside its pattern part of what is tested.
 */
import {expect, test} from 'vitest'
import {buildEntityIndex} from './entities'
import {inlineRuns} from './inline'
import {listItems} from './list-items'
import {parseBlocks} from './parse'
import {isArabicText, normaliseForMatch} from './passage'
import {isBlockHighlighted, quotedPhrases} from './quoted'
import {parseTimestampToSeconds} from './time'

/** "text: Welcome" for each block, with the level behind a heading's kind. */
const read = (text: string, whole?: boolean) =>
  parseBlocks(text, whole).map(({type, level = '', content}) => `${type}${level}: ${content}`)

// A row with no expected blocks, such as "# Title", means the line is left out. Several rows mark
// limits: "123:45" has too many digits before the colon, "[10:00]Intro" lacks the space after the
// time, and the indented "10:00" and "- b" miss because those patterns are tried on the untrimmed
// line. For the same reason a carriage return can survive at the end of a text or heading.
test.each([
  ['[05:30] Welcome back', 'timestamp: 05:30', 'text: Welcome back'],
  ['05:30', 'timestamp: 05:30'],
  ['  [1:02:03]  ', 'timestamp: 1:02:03'],
  ['10:00 am', 'timestamp: 10:00', 'text: am'],
  ['123:45', 'text: 123:45'],
  ['[10:00]Intro', 'text: [10:00]Intro'],
  ['  10:00 indented', 'text: 10:00 indented'],
  ['# Title'],
  ['#Title', 'text: #Title'],
  ['#', 'text: #'],
  ['## Part one', 'heading2: Part one'],
  ['#### Small print ', 'heading4: Small print '],
  ['##### x', 'text: ##### x'],
  ['**The Editors** | 2019'],
  ['*An introduction of some twenty characters*'],
  [
    '*An introduction of some twenty characters*.',
    'text: *An introduction of some twenty characters*.',
  ],
  ['*short*', 'text: *short*'],
  ['**Host:** Hello there', 'speaker: Host', 'text: Hello there'],
  ['**Host:**', 'speaker: Host'],
  ['**Host**: Hi', 'text: **Host**: Hi'],
  ['> said', 'blockquote: said'],
  ['>said', 'text: >said'],
  ['- a\n2. b\n• c', 'list: - a\n2. b\n• c'],
  ['- a\n\n2. b', 'list: - a', 'list: 2. b'],
  ['- a\n  - b\nc', 'list: - a', 'text: - b', 'text: c'],
  ['One\nTwo\r\n \nThree', 'text: One', 'text: Two', 'text: Three'],
  ['[05:30] Welcome\r\n## Part\r', 'timestamp: 05:30', 'text: Welcome\r', 'heading2: Part\r'],
  [''],
])('%j is read as %j %j %j', (text, ...blocks) => {
  expect(read(text)).toEqual(blocks)
})

test('a whole text keeps what the library would draw above it', () => {
  const text = '# Chapter\n**By Amina:** | 2019\n*A long night in the harbour of Salé*\n## Two\n- a'
  expect(read(text)).toEqual(['heading2: Two', 'list: - a'])
  // The single "#" becomes a heading of level 2, the same as "##", while byline and standfirst
  // turn into plain paragraphs with their asterisks kept.
  expect(read(text, true)).toEqual([
    'heading2: Chapter',
    'text: **By Amina:** | 2019',
    'text: *A long night in the harbour of Salé*',
    'heading2: Two',
    'list: - a',
  ])
})

test('an item keeps the number that its author gave it', () => {
  // The number stays a string and isn't counted from the position, so a list may begin at 3. A
  // lone "-" has no text after it, matches neither pattern and is kept as it is.
  expect(listItems('3. c\n- a\n• b\n-')).toEqual([
    {number: '3', text: 'c'},
    {text: 'a'},
    {text: 'b'},
    {text: '-'},
  ])
})

/**
 * "Red Sea" has to be tried before "Sea", or the shorter name would take part of it. "C++ (1985)"
 * holds characters with a meaning in patterns and works only when escaped, and the entry with an
 * empty slug is skipped.
 */
const NAMES = buildEntityIndex([
  {slug: 'sea', text_in_doc: 'Sea'},
  {slug: 'red-sea', text_in_doc: 'Red Sea'},
  {slug: 'art', text_in_doc: 'Art'},
  {slug: 'cpp', text_in_doc: 'C++ (1985)'},
  {slug: '', text_in_doc: 'nobody'},
])

/** Marks and links as one would write them: "*slanted*", "[sea](red-sea)". */
const drawn = (text: string) =>
  inlineRuns(text, NAMES)
    .map(({text, mark, entity}) =>
      entity ? `[${text}](${entity})` : mark ? `<${mark}>${text}</${mark}>` : text,
    )
    .join('|')

// Names are found in any case and also within a word, as "art" in "Party" shows. Marked stretches
// aren't searched for names, so the bold "Red Sea" gets no link, and a single asterisk marks
// nothing.
test.each([
  ['the red sea coast, and the SEA', 'the |[red sea](red-sea)| coast, and the |[SEA](sea)'],
  ['Party', 'P|[art](art)|y'],
  ['in C++ (1985).', 'in |[C++ (1985)](cpp)|.'],
  ['**Red Sea** and *sea*', '<bold>Red Sea</bold>| and |<italic>sea</italic>'],
  ['2 * 3', '2 * 3'],
  ['nobody', 'nobody'],
])('the runs of %j', (text, runs) => {
  // The second search gives the same runs because the pattern's lastIndex is set back to 0 before
  // each one.
  expect(drawn(text)).toBe(runs)
  // The pattern keeps its place between searches.
  expect(drawn(text)).toBe(runs)
})

test('a text without usable names has no index', () => {
  expect([buildEntityIndex(), buildEntityIndex([{slug: 'a', text_in_doc: ''}])]).toEqual([
    null,
    null,
  ])
})

test('blocks that are quoted, and pieces of what is quoted, are told apart from the rest', () => {
  const quote = (text_en: string) =>
    ({text_en, document_slug: '', document_title: '', author_name: '', author_slug: ''}) as const
  // The first quote becomes "he said: yes. and left"; the blank one is dropped, since an empty
  // phrase would be found in every block.
  const phrases = quotedPhrases([quote('He said:  Yes. And\nleft'), quote(' ')])
  const texts = ['Yes.', 'Then he said: yes. And left the room.', 'He stayed.', '']
  // "Yes." is a piece of the phrase and the second text contains all of it. The empty text is
  // refused outright, as it would otherwise count as a piece of any phrase.
  expect(texts.map(text => isBlockHighlighted(text, phrases))).toEqual([true, true, false, false])
  expect(isBlockHighlighted('Yes.', [])).toBe(false)
})

test('times, Arabic and the form in which passages are compared', () => {
  // 1:02:03 is 3600 + 120 + 3 seconds, and 05:30 is 300 + 30.
  expect(['1:02:03', '05:30'].map(parseTimestampToSeconds)).toEqual([3723, 330])
  // Three words of four letters don't add up, because spaces break the run of twelve that is
  // needed. The single long word of the last text reaches it.
  expect(['كتاب', 'كتاب كتاب كتاب', 'abc والاستراتيجيات'].map(isArabicText)).toEqual([
    false,
    false,
    true,
  ])
  // Decomposing splits "é" into a letter and an accent, and the accent is then removed along with
  // quotation marks, asterisks and brackets.
  expect(normaliseForMatch('“Café” *was* (closed)')).toBe('cafe was closed')
  expect(normaliseForMatch('كَتَبَ  الدَّرْسَ')).toBe('كتب الدرس')
})
