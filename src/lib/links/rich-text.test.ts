/*
 * Checks that rich text can be shortened, measured and written out without its links losing their
 * addresses. `richText` builds each sample, with facets placed by UTF-8 bytes, as `shortenLinks`
 * places them too.
 */
import {expect, test} from 'vitest'
import {RichText} from '@/atproto/rich-text/rich-text'
import {utf8Length} from '@/atproto/rich-text/utf8'
import {isOverMaxGraphemeCount} from '@/lib/strings/graphemes'
import {richTextToString, shortenLinks} from './rich-text'

/** A rich text from its pieces; a piece with an address is a link. */
function richText(...pieces: [text: string, uri?: string][]) {
  let text = ''
  const facets = pieces.flatMap(([words, uri]) => {
    // Measured before the words are added, so the facet starts where the earlier pieces end.
    const byteStart = utf8Length(text)
    text += words
    const index = {byteStart, byteEnd: utf8Length(text)}
    return uri ? [{index, features: [{$type: 'app.zudi.richtext.facet#link' as const, uri}]}] : []
  })
  return new RichText({text, facets})
}

const LONG = 'https://cats.example/a/very/long/way/home'

test('links get short words and keep their whole address', () => {
  const original = richText(['قطة '], [LONG, LONG], [' 😺 '], [LONG, LONG], ['!'])
  // The Arabic word takes 7 bytes with its blank but 4 characters, so the first link starts at
  // byte 7. Offsets counted in characters would cut the wrong words out.
  const short = shortenLinks(original)
  expect(short.text).toBe('قطة cats.example/a/very/long/... 😺 cats.example/a/very/long/...!')
  expect(short.segments().filter(({link}) => link)).toMatchObject([
    {text: 'cats.example/a/very/long/...', link: {uri: LONG}},
    {text: 'cats.example/a/very/long/...', link: {uri: LONG}},
  ])
  expect(original.text).toContain(LONG)
})

test('a text is measured as it is shown', () => {
  const text = richText(['👩‍👩‍👧 '], [LONG, LONG])
  // The family emoji counts as one, the blank as one and the shortened link as 28, which makes 30.
  // The bare string in the last check keeps the link's full 41 characters.
  expect(isOverMaxGraphemeCount({text, maxCount: 30})).toBe(false)
  expect(isOverMaxGraphemeCount({text, maxCount: 29})).toBe(true)
  expect(isOverMaxGraphemeCount({text: text.text, maxCount: 30})).toBe(true)
})

test('as plain text, a link is its address unless its words name something else', () => {
  const text = richText(['See '], ['cats.example/a/very...', LONG], [' or '], ['my cats', LONG])
  // The shortened words name the link's own host and are replaced by the address; `my cats` names
  // none and stays.
  expect(richTextToString(text, false)).toBe(`See ${LONG} or my cats`)
  expect(richTextToString(text, true)).toBe(`See ${LONG} or [my cats](${LONG})`)
  expect(richTextToString(richText(['No links']), true)).toBe('No links')
})
