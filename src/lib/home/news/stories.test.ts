/*
 * Checks how news reports are grouped into stories, by shared address or by shared headline words,
 * and how the brief is picked from them. The helpers build reports with rising numbers and falling
 * times, so within a test the report made first is the newest unless it sets its own `at`.
 */
import {expect, test} from 'vitest'
import {briefOf, headlineWords, linkKey, storiesOf} from './stories'

const at = (minute: number) => new Date(Date.UTC(2026, 5, 1, 12, minute)).toISOString()
let last = 0
const report = (headline: string, more: {did?: string; link?: string; at?: string} = {}) => {
  // The counter runs on through all tests, which keeps every `uri` and default `did` distinct.
  // Each report is a minute older than the one before.
  last += 1
  return {uri: `at://${last}`, did: `did:${last}`, at: at(60 - last), headline, ...more}
}
/**
 * Reduces each story to its headlines and its number of newsrooms.
 */
const told = (...reports: ReturnType<typeof report>[]) =>
  storiesOf(reports).map(({items, outlets}) => [items.map(({headline}) => headline), outlets])

test('one address is one story, whatever the headline says and however it was shared', () => {
  expect(
    told(
      report('The harbour opens', {link: 'https://www.a.example/news/1/?utm_source=x'}),
      report('Boats everywhere', {link: 'http://a.example/news/1?fbclid=2'}),
      report('Something else', {link: 'https://a.example/news/1?page=2'}),
    ),
  ).toEqual([
    [['The harbour opens', 'Boats everywhere'], 2],
    [['Something else'], 1],
  ])
  expect(linkKey('no address')).toBeUndefined()
})

test.each([
  ['two of four', 'lighthouse rabat shines tonight', 'lighthouse rabat fishermen bakery', 1],
  ['two of five', 'lighthouse rabat alpha bravo gamma', 'lighthouse rabat delta kappa sigma', 2],
  [
    'three of many',
    'one1 lighthouse rabat harbour aaaa bbbb cccc',
    'lighthouse rabat harbour dddd eeee ffff gggg',
    1,
  ],
  ['common words', 'What they said about this week', 'What they said about that year', 2],
  ['Arabic', 'منارة الرباط القديمة تضيء', 'منارة الرباط تعود', 1],
  ['the Arabic article', 'المنارة القديمة تضيء بالرباط', 'منارة في الرباط تعود', 1],
  ['the year', 'Rabat 2026: lamps', 'Rabat 2026: bread', 2],
])('shared words: %s', (_, one, other, stories) => {
  expect(told(report(one), report(other))).toHaveLength(stories)
})

test('a report joins the story that it fits best, and of equal ones the newer', () => {
  const outletsFor = (first: string) =>
    told(
      ...[first, 'harbour market', 'harbour market lighthouse rabat'].map(words => report(words)),
    ).map(([, outlets]) => outlets)
  // The third report shares two words with both. Against the first that is 2 of 4, against
  // "harbour market" 2 of 2, so it joins the second.
  expect(outletsFor('lighthouse rabat alpha bravo')).toEqual([1, 2])
  // Both now score 1, and the newer story keeps its place because only a higher score replaces it.
  expect(outletsFor('lighthouse rabat')).toEqual([2, 1])
})

test('instants are compared, whatever their offset, and one newsroom counts once', () => {
  // 13:30 at +02:00 is 11:30 UTC, so this is the earlier one although its text would sort later.
  const early = report('Flood valley bridge', {did: 'a', at: '2026-06-01T13:30:00+02:00'})
  const late = report('Flood valley bridge again', {did: 'a', at: '2026-06-01T12:00:00Z'})
  const [story] = storiesOf([early, late])
  expect(story).toMatchObject({key: late.uri, lead: late, outlets: 1, items: [late, early]})
  expect(storiesOf([])).toEqual([])
})

test('the brief begins with what most newsrooms tell of', () => {
  // The two lighthouse reports are the oldest but come from two newsrooms, which puts them first.
  // That makes six stories, and the brief drops "kappa", the oldest of the rest.
  const reports = [
    ...['alpha', 'bravo', 'gamma', 'delta', 'kappa'].map(word => report(`${word} ${word}2`)),
    report('lighthouse rabat'),
    report('rabat lighthouse'),
  ]
  const brief = briefOf(storiesOf(reports)).map(({lead}) => lead.headline.split(' ')[0])
  expect(brief).toEqual(['lighthouse', 'alpha', 'bravo', 'gamma', 'delta'])
})

test('words are known again without their marks', () => {
  // Without marks, "ete" and "fes" are too short and "deja" is a common word.
  expect([...headlineWords('L’été à Fès, déjà chaud')]).toEqual(['chaud'])
})
