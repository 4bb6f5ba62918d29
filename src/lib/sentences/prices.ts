import {numberAt} from './numbers'
import {isFree, type Sentence, take} from './sentence'
import {oneOf} from './words'

const money = oneOf(
  'dirham|dh|dhs|mad|euro|eur|€|dollar|usd|$|درهم|درهما|دراهم|يورو|دولار|دولارا|ريال|ryal|derham|drahem',
)
const aNight = oneOf(
  'a night|per night|the night|each night|nightly|la nuit|par nuit|une nuit|لليله|في الليله|لليلة الواحده|a week|per week|par semaine|la semaine|a day|per day|par jour|l lila|f lila',
)
const before = oneOf(
  'under|below|max|maximum|around|about|for|from|less than|up to|moins de|moins|jusqu a|pour|de|a|environ|budget|budget of|budget de|ب|باقل من|اقل من|بثمن|بسعر|حوالي|ثمن',
)

/** "Room 204". */
export const numberedDoors = oneOf(
  'room|chambre|door|porte|gate|apartment|flat|appartement|appart|studio|salle|villa|lot|غرفه|شقه|فيلا|باب|bartma',
)

/**
 * Takes out what tells of money: its numbers are no days, hours or people. `isStay` is where "chambre 300"
 * tells what a room costs, and not which it is.
 */
export function takePrices(sentence: Sentence, isStay = false) {
  const {words} = sentence
  for (let at = 0; at < words.length; at++) {
    const sign = money(words, at)
    const number = numberAt(words, sign && words[at]!.isMark ? sign.next : at)
    if (!number || !isFree(sentence, at, number.next)) continue
    if (number.isArticle) continue
    let next = number.next
    // 1 200 and 40.50
    while (
      words[next]?.number !== undefined ||
      (words[next]?.isGlued &&
        '.,'.includes(words[next]!.text) &&
        words[next + 1]?.isGlued &&
        words[next + 1]?.number !== undefined)
    )
      next++
    const end = money(words, next) ?? aNight(words, next)
    const isDoor = !isStay && numberedDoors(words, at - 1) !== undefined
    const isPrice = end || (sign && words[at]!.isMark) || (isAmount(words[at]!.text) && !isDoor)
    if (!isPrice) continue
    const lead = before(words, at - 1) && isFree(sentence, at - 1) ? at - 1 : at
    const last = aNight(words, end?.next ?? next)
    take(sentence, lead, last?.next ?? end?.next ?? next)
    at = next
  }
}

/** Three digits are neither people, nor a day nor an hour; four may be a year. */
const isAmount = (text: string) => /^[0-9]{3}$/.test(text)
