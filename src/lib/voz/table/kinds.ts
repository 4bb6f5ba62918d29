import {type SigPieces, theirPieces} from '@/lib/voz/seats/table'

/** The pieces of side 0 and of side 1. `swapped`: the given ones are side 1's. */
export function tableKinds(kind: SigPieces, swapped = false) {
  const [pieces, theirs] = swapped ? [theirPieces(kind), kind] : [kind, theirPieces(kind)]
  return {pieces, theirs}
}

/** All phones at a table let its sticks fall alike. */
export const tableSeed = (code: string) =>
  [...code].reduce((sum, letter) => (Math.imul(sum, 31) + letter.charCodeAt(0)) >>> 0, 7)
