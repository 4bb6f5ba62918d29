import {expect, test} from 'vitest'
import {MAX_CAPTIONS} from '@/lib/composer/limits'
import {addCaptions, withLanguage} from './captions'

const file = (name: string, text = 'WEBVTT\n\n00:00 --> 00:02\nHello') => ({name, size: 40, text})

test('captions take the languages of the post, and files of another kind are refused', () => {
  const files = [file('a'), file('b', '\uFEFFWEBVTT'), file('c'), file('photo', 'GIF89a')]
  const {captions, refused} = addCaptions([], files, ['ar', 'fr'])
  expect([captions.map(({lang}) => lang), refused]).toEqual([['ar', 'fr', ''], 1])
  expect(withLanguage(captions, 2, 'ar').map(({lang}) => lang)).toEqual(['', 'fr', 'ar'])
  const many = addCaptions(captions, Array(30).fill(file('d')), [])
  expect([many.captions.length, many.refused]).toEqual([MAX_CAPTIONS, 13])
  expect(addCaptions([], [{name: 'big', size: 30_000}], []).refused).toBe(1)
})
