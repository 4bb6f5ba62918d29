export type Gradient = readonly [from: string, to: string]

/** Walls, sea and fields of an evening; all of them dark enough for white words. */
const GRADIENTS: readonly Gradient[] = [
  ['#C2603F', '#7A3B4E'],
  ['#2F7F86', '#234A6B'],
  ['#B0812F', '#7C4A2A'],
  ['#5B6FA8', '#3B3F72'],
  ['#5E8A56', '#2F5B57'],
  ['#A65A78', '#5A3F7A'],
]

/** Stands where there is no photo: the same for the same id every time. */
export function gradientFor(id: string): Gradient {
  let sum = 0
  for (const letter of id) sum = (sum * 31 + letter.codePointAt(0)!) >>> 0
  return GRADIENTS[sum % GRADIENTS.length]!
}
