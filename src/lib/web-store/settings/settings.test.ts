/*
 * Checks the way of a theme's settings from the stored record to the flat form and back, and the
 * helpers that offer colours and range values. The form tests flatten a record, change some fields
 * and nest the result over the same record, so they show which source wins and what an emptied
 * field does.
 */
import {expect, test} from 'vitest'
import {hslToHex, rangeTicks} from './choices'
import {flattenGlobalSettings, SOCIAL_KEYS, toNestedGlobalSettings} from './flat'

/**
 * Flattening gives an empty string for each social link that is not stored, so expected forms
 * start from these.
 */
const NO_LINKS = Object.fromEntries(SOCIAL_KEYS.map(key => [key, '']))

test('with nothing stored the form has its defaults, and saves what it always writes', () => {
  for (const nothing of [undefined, null, {}]) {
    const flat = flattenGlobalSettings(nothing)
    // toEqual passes over members that are undefined, so the colours, font and radius that were
    // not found need no mention.
    expect(flat).toEqual({rtl: false, stickyHeader: true, ...NO_LINKS})
    // _socialOpen is put in to show that it is dropped on the way back.
    expect(toNestedGlobalSettings({...flat, _socialOpen: true}, nothing)).toEqual({
      colors: {},
      typography: {},
      layout: {rtl: false},
      social: {},
      preset: null,
      header: {logo_text: null, logo_image: null, sticky: true},
    })
  }
})

test('each field is read where it stands first', () => {
  // Groups win over the top level: instagram is "own", not "top". A null text_color is passed over
  // for textColor, a missing background falls to surface, and a radius of 0 counts as found.
  expect(
    flattenGlobalSettings({
      accentColor: '#1',
      textColor: '#2',
      fontFamily: 'Old',
      rtl: true,
      instagram: 'top',
      colors: {surface: '#3', textColor: '#4', text_color: null},
      typography: {bodyFont: 'Sans', body_font: 'Inter'},
      layout: {border_radius: 0},
      header: {logoText: 'Bowls', sticky: false},
      social: {instagram: 'own'},
      preset: 'clay',
      later: {kept: true},
    }),
  ).toEqual({
    accentColor: '#1',
    backgroundColor: '#3',
    textColor: '#4',
    fontFamily: 'Inter',
    cardRadius: 0,
    rtl: true,
    logoText: 'Bowls',
    stickyHeader: false,
    preset: 'clay',
    ...NO_LINKS,
    instagram: 'own',
    later: {kept: true},
  })
})

test('what a field was emptied of stays, goes or is null, each as it is meant', () => {
  const stored = {
    accentColor: '#1',
    later: 1,
    facebook: 'top',
    colors: {surface: '#3', accent: '#9'},
    header: {logo_text: 'Bowls', own: 1},
    social: {instagram: 'own', mastodon: 'other'},
  }
  const flat = flattenGlobalSettings(stored)
  const emptied = {...flat, accentColor: '', logoText: '', instagram: '', facebook: ''}
  // The emptied accent leaves #9 in its group, the logo text becomes null, and the instagram link
  // is removed while mastodon, which has no field, stays. The background appears because
  // flattening had read it from surface.
  expect(toNestedGlobalSettings({...emptied, cardRadius: 0}, stored)).toEqual({
    colors: {surface: '#3', accent: '#9', background: '#3'},
    typography: {},
    layout: {border_radius: 0, rtl: false},
    preset: null,
    later: 1,
    header: {logo_text: null, logo_image: null, sticky: true, own: 1},
    social: {mastodon: 'other'},
  })
})

test('hues become colours', () => {
  // For hue 210 the lightness is 0.5 and the reach 0.35, so red is 0.15, green 0.5 and blue 0.85
  // of 255: 38, 128 and 217, or 26, 80 and d9.
  expect([0, 120, 210, 240].map(hue => hslToHex(hue, 70, 50))).toEqual([
    '#d92626',
    '#26d926',
    '#2680d9',
    '#2626d9',
  ])
  expect([hslToHex(0, 0, 100), hslToHex(0, 0, 0)]).toEqual(['#ffffff', '#000000'])
})

// Twelve values are still listed, so 0 to 11 is shown whole, while a thirteenth leaves only the
// ends. That limit also stops the loop early for 1e12. A step that is not above 0 counts as 1.
test.each([
  [{min: 0, max: 24, step: 6}, [0, 6, 12, 18, 24]],
  [{min: 0, max: 11}, [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11]],
  [{min: 0, max: 12}, [0, 12]],
  [{}, [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10]],
  [{max: 2, step: -1}, [0, 1, 2]],
  [{min: 5, max: 4}, []],
  [{min: 0, max: 1e12}, [0, 1e12]],
])('the choices of %o', (range, ticks) => {
  expect(rangeTicks(range)).toEqual(ticks)
})
