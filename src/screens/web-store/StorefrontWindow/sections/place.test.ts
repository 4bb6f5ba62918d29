/*
 * Checks where placeOf finds an opened section after the page has changed. Each case opens `text`
 * at the given index, without `sent` or `exact`, so the fallback to the same type at the same
 * index is allowed.
 */
import {expect, test} from 'vitest'
import type {Section} from '@/lib/web-store/kinds'
import {placeOf} from './place'

const section = (type: string, heading = ''): Section => ({
  type,
  settings: {heading},
  blocks: [],
  hidden: false,
})
const hero = section('hero', 'Hi')
const text = section('text', 'A')
/**
 * Says the same as `text`: in the first case the index has to decide, as a search from the top
 * would give 1 and not 2.
 */
const twin = section('text', 'A')

test.each<[what: string, now: Section[], index: number, place: number]>([
  ['it stands where it stood', [hero, text, twin], 2, 2],
  ['one was put before it', [section('bar'), hero, text], 1, 2],
  ['its own text was changed elsewhere', [hero, section('text', 'B')], 1, 1],
  ['it was hidden, and another says the same', [hero, {...text, hidden: true}, twin], 1, 1],
  ['it is gone', [hero, section('bar')], 1, -1],
  ['the page is empty', [], 1, -1],
])('%s', (_, now, index, place) => {
  expect(placeOf(now, {index, section: text})).toBe(place)
})
