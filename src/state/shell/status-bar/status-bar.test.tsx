import {act, renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import {useSetThemePrefs} from '@/state/preferences'
import {useSetLightStatusBar} from './light'
import {entries} from './style-entries.web'
import {zudiTitle} from './title'

test('a title carries what waits to be read', () => {
  expect([zudiTitle('Home'), zudiTitle('Home', ''), zudiTitle('Home', '30+')]).toEqual([
    'Home — Mirvak',
    'Home — Mirvak',
    '(30+) Home — Mirvak',
  ])
})

test('a screen has one look of the status bar at a time, and takes it along', () => {
  const {result, rerender, unmount} = renderHook(
    ({enabled}) => {
      useSetLightStatusBar(enabled)
      return useSetThemePrefs()
    },
    {initialProps: {enabled: false}},
  )
  const icons = () => entries.map(entry => entry.icons)
  act(() => result.current.setColorMode('light'))
  expect(icons()).toEqual([])
  rerender({enabled: true})
  expect(icons()).toEqual(['dark'])
  act(() => result.current.setColorMode('dark'))
  expect(icons()).toEqual(['light'])
  unmount()
  expect(icons()).toEqual([])
})
