import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {clamp} from '@/base/between'
import {minuteClock} from '@/lib/strings/clock'
import type {EditorClip, EditorTrackType} from '@/lib/video-editor/composition'
import {C} from '@/lib/video-editor/constants'

export const RULER_HEIGHT = 26
export const ROW_GAP = 4

const HEIGHTS: Record<EditorTrackType, number> = {video: 52, audio: 28, text: 28, overlay: 28}
export const getTrackHeight = (type: EditorTrackType) => HEIGHTS[type]

const COLORS: Record<EditorClip['type'], string> = {
  video: C.clipVideo,
  image: C.clipImage,
  audio: C.clipAudio,
  text: C.clipText,
  sticker: C.clipSticker,
}
export const getClipColor = (type: EditorClip['type']) => COLORS[type] ?? C.clipEffect

const TICK_MS = 5000

/** Where the ruler has its lines; every second one is tall and tells the time. */
export function rulerTicks(totalMs: number): {at: number; isMajor: boolean}[] {
  const count = Math.ceil(totalMs / TICK_MS) + 1
  return Array.from({length: count}, (_, index) => ({
    at: index * TICK_MS,
    isMajor: index % 2 === 0,
  }))
}

export const msToTimecode = (ms: number) => minuteClock(ms / 1000)

/** Short clips with a tenth of a second. */
export function formatClipDuration(ms: number, i18n: I18n): string {
  if (ms >= 60_000) return msToTimecode(ms)
  const seconds = i18n.number(ms / 1000, {minimumFractionDigits: 1, maximumFractionDigits: 1})
  return i18n._(msg({message: `${seconds}s`, comment: 'Seconds, in as few letters as can be'}))
}

export const thumbnailCount = (durationMs: number) => clamp(Math.ceil(durationMs / 1500), 3, 8)
export const barCount = (durationMs: number) => clamp(Math.ceil(durationMs / 80), 12, 120)

/** Heights from 0 to 1 that look like speech or a tune; nothing is read from the sound. */
export const generateSyntheticWaveform = (count: number): number[] =>
  Array.from({length: count}, (_, index) => {
    const swell = Math.abs(Math.sin(index * 0.37) * Math.cos(index * 0.11))
    return clamp(0.25 + 0.55 * swell + 0.3 * Math.abs(Math.sin(index * 2.3)), 0.15, 1)
  })

/** So close, two clips of the video track pass into each other. */
const NEIGHBOURS_MS = 500

/** The clips behind which a transition can stand. */
export const clipsWithTransition = (clips: readonly EditorClip[]) =>
  clips.filter((clip, index) => {
    const next = clips[index + 1]
    return next && next.startMs - (clip.startMs + clip.durationMs) < NEIGHBOURS_MS
  })
