import {at, type Clock, clockAt, inThe} from './clock'
import {dayFollows} from './days'
import {denies} from './denied'
import {isFree, type Sentence, says, take} from './sentence'
import {inTurn, oneOf, type Word} from './words'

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
/** Whoever wants this is fetched where they are. */
export const BEING_FETCHED = [
  'be picked up|be collected|be fetched',
  ...['etre recupere', 'etre recuperee', 'etre recuperes', 'etre pris', 'etre prise'],
].join('|')
/** The same, asked of somebody. */
export const FETCHING_ME =
  `${BEING_FETCHED}|pick me up|pick us up|collect me|collect us|fetch me|fetch us|me chercher|nous chercher|me prendre|nous prendre|me recuperer|nous recuperer|` +
  'recupere moi|recuperez moi|recupere nous|recuperez nous|prends moi|prenez moi|prends nous|prenez nous|cherche moi|خذني من|خدني من|جي عندي|اجي عندي|ji 3ndi|aji 3ndi'
const fetchingMe = oneOf(FETCHING_ME)
const fetching = oneOf(
  `pick|picked|pickup|collect|fetch|meet|chercher|recuperer|${BEING_FETCHED}|استقبل|استقبلني|استقبلنا|استقبلوني|خذني|خذنا|خذوني`,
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

/** Who says this of a place is there by then. */
export const BEING_THERE = [
  ...['j suis', 'jsuis', 'jsui', 'chuis', 'chui', 'jss'].map(iAm => `${iAm} a|${iAm} au`),
  'i m at|im at|i am at|were at|we re at|we are at|i will be at|i ll be at|i arrive at|i will arrive at|i ll arrive at|i m arriving at|i am arriving at',
  'je suis a|je suis au|on est a|on est au|nous sommes a|nous sommes au|je serai a|je serai au|j arrive a|j arrive au',
  'انا في|حنا في|انا عند|حنا عند|غادي نكون في|غنكون في|ساكون في|ساصل الي|سنصل الي|غادي نوصل ل|غنوصل ل',
  'ana 3nd|ana 3and|7na 3nd|hna 3nd|ana f|7na f|hna f|ghadi nkoun f|ghankoun f|ghadi nwsel l|ghanwsel l',
].join('|')
const beingThere = oneOf(BEING_THERE)

const MOST_BEFORE = 6

/** Whether a ride begins at the place that is named there: "I'm at the station". */
function isStart(words: readonly Word[], at: number) {
  for (let from = at - 1; from >= Math.max(0, at - MOST_BEFORE); from--) {
    if (words[from]!.isMark) return false
    const there = beingThere(words, from)
    if (there && there.next <= at) return true
  }
  return false
}

/** Whether a ride goes to an airport or a station: "taxi aéroport". */
const endsAtArrival = (words: readonly Word[]) =>
  !hasArrived(words) && words.some((_, at) => arrivals(words, at) && !isStart(words, at))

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
/** "I have to be at work at 9". Who needs to be picked up at 9 says when the ride is. */
const expected = [
  inTurn(
    oneOf(
      'have to|has to|need to|must|got to|gotta|should|want to|wanna|would like to|d like to|supposed to',
    ),
    oneOf('be at|be in|be there|be home|be back|arrive|reach|get to|get home'),
  ),
  inTurn(
    oneOf(
      'je dois|on doit|nous devons|je veux|on veut|nous voulons|je voudrais|j aimerais|besoin d|besoin de|il faut|faut|pour',
    ),
    oneOf(
      'etre|y etre|arriver|que je sois|que j y sois|qu on soit|qu on y soit|que j arrive|qu on arrive',
    ),
  ),
  inTurn(
    oneOf(
      'khassni|khasni|khessni|khassna|khasna|lazem|lazm|bghit|bghina|bach|' +
        'خاصني|خصني|خاصنا|لازم|بغيت|بغينا|باش|يجب ان|علي ان|علينا ان|اريد ان|نريد ان',
    ),
    oneOf(
      'nkoun|nkon|nkounou|nkouno|nwsel|nwsl|nousel|nwslo|nweslo|نكون|نكونو|نوصل|نوصلو|اكون|اصل|نصل',
    ),
  ),
  oneOf('لاكون|لنكون|لاصل|لنصل'),
]
const fetched = oneOf('recupere|recuperee|recuperes|pris|prise')
/** Whether somebody tells there when they have to be somewhere. */
const isExpected = (words: readonly Word[], at: number) =>
  expected.some(one => {
    const be = one(words, at)
    return be !== undefined && !fetched(words, be.next)
  })

/** "To the airport by 6pm", "get me to work before 9". */
const deadline = oneOf(
  'by|before|no later than|not later than|avant|au plus tard a|au plus tard|pas plus tard que|قبل|قبل الساعه|9bel|qbel',
)
/** Whether "by 4pm" stands there, or "by 4" at an end. "The house by the sea" has no hour. */
export function isByHour(words: readonly Word[], at: number) {
  const hour = deadline(words, at)?.next ?? words.length
  const clock = hour < words.length ? clockAt(words, hour) : undefined
  return clock !== undefined && (clock.isSure || (words[clock.next]?.isMark ?? true))
}
/** "6pm at the latest". */
const latest = oneOf('at the latest|latest|au plus tard|علي ابعد تقدير|علي الاكثر')
const taking = oneOf(
  'get me to|get us to|get me home|get us home|drop me at|drop us at|drop me off at|drop us off at|depose moi a|depose moi au|deposez moi a|deposez moi au|deposez nous a|deposez nous au|' +
    'emmene moi|emmenez moi|emmenez nous|وصلني|وصلنا|وصلوني|wselni|wesselni|wsselni|wslni',
)
const MOST_TO_HOUR = 8

/** "Pick me up by 6pm to go to the airport": that is when the ride begins. */
function isToBeFetched(words: readonly Word[], hour: number) {
  for (let at = hour - 1; at >= 0; at--) {
    if (fetchingMe(words, at)) return true
    if (arrivals(words, at) ?? taking(words, at)) return false
  }
  return false
}

/**
 * "J'ai rdv chez le dentiste à 15h, un taxi": the ride is before it. "J'ai rdv, taxi à 14h" is the ride's own hour.
 * `isTravel` is where a plane or a train leaves at an hour, too.
 */
export function isOfAppointment(sentence: Sentence, hour: number, next: number, isTravel: boolean) {
  const {words} = sentence
  const isLatest = (deadline(words, hour) ?? latest(words, next)) !== undefined
  const isBy = isLatest && !denies(words, hour - 1) && !isToBeFetched(words, hour)
  if (isBy && (says(sentence, taking) || (isTravel && endsAtArrival(words)))) return true
  for (let at = hour - 1; at >= Math.max(0, hour - MOST_TO_HOUR); at--) {
    if (appointments(words, at) ?? isExpected(words, at)) return true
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
