/*
 * Runs `hasEdits` over a table of compositions, whose rows vary one untouched film or lay
 * something beside it. A row holds its name, the expected answer and the clips of each track,
 * which `made` wraps into a composition.
 */
import {expect, test} from 'vitest'
import type {EditorClip, EditorTrackType} from './composition'
import {hasEdits} from './has-edits'

/**
 * It starts at 700 ms, so the rows that expect false also show that the place on the timeline does
 * not count. It is uncut because `trimEndMs` equals `originalDurationMs`.
 */
const film = {
  id: 'a',
  type: 'video',
  uri: 'a.mp4',
  width: 1,
  height: 1,
  startMs: 700,
  durationMs: 1000,
  trimStartMs: 0,
  trimEndMs: 1000,
  originalDurationMs: 1000,
  speed: 1,
  volume: 1,
  filter: 'none',
  filterIntensity: 1,
  transition: 'cut',
  transitionDurationMs: 0,
} as EditorClip

/**
 * Clips come in as loose objects and are cast, so a bare `{}` can stand for a text or sticker:
 * `hasEdits` counts those and reads none of their fields.
 */
const made = (tracks: Partial<Record<EditorTrackType, object[]>>) => ({
  width: 1,
  height: 1,
  fps: 30,
  tracks: Object.entries(tracks).map(([type, clips]) => ({
    id: type,
    type: type as EditorTrackType,
    clips: clips as EditorClip[],
  })),
})

test.each<[string, boolean, Partial<Record<EditorTrackType, object[]>>]>([
  ['nothing', false, {video: []}],
  ['one video as it came, later on the timeline', false, {video: [film], audio: []}],
  ['another strength of no filter', false, {video: [{...film, filterIntensity: 0.2}]}],
  ['an adjustment that was taken back', false, {video: [{...film, brightness: 0, rotation: 0}]}],
  ['a voice', true, {video: [film], audio: [{title: 'Voice-over'}]}],
  ['a text', true, {video: [film], text: [{}]}],
  ['a sticker', true, {video: [film], overlay: [{}]}],
  ['a second video', true, {video: [film, film]}],
  ['a picture', true, {video: [{...film, type: 'image'}]}],
  ['a cut of 1 ms at the start', true, {video: [{...film, trimStartMs: 1}]}],
  ['a cut of 1 ms at the end', true, {video: [{...film, trimEndMs: 999}]}],
  ['silence', true, {video: [{...film, volume: 0}]}],
  ['another pace', true, {video: [{...film, speed: 2}]}],
  ['a turn', true, {video: [{...film, rotation: 90}]}],
  ['a mirror', true, {video: [{...film, mirrorX: true}]}],
  ['less contrast', true, {video: [{...film, contrast: -1}]}],
  ['the way back', true, {video: [{...film, isReversed: true}]}],
])('%s: %s', (_, expected, tracks) => {
  expect(hasEdits(made(tracks))).toBe(expected)
})
