/** The size of the names as drawn, and the largest that their bar has room for. */
const NAME_SIZE = 11
const NAME_MOST = 13
/** What a thumb finds. */
const LEAST = 44
/** Between two names. */
const GAP = 6

const NARROW = /[ijlrtf’'. ]/g
const WIDE = /[mwMW]/g

/** About how wide a name is, in its own letters' size. */
function emsOf(name: string) {
  const count = (letters: RegExp) => name.match(letters)?.length ?? 0
  return 0.62 * name.length - 0.28 * count(NARROW) + 0.27 * count(WIDE)
}

/**
 * The room that each seat gets, and the size of all names: one that is long takes from those that are
 * short. Names grow with the reader's letters for as long as all of them fit.
 */
export function seatRoom(names: readonly string[], width: number, scale = 1) {
  const needs = (size: number) => names.map(name => Math.max(LEAST, emsOf(name) * size + GAP))
  const sum = (widths: number[]) => widths.reduce((all, one) => all + one, 0)
  let size = Math.min(NAME_MOST, Math.max(NAME_SIZE, Math.round(NAME_SIZE * scale)))
  while (size > NAME_SIZE && sum(needs(size)) > width) size--
  const needed = needs(size)
  const rest = (width - sum(needed)) / names.length
  const widths = needed.map(one => one + rest)
  return {size, widths, starts: widths.map((_, index) => sum(widths.slice(0, index)))}
}
