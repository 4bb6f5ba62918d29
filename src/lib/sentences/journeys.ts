import {at, type Clock, clockAt, inThe} from './clock'
import {dayFollows} from './days'
import {isFree, type Sentence, says, take} from './sentence'
import {oneOf, type Word} from './words'

/** What leaves at its own hour: "my flight is at 9", "le train de 8h". Who rides there leaves earlier. */
export const journey = oneOf(
  'flight|plane|train|bus|ferry|vol|avion|bateau|طائره|طياره|قطار|تران|حافله|باخره|طائرتي|طيارتي|قطاري|tayara|tyara|tiyara|tayarti|tyarti|tiyarti|tran',
)
const leaving = oneOf(
  'is|s|leaves|leaving|departs|departing|goes|takes off|est|part|decolle|de|d|of|تقلع|تغادر|ينطلق|كيمشي|كتمشي',
)
/** In Arabic "my flight" is one word. */
const mine = oneOf('طائرتي|طيارتي|قطاري')
/** "The train station", "la gare du train". */
const station = oneOf('station|stop|terminal|gare|arret|محطه|مطار|lgare')
/** Whoever is fetched there has arrived by then. */
const arrivals = oneOf(
  'airport|station|gare|aeroport|terminal|lmatar|matar|lgare|lmahatta|mahatta|مطار|محطه',
)
/** Whether somebody rides to where planes, trains or ships leave, or to one of these. */
export const isDeparture = (sentence: Pick<Sentence, 'words'>) =>
  [arrivals, journey, harbours].some(one => says(sentence, one))
const harbours = oneOf('port|lport|casa voyageurs|ميناء|marsa|lmarsa')
const comingFrom = oneOf('from|depuis|de|d|من|mn|men')
/** A name can stand before the place there: "from Fes airport". */
const isNameBefore = oneOf('from|depuis')
const fetching = oneOf(
  'pick|picked|pickup|collect|fetch|meet|chercher|recuperer|استقبل|استقبلني|استقبلنا|استقبلوني|خذني|خذنا|خذوني',
)
const there = oneOf('at|from|in|a|في|ف|من|f|mn|men')
/** "From home to the airport". */
const toward = oneOf('to|towards|into|a|au|aux|vers|pour|direction|الي|l|tal')
/** Behind these the place is another one. */
const breaks = oneOf('for|at|and|et')
const article = oneOf('the|la|le|l')
const MOST_BETWEEN = 4

/** Whether a place is an airport or a station. */
function isArrivalAt(words: readonly Word[], at: number, mayHaveName: boolean) {
  const first = article(words, at)?.next ?? at
  const last = mayHaveName ? first + MOST_BETWEEN : first + 1
  for (let index = first; index < last && words[index]; index++) {
    if (arrivals(words, index)?.pre === '') return true
    const isOther = toward(words, index) ?? breaks(words, index)
    if (isOther || words[index]!.isMark || words[index]!.number !== undefined) break
  }
  return false
}

/** "To the airport", "للمطار". */
const leadsToArrival = (words: readonly Word[]) =>
  words.some((_, index) => {
    const lead = toward(words, index)
    const isThere = lead?.pre === '' && isArrivalAt(words, lead.next, false)
    return isThere || arrivals(words, index)?.pre.endsWith('ل')
  })

/** "From the airport", "pick my mother up at Fes airport", "venez me chercher à la gare". */
function hasArrived(words: readonly Word[]) {
  return words.some((_, index) => {
    const from = comingFrom(words, index)
    if (from?.pre === '' && isArrivalAt(words, from.next, isNameBefore(words, index) !== undefined))
      // From the station to the airport, a flight may as well be still to come.
      return !leadsToArrival(words)
    if (!fetching(words, index)) return false
    for (let at = index + 1; at <= index + MOST_BETWEEN + 1 && words[at]; at++) {
      if (words[at]!.isMark) return false
      const place = there(words, at)
      // "Pick me up at 6 at the station".
      if (place && !clockAt(words, place.next)) return isArrivalAt(words, place.next, true)
    }
    return false
  })
}

/** "The 9am train", and not "at 9 the train leaves". */
const ofIt = oneOf('the|my|our|this|le|mon|notre|ce')
/** "To the ferry at 3pm" is when to be taken there. */
const toIt = oneOf('to|to the|au|الي')

/** Whether a flight or a train has its own hour behind it: "flight at 9am", "vol 8h". */
function isHourBehind(words: readonly Word[], from: number) {
  let next = from
  while (leadsToHour(words, next)) next++
  const hour = clockAt(words, next)
  return hour !== undefined && (hour.isSure || next > from)
}

const leadsToHour = (words: readonly Word[], index: number) =>
  [at, inThe, leaving].some(lead => lead(words, index)) || dayFollows(words, index)

/** Whether a time is that of a flight or a train. */
export function isOfJourney({words}: Sentence, from: number, next: number) {
  if (hasArrived(words)) return false
  const behind = journey(words, next)
  if (behind && !station(words, next + 1)) {
    if (ofIt(words, from - 1)) return true
    // "A 9am flight" has an article.
    const isLed = [from - 1, from].some(index => at(words, index) && words[index]!.text !== 'a')
    return !isLed && !isHourBehind(words, behind.next)
  }
  let before = from - 1
  while (before > 0 && leadsToHour(words, before)) before--
  const place = leaving(words, before - 1) ? before - 2 : before - 1
  const ride = journey(words, before)
  if (!ride || (station(words, place) && !mine(words, before))) return false
  const isThere =
    ride.pre.endsWith('ل') || [1, 2].some(back => toIt(words, before - back)?.next === before)
  return !isThere || leaving(words, before + 1) !== undefined
}

export const TAXIS = 'taxi|cab|vtc|طاكسي|تاكسي'
const taxis = oneOf(TAXIS)
const appointments = oneOf(
  'i have an appointment|i ve an appointment|i got an appointment|my appointment|j ai rdv|j ai rendez vous|j ai un rdv|j ai un rendez vous|mon rdv|mon rendez vous|' +
    '3ndi rdv|3ndi rendez vous|3ndi randevou|عندي موعد|لدي موعد|موعدي|عندي رانديفو|عندي رونديفو',
)
const expected = ['have to be', 'need to be', 'must be', 'got to be', 'gotta be']
/** "I have to be at work at 9". Who needs to be picked up at 9 says when the ride is. */
const beingThere = oneOf(
  expected
    .flatMap(be => ['at', 'in', 'there', 'home', 'back'].map(where => `${be} ${where}`))
    .join('|') +
    '|je dois etre|je dois y etre|je dois arriver|on doit etre|on doit y etre|nous devons etre|il faut que je sois|il faut que j y sois|il faut qu on soit|faut etre|faut y etre' +
    '|khassni nkoun|khasni nkoun|khessni nkoun|khassna nkounou|خاصني نكون|خصني نكون|خاصنا نكونو|لازم اكون|يجب ان اكون',
)
const MOST_TO_HOUR = 8

/** "J'ai rdv chez le dentiste à 15h, un taxi": the ride is before it. "J'ai rdv, taxi à 14h" is the ride's own hour. */
export function isOfAppointment({words}: Sentence, hour: number) {
  for (let at = hour - 1; at >= Math.max(0, hour - MOST_TO_HOUR); at--) {
    if (appointments(words, at) ?? beingThere(words, at)) return true
    if (words[at]!.isMark || taxis(words, at)) return false
  }
  return false
}

/** "At 6, my flight is at 9am": both are in the morning. The flight's own hour is no part of a place. */
export function beforeJourney(sentence: Sentence, clock: Clock): Clock {
  const {words} = sentence
  const halves = words.flatMap((_, index) => {
    const leaves = clockAt(words, index)
    const isHour = leaves && (leaves.isSure || at(words, index - 1) !== undefined)
    if (!isHour || !isFree(sentence, index, leaves.next)) return []
    if (!isOfJourney(sentence, index, leaves.next)) return []
    take(sentence, index, leaves.next)
    return leaves.hour > clock.hour && leaves.half ? leaves.half : []
  })
  return halves.length && !clock.half ? {...clock, half: halves[0]} : clock
}
