import {denialAt} from './denied'
import {numberAt} from './numbers'
import type {Sentence} from './sentence'
import {lexicon, oneOf, type Word} from './words'

/**
 * Who says one of these between two things of a kind means the second: "Saturday, no, Sunday". Some only
 * tell more of a place: "in Fes, actually near the gate".
 */
const takesBack = lexicon<'sure' | 'soft'>([
  [
    'no|nope|nah|no wait|sorry|i mean|i meant|scratch that|correction|oops|my bad|my mistake|' +
      'non|nan|nn|pardon|desole|desolee|je veux dire|je voulais dire|excuse moi|excusez moi|oups|je me trompe|je me suis trompe|je me suis trompee|' +
      'لا|كلا|عفوا|اسف|اسفه|عذرا|معذره|المعذره|اقصد|قصدي|اعني|بل|سمح ليا|سمحلي|سمحليا|سمحو ليا|سمحي ليا|كنقصد|قصدت|بغيت نقول|غلطت|' +
      'lla|la la|lala|لالا|لا لا|awah|اواه|smeh liya|smeh lia|sme7 liya|sme7 lia|smh liya|sm7 liya|sm7 lia|smhliya|smhli|sme7li|kan9sed|kan9sd|9sedt|9sdt|bghit ngol|bghit ngoul|bghit n9ol|bghit n9oul|ghlatt|ghlett',
    'sure',
  ],
  [
    'wait|hang on|hold on|actually|or rather|rather|make it|make that|plutot|ou plutot|enfin|en fait|finalement|attends|attendez|' +
      'بالاحري|او بالاحري|بلاتي|blati|balati',
    'soft',
  ],
])
/** "Sunday rather than Monday" takes nothing back, and neither does "wait here". */
const goesOnWith = oneOf('than|que|qu|for me|for us|pour moi|here|there|outside|ici|dehors|من')
/** "عفوا، من 3 إلى 5": days are said anew. */
const goesOn = (words: readonly Word[], at: number) => {
  const more = goesOnWith(words, at)
  return more !== undefined && (words[at]!.text !== 'من' || !numberAt(words, more.next))
}
/** "Sorry for the delay", but "no, for the station". */
const excuses = oneOf('sorry|pardon|desole|desolee|excuse moi|excusez moi|wait|attends|attendez')
const forIt = oneOf('for the|for my|pour le|pour la|pour mon')
const isExcuse = (words: readonly Word[], at: number, next: number) =>
  excuses(words, at) !== undefined && forIt(words, next) !== undefined
const hesitates = oneOf('euh|heu|uh|um|er|erm|hmm|ah|oh|ben|bah|eh|then|so|alors|اه|ايه|ah')
const sighs = oneOf('euh|euhh|heu|uh|uhm|um|umm|erm|hmm|hum|mmm|امم|اممم')
/** What somebody says while they think is no part of a name: "à euh la gare". "Umm Suqeim" is one. */
export function isSigh({text, words}: Sentence, at: number) {
  const first = text[words[at]!.from]!
  const isName = at > 0 && !words[at - 1]!.isMark && first !== first.toLowerCase()
  return !isName && sighs(words, at) !== undefined
}

/** Behind them somebody begins anew: "no, I'm an electrician". */
const beginsAnew = oneOf(
  'but|mais|walakin|lakin|ولكن|لكن|i want|i need|i d like|i said|it s|it is|that s|let s say|make it|we are|we re|we ll be|i am|i m|' +
    'je veux|je voudrais|c est|mettez|disons|on est|on sera|nous sommes|je suis|انا|نحن|حنا|اريد|بغيت|ana|7na|hna|bghit',
)
/** No French noun begins with these. */
const moroccan = oneOf(
  'nhar|ghedda|ghda|ghadda|lyoum|lyouma|lila|m3a|f|fi|l|mn|men|7ta|hta|b3d|be3d|ba3d|chi|bghit|3nd|7da',
)
/** "La" is "no" in Moroccan, and an article in French. */
function isMoroccanNo(words: readonly Word[], at: number) {
  const next = words[at + 1]
  if (words[at]?.text !== 'la') return false
  if (at > 0 && moroccan(words, at + 1)) return true
  const isPaused = words[at - 1]?.isMark === true
  return isPaused && (next?.isMark === true || /^l(?:[^aeiouy]|$)/.test(next?.text ?? ' '))
}

/** "No pizza" is something else than "no, a pizza". */
const without = oneOf('no|non|لا')

/** So far back somebody repeats themselves. */
const MOST_BACK = 12
/** "In Fes, not in Rabat" repeats nothing. */
const small = oneOf(
  'in|at|to|on|the|a|for|of|from|near|by|au|aux|en|le|la|les|l|du|de|d|des|pour|dans|vers|un|une|ce|في|ف|من|الي|ل|مع|يوم|نهار|f|fi|mn|m3a|nhar',
)

/** Where the words end that deny what was just said: "Friday, not Friday, Saturday". */
function deniedAgain(words: readonly Word[], at: number): number | undefined {
  const first = denialAt(words, at)
  if (first === undefined) return undefined
  let end = first
  for (let start = Math.max(0, at - MOST_BACK); start < at; start++) {
    let next = first
    const isSaid = (old: number) =>
      old < at && !words[old]!.isMark && words[old]!.text === words[next]?.text
    for (let old = start; isSaid(old); old++) next++
    if (next > end && !small(words, next - 1)) end = next
  }
  return end > first ? end : undefined
}

export interface Turn {
  from: number
  next: number
  /** A pause stands before what comes next. */
  isPaused: boolean
  /** Without one, and without an article, a noun is not what somebody means. */
  isWithout: boolean
  isSoft: boolean
}

/** The words with which somebody takes something back, with the marks and sighs around them. */
export function turnAt({words}: Sentence, from: number): Turn | undefined {
  let next = from
  let isTurn = false
  let isSoft = true
  while (next < words.length) {
    const back = takesBack(words, next)
    const anew = isTurn ? beginsAnew(words, next) : undefined
    const again = deniedAgain(words, next)
    if (again) {
      isTurn = true
      isSoft = false
      next = again
    } else if (back?.pre === '' && !goesOn(words, back.next) && !isExcuse(words, next, back.next)) {
      isTurn = true
      isSoft &&= back.value === 'soft'
      next = back.next
    } else if (isMoroccanNo(words, next)) {
      isTurn = true
      isSoft = false
      next++
    } else if (words[next]!.isMark || hesitates(words, next)) next++
    else if (anew) next = anew.next
    else break
  }
  if (!isTurn) return undefined
  const isPaused = words[next - 1]!.isMark
  return {from, next, isPaused, isWithout: without(words, next - 1) !== undefined, isSoft}
}

/** Whether somebody takes something back at a word. */
export const turnsAt = (words: readonly Word[], at: number) =>
  takesBack(words, at)?.pre === '' || isMoroccanNo(words, at)

/** Whether they do behind a sigh: "euh non". */
export const turnsSoon = (words: readonly Word[], at: number) =>
  turnsAt(words, at) || (hesitates(words, at) !== undefined && turnsAt(words, at + 1))
