import {beforeEach, expect, test} from 'vitest'
import {feedReader} from '@/lib/feeds/api/reader'
import {viewerLangs} from '@/lib/feeds/api/viewer-langs'
import {forgetTaste, hasTaste, noteTaste, tasteTexts} from './taste'

const post = (name: string, text: unknown = name) => ({uri: `at://${name}`, record: {text}})

beforeEach(forgetTaste)

test('the dearest posts come first, each once and with its highest weight', () => {
  noteTaste(post('seen'), 'watched')
  noteTaste(post('kept'), 'saved')
  noteTaste(post('kept'), 'watched')
  noteTaste(post('liked'), 'liked')
  expect(hasTaste()).toBe(true)
  expect(tasteTexts()).toEqual(['kept', 'liked', 'seen'])
  noteTaste(post('seen'), 'saved')
  expect(tasteTexts()).toEqual(['kept', 'seen', 'liked'])
})

test('posts with next to no words tell nothing, and the oldest are forgotten', () => {
  for (const text of [' a ', '', undefined, 5]) noteTaste({uri: 'at://x', record: {text}}, 'saved')
  expect(tasteTexts()).toEqual([])
  for (let i = 10; i < 31; i++) noteTaste(post(`post ${i}`), 'liked')
  expect(tasteTexts()).toHaveLength(20)
  expect(tasteTexts()).not.toContain('post 10')
})

test('the reader’s languages are two or three letters, four at most', () => {
  feedReader.fill(() => ({
    appLanguage: () => 'AR_ma',
    contentLanguages: () => ['fr-FR', 'ar', 'zgh', 'latin', 'en', 'de'],
    tasteTexts,
    publicAgent: () => undefined as never,
  }))
  expect(viewerLangs()).toEqual(['ar', 'fr', 'zgh', 'en'])
})
