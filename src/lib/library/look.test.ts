/*
 * Pins down how a slug turns into a cover, and how a content type turns into a label. Layout and
 * inks come from two separate hashes of the slug, so they are tested apart.
 */
import {expect, test} from 'vitest'
import {contrast} from '@/components/theme/testing'
import {coverGradientForSlug, coverInksForSlug, getContentTypeLabel, getCoverVariants} from './look'

test('a slug has one cover on every phone', () => {
  // The hash of "a" is 97: 97 % 10 is 7, 97 >> 4 is 6 and even, 97 >> 6 is 1, and the longer
  // shifts leave 0.
  expect(getCoverVariants('a')).toEqual({
    template: 7,
    fontFamily: 'Georgia',
    caseStyle: 1,
    gradientDir: 0,
    tintLevel: 0,
    mirrored: false,
  })
  const plain = {template: 0, fontFamily: 'Georgia', caseStyle: 0, gradientDir: 0, tintLevel: 1}
  for (const none of [undefined, null, ''])
    expect(getCoverVariants(none)).toEqual({...plain, mirrored: false})
  // Its hash runs over 32 bits.
  const long = getCoverVariants('a-winter-on-the-red-sea-and-what-it-left-behind')
  expect(Number.isInteger(long.template) && long.template >= 0 && long.template < 10).toBe(true)
})

test('titles can be read on the ground of every cover, and its ground on paper', () => {
  const slugs = Array.from({length: 200}, (_, at) => `book-${at}`)
  // 4.5 is the least contrast that WCAG AA asks of normal text.
  const faint = slugs.filter(slug => {
    const [ground, tone] = coverGradientForSlug(slug)
    const pairs = [contrast('#FFFFFF', ground), contrast('#FFFFFF', tone)]
    return Math.min(...pairs, contrast(ground, '#F6EFE3')) < 4.5
  })
  expect(faint).toEqual([])
  // 17 is the number of ink sets, so none is left unreachable.
  expect(new Set(slugs.map(slug => coverInksForSlug(slug).ground)).size).toBe(17)
})

test('a kind that is not known is a text', () => {
  const translate = ({message}: {message?: string}) => message ?? ''
  expect(
    ['book_excerpt', 'talk', 'podcast', 'toString'].map(type =>
      getContentTypeLabel(translate, type),
    ),
  ).toEqual(['Book excerpt', 'Talk', 'Text', 'Text'])
})
