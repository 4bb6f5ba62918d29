import {hearStay} from './hear'
import {lengthAt} from './lengths'
import {numberAt} from './numbers'
import {houses, rooms, townIn} from './places'
import {type Heard, isFree, type Sentence, says} from './sentence'
import {oneOf, type Word} from './words'

/** Who says this looks for what comes next. */
const looks = oneOf(
  [
    'need|want|wanna|like|d love|would love|rent|louer|looking for|find|book|reserve|get|show|show me the|recommend|suggest|searching for|search',
    'vous avez|do you have|do u have|have you got|got any|do you know|is there|are there|any|which|all the|best|cheapest|nearest|cheap|please',
    'cherche|cherchez|cherchons|cherchent|chercher|recherche|recherchez|recherchons|rechercher|trouve|trouver|trouvez',
    'reserve|reserver|reservez|veux|veut|voulons|voudrai|voudrais|voudrait|voudrions|aimerai|aimerais|aimerait|aimerions',
    'besoin|faut|y a|reste|avez vous|auriez vous|vous auriez|as tu|tu as|t as|aurais tu|tu aurais|connais|connaissez|conseille|conseiller|conseillez|recommande|recommander|recommandez',
    'quel|quelle|quels|meilleur|meilleure|meilleurs|cherch',
    'هل من|اريد|نريد|تريد|اود|احتاج|نحتاج|ابحث|نبحث|احجز|نحجز|حجز|يوجد|توجد|هناك|عندكم|ارني|افضل|ارخص|اقرب|احسن',
    'نكري|nkri|محتاج|محتاجين|n7taj|nhtaj|m7taj|mhtaj|بغيت|بغينا|خاصني|خاصنا|كنقلب|نقلب|قلب|نلقي|كاين|كاينه|شي|عافاك|من فضلك|بالله عليك',
    'bghit|bghina|bgha|baghi|khassni|khasni|khassna|khasna|khasny|kan9leb|kanqelleb|kan9elleb|kn9leb|kan9lb|kan9elb|n9lb|n9leb|kayn|kayna|chi|3afak|afak|nl9a|nel9a|l9a|dir li|jib li',
  ].join('|'),
)
const articles = oneOf('a|an|some|un|une|des|les')
/** Then it is about something else: "a job in a hotel", "to open a hotel", "a cook for my riad". */
const others = oneOf(
  'to|in|at|from|of|near|with|for|and|the|this|that|my|our|your|' +
    'au|aux|dans|chez|de|pour|avec|pres|et|le|la|ce|cet|cette|mon|ma|notre|votre|في|من|مع|قرب|f|dyal|m3a|l|hda|' +
    // Papers of who lives somewhere.
    'visa|شهاده|بطاقه|رخصه|تصريح',
)
/** Which room: "a meeting room" is another one. */
const which = oneOf(
  'a|an|some|un|une|des|les|me|us|any|another|one|two|three|cheap|clean|quiet|nice|good|double|single|family|private|' +
    'star|*|small|big|cosy|cozy|beautiful|lovely|decent|affordable|romantic|comfortable|luxury|budget|last minute|' +
    'etoile|grand|grande|joli|jolie|beau|bel|bon|calme|propre|super|شي|نجوم|' +
    'd|deux|trois|petit|petite|belle|bonne|الي|لي|عن|علي|شي|chi|wahd|wahed|moi|nous',
)
const forElse = oneOf('for|pour')
const someone = oneOf('my|a|an|ma|mon|un|une')

const sleeps = oneOf(
  [
    'place to crash|somewhere to crash|anywhere to crash|anywhere to stay|anywhere to sleep|place to stay|places to stay|place to sleep|somewhere to stay|somewhere to sleep|where to stay|where to sleep|spend the night|spend a night',
    'where can i stay|where can we stay|where can i sleep|where can we sleep|where should i stay|where should we stay|where should i sleep|where should we sleep',
    'ou dormir|ou loger|ou sejourner|endroit pour dormir|endroit ou dormir|endroit pour loger|loger au|loger pres|nuit a l hotel|l hotel le moins|l hotel le plus',
    'لمبيت|للمبيت|المبيت|مكان انام فيه|ابيت في|اين انام|اين ابيت|اين يمكنني المبيت|مكان للاقامه|اين اقيم|اين نقيم',
    // By itself it is a plant.
    'نقدر نبات|نقدرو نباتو|ممكن نبات|بغيت نبات|بغينا نباتو|بغيت نباتو|فين نبات|فين نباتو|بلاصه نبات|بلاصه نباتو|نبات فيه|نبات فيها|نباتو فيه|نباتو فيها',
    'nbat|nbato|nbatou|n3ess|nn3ess|fin n3ess|blasa fin nn3ess',
  ].join('|'),
)
const sleepsIn = oneOf(
  'sleep in|sleep at|sleep near|dormir dans|dormir pres|dormir chez|نعس|يمكنني النوم|يمكننا النوم|مكان للنوم|انام في|ننام في|ننعس|ننعسو|بلاصه للنعاس|ان اقيم في|ان نقيم في',
)
const stays = oneOf('and stay|to stay|can i stay|can we stay')
const stayIn = oneOf('in|at|near|for|a|around|until|till|from')
const noStay = oneOf('touch|shape|home|bed|my')
const near = oneOf('in|at|near')
const begins = oneOf('stay|a stay')
const stayOf = oneOf(
  'need a|want a|looking for a|find a|find me a|find us a|book a|book me a|book us a',
)
const sleepsAt = oneOf('dormir|loger|sejourner')
const sleepsOn = oneOf('dormir|loger|sleep')
const closeTo = oneOf('pres')
const spend = oneOf('passer|spend')
const night = oneOf('nuit')

/** With nights and a town beside it, any of these is one to sleep in. In a restaurant it would be a seat. */
const anywhere = oneOf(
  'anything available|anything free|anything left|something available|something free|place|a place|somewhere|someplace|house|villa|stay|quelque part|un endroit|une maison|maison|بيت|بيتا|بيوت|بلاصه|مكان|blasa|bit|byout|dar',
)
const nightWords = oneOf('night|nuit|ليله|ليال|ليالي|ليلتين|ليلتان|lyali|lila|lilat')
const eats = oneOf('restaurant|مطعم|المطعم|ناكل|eat|resto|park|parking|باركينغ')

/** Words of those who seek nothing: they sell, let, open or buy something, or have booked already. */
const notSought = oneOf(
  [
    'translate|traduis|traduire|ترجم|sell|selling|buy|buying|for sale|on sale|i booked|we booked|i have booked|we have booked|i ve booked|we ve booked|i reserved|we reserved',
    'i already booked|we already booked|i ve already booked|we ve already booked|i have already booked|we have already booked|have i booked|have we booked',
    'vend|vendre|vendons|ouvrir|j ai reserve|ai je reserve|avons nous reserve|avons reserve|on a reserve|avons nous deja reserve|ai je deja reserve|j ai deja reserve|on a deja reserve',
    'شراء|اشتري|نشتري|تشتري|فتح|افتح|للبيع|kanbi3|nbi3',
  ].join('|'),
)
/** To let a room, or to take one: with nights beside it somebody takes it. */
const rents = oneOf('rent|loue|louer|louons|للكراء|كنكري|كانكري|kankri|lkra')
const isNotSought = ({text}: Word) =>
  text.startsWith('achet') ||
  text.endsWith('بيع') ||
  text.startsWith('حجزت') ||
  text.startsWith('حجزنا')

/** What else can stand after a house or a room. A name would be its own, and no town. */
const more = oneOf('room|double|simple|single|in|at|a|aux|en|les|le|la|de|d|of|sur|الي|عن')
const goesOn = oneOf(
  [
    'for|from|on|with|until|before|near|nearby|close|by|here|free|left|and|or|that|which|is|are|have|but|if|so|not|where|my|our|we|i|now|right now|asap|available|please|thank|thanks|cheap|under|around|max',
    'pour|du|des|avec|jusqu|avant|pres|proche|au|dans|face|ici|et|ou|qui|ont|mais|si|pas|car|mon|notre|je|nous|maintenant|disponible|libre|s il|svp|stp|merci|bon marche|moins|y',
    'فيه|فيها|علي|هنا|او|لو|عافاك|شكرا|قريب|قريبا|قريبه|رخيص|رخيصا|رخيصه|نظيف|نظيفه|جيد|فاخر|لمده|من|مع|حتي|في|قرب|بالقرب|ف|f|fih|fiha|dyal|m3a|3afak|rkhis|rkhisa|mzyan|9rib|qrib',
    'vers|a|l|lyoum',
  ].join('|'),
)

const isGap = ({text}: Word) => ',،!'.includes(text)

const greeting = oneOf(
  'hi|hello|hey|good morning|good evening|please|bonjour|bonsoir|salut|coucou|svp|السلام عليكم|سلام عليكم|السلام|سلام|مرحبا|اهلا|صباح الخير|مساء الخير|عافاك|من فضلك|salam|slm|salam 3alikom|ahlan|3afak',
)

/** Where the wish itself begins: behind a greeting, behind who comes and when, or behind any comma. */
function startsAt({words, taken}: Sentence, isAnywhere: boolean) {
  const isGreeted = words.length > 2 && words[1]!.isMark && isGap(words[1]!)
  const hello = greeting(words, 0)?.next ?? 0
  const first = words.findIndex((word, at) => !taken[at] && !word.isMark)
  const clauses = isAnywhere
    ? words.flatMap((word, at) => (word.isMark && isGap(word) ? [at + 1] : []))
    : []
  return [0, hello, ...(isGreeted ? [2] : []), ...(first > 0 ? [first] : []), ...clauses]
}

/** Whether a house is asked for from a word on, with at most three words that tell which. */
function asksHouse(words: readonly Word[], from: number) {
  let at = from
  for (let between = 0; between < 4 && at < words.length; between++) {
    if (words[at]!.text === 'd') at++
    if (houses(words, at)) return true
    const word = words[at]
    if (!word || word.isMark || others(words, at)?.pre === '') return false
    at++
  }
  return false
}

/** "2 nights in a riad". */
function asksIn(words: readonly Word[], at: number) {
  const next = lengthAt(words, at)?.next ?? at
  const inside = lead(words, next)?.next
  return inside !== undefined && houses(words, skipped(words, inside)) !== undefined
}

function asksRoom(sentence: Sentence, from: number) {
  const {words} = sentence
  let at = from
  while (
    at < words.length &&
    (words[at]!.number !== undefined || which(words, at) || /.est$/.test(words[at]!.text))
  )
    at++
  const room = rooms(words, at)
  if (!room) return false
  const other = isFree(sentence, room.next) && forElse(words, room.next)
  return !(other && someone(words, other.next))
}

/** "Stay in Fes", "a stay near the beach". Who stays in Fes looks for nothing. */
function asksStay(words: readonly Word[]) {
  const hello = greeting(words, 0)?.next ?? 0
  const stay = begins(words, words[hello]?.isMark ? hello + 1 : hello)
  return !!stay && !!near(words, stay.next) && !noStay(words, stay.next + 1)
}

/** "Je veux dormir ce soir à Fès": a day stands between. */
const sleepsLater = ({words, taken}: Sentence) =>
  words.some((_, at) => {
    if (!taken[at + 1] || !sleepsOn(words, at)) return false
    const next = taken.indexOf(false, at + 1)
    const isWished = words.slice(0, at).some((_, before) => looks(words, before))
    return isWished && next > 0 && (lead(words, next) ?? closeTo(words, next)) !== undefined
  })

/** "To stay in", "dormir à", "passer deux nuits". */
function saysStay(words: readonly Word[]) {
  return words.some((_, at) => {
    const stay = stays(words, at)
    if (
      stay &&
      (stayIn(words, stay.next) ||
        words[stay.next]?.number !== undefined ||
        isNights(words, stay.next))
    ) {
      return !noStay(words, stay.next + 1)
    }
    const a = stayOf(words, at)
    if (a && [a.next, a.next + 1].some(next => words[next]?.text === 'stay')) return true
    const sleep = sleepsAt(words, at)
    if (sleep && words[sleep.next]?.text === 'a') return true
    return spend(words, at) !== undefined && [at + 2, at + 3].some(next => night(words, next))
  })
}
const nights = oneOf('night')
const isNights = (words: readonly Word[], at: number) =>
  [at + 1, at + 2].some(next => nights(words, next) !== undefined)

/** A house or a room directly before a word that could be its name, or its town. */
function isNamed(sentence: Sentence) {
  const {words} = sentence
  return words.some((_, at) => {
    const house = houses(words, at) ?? rooms(words, at)
    const next = house && words[house.next]
    if (!next || next.isMark || next.number !== undefined || !isFree(sentence, house.next))
      return false
    if (houses(words, house.next) ?? rooms(words, house.next)) return false
    const isOnto = /^[بف]/.test(next.text) && next.text >= '\u0600'
    return !(isOnto || goesOn(words, house.next) || more(words, house.next))
  })
}

/** Past what only tells which, or how many. */
function skipped(words: readonly Word[], from: number) {
  let at = from
  while (
    at < words.length &&
    (words[at]!.number !== undefined || which(words, at) || numberAt(words, at))
  )
    at++
  return at
}

const lead = oneOf('in|at|near|a|au|en|vers|في|ف|f|fi|ب')
/** How many words say something else than where and when. */
function restOf({words, taken}: Sentence, {at: [place]}: Heard<string>) {
  const isPlace = (word: Word) => word.to > place!.from && word.from < place!.to
  return words.filter(
    (word, at) => !taken[at] && !word.isMark && !isPlace(word) && !lead(words, at),
  ).length
}

interface Wish {
  /** Somebody looks for a place to spend the night. */
  isStay: boolean
  /** Where, if they say so. */
  place?: Heard<string>
}

/**
 * Whether somebody looks for a place to spend the night. The words can't tell for every sentence, and
 * needn't: what is missed here the assistant answers, while who is shown beds and wants something else has
 * to type it again.
 */
export function stayWish(text: string, now: Date): Wish {
  const {nights, people, isWhenOpen, sentence} = hearStay(text, now)
  const {words} = sentence
  const isDated = nights !== undefined || people !== undefined || isWhenOpen
  const place = townIn(sentence, isDated)
  if (words.some(isNotSought) || says(sentence, notSought)) return {isStay: false, place}
  if (!nights && says(sentence, rents)) return {isStay: false, place}
  // "Passer le week-end à El Jadida".
  const isSpent = words.some((_, at) => spend(words, at) && sentence.taken[at + 1])
  const isSleeping =
    place !== undefined && (isSpent || says(sentence, sleepsIn) || sleepsLater(sentence))
  if (isSleeping || says(sentence, sleeps) || saysStay(words) || asksStay(words))
    return {isStay: true, place}
  const starts = startsAt(sentence, nights !== undefined && place !== undefined)
  const hasName = isNamed(sentence)
  const looksAt = words.flatMap((_, at) => looks(words, at)?.next ?? [])
  if (nights && place && !says(sentence, eats)) {
    // "A house cleaner" is somebody.
    const isAnywhere = [...looksAt, ...starts].some(at => {
      const {next} = anywhere(words, skipped(words, at)) ?? {}
      const isAlone =
        next &&
        (!words[next] || !isFree(sentence, next) || goesOn(words, next) || more(words, next))
      return (
        !!isAlone || (next !== undefined && (words[next]?.isMark || words[next]!.text >= '\u0600'))
      )
    })
    // "3 nights in Merzouga for two" says it all.
    const isAll = says(sentence, nightWords) && restOf(sentence, place) === 0
    // "We would like 2 nights in a riad".
    const isInHouse =
      looksAt.length > 0 &&
      words.some((_, at) => lengthAt(words, at)?.isNights && asksIn(words, at))
    if (isAnywhere || isAll || isInHouse) return {isStay: true, place}
  }
  const house =
    looksAt.some(at => asksHouse(words, at)) ||
    starts.some(
      at =>
        // "4 star hotel in Fes".
        houses(words, skipped(words, at)) !== undefined ||
        (articles(words, at) && asksHouse(words, at + 1)),
    )
  if (house) return {isStay: place !== undefined || !hasName, place}
  // Beside nights and a town, what stands behind a room is no name.
  const isNameless = !hasName || (nights !== undefined && place !== undefined)
  if (!isNameless || ![...looksAt, ...starts].some(at => asksRoom(sentence, at)))
    return {isStay: false, place}
  return {isStay: place !== undefined || isDated, place}
}
