import {clamp} from '@/base/between'

/** How loud a moment was, from 0 to 1: 60 decibels below the loudest is silence. */
export const levelOf = (decibels: number): number => clamp(1 + decibels / 60, 0, 1) || 0

/** The shape of a note that came without one. */
export const generateDefaultWaveform = (count: number): number[] =>
  Array.from({length: count}, (_, index) => {
    const t = (index / count) * Math.PI
    const wave =
      0.35 +
      0.2 * Math.sin(2.5 * t) +
      0.12 * Math.sin(5.7 * t + 1.2) +
      0.08 * Math.cos(8.3 * t + 0.7) +
      0.05 * Math.sin(13 * t + 2.1)
    return clamp(wave, 0.1, 1)
  })

/** So many bars of a note, however many levels it was recorded with. */
export function normalizeWaveform(samples: readonly number[], count: number): number[] {
  if (!samples.length) return generateDefaultWaveform(count)
  const step = samples.length / count
  return Array.from({length: count}, (_, index) => {
    const position = index * step
    const low = Math.floor(position)
    const part = position - low
    const high = Math.min(low + 1, samples.length - 1)
    return clamp(samples[low]! * (1 - part) + samples[high]! * part, 0.08, 1)
  })
}

/** Long recordings with fewer levels: each one the mean of its part, in hundredths. */
export function condenseLevels(levels: readonly number[], most: number): number[] {
  const count = Math.min(levels.length, most)
  return Array.from({length: count}, (_, index) => {
    const from = Math.floor((index * levels.length) / count)
    const part = levels.slice(from, Math.floor(((index + 1) * levels.length) / count))
    return Math.round((100 * part.reduce((sum, level) => sum + level, 0)) / part.length) / 100
  })
}

/** What a message says of its levels, as far as they are any. */
export const readWaveform = (value: unknown): number[] =>
  Array.isArray(value) && value.every(level => Number.isFinite(level)) ? value : []
