/** From one figure towards another, by a share of the way. It runs on the UI thread, too. */
export const between = (from: number, to: number, by: number) => {
  'worklet'
  return from + (to - from) * by
}

/** The figure, or the end of the range that it lies beyond. It runs on the UI thread, too. */
export const clamp = (figure: number, least = 0, most = 1) => {
  'worklet'
  return Math.max(least, Math.min(figure, most))
}
