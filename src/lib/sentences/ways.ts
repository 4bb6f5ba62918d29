import {clockAt} from './clock'
import {denialAt} from './denied'
import {isKnownDoor, ownPlaceNamed, theirs} from './doors'
import {hearTime} from './hear'
import {BEING_THERE, FETCHING_ME, isByHour, isDeparture, TAXIS} from './journeys'
import {isSomebody} from './people'
import {type Heard, heardText, isFree, type Sentence, says, sentenceOf, withoutTo} from './sentence'
import {isAddress, isHouseNumber} from './streets'
import {endsName, townNamed, towns} from './towns'
import {type Hit, oneOf, type Word} from './words'

/** From where somebody rides, and where to. */
export interface Way {
  from?: Heard<string>
  to?: Heard<string>
}

const toWords = oneOf(
  'to be at|to be in|to reach|must reach|should reach|to arrive at|to arrive in|must arrive at|should arrive at|لاكون في|لنكون في|2 the|drop off at|dropoff at|drop me at|drop us at|drop me off at|drop us off at|deposez moi a|deposer a|to|towards|toward|into|direction|vers|pour|a|au|aux|jusqu a|jusqu au|jusqua|jusquau|juska|destination|→|➡|->|>|الي|ل|حتي|حتي ل|اتجاه|باتجاه|l|tal|7ta l|hta l|7tal|htal|nkoun f|nkon f|n7iyt|3nd|3and|3end|عند',
)
const fromWords = oneOf(
  `pick me up at|pick me up in|pick up at|pickup at|collect me at|me chercher a|me chercher au|${BEING_THERE}|from|de|du|d|depuis|من|mn|men`,
)
/** Words that begin or end what is said, and belong to no place. */
const others = oneOf(
  'please|svp|stp|de retard|merci|merci d avance|merci beaucoup|merci bcp|merci bien|d avance|thanks|thanks in advance|thanks a lot|thank you|thank you in advance|thank u|i want|i need|need a|i d like|besoin d|besoin de|je veux|je voudrais|j ai besoin|il me faut|bghit|khassni|بغيت|اريد|خاصني|my flight|my plane|my train|mon vol|mon avion|mon train|طائرتي|طيارتي|قطاري|tayarti|tyarti|tiyarti|s il vous plait|s il te plait|عافاك|شكرا|من فضلك|لو سمحت|3afak|chokran|choukran|shukran|and|et|with|avec|for|مع|m3a|at|on|around|near me',
)

const notTo = oneOf(
  'له|لها|لنا|لك|لكم|لهم|ليل|ليله|لان|لو|لا|لم|لن|ليس|ليا|ليك|لي|لكن|ليوم|لازم|لاكون|لنكون|لاصل|لنصل|لاذهب|لنذهب',
)

/** What is to be done comes before the place: "to go to the station". */
const verbs = oneOf(
  'un|une|go|get|take|be|take me|ride|return|come|arrive|reach|etre|arriver|aller|rentrer|revenir|retourner|me rendre|order|book|have|find|commander|prendre',
)

const frenchThe = oneOf('la|l|mon|ma|notre|ce|cette')
/** "To" where it leads to a place: neither an English "a", nor the French article of "l'Agdal". */
function toAt({text, words}: Sentence, at: number) {
  const {text: word, from, to} = words[at]!
  // "A la gare" has lost its accent.
  const isFrench = towns(words, at + 1) ?? frenchThe(words, at + 1)
  const isArticle = word === 'a' && text[from]!.toLowerCase() === 'a' && !isFrench
  const isElided = word === 'l' && "'’".includes(text[to] ?? ' ')
  const lead = isArticle || isElided ? undefined : toWords(words, at)
  return lead?.pre === '' ? lead : undefined
}

const fetching = oneOf(`${FETCHING_ME}|get me|get us`)
const there = oneOf('at|in|from|a|au|aux|de|devant|في|من|f|mn|l')
const forWhom = oneOf('for|pour')
/** "خاصني نكون فالمطار". */
const toBe = oneOf('نكون|نكونو|نوصل|نوصلو|غنكون|غنوصل')

/** "Je serai à 18h à la gare". */
const willBe = oneOf(
  'je serai|j arrive|i will be|i ll be|i arrive|i m arriving|i am arriving|ghadi nkoun|ghankoun|غادي نكون|غنكون|ساكون',
)

/** Whether somebody wants to be fetched, and only times stand between: "viens me chercher à 18h à la gare". */
function isFetched({words, taken}: Sentence, at: number) {
  let end = at
  while (end > 0 && taken[end - 1]) end--
  const isLed = (lead: typeof fetching) =>
    [1, 2, 3].some(back => lead(words, end - back)?.next === end)
  return isLed(fetching) || (end < at && isLed(willBe))
}

interface Place {
  name: Heard<string>
  next: number
}

interface LedPlace extends Place {
  key: keyof Way
  /** Nothing leads to it: "taxi aéroport". */
  isBare?: boolean
  /** Somebody, and not a place: "taxi to my mother". */
  isPerson?: boolean
}

/** A place with what leads to it: "from home", "à la gare", "للمطار". */
function ledPlaceAt(sentence: Sentence, at: number): LedPlace | undefined {
  const {text, words} = sentence
  const {text: word, from: start} = words[at]!
  const onto = word.length > 2 && word >= '\u0600' && word.startsWith('ل') && !notTo(words, at)
  // "I'd" leads nowhere, "d'Agadir" does. "Il faut que j'arrive au bureau" tells where to.
  const isShort = word === 'd' && "'’".includes(text[start - 1] ?? ' ')
  const isHoped = word === 'j' && words[at - 1]?.text === 'que'
  const from = isShort || isHoped ? undefined : fromWords(words, at)
  const toward = toAt(sentence, at)
  // "Get me a taxi" has an article.
  const isThere = (word !== 'a' || toward) && isFetched(sentence, at)
  const fetched = isThere ? there(words, at) : undefined
  const called = isCalledTo(sentence, at) ? there(words, at) : undefined
  const lead = fetched ?? called ?? toward ?? (from?.pre === '' ? from : undefined)
  const isOfBeing = toBe(words, at - 1) !== undefined
  const isIn = /^فال/.test(word) && isOfBeing
  // "Viens me chercher chez moi".
  const isHost = word === 'chez' && isFetched(sentence, at)
  const isBare = !lead && !isHost && isOrdered(sentence, at)
  const isLed = (onto && at > 0) || isIn || isHost || isBare
  const first = lead?.next ?? (isLed ? at : words.length)
  if (first >= words.length || words[first]!.isMark || verbs(words, first) || orders(words, first))
    return undefined
  // "Rendez-vous à 14h30": a second hour is no place.
  if (words[first]!.number !== undefined && clockAt(words, first)?.isSure) return undefined
  const next = endOfPlace(sentence, first)
  if (next === first) return undefined
  const isFor = forWhom(words, at) !== undefined && isSomebody(words, first)
  if (isFor) return undefined
  // "غادي نكون فالمحطة" and "غادي نوصل للمحطة" tell where somebody will be.
  const isSoon = words[at - 2]?.text === 'غادي' || words[at - 1]?.text.startsWith('غن')
  const isStart = isOfBeing && (isIn || onto) && isSoon
  const key = isHost || isStart || (lead && [from, fetched, called].includes(lead)) ? 'from' : 'to'
  const isThereIn = key === 'to' && !isBare && !towns(words, first)
  const end = isThereIn ? endOfTown(sentence, next) : next
  const name = heardText(sentence, first, end)
  // "حتى لكازا" leads there twice.
  const isOnto =
    !lead || (word === 'حتي' && towns(words, first)?.pre === 'ل') || name.value.startsWith('لل')
  const value = isIn ? name.value.slice(1) : isOnto ? withoutTo(name.value) : name.value
  const isKids = word === 'l' && next === first + 1 && isSomebody(words, at)
  const isPerson = key === 'to' && (isKids || isSomebody(words, first))
  return {key, name: {...name, value}, next: end, isBare, isPerson}
}

const orders = oneOf(TAXIS)
const cars = oneOf(`${TAXIS}|سياره|طوموبيل|tomobil|tomobile|course`)
/** "Taxi station near me". */
const nearby = oneOf('near me|nearby|near here|pres de moi|pres d ici')

/** Whether a taxi was asked for directly before, or with only a time between. */
const isBehindOrder = ({words, taken}: Pick<Sentence, 'words' | 'taken'>, at: number) =>
  orders(words, at - 1) !== undefined || (taken[at - 1] === true && says({words}, orders))

/** "A taxi at home at 8", "taxi f dar": that is where it comes to. */
function isCalledTo(sentence: Sentence, at: number) {
  const {words} = sentence
  const place = waits(words, at)?.pre === '' ? at + 1 : undefined
  const isPlace = place && isKnownDoor(words, theirs(words, place)?.next ?? place)
  return !!isPlace && isBehindOrder(sentence, at)
}
const waits = oneOf('at|f|fi|في')

/** "Taxi aéroport à 5h": what everybody knows as a place needs nothing before it. Two of them may be a way. */
function isOrdered(sentence: Sentence, at: number) {
  const {words} = sentence
  if (!isBehindOrder(sentence, at) || !isKnownDoor(words, at)) return false
  const name = words.slice(at + 1, endOfPlace(sentence, at))
  const isSought = says({words: words.slice(at)}, nearby)
  return !isSought && !name.some((_, index) => isKnownDoor(name, index))
}

/** One house, and not home and then somebody. */
const parentsHouse = oneOf('dar l walida|dar l walid|dar l walidin')

/** "Je suis à la gare taxi pour la maison": nobody writes marks in a hurry. */
const stands = oneOf('station|stand|arret|de|des|grand|grands|petit|petits|محطه')
const isNewOrder = (words: readonly Word[], at: number) =>
  orders(words, at) !== undefined && !stands(words, at - 1)

function endOfPlace(sentence: Sentence, first: number) {
  const {words} = sentence
  let next = parentsHouse(words, first)?.next ?? first
  const isEnd = () =>
    endsName(words, next) ||
    (next > first &&
      (isTo(sentence, next) ||
        isNewOrder(words, next) ||
        isByHour(words, next) ||
        others(words, next) !== undefined ||
        deniedPlaceAt(sentence, next) !== undefined))
  while (next < words.length && isFree(sentence, next) && !isEnd()) next++
  return next
}

/** Where a place begins that is not meant: "not to the station". */
function deniedPlaceAt(sentence: Sentence, at: number): number | undefined {
  const next = denialAt(sentence.words, at)
  const isPlace = next !== undefined && next < sentence.words.length && isTo(sentence, next)
  return isPlace ? next : undefined
}

/** "Au stade à Casablanca" is there. */
function endOfTown(sentence: Sentence, next: number) {
  const {words} = sentence
  const town = words[next]?.text === 'a' ? towns(words, next + 1) : undefined
  return town && isFree(sentence, next, town.next) ? town.next : next
}

/** "Un taxi à 8h, 12 rue Atlas": an address needs nothing before it. */
function addressAt(sentence: Sentence, at: number): Place | undefined {
  if (!isAddress(sentence.words, at)) return undefined
  const next = endOfPlace(sentence, at)
  if (next === at) return undefined
  const name = heardText(sentence, at, next)
  return {name: {...name, value: withoutTo(name.value)}, next}
}

const inIt = oneOf('in|at|near|a|en|في|ف|f')
const leadsOn = oneOf(
  'vers|direction|jusqu a|jusqu au|jusqua|jusquau|towards|toward|→|➡|->|>|الي|حتي',
)
const toPlace = oneOf('to|l')

/** "Rabat to Fes" begins in Rabat. "A taxi in Rabat to the station" does not say where. */
function townBefore(sentence: Sentence, at: number): Heard<string> | undefined {
  const {words} = sentence
  const first = [at - 1, at - 2].find(index => towns(words, index)?.next === at)
  const isStart = first !== undefined && towns(words, first)!.pre === '' && !inIt(words, first - 1)
  return isStart && isFree(sentence, first, at) ? heardText(sentence, first, at) : undefined
}

const fetchingOthers = oneOf('chercher|recuperer|pick up|collect|fetch|نجيب|njib')

const going = oneOf('aller|go|nmchi|nmchiw|نمشي|نمشيو')
const calledThere = oneOf('a|au|chez|at|f|fi|في')

/** "Un taxi à la maison pour aller à la gare". Who goes to the station to go to Fes takes a train there. */
function isWhereItComes({words}: Sentence, place: Heard<string>, goal: Heard<string>) {
  const first = words.findIndex(({from}) => from === startOf(place))
  const isLed = [first - 1, first].some(at => calledThere(words, at)?.pre === '')
  return isLed && !(isDeparture(sentenceOf(place.value)) && townNamed(goal.value))
}

/** A way and the next place that is said, which begins at a word. */
function withPlace(sentence: Sentence, way: Way, {key, name}: LedPlace, at: number): Way {
  const {from, to} = way
  if (key === 'from') return {from: from ?? name, to}
  if (!to) return {from: from ?? townBefore(sentence, at), to: name}
  if (from) return way
  if (going(sentence.words, at - 1) && isWhereItComes(sentence, to, name))
    return {from: to, to: name}
  // "Chercher ma fille à l'école et rentrer à la maison".
  if (says(sentence, fetchingOthers)) return {from: to, to: name}
  // "Un taxi à Rabat pour la gare" goes to the station there.
  const isThere = townNamed(to.value) !== undefined && townNamed(name.value) === undefined
  return isThere ? {to: name} : way
}

const startOf = (place?: Heard<string>) => place?.at[0]?.from ?? 0

/** "Taxi home to the station", "taxi aéroport vers Agdal". */
function leadsFurther(words: readonly Word[], at: number, {name}: Place): boolean {
  const first = toPlace(words, at)?.next ?? words.length
  const isKnown = isKnownDoor(words, theirs(words, first)?.next ?? first)
  return isKnown || leadsOn(words, at) !== undefined || townNamed(name.value) !== undefined
}

/** Where a ride begins and where it ends, by what is left once the hour is taken out. */
function wayIn(sentence: Sentence): Way {
  const {words} = sentence
  let way: Way = {}
  let address: Heard<string> | undefined
  let bare: Heard<string> | undefined
  let person: Heard<string> | undefined
  let rider: Heard<string> | undefined
  for (let at = 0; at < words.length; at++) {
    if (!isFree(sentence, at)) continue
    const denied = deniedPlaceAt(sentence, at)
    if (denied) {
      at = (ledPlaceAt(sentence, denied)?.next ?? denied) - 1
      continue
    }
    // "من فضلك" begins like "from".
    const polite = others(words, at)
    if (polite && polite.next > at + 1) {
      at = polite.next - 1
      continue
    }
    const place = ledPlaceAt(sentence, at)
    const street = place ? undefined : addressAt(sentence, at)
    // "Taxi aéroport vers Agdal" begins at the airport, "taxi aéroport pour mon vol" goes there.
    const isGoal = place?.key === 'to' && leadsFurther(words, at, place)
    if (place && isGoal && bare && !way.from) way = {from: bare, to: place.name}
    else if (place?.key === 'to' && rider && way.to === rider) way = {...way, to: place.name}
    else if (place) way = withPlace(sentence, way, place, at)
    else address ??= street?.name
    if (place?.isBare) bare = place.name
    if (place?.isPerson) person = place.name
    // "Taxi l mama mn dar l tbib" goes to the doctor: in Moroccan "to" and "for" are one word.
    if (place?.isPerson && /^[lل]/.test(words[at]!.text) && says(sentence, cars)) rider = place.name
    at = ((place ?? street)?.next ?? at + 1) - 1
  }
  // "Get me a taxi, 12 rue Atlas" goes there, and "pick me up, 12 rue Atlas" begins there.
  const isStart = !way.from && says(sentence, fetching) && !says(sentence, orders)
  // "To my mother, 12 rue Atlas" is where she lives.
  const isTheirs = person && way.to === person && startOf(address) > startOf(person)
  if (address && (!way.to || isTheirs)) way[isStart ? 'from' : 'to'] = address
  else if (address && /^[0-9]/.test(address.value)) way.from ??= address
  if (!way.to) way.to = homeIn(sentence, way)
  return way.from || way.to ? way : townsIn(sentence)
}

/** "Rabat Casa demain à 8h", "taxi Agadir - Taghazout". */
function townsIn(sentence: Sentence): Way {
  const {words} = sentence
  const found = words.flatMap((_, at): (Hit<string> & {at: number})[] => {
    const town = isFree(sentence, at) ? towns(words, at) : undefined
    return town?.pre === '' ? [{...town, at}] : []
  })
  const [start, goal] = found
  const isBeside = goal && (goal.at === start!.next || words[goal.at - 1]!.isMark)
  if (found.length !== 2 || !isBeside || goal.at > start!.next + 1) return {}
  return {
    from: heardText(sentence, start!.at, start!.next),
    to: heardText(sentence, goal.at, goal.next),
  }
}

const whereI = oneOf('suis|est|sommes|etais|at')

/** "Take me home", "je rentre chez moi". */
function homeIn(sentence: Sentence, {from}: Way): Heard<string> | undefined {
  const {words} = sentence
  const home = words.findIndex(
    ({text}, at) => (text === 'home' || text === 'chez') && isFree(sentence, at),
  )
  const isStart = from?.value.includes(words[home]?.text ?? '') || whereI(words, home - 1)
  if (home <= 0 || isStart) return undefined
  return heardText(
    sentence,
    home,
    words[home]!.text === 'home' ? home + 1 : endOfPlace(sentence, home),
  )
}

/** Another place begins: "from home to the station", "من البيت إلى المحطة". */
function isTo(sentence: Sentence, at: number) {
  const {words} = sentence
  const from = fromWords(words, at)
  // "La gare de Rabat" is one place, "… du 5 avenue Hassan II" begins another.
  const isFrom =
    from?.pre === '' && (!/^d[eu]?$/.test(words[at]!.text) || isHouseNumber(words, from.next))
  const {text} = words[at]!
  const isHome = text === 'chez' && ownPlaceNamed(`chez ${words[at + 1]?.text}`) !== undefined
  const isOnto = /^ل(?:ل|[^لاي]..)/.test(text) || (text.startsWith('ل') && isAddress(words, at))
  return toAt(sentence, at) !== undefined || isFrom || isHome || isOnto
}

/** What a sentence says of a ride: its way and its hour. */
export function hearRide(text: string, now: Date) {
  const heard = hearTime(text, now)
  const way = wayIn(heard.sentence)
  return {...heard, way, isGoalUnread: !way.to && isGoalLeft(heard.sentence)}
}

/** What can stand behind a taxi without being a place. */
const besides = oneOf(
  'a|me|us|moi|nous|here|ici|la|that|which|who|qui|car|because|pas|pas trop|cheap|big|grand|petit|rapide|asap|' +
    'for|with|to|from|at|in|until|till|jusqu a|pour|avec|de|du|d|au|des|to go|ليا|لينا|من|مع|ل|liya|lia|lina|mn|men|m3a|l|f',
)

/** "Taxi Marjane à 18h": nothing tells that it is a place, and it may well be one. */
const isGoalLeft = (sentence: Sentence) =>
  sentence.words.some((_, at, words) => {
    const next = orders(words, at)?.next
    if (!next || !words[next] || words[next].isMark || !isFree(sentence, next)) return false
    return ![besides, others, fromWords].some(one => one(words, next))
  })
