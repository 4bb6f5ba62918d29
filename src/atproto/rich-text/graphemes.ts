/*
 * Counts the characters of a text as a reader sees them, by walking from the end of one to the end
 * of the next. graphemeEnd gives each code point a class and decides from the classes whether the
 * next one still belongs. The classes come from a table that is unpacked from RANGES on first use
 * and then kept for the module's life; Korean syllables are worked out by arithmetic instead.
 */
import {LINKERS, RANGES} from './grapheme-classes'

/**
 * What a reader takes for one character: a letter with its marks, a flag, a family of emoji. The
 * phone's script engine has no splitter of its own.
 */
const OTHER = 0
const EXTEND = 1
const CONTROL = 2
const PICTOGRAPH = 3
const PREPEND = 4
const CONSONANT = 5
const REGION = 6
const JOINER = 0x200d

let table: Uint8Array | undefined

function readTable() {
  const classes = new Uint8Array(0x20000)
  for (const [name, kind] of Object.entries({EXTEND, CONTROL, PICTOGRAPH, PREPEND, CONSONANT})) {
    let end = 0
    for (const word of RANGES[name as keyof typeof RANGES].split(' ')) {
      const [gap, more = '0'] = word.split('+')
      // Undoes the packing: after an end of 4, "10+5" starts at 4 + 36 = 40 and ends at 45. The
      // end is inclusive, hence the + 1 in fill.
      const start = end + Number.parseInt(gap, 36)
      end = start + Number.parseInt(more, 36)
      classes.fill(kind, start, end + 1)
    }
  }
  return classes.fill(REGION, 0x1f1e6, 0x1f200)
}

function classOf(code: number) {
  if (code < 0x20000) {
    table ??= readTable()
    return table[code]
  }
  if (code < 0xe0000 || code > 0xe0fff) return OTHER
  const isMark = (code >= 0xe0020 && code <= 0xe007f) || (code >= 0xe0100 && code <= 0xe01ef)
  return isMark ? EXTEND : CONTROL
}

/** Where the character that starts at `start` ends. */
function graphemeEnd(text: string, start: number): number {
  const first = text.charCodeAt(start)
  const second = text.charCodeAt(start + 1)
  if (first === 13 && second === 10) return start + 2
  // A quick way for plain text. Past the end of the text the second code is NaN, which the negated
  // comparison lets through.
  if (first < 0x300 && !(second >= 0x300)) return start + 1

  let code = text.codePointAt(start)!
  let base = classOf(code)
  let end = start + (code > 0xffff ? 2 : 1)
  if (base === CONTROL) return end
  let linked = false
  while (end < text.length) {
    const next = text.codePointAt(end)!
    const kind = classOf(next)
    if (kind === CONTROL) break
    if (kind === EXTEND) {
      // A mark closes a flag letter or a prefix, so what follows can no longer join through it.
      if (base === REGION || base === PREPEND) base = OTHER
      linked ||= LINKERS.includes(next)
    } else if (base === PREPEND) {
      base = kind
    } else if (base === REGION && kind === REGION) {
      // Two letters make a flag. A third finds OTHER here and starts a new character.
      base = OTHER
    } else if (base === CONSONANT && kind === CONSONANT && linked) {
      // Each further consonant needs a linker of its own.
      linked = false
    } else if (!(base === PICTOGRAPH && kind === PICTOGRAPH && code === JOINER)) {
      if (!joinsHangul(code, next)) break
    }
    code = next
    end += code > 0xffff ? 2 : 1
  }
  return end
}

export function graphemeLength(text: string): number {
  let count = 0
  for (let at = 0; at < text.length; at = graphemeEnd(text, at)) count++
  return count
}

export function isPictograph(code: number) {
  return code >= 0x80 && classOf(code) === PICTOGRAPH
}

type Jamo = 'lead' | 'vowel' | 'tail' | 'open' | 'closed' | undefined

function jamo(code: number): Jamo {
  if (code < 0x1100 || code > 0xd7fb) return
  // Syllables come in blocks of 28, the first of each without a final consonant: 0xac00 is open,
  // 0xac01 closed.
  if (code >= 0xac00 && code <= 0xd7a3) return (code - 0xac00) % 28 ? 'closed' : 'open'
  if (code <= 0x115f || (code >= 0xa960 && code <= 0xa97c)) return 'lead'
  if (code <= 0x11a7 || (code >= 0xd7b0 && code <= 0xd7c6)) return 'vowel'
  if (code <= 0x11ff || code >= 0xd7cb) return 'tail'
}

/** Korean letters that stand for one syllable. */
function joinsHangul(before: number, next: number) {
  const a = jamo(before)
  const b = jamo(next)
  if (!a || !b) return false
  if (a === 'lead') return b !== 'tail'
  if (a === 'open' || a === 'vowel') return b === 'vowel' || b === 'tail'
  return b === 'tail'
}
