/*
 * Checks the pure functions behind the preview with fixed numbers: how a text looks at a given
 * progress, how far its animation has come at a given time, which tints stand for adjustments and
 * filters, which clip is seen, and how loud a sound is. No component is rendered; clips are cut
 * down to the fields that these functions need.
 */
import {expect, test} from 'vitest'
import type {EditorClip, EditorTextClip, TextAnimation} from '@/lib/video-editor/composition'
import {FILTER_OVERLAYS} from '@/lib/video-editor/constants'
import {getMediaClipAtTime} from '@/lib/video-editor/picture-clip'
import {volumeAt} from '@/lib/video-editor/volume'
import {getTextAnimationStyle, textProgress} from './text-animation'
import {adjustTints, filterTint} from './tints'

// Each row holds the animation, its progress, and the opacity and transform expected there. Bounce
// overshoots: it reaches 1.2 at 0.6, already fully opaque, and settles at 1.
test.each<[TextAnimation, number, number, object[]]>([
  ['none', 0.5, 1, []],
  ['fade-in', 0.25, 0.25, []],
  ['fade-out', 0.25, 0.75, []],
  ['slide-up', 0.5, 0.5, [{translateY: 25}]],
  ['slide-down', 0.5, 0.5, [{translateY: -25}]],
  ['scale', 0, 0, [{scale: 0.3}]],
  ['bounce', 0.3, 0.6, [{scale: 0.85}]],
  ['bounce', 0.6, 1, [{scale: 1.2}]],
  ['bounce', 1, 1, [{scale: 1}]],
  ['rotate', 0.75, 0.75, [{rotate: '90deg'}]],
])('a text with "%s" at %d', (animation, progress, opacity, transform) => {
  const look = getTextAnimationStyle(animation, progress)
  expect(look.opacity).toBeCloseTo(opacity)
  expect(look.transform).toEqual(transform)
})

test('a text comes in at its start, and one that fades out goes at its end', () => {
  const clip = (animation: TextAnimation) =>
    ({startMs: 1000, durationMs: 3000, style: {animation}}) as EditorTextClip
  // The clip runs from 1000 to 4000. Fading in is half done 300 ms after the start, fading out 300
  // ms before the end, and outside those stretches progress rests at 0 or 1.
  const at = (animation: TextAnimation) =>
    [1000, 1300, 3000, 3700, 4000].map(ms => textProgress(clip(animation), ms))
  expect(at('fade-in')).toEqual([0, 0.5, 1, 1, 1])
  expect(at('fade-out')).toEqual([0, 0, 0, 0.5, 1])
})

test('adjustments and filters tint the picture', () => {
  // More saturation yields no layer, so only the black and the grey one are expected.
  expect(adjustTints({brightness: -50, contrast: -30, saturation: 40})).toEqual([
    {color: '#000000', opacity: 0.25},
    {color: '#808080', opacity: 0.1},
  ])
  expect(adjustTints({saturation: -75})).toEqual([{color: '#808080', opacity: 0.5}])
  expect(filterTint('warm', 0.5)?.opacity).toBe(FILTER_OVERLAYS.warm!.opacity / 2)
  // Every plain object inherits toString, so a careless lookup by name would find something for
  // it.
  expect([filterTint('none', 1), filterTint('warm', 0), filterTint('toString', 1)]).toEqual([
    undefined,
    undefined,
    undefined,
  ])
})

test('in a gap and after the end the last picture is seen', () => {
  const clips = [
    {id: 'late', type: 'image', startMs: 5000, durationMs: 1000},
    {id: 'early', type: 'video', startMs: 0, durationMs: 1000},
  ] as EditorClip[]
  // The clips are listed out of order on purpose. A clip's end is no longer part of it: at 1000
  // the gap begins, and the later clip is seen.
  const seen = [0, 999, 1000, 5500, 9000].map(ms => getMediaClipAtTime(clips, ms)?.id)
  expect(seen).toEqual(['early', 'early', 'late', 'late', 'late'])
  expect(getMediaClipAtTime([], 0)).toBeUndefined()
})

test('a sound comes and goes softly', () => {
  const clip = {startMs: 1000, durationMs: 4000, volume: 0.8} as Parameters<typeof volumeAt>[0]
  const volumes = (fades: object) =>
    [1000, 1500, 3000, 4500].map(ms => volumeAt({...clip, ...fades}, ms))
  // Without fades the volume stays even. With them it is half of 0.8, that is 0.4, 500 ms from
  // either end of the clip.
  expect(volumes({})).toEqual([0.8, 0.8, 0.8, 0.8])
  expect(volumes({fadeIn: true, fadeOut: true})).toEqual([0, 0.4, 0.8, 0.4])
})
