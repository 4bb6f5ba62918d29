const STEP = 6
/** Further down than this, what lies over the text may go. */
const DEEP = 56
const TOP = 16

/** What a scrolling text makes of the chrome over it: away, back, or as it is. */
export function chromeAfter(before: number, now: number, isHidden: boolean): boolean {
  'worklet'
  const step = now - before
  if (isHidden) return !(step < -STEP || now < TOP)
  return step > STEP && now > DEEP
}
