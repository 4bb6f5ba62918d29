/** From one figure towards another, by a share of the way. It runs on the UI thread, too. */
export const between = (from: number, to: number, by: number) => {
  'worklet'
  return from + (to - from) * by
}
