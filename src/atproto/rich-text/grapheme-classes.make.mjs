/**
 * Writes grapheme-classes.ts from the splitter that this Node has:
 *
 *     node grapheme-classes.make.mjs > grapheme-classes.ts
 */
const splitter = new Intl.Segmenter('en', {granularity: 'grapheme'})
const isOne = (...parts) => [...splitter.segment(parts.join(''))].length === 1
const joiner = '\u200d'
const smile = '\u{1f600}'
const accent = '\u0301'
const virama = '\u094d'
const ka = '\u0915'

/**
 * Each class is told by how a code point behaves beside a sample character. The first test that
 * passes decides, and a code point that passes none gets no range.
 */
const classes = {
  EXTEND: text => isOne('a', text),
  CONTROL: text => !isOne(text, accent),
  PICTOGRAPH: text => isOne(text, joiner, smile),
  PREPEND: text => isOne(text, 'a'),
  CONSONANT: text => isOne(text, virama, ka),
}
const ranges = Object.fromEntries(Object.keys(classes).map(name => [name, []]))
const linkers = []
for (let code = 0; code < 0x20000; code++) {
  // Surrogates are halves of a pair and no characters by themselves.
  if (code >= 0xd800 && code < 0xe000) continue
  const text = String.fromCodePoint(code)
  const name = Object.keys(classes).find(key => classes[key](text))
  if (!name) continue
  // A linker is a mark that keeps two consonants in one character when it stands between them.
  if (name === 'EXTEND' && isOne(ka, text, ka)) linkers.push(`0x${code.toString(16)}`)
  const last = ranges[name].at(-1)
  if (last && last[1] === code - 1) last[1] = code
  else ranges[name].push([code, code])
}

console.log(
  '/** Made by grapheme-classes.make.mjs. Each range is its distance from the one before, and',
)
console.log(' * its length when that is more than one, in base 36. */')
console.log('export const RANGES = {')
for (const [name, list] of Object.entries(ranges)) {
  let end = 0
  const words = list.map(([from, to]) => {
    // Both numbers are in base 36: 40 to 45 after a range that ended at 4 is written "10+5", a
    // distance of 36 and five more code points behind the first.
    const word = (from - end).toString(36) + (to > from ? `+${(to - from).toString(36)}` : '')
    end = to
    return word
  })
  console.log(`  ${name}:\n    '${words.join(' ')}',`)
}
console.log('}\n')
console.log('/** Marks that tie the consonant before them to the one behind. */')
console.log(`export const LINKERS = [${linkers.join(', ')}]`)
