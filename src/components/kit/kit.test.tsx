/*
 * Renders page titles to check their count and their direction, and calls the studio's theme
 * function directly for its colours. The titles need the `I18nProvider` that `show` puts around
 * them, because they format their count with it.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterEach, expect, test} from 'vitest'
import {Text} from '@/components/Text/Text'
import {themes} from '@/components/theme'
import {KitDirection} from './direction'
import {PageTitle} from './PageTitle'
import {studioHomeTheme} from './tokens'

afterEach(cleanup)
// The locale decides how figures are grouped: under 'en' 1234 is shown as 1,234.
i18n.loadAndActivate({locale: 'en', messages: {}})

const show = (view: ReactNode) => render(<I18nProvider i18n={i18n}>{view}</I18nProvider>)

test('a page’s title counts what there is, and nothing where there is nothing', () => {
  show(<PageTitle title="Products" count={1234} />)
  expect(screen.getByText('1,234')).toBeTruthy()
  // Takes the first title away, so that the search for '0' sees the second alone.
  cleanup()
  show(<PageTitle title="Products" count={0} />)
  expect(screen.queryByText('0')).toBeNull()
})

test('a forced direction mirrors the row, and holds against one further out', () => {
  show(
    <KitDirection rtl>
      <PageTitle title="Right" action={<Text>Add</Text>} />
      <KitDirection rtl={false}>
        <PageTitle title="Left" />
      </KitDirection>
    </KitDirection>,
  )
  // Without `onPress` the words lie directly in the row, so their parent is what carries the
  // direction.
  const row = (title: string) => getComputedStyle(screen.getByText(title).parentElement!)
  expect(row('Right').flexDirection).toBe('row-reverse')
  expect(row('Left').flexDirection).toBe('row')
})

test('the studio is dark on every dark theme', () => {
  expect(studioHomeTheme(themes.dim)).toMatchObject({isDark: true, cardBg: '#1C1C1E'})
  expect(studioHomeTheme(themes.light)).toMatchObject({isDark: false, cardBg: '#FFFFFF'})
})
