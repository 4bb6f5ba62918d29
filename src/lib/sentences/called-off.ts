import {theirs} from './doors'
import {TAXIS} from './journeys'
import {sentenceOf} from './sentence'
import {oneOf} from './words'

const polite = oneOf(
  'hi|hello|hey|please|thanks|thank you|bonjour|bonsoir|salut|svp|stp|merci|سلام|السلام عليكم|عافاك|شكرا|salam|3afak|chokran',
)
const callsOff = oneOf(
  'cancel|i don t need|i dont need|i don t want|i dont want|we don t need|we dont need|no|no more|' +
    'annule|annuler|annulez|annule moi|je ne veux plus|je veux plus|je n ai plus besoin|j ai plus besoin|plus besoin|pas besoin|pas|' +
    'الغي|الغ|الغاء|لغي|ما بقيتش باغي|مابقيتش باغي|ما بغيتش|مابغيتش|lghi|annuli|ma b9itch baghi|mab9itch baghi|ma bghitch|mabghitch',
)
const some = oneOf('a|any|de|d|du|un|dyal|ديال')
const rides = oneOf(`${TAXIS}|ride|course`)
const isDenial = oneOf('no|pas')
const and = oneOf('and|et')
/** "Cancel my taxi, I'm at home" tells why. */
const reasons = oneOf(
  'i m|im|i am|we re|we are|my|because|je suis|je reste|on est|on reste|mon|ma|car|parce que|انا|حنا|ana|7na|hna',
)

/** What is still asked for: nothing by "cancel my taxi at 8", "one at 9" by "cancel my taxi, one at 9". */
export function withoutCalledOff(text: string): string {
  const {words} = sentenceOf(text)
  const past = (from: number) => {
    let at = from
    while (words[at]?.isMark || polite(words, at)) at = polite(words, at)?.next ?? at + 1
    return at
  }
  const start = past(0)
  const off = callsOff(words, start)
  if (!off) return text
  const isRide = rides(words, some(words, off.next)?.next ?? off.next) !== undefined
  const isTheirs = !isDenial(words, start) && theirs(words, off.next) !== undefined
  if (!isRide && !isTheirs) return text
  // "8:30" goes on.
  const isEnd = (at: number) => (words[at]!.isMark && !words[at + 1]?.isGlued) || and(words, at)
  const end = words.findIndex((_, at) => at >= off.next && isEnd(at))
  const next = end < 0 ? words.length : past(end + 1)
  return words[next] && !reasons(words, next) ? text.slice(words[next].from) : ''
}
