/** The cloths that a face without a picture is dressed in: pairs for a gradient. */
export const MELHFA: readonly (readonly [string, string])[] = [
  ['#F2A65A', '#B8472A'],
  ['#5EC6C0', '#14657A'],
  ['#9C86F2', '#4B2E9E'],
  ['#F28BA8', '#A12457'],
  ['#86C871', '#2C6B3F'],
  ['#7FB2F5', '#2148A0'],
  ['#E8C15A', '#8F6415'],
  ['#D69BE8', '#7A2C93'],
]

export const FACE_TEXT = '#FFF8EA'

/** The corner radius of a capsule of that height. */
export const scap = (height: number) => height / 2
