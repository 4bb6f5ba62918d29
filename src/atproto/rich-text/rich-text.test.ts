/*
 * Checks how texts are split into characters, how links, mentions and tags are found, and how
 * facets follow edits. The helpers show and detect write segments in a bracket notation, so that a
 * case can compare a whole text as one string. Facet positions in the cases are UTF-8 bytes, so a
 * letter such as é takes two places.
 */
import {expect, test} from 'vitest'
import {graphemeLength} from './graphemes'
import {RichText, type Segment} from './rich-text'
import {utf8Length, utf8ToIndexes} from './utf8'

test('characters are split as a reader sees them', () => {
  const splitter = new Intl.Segmenter('en', {granularity: 'grapheme'})
  const texts = [
    'plain text\r\nand a second line\n',
    'كِتَابٌ جَمِيل',
    '👩‍👩‍👧 👍🏽 🏴‍☠️ 🇫🇷🇲🇦🇫 ❤️ 1️⃣ 🏴󠁧󠁢󠁥󠁮󠁧󠁿',
    'e\u0301le\u0300ve क्षि 한국어 한 ไทย',
    '\u0600١ \u200d\u200d a\u200b\u0301',
  ]
  for (const text of texts) {
    const ends = [...splitter.segment(text)].map(({index, segment}) => index + segment.length)
    // Counts each beginning of the text that ends on a boundary of the platform's splitter. The
    // nth must count n, so a wrong split shows where it happens and cannot be evened out by a
    // later one.
    const counts = ends.map(end => graphemeLength(text.slice(0, end)))
    expect(counts).toEqual(ends.map((_, at) => at + 1))
  }
})

test('byte positions fall on whole characters', () => {
  const text = 'aé€😀z'
  expect(utf8Length(text)).toBe(new TextEncoder().encode(text).length)
  // The characters start at bytes 0, 1, 3, 6 and 10. Byte 7 lies inside the emoji and gives -1,
  // and z is at index 5 because the emoji takes two UTF-16 units.
  expect(utf8ToIndexes(text, [1, 6, 7, 10])).toEqual([1, 3, -1, 5])
})

/** A piece with what it is: "[text](address)", "[@who](did)", "[#tag](tag)". */
function show({text, link, mention, tag}: Segment) {
  const target = link?.uri ?? mention?.did ?? tag?.tag
  return target === undefined ? text : `[${text}](${target})`
}

function detect(text: string) {
  const richText = new RichText({text})
  richText.detectFacetsWithoutResolution()
  return richText.segments().map(show).join('')
}

// Where both strings are the same, nothing may be found in the text.
test.each([
  ['see https://a.com/x?y=1#z.', 'see [https://a.com/x?y=1#z](https://a.com/x?y=1#z).'],
  ['(https://a.com/b_(c))', '([https://a.com/b_(c)](https://a.com/b_(c)))'],
  ['مرحبا 👋 example.com، شكرا', 'مرحبا 👋 [example.com](https://example.com)، شكرا'],
  ['看https://a.com。', '看[https://a.com](https://a.com)。'],
  ['https:// and http://', 'https:// and http://'],
  [
    'done.So we go, index.tsx, v1.2, e.g. me@mail.com',
    'done.So we go, index.tsx, v1.2, e.g. me@mail.com',
  ],
  ['hi @sara.example.com!', 'hi [@sara.example.com](sara.example.com)!'],
  ['@nobody a@b.com', '@nobody a@b.com'],
  ['شكرا @omar.test و@lea.test', 'شكرا [@omar.test](omar.test) و[@lea.test](lea.test)'],
  ['«l’avis d’@lea.test»', '«l’avis d’[@lea.test](lea.test)»'],
  ["بـ#المغرب et qu'#IA", "بـ[#المغرب](المغرب) et qu'[#IA](IA)"],
  ['مرحبا@lea.test l’a@lea.test', 'مرحبا@lea.test l’a@lea.test'],
  ['#قهوة، #one_two! ＃三', '[#قهوة](قهوة)، [#one_two](one_two)! [＃三](三)'],
  ['#1 #️⃣ # #! c#minor', '#1 #️⃣ # #! c#minor'],
  [`#${'a'.repeat(65)}`, `#${'a'.repeat(65)}`],
])('finds what is in %j', (text, expected) => {
  expect(detect(text)).toBe(expected)
})

test('endless words are read in no time', () => {
  const start = performance.now()
  // Each part is repeated into one long word without spaces, which would take far beyond the limit
  // if a pattern or a trimming loop went back over the word again and again.
  const endless = ['a.', '#', '#!', 'https://a', 'https://a.com/)', '.a..']
  detect(endless.map(part => `${part.repeat(20_000)}a`).join(' '))
  detect('\n '.repeat(50_000))
  expect(performance.now() - start).toBeLessThan(1000)
})

test('mentions are resolved, each handle once; an unknown one has no DID', async () => {
  const asked: string[] = []
  const richText = new RichText({text: '@a.test @a.test @gone.test'})
  await richText.detectFacets({
    async resolveHandle({handle}) {
      asked.push(handle)
      if (handle === 'gone.test') throw new Error('unknown')
      return {data: {did: 'did:plc:a'}}
    },
  })
  // The second a.test shares the promise of the first, and a resolver that throws does not make
  // detectFacets fail.
  expect(asked).toEqual(['a.test', 'gone.test'])
  expect(richText.segments().flatMap(({mention}) => mention?.did ?? [])).toEqual([
    'did:plc:a',
    'did:plc:a',
    '',
  ])
})

test('facets move with what is written and deleted around them', () => {
  // Edits change the object itself, so every case needs a fresh one. The word "link" takes bytes 3
  // to 7.
  const make = () => {
    const richText = new RichText({text: 'é link end'})
    richText.facets = [
      {
        index: {byteStart: 3, byteEnd: 7},
        features: [{$type: 'app.zudi.richtext.facet#link', uri: 'u'}],
      },
    ]
    return richText
  }
  // Text written at either edge stays outside the facet: at byte 3 the facet moves along, at byte
  // 7 it stays as it is. When bytes 2 to 5 are deleted, 3 to 7 becomes 2 to 4, which leaves "nk".
  const cases: [string, (richText: RichText) => RichText, string][] = [
    ['before', rt => rt.insert(0, 'ش'), 'شé [link](u) end'],
    ['at its start', rt => rt.insert(3, 'x'), 'é x[link](u) end'],
    ['inside', rt => rt.insert(5, '😀'), 'é [li😀nk](u) end'],
    ['at its end', rt => rt.insert(7, 'x'), 'é [link](u)x end'],
    ['delete before', rt => rt.delete(0, 3), '[link](u) end'],
    ['delete its head', rt => rt.delete(2, 5), 'é[nk](u) end'],
    ['delete its tail', rt => rt.delete(5, 8), 'é [li](u)end'],
    ['delete it all', rt => rt.delete(0, 9), 'nd'],
  ]
  for (const [name, change, expected] of cases) {
    expect(change(make()).segments().map(show).join(''), name).toBe(expected)
  }
  // Byte 1 is in the middle of é.
  expect(() => make().insert(1, 'x')).toThrow()
})

test('facets that overlap, split a character or lie outside are shown as text', () => {
  const features = [{$type: 'app.zudi.richtext.facet#tag', tag: 't'}] as const
  const at = (byteStart: number, byteEnd: number) => ({
    index: {byteStart, byteEnd},
    features: [...features],
  })
  // Once sorted, 1 to 2 splits é, 3 to 5 is "ab", 4 to 6 starts before that one ends, and 9 to 12
  // is behind the text's six bytes.
  const richText = new RichText({text: 'é abc', facets: [at(4, 6), at(3, 5), at(1, 2), at(9, 12)]})
  expect(richText.segments().map(show)).toEqual(['é ', '[ab](t)', 'c'])
})

test('many blank lines become one, and facets behind them stay right', () => {
  const facets = [
    {
      index: {byteStart: 8, byteEnd: 9},
      features: [{$type: 'app.zudi.richtext.facet#tag' as const, tag: 't'}],
    },
  ]
  // The first run takes bytes 1 to 8 and shrinks to two, so b moves from byte 8 to 3. The two
  // breaks before c are within the limit and stay.
  const clean = new RichText({text: 'a\n\n \n\n\n\nb\n\nc', facets}, {cleanNewlines: true})
  expect(clean.segments().map(show).join('')).toBe('a\n\n[b](t)\n\nc')
})
