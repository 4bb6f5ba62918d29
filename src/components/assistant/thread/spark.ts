import {readingOf} from '@/components/kit/reading'

/** The points of a line through values, the newest last as one reads. */
export function sparkPoints(values: readonly number[], isRTL = false): [x: number, y: number][] {
  const {either} = readingOf(isRTL)
  const max = Math.max(0, ...values)
  const step = values.length > 1 ? 30 / (values.length - 1) : 0
  return values.map((value, at) => {
    const x = 2 + at * step
    return [either(x, step ? 34 - x : x), 2 + 12 * (max ? 1 - value / max : 1)]
  })
}
