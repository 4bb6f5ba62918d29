import readColor from '@react-native/normalize-colors'

type Color = ReturnType<typeof readColor>

/** An app draws the same few colours all the time, and to read one takes longer than to remember it. */
const known = new Map<string, Color>()
const MOST = 1000

/** Takes the place of the libraries' own reader. No import names it: the bundler puts it there. */
export default function normalizeColor(color: unknown): Color {
  if (typeof color !== 'string') return readColor(color)
  const before = known.get(color)
  if (before !== undefined) return before
  // What fades has a new colour in every frame.
  if (known.size >= MOST) known.clear()
  const read = readColor(color)
  known.set(color, read)
  return read
}
