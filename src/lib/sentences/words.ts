/** A word, a number or a mark of a sentence, as the readers look at it. */
export interface Word {
  /** In small letters without accents, Latin digits and the plainest Arabic spelling. */
  text: string
  /** That, and what else it can be: in Arabic "and", "in", "for" and "the" are written onto a word. */
  forms: readonly Form[]
  /** Where it stands in the sentence. */
  from: number
  to: number
  /** Nothing stands between it and the word before. */
  isGlued: boolean
  /** The value of digits. */
  number?: number
  isMark: boolean
}

export interface Form {
  text: string
  /** What was written onto it, besides the article. */
  pre: string
}

/** Latin letters with accents, in the order of what they are without. */
const ACCENTS: Record<string, string> = {}
const accents = (plain: string, accented: string) => {
  for (const letter of accented) ACCENTS[letter] = plain
}
accents('a', 'àáâãäåāă')
accents('c', 'çćč')
accents('e', 'èéêëēėę')
accents('g', 'ğ')
accents('i', 'ìíîïīı')
accents('n', 'ñń')
accents('o', 'òóôõöøō')
accents('s', 'šş')
accents('u', 'ùúûüū')
accents('y', 'ýÿ')
accents('z', 'žż')
accents('oe', 'œ')
accents('ae', 'æ')
// Arabic as it is typed in a hurry, on Moroccan and Persian keyboards, too.
accents('ا', 'أإآٱ')
accents('ي', 'ىئیې')
accents('ه', 'ة')
accents('و', 'ؤ')
accents('ك', 'گڭک')
accents('ف', 'ڤ')
accents('ب', 'پ')

const between = (code: number, first: number, last: number) => code >= first && code <= last
const isDigit = (code: number) =>
  between(code, 0x30, 0x39) || between(code, 0x660, 0x669) || between(code, 0x6f0, 0x6f9)
const isArabic = (code: number) => between(code, 0x620, 0x6d5)
const isLatin = (code: number) =>
  between(code, 0x61, 0x7a) || (between(code, 0xdf, 0x24f) && code !== 0xf7)
/** Vowel signs, lengthening strokes, loose accents and marks of direction are no letters and no gap. */
const isSilent = (code: number) =>
  between(code, 0x64b, 0x65f) ||
  between(code, 0x300, 0x36f) ||
  between(code, 0x200e, 0x200f) ||
  between(code, 0x2066, 0x2069) ||
  code === 0x670 ||
  code === 0x640 ||
  code === 0x61c ||
  // Which colour a picture has.
  code === 0xfe0f
const GAPS = " \t\n\r\u00a0\u202f'’‘`´ʼ_"

type Kind = 'gap' | 'mark' | 'digits' | 'latin' | 'arabic' | 'silent'

function kindOf(code: number, letter: string): Kind {
  if (isDigit(code)) return 'digits'
  if (isLatin(code)) return 'latin'
  if (isSilent(code)) return 'silent'
  if (isArabic(code)) return 'arabic'
  if (GAPS.includes(letter)) return 'gap'
  // Letters of any other script make words, too.
  return code > 0x24f && letter.toUpperCase() !== letter ? 'latin' : 'mark'
}

/** A text letter by letter without accents and capitals: each stands where it did. */
export const plainLetters = (text: string) =>
  [...text]
    .map(letter => {
      const small = letter.toLowerCase()
      const plain = ACCENTS[small] ?? small
      return plain.length === letter.length ? plain : letter
    })
    .join('')

/** Moroccan in Latin letters is written with its short vowels or without: "kan9eleb" is "kan9lb". */
function withoutVowels(word: string) {
  if (!/[a-z]/.test(word) || !/[0-9]/.test(word)) return word
  const short = word.replaceAll('e', '')
  return short.length > 4 ? short.replace(/([^0-9])\1/g, '$1') : short
}

/** What stands directly behind a number. Any other letters make it a word: "3afak". */
const UNITS = new Set(
  (
    'am pm a p ish h hr hrs hour hours heure heures st nd rd th er ere e eme ieme min mins mn minute minutes ' +
    'day days j jour jours night nights nuit nuits n week weeks semaine semaines pers personne personnes ' +
    'people ppl pax adult adults adulte adultes kid kids enfant enfants d dh dhs mad eur km m ' +
    'jan feb fev mar apr avr may mai jun jul aug sep sept oct nov dec'
  ).split(' '),
)

/** Breaks digits with letters into what they are: "8h30" and "20min", but "3afak" and "m3a" are words. */
function partsOf(run: string): string[] {
  // Moroccan for "at somebody's", and no day; and "demain" by its sound.
  if (run === '3nd' || run === '2m1') return [run]
  // "X3".
  if (/^x[0-9]+$/.test(run)) return ['x', run.slice(1)]
  const parts = run.match(/[0-9]+|[^0-9]+/g) ?? []
  const isNumber = run[0]! <= '9' && parts.length > 1 && parts.length < 4
  const isUnit = UNITS.has(parts[1] ?? '') || parts[0]!.length > 1
  return isNumber && isUnit ? parts : [run]
}

/** As people write in a hurry: "taxi pr la gare ds 10 min plz". */
const SHORT = new Map([
  ...['pr', 'pou', 'prr'].map(short => [short, 'pour'] as const),
  ...['plz', 'pls', 'plse', 'plzz'].map(short => [short, 'please'] as const),
  ...['thx', 'thnx', 'tnx', 'thks', 'tks'].map(short => [short, 'thanks'] as const),
  ...['mrc', 'mrci', 'mercii'].map(short => [short, 'merci'] as const),
  ['ds', 'dans'],
  ['frm', 'from'],
  ['nxt', 'next'],
  ['wk', 'week'],
  ['sem', 'semaine'],
  ['ts', 'tous'],
  ['tt', 'tout'],
  ['ttes', 'toutes'],
  ['soire', 'soir'],
  ['cesoir', 'soir'],
  ['apm', 'aprem'],
  ['aprm', 'aprem'],
])

/** People begin with a picture: "🚕 aéroport 6h". It asks for a taxi, and is a part of no name. */
const TAXIS = ['🚕', '🚖', '🚗', '🚘']

/** Moroccan says "I do" in several ways: "كانصاوب" is "كنصاوب", and "kensaweb" "kansaweb". */
const asISay = (text: string) =>
  text.replace(/^كان(?=...)/, 'كن').replace(/^ke?n(?=[^aeiou]..)/, 'kan')

function formsOf(text: string, isArabicWord: boolean): Form[] {
  const forms: Form[] = [{text, pre: ''}]
  const add = (form: string, pre: string) => {
    if (form.length > 1 && !forms.some(one => one.text === form)) forms.push({text: form, pre})
  }
  const said = asISay(text)
  if (said !== text) add(said, '')
  if (!isArabicWord) {
    if (text.length > 3 && text.endsWith('s')) add(text.slice(0, -1), '')
    // Moroccan writes "the" onto a word, too: "lkhobz".
    if (text.length > 4 && /^l[^aeiouyl]/.test(text)) add(text.slice(1), '')
    return forms
  }
  let rest = text
  let pre = ''
  // "And in the", but never so much that nothing is left.
  for (const written of ['وف', 'بلكف']) {
    if (rest.length < 3 || !written.includes(rest[0]!)) continue
    pre += rest[0]
    // "للجمعة" has lost the first letter of its article.
    if (rest.startsWith('لل')) add(`ال${rest.slice(2)}`, pre)
    rest = rest.slice(1)
    add(rest, pre)
  }
  for (const {text: form, pre: own} of [...forms]) {
    if (form.startsWith('ال') && form.length > 3) add(form.slice(2), own)
    // "مرشدا" ends as its sentence wants it.
    if (form.endsWith('ا') && form.length > 4) add(form.slice(0, -1), own)
  }
  return forms
}

/** Nobody asks for anything at such length. What comes later is not read. */
export const LONGEST = 600

/** The words of a sentence in their order. */
export function wordsOf(sentence: string): Word[] {
  const said = sentence.slice(0, LONGEST)
  const lower = said.toLowerCase()
  // One letter that becomes two would move all that follow.
  const text = lower.length === said.length ? lower : said
  const words: Word[] = []
  let run = ''
  let from = 0
  let to = 0
  let last: Kind = 'gap'
  const add = (letters: string, start: number, end: number, isMark = false) => {
    const part = isMark ? letters : withoutVowels(SHORT.get(letters) ?? letters)
    const isNumber = !isMark && part[0]! >= '0' && part[0]! <= '9' && !/[^0-9]/.test(part)
    words.push({
      text: part,
      forms: isMark ? [{text: part, pre: ''}] : formsOf(part, isArabic(part.charCodeAt(0))),
      from: start,
      to: end,
      isGlued: words.length > 0 && words[words.length - 1]!.to === start,
      isMark,
      ...(isNumber && {number: Number(part)}),
    })
  }
  const end = () => {
    if (run === '') return
    const parts = partsOf(run)
    let start = from
    parts.forEach((part, at) => {
      const stop = at === parts.length - 1 ? to : start + part.length
      add(part, start, stop)
      start = stop
    })
    run = ''
  }
  for (let at = 0; at < text.length; at++) {
    const letter = text[at]!
    const code = text.charCodeAt(at)
    const kind = kindOf(code, letter)
    if (kind === 'silent') {
      if (run !== '') to = at + 1
      continue
    }
    // Arabic letters and digits are never one word.
    const isOther = kind !== last && (kind === 'arabic' || last === 'arabic')
    if (kind === 'gap' || kind === 'mark' || isOther) end()
    if (kind === 'mark' && TAXIS.includes(text.slice(at, at + 2))) {
      add('taxi', at, at + 2, true)
      at++
    } else if (kind === 'mark') {
      // In "week-end" and "après-demain" it only joins.
      const next = text.charCodeAt(at + 1)
      const isJoin = letter === '-' && last === 'latin' && (isLatin(next) || isArabic(next))
      if (!isJoin) add(letter, at, at + 1, true)
    } else if (kind !== 'gap') {
      if (run === '') from = at
      run += kind === 'digits' ? String(code & 15) : (ACCENTS[letter] ?? letter)
      to = at + 1
    }
    last = kind
  }
  end()
  return words
}

/** What was found at a word: its meaning, the first word behind it, and what was written onto it. */
export interface Hit<T> {
  value: T
  next: number
  pre: string
}
export type Lexicon<T> = (words: readonly Word[], at: number) => Hit<T> | undefined

type Starts<T> = Map<string, {rest: string[]; value: T}[]>

/** Most phrases are written as the readers see them: they need no second look. */
const PLAIN = /^[a-z اءبتثجحخدذرزسشصضطظعغفقكلمنهوي]+$/

/** The phrases by their first word, the longest first. */
function startsOf<T>(rows: readonly (readonly [phrases: string, value: T])[]): Starts<T> {
  const starts: Starts<T> = new Map()
  for (const [phrases, value] of rows) {
    for (const phrase of phrases.split('|')) {
      const words = PLAIN.test(phrase) ? phrase.split(' ') : wordsOf(phrase).map(({text}) => text)
      const [first, ...rest] = words
      if (!first) continue
      const same = starts.get(first)
      if (same) same.push({rest, value})
      else starts.set(first, [{rest, value}])
    }
  }
  for (const same of starts.values()) {
    if (same.length > 1) same.sort((a, b) => b.rest.length - a.rest.length)
  }
  return starts
}

/** Finds words and phrases by what they mean. Of several that begin alike, the longest. */
export function lexicon<T>(rows: readonly (readonly [phrases: string, value: T])[]): Lexicon<T> {
  let built: Starts<T> | undefined
  return (words, at) => {
    const word = words[at]
    if (!word) return undefined
    // Nobody waits for it before the first sentence.
    built ??= startsOf(rows)
    const starts = built
    let best: Hit<T> | undefined
    for (const {text, pre} of word.forms) {
      for (const {rest, value} of starts.get(text) ?? []) {
        const next = at + 1 + rest.length
        if (best && next <= best.next) break
        if (rest.every((one, index) => isWord(words[at + 1 + index], one))) {
          best = {value, next, pre}
          break
        }
      }
    }
    return best
  }
}

const isWord = (word: Word | undefined, text: string) =>
  word?.forms.some(form => form.text === text) === true

/** Whether a word is one of some. */
export const oneOf = (phrases: string): Lexicon<true> => lexicon([[phrases, true]])

/** Finds words of one kind with those of another directly behind them: "I have to" and "be at". */
export const inTurn =
  (first: Lexicon<unknown>, second: Lexicon<unknown>): Lexicon<true> =>
  (words, at) => {
    const lead = first(words, at)
    const end = lead && second(words, lead.next)
    return end && {value: true, next: end.next, pre: lead.pre}
  }
