/** Facets count in UTF-8 bytes, texts in 16-bit units. */
export function utf8Length(text: string, start = 0, end = text.length): number {
  let length = end - start
  for (let i = start; i < end; i++) {
    const unit = text.charCodeAt(i)
    if (unit < 0x80) continue
    length += unit < 0x800 || isSurrogate(unit) ? 1 : 2
  }
  return length
}

function isSurrogate(unit: number) {
  return unit >= 0xd800 && unit < 0xe000
}

/**
 * Where byte positions, given in rising order, fall in the text: its length for one behind the end,
 * -1 for one inside a character.
 */
export function utf8ToIndexes(text: string, positions: readonly number[]): number[] {
  const indexes: number[] = []
  let byte = 0
  let i = 0
  for (const position of positions) {
    while (byte < position && i < text.length) {
      const unit = text.charCodeAt(i)
      if (unit < 0x80) byte += 1
      else if (unit < 0x800) byte += 2
      else if (isSurrogate(unit) && i + 1 < text.length) {
        byte += 4
        i++
      } else byte += 3
      i++
    }
    indexes.push(byte > position ? -1 : i)
  }
  return indexes
}
