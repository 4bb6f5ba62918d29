import {act, cleanup, render, screen} from '@testing-library/react'
import {Text} from 'react-native'
import {afterEach, beforeEach, expect, test} from 'vitest'
import * as persisted from '@/state/persisted'
import {
  useAutoplayDisabled,
  useExternalEmbedsPrefs,
  useHiddenPosts,
  useHiddenPostsApi,
  useLanguagePrefs,
  useLanguagePrefsApi,
  useSetAutoplayDisabled,
  useSetExternalEmbedPref,
  useSetThemePrefs,
  useThemePrefs,
} from './index'

/** What a view would see and call, as one text and one set of functions. */
let api: ReturnType<typeof useApi>
let drawn = 0

function useApi() {
  return {
    theme: useSetThemePrefs(),
    autoplay: useSetAutoplayDisabled(),
    hidden: useHiddenPostsApi(),
    languages: useLanguagePrefsApi(),
  }
}

function Setters() {
  api = useApi()
  drawn++
  return null
}

let setEmbed: ReturnType<typeof useSetExternalEmbedPref>

function Values() {
  setEmbed = useSetExternalEmbedPref()
  const values = {
    theme: useThemePrefs(),
    autoplay: useAutoplayDisabled(),
    hidden: useHiddenPosts(),
    embeds: useExternalEmbedsPrefs(),
    languages: useLanguagePrefs(),
  }
  return <Text testID="values">{JSON.stringify(values)}</Text>
}

const shown = () => JSON.parse(screen.getByTestId('values').textContent!)

afterEach(cleanup)

beforeEach(() => {
  drawn = 0
  render(
    <>
      <Setters />
      <Values />
    </>,
  )
})

test('a change is seen and stored at once, and leaves views alone that only set', () => {
  act(() => api.theme.setColorMode('dark'))
  act(() => api.theme.setDarkTheme('dim'))
  expect(shown().theme).toEqual({colorMode: 'dark', darkTheme: 'dim'})
  expect([persisted.get('colorMode'), persisted.get('darkTheme')]).toEqual(['dark', 'dim'])
  expect(drawn).toBe(1)
})

test('a switch is on or off for views, whatever was given', () => {
  act(() => api.autoplay(1 as never))
  expect([shown().autoplay, persisted.get('disableAutoplay')]).toEqual([true, 1])
})

test('hiding twice keeps two entries, unhiding removes both', () => {
  act(() => api.hidden.hidePost({uri: 'a'}))
  act(() => api.hidden.hidePost({uri: 'a'}))
  expect(shown().hidden).toEqual(['a', 'a'])
  act(() => api.hidden.unhidePost({uri: 'a'}))
  expect([shown().hidden, persisted.get('hiddenPosts')]).toEqual([[], []])
})

test('one embed source keeps the choices of the others', () => {
  act(() => setEmbed('youtube', 'show'))
  act(() => setEmbed('vimeo', 'hide'))
  expect(shown().embeds).toEqual({youtube: 'show', vimeo: 'hide'})
})

test('languages are toggled, and remembered in the order of use', () => {
  act(() => {
    api.languages.setPostLanguage('en')
    api.languages.savePostLanguageToHistory()
    api.languages.togglePostLanguage('ar')
    api.languages.savePostLanguageToHistory()
    api.languages.toggleContentLanguage('fr')
  })
  expect(shown().languages).toMatchObject({
    postLanguage: 'en,ar',
    postLanguageHistory: ['en,ar', 'en'],
    contentLanguages: ['fr'],
  })
  expect(persisted.get('languagePrefs')).toEqual(shown().languages)
})
