const EXTENSION = 0x21
const IMAGE = 0x2c

/** The bytes of a colour table, as the flags before it tell. */
const tableSize = (flags: number) => (flags & 0x80 ? 3 * 2 ** ((flags & 7) + 1) : 0)

/** Whether a GIF file holds more than one picture. */
export function isAnimatedGif(bytes: Uint8Array): {isAnimated: boolean} {
  let at = 13 + tableSize(bytes[10])
  /** Past a chain of blocks, each of which begins with its length. */
  const skipBlocks = () => {
    while (at < bytes.length && bytes[at]) at += bytes[at] + 1
    at++
  }
  for (let frames = 0; at < bytes.length; ) {
    if (bytes[at] === EXTENSION) {
      at += 2
      skipBlocks()
    } else if (bytes[at] === IMAGE) {
      if (++frames > 1) return {isAnimated: true}
      at += 11 + tableSize(bytes[at + 9])
      skipBlocks()
    } else break
  }
  return {isAnimated: false}
}
