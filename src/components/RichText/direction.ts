const STRONG = /[\p{L}]/u
const RIGHT_TO_LEFT = /[\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFF]/

/** Whether a text's first letter is one of a script that is written from right to left. */
export function startsRightToLeft(text: string): boolean {
  const letter = STRONG.exec(text)?.[0]
  return !!letter && RIGHT_TO_LEFT.test(letter)
}
