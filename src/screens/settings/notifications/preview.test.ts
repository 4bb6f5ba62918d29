/*
 * Runs settingPreview over a table: the four on/off pairs without an audience, some with one, an
 * unknown audience and no preference at all.
 */
import {setupI18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {settingPreview} from './preview'

/**
 * With an empty catalogue Lingui falls back to the source text, which the table expects.
 */
const i18n = setupI18n({locale: 'en', messages: {en: {}}})

test.each([
  [{list: true, push: true}, 'In the app and as a push'],
  [{list: true, push: false}, 'In the app'],
  [{list: false, push: true}, 'As a push'],
  [{list: false, push: false}, 'Off'],
  [{include: 'all', list: true, push: true}, 'In the app and as a push, from everybody'],
  [{include: 'follows', list: true, push: false}, 'In the app, from people you follow'],
  [{include: 'follows', list: false, push: true}, 'As a push, from people you follow'],
  [{include: 'all', list: false, push: false}, 'Off'],
  [{include: 'nobody yet', list: true, push: true}, 'Off'],
  [undefined, undefined],
])('%o reads as %s', (preference, text) => {
  // Binding keeps `this` when the method is passed as a bare function.
  expect(settingPreview(i18n._.bind(i18n), preference)).toBe(text)
})
