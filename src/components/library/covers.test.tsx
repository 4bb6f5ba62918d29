/*
 * Renders covers and a grid card in a DOM and checks the words that come out: the kind by width,
 * the author where the title is missing, and the reading time where it is known.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {LibraryDocument} from '@/lib/library/api/types'
import {GridDocumentCard} from './BrowseCards'
import {DocumentCover} from './DocumentCover'

// Pictures are replaced by nothing, as only words are checked here.
vi.mock('expo-image', () => ({Image: () => null}))
afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})

/**
 * A reading time of 0 stands for an unknown one.
 */
const DOC = {
  slug: 'kiln',
  title: 'Fire, Slowly',
  author_name: 'Abdeslam',
  content_type: 'essay',
  reading_time_min: 0,
} as LibraryDocument
const show = (view: React.ReactNode) => render(<I18nProvider i18n={i18n}>{view}</I18nProvider>)

// Number turns the flag into a count, so true means exactly one label.
test.each([
  [120, false],
  [140, true],
  ['100%', true],
] as const)('a cover that is %s wide tells its kind: %s', (width, tells) => {
  show(<DocumentCover doc={DOC} width={width} height={width} />)
  expect(screen.queryAllByText('Essay')).toHaveLength(Number(tells))
})

// The types forbid a null title, hence the cast.
test('a cover without a title is still a cover', () => {
  show(<DocumentCover doc={{...DOC, title: null as never}} width={100} height={130} />)
  expect(screen.getByText('Abdeslam')).toBeTruthy()
})

test('under a cover of the grid stands how long one reads, where that is known', () => {
  const open = vi.fn()
  show(<GridDocumentCard doc={DOC} onPress={open} />)
  expect(screen.queryByText(/min/)).toBeNull()
  screen.getByRole('button', {name: 'Fire, Slowly'}).click()
  expect(open).toHaveBeenCalledWith('kiln')
  // The first card has to go, or both would be in the document.
  cleanup()
  show(<GridDocumentCard doc={{...DOC, reading_time_min: 7}} onPress={open} />)
  expect(screen.getByText(/Abdeslam.*7 min/)).toBeTruthy()
})
