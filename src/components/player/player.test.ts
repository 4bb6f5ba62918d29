/*
 * Holds the player's pure helpers to fixed numbers, table by table: where the cover flies, which
 * track a language plays, when the chrome over a text goes away and how a colour gets its opacity.
 * No component is rendered.
 */
import {expect, test} from 'vitest'
import {trackIn} from '@/state/player/language'
import type {AudioTrack} from '@/state/player/track'
import {coverFlight} from './flight'
import {hexToRgba} from './lyrics/color'
import {chromeAfter} from './lyrics/hide-chrome'

const place = {
  full: 0,
  enter: 0,
  rowY: 64,
  hubScroll: 10,
  screenWidth: 360,
  fullSize: 260,
  rtl: false,
}

/** Where the corner and the edge of the scaled cover come to lie. */
function seen(flight: Partial<typeof place>) {
  // The cover is scaled about its centre, so half of the size it loses is added to find the
  // visible corner: at a scale of 0.5 the size is 130 and the inset 65.
  const {translateX, translateY, scale} = coverFlight({...place, ...flight})
  const size = 260 * scale
  const inset = (260 - size) / 2
  return [translateX + inset, translateY + inset, size].map(Math.round)
}

test.each([
  ['on the row', {}, [12, 63, 46]],
  ['on the row, from the right', {rtl: true}, [286, 63, 46]],
  ['on the stage', {enter: 1}, [88, 24, 168]],
  ['on the stage, from the right', {enter: 1, rtl: true}, [88, 24, 168]],
  ['on the whole stage', {enter: 1, full: 1}, [50, 32, 260]],
])('the cover flies: %s', (_, flight, where) => {
  expect(seen(flight)).toEqual(where)
})

const own: AudioTrack = {id: 'kiln', documentSlug: 'kiln', url: 'own', title: 'Kiln', author: ''}
const dub = {...own, id: 'kiln::ar', url: 'dub'}
const both = {audio_url: 'own', audio_url_ar: 'dub'}

// A null means that the track which plays is kept.
test.each([
  ['the dub', 'ar', own, both, dub],
  ['the document’s own voice again', 'en', dub, both, own],
  ['nothing anew without a dub', 'ar', own, {audio_url: 'own'}, null],
  ['nothing anew where its own voice is heard', 'en', own, both, null],
] as const)('a language plays %s', (_, language, track, document, plays) => {
  expect(trackIn(language, track, document)).toEqual(plays)
})

// From 307, going up 6 leaves the chrome hidden and going up 7 brings it back. Going down 10 hides
// it at 80, but not yet at 40.
test.each([
  ['down, near the top', 30, 40, false, false],
  ['down, further on', 70, 80, false, true],
  ['up a little', 307, 301, true, true],
  ['up', 307, 300, true, false],
  ['at the top, however slowly', 12, 10, true, false],
])('the chrome over a text: %s', (_, before, now, wasHidden, isHidden) => {
  expect(chromeAfter(before, now, wasHidden)).toBe(isHidden)
})

// A short hex is not expanded: it falls back to black with the given opacity.
test.each([
  ['#2688EB', 'rgba(38,136,235,0.5)'],
  ['#abc', 'rgba(0,0,0,0.5)'],
])('%s with an opacity', (hex, rgba) => {
  expect(hexToRgba(hex, 0.5)).toBe(rgba)
})
