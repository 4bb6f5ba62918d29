import type {Sentence} from './sentence'
import {lexicon, oneOf, type Word} from './words'

/**
 * Who says one of these between two things of a kind means the second: "Saturday, no, Sunday". Some only
 * tell more of a place: "in Fes, actually near the gate".
 */
const takesBack = lexicon<'sure' | 'soft'>([
  [
    'no|nope|nah|no wait|sorry|i mean|i meant|scratch that|correction|oops|' +
      'non|nan|nn|pardon|desole|desolee|je veux dire|je voulais dire|excuse moi|excusez moi|oups|' +
      'لا|كلا|عفوا|اسف|اسفه|عذرا|معذره|المعذره|اقصد|قصدي|اعني|بل|سمح ليا|سمحلي|سمحليا|سمحو ليا|سمحي ليا|كنقصد|قصدت|بغيت نقول|' +
      'lla|la la|smeh liya|smeh lia|sme7 liya|sme7 lia|smh liya|sm7 liya|sm7 lia|smhliya|smhli|sme7li|kan9sed|kan9sd|9sedt|9sdt|bghit ngol|bghit ngoul|bghit n9ol|bghit n9oul',
    'sure',
  ],
  [
    'wait|hang on|hold on|actually|or rather|rather|make it|make that|plutot|ou plutot|enfin|en fait|finalement|attends|attendez|' +
      'بالاحري|او بالاحري|بلاتي|blati|balati',
    'soft',
  ],
])
/** "Sunday rather than Monday" takes nothing back, and neither do "sorry for the delay" and "wait for me". */
const goesOn = oneOf(
  'than|que|qu|for the|for my|for me|for us|pour le|pour la|pour mon|pour moi|here|there|outside|ici|dehors|من',
)
const hesitates = oneOf('euh|heu|uh|um|er|erm|hmm|ah|oh|ben|bah|eh|then|so|alors|اه|ايه|ah')
/** Behind them somebody begins anew: "no, I'm an electrician". */
const beginsAnew = oneOf(
  'i want|i need|i d like|i said|it s|it is|that s|let s say|make it|we are|we re|we ll be|i am|i m|' +
    'je veux|je voudrais|c est|mettez|disons|on est|on sera|nous sommes|je suis|انا|نحن|حنا|اريد|بغيت|ana|7na|hna|bghit',
)
/** "La" is "no" in Moroccan, and an article in French. */
const isMoroccanNo = (words: readonly Word[], at: number) =>
  words[at]!.text === 'la' &&
  words[at - 1]?.isMark === true &&
  (words[at + 1]?.isMark === true || /^l(?:[^aeiouy]|$)/.test(words[at + 1]?.text ?? ' '))

/** "No pizza" is something else than "no, a pizza". */
const without = oneOf('no|non|لا')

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
    if (back?.pre === '' && !goesOn(words, back.next)) {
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
