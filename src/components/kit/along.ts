/** Places and ways along a line that begins where reading starts: for rules and worklets. */

/** 1 where reading goes to the right, like x itself. */
export function signOf(rtl: boolean): 1 | -1 {
  'worklet'
  return rtl ? -1 : 1
}

/** A place counted from the left as one from the start, or the other way round, on a line so long. */
export function fromStart(x: number, length: number, rtl: boolean): number {
  'worklet'
  return rtl ? length - x : x
}
