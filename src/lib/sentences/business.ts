import type {ProjectKind} from '@/lib/business/kind'
import {withoutName} from './names'
import {numberAt} from './numbers'
import {isVerb, MOST_WORDS} from './places'
import {
  type Heard,
  heardText,
  isFree,
  type Sentence,
  type Stretch,
  says,
  sentenceOf,
  take,
} from './sentence'
import {withoutTakenBack} from './taken-back'
import {towns} from './towns'
import {dishes, rented, repaired, type Trade, telling, things, tradeNamed, weak} from './trades'
import {type Lexicon, lexicon, oneOf, type Word} from './words'

/** What a sentence says of a business, as far as it says it. */
interface HeardBusiness {
  trade?: Heard<Trade>
  rooms?: Heard<number>
  /** Where it may be, the likeliest first. Which of them is a town, the map knows. */
  places: Heard<string>[]
}

/** What stands behind these only tells where, for whom or with what: "a shop in a hotel". */
export const around = oneOf(
  'in|at|near|with|for|from|by|next to|inside|dans|chez|avec|pour|en|depuis|pres|sur|au|aux|في|مع|من|قرب|فيه|فيها|به|بها|f|m3a|l',
)
const sellWords = oneOf(
  'sell|selling|vends|vend|vendons|vendre|vente|ابيع|نبيع|بيع|كنبيع|كانبيع|بائع|بائعه|kanbi3|kanbi3o|nbi3|kanbi3ou|knbi3|kanbe3|bayt3',
)
/** "I sell", "we sell", also with "and", "to" or "will" written onto it. */
const isSelling = (words: readonly Word[], at: number) =>
  sellWords(words, at) !== undefined || /^[وف]?(?:[كت]ا?|غا?|س|ل)?[ان]بيع$/.test(words[at]!.text)

const nightWords = oneOf('night|stay|room|nuit|nuitee|sejour|chambre|ليله|ليالي|ليال|غرف')
const ofHouse = oneOf('in|at|of|dans|en|a|au|de|d|في')
const one = oneOf('a|une|un|my|the|des|les')
const someRooms = oneOf('nights|stays|rooms|nuits|nuitees|sejours|chambres|ليالي|ليال|غرف|ليله')

/** "I sell nights in my riad" is a stay. "A living room" and "at night" say nothing of it. */
const sellsNights = (words: readonly Word[]) =>
  words.some((word, at) => {
    const night = nightWords(words, at)
    if (!night) return false
    const isSeveral = /s$/.test(word.text)
      ? someRooms(words, at)
      : one(words, at - 1) || word.text >= '\u0600'
    const isRoom = word.text === 'غرف' && !ofHouse(words, night.next)
    return !!isSeveral && !isRoom && ofHouse(words, night.next) !== undefined
  })

interface Found {
  trade: Trade
  at: number
  next: number
  isWeak: boolean
}

/** "في الرياض" is in a city, "faits maison" is homemade. */
function isOther(words: readonly Word[], at: number, {kind, placeKind}: Trade) {
  const {text} = words[at]!
  const before = words[at - 1]?.text ?? ''
  if (placeKind === 'riad') {
    const isSchool = words[at + 1]?.text.endsWith('اطفال')
    return isSchool || /^[بف]ال/.test(text) || (text === 'الرياض' && before === 'في')
  }
  const isHomemade =
    placeKind === 'house' &&
    text === 'maison' &&
    !/^(?:ma|une|la|notre|belle|grande|petite|de|en)$/.test(before) &&
    at > 0
  return isHomemade || (kind === 'page' && text === 'page' && before === 'home')
}

const denies = oneOf('not|isn t|aren t|never|no longer|pas|ماشي|لست|لسنا|machi|mashi|machy')
const articles = oneOf('a|an|the|un|une|de|d|le|la|l|really|vraiment|شي|chi')

/** "I am not a plumber". "Not only a hotel" is one. */
function isDenied(words: readonly Word[], at: number) {
  let from = at
  while (articles(words, from - 1)) from--
  return [1, 2].some(back => denies(words, from - back)?.next === from)
}

/** The trades that are named in it, each with how much it tells. */
function tradesIn(sentence: Sentence): Found[] {
  const {words} = sentence
  const found: Found[] = []
  for (let at = 0; at < words.length; at++) {
    if (!isFree(sentence, at)) continue
    const strong = telling(words, at)
    const small = weak(words, at)
    const hit = small && small.next > (strong?.next ?? 0) ? small : (strong ?? small)
    if (!hit || isOther(words, at, hit.value)) continue
    if (!isDenied(words, at))
      found.push({trade: hit.value, at, next: hit.next, isWeak: hit !== strong})
    at = hit.next - 1
  }
  return found
}

/** The one that a sentence is about: of those that stand together the one that tells more, and else the first. */
function tradeOf({words}: Sentence, found: readonly Found[]): Found | undefined {
  const [first, ...others] = found
  if (!first) return undefined
  // "Hotel cleaning" is done by cleaners.
  const next = others[0]
  const isFor =
    next?.at === first.next &&
    next.trade.kind === 'services' &&
    next.trade.playbook !== 'spa' &&
    (first.trade.kind === 'stay' || first.trade.kind === 'food')
  if (isFor) return next
  if (!first.isWeak) return first
  return (
    others.find(other => {
      for (let at = first.next; at < other.at; at++)
        if (around(words, at) || isClause(words[at]!)) return false
      return !other.isWeak
    }) ?? first
  )
}
const isClause = ({text, isMark}: Word) => isMark && '.;!?'.includes(text)

/** "I repair bikes" tells more than that somebody repairs. */
const repairedIn = (sentence: Sentence) => firstOf(sentence, repaired)

/** The first trade of a list that a sentence has a word for. */
function firstOf({words}: Sentence, trades: Lexicon<Trade>): Heard<Trade> | undefined {
  for (let at = 0; at < words.length; at++) {
    const hit = trades(words, at)
    if (hit) return heardTrade(words, hit.value, at, hit.next)
  }
  return undefined
}

const heardTrade = (
  words: readonly Word[],
  value: Trade,
  first: number,
  next: number,
): Heard<Trade> => ({value, at: [{from: words[first]!.from, to: words[next - 1]!.to}]})

const goods = oneOf(
  'product|equipment|supplies|machine|board|oil|knife|knives|tool|instrument|accessories|box|boxes|' +
    'produit|materiel|equipement|machines|planche|huile|couteau|couteaux|outil|accessoire|منتجات|مواد|معدات|ادوات|الات',
)
const rents = oneOf(
  'rent|renting|rental|hire|location|loue|louons|loueur|كراء|اكري|نكري|كنكري|كانكري|تاجير|اؤجر|كنكريها|كنكريه|kankri|kankriha|kankrih|kankriw|kra|lkra',
)
/** In Moroccan one word is "I make" and "I mend". */
const mends = oneOf(
  'كنصاوب|كنصايب|كنقاد|كانصاوب|kansawb|kansaweb|kanssaweb|kansayb|kansayeb|kan9ad|kan9ed|kanqad|kanqed',
)

/** Who makes such things sells them, and so does who brings them. */
const makes = oneOf(
  'workshop|studio|atelier|cooperative|ورشه|تعاونيه|deliver|je livre|on livre|livrons|نوصل|كنوصل|handmade|hand made|fait main|faits main|made by hand|make|makes|making|produce|production|producer|fais|fabrique|fabriquons|fabrication|produis|produit|producteur|اصنع|نصنع|صناعه|انتاج|كنصاوب|كنصايب|kansawb|kansayb|kansayeb',
)

/** "A flower stall" sells flowers. */
function thingBefore(words: readonly Word[], at: number): Heard<Trade> | undefined {
  const one = words[at - 1]
  const many = one && `${one.text}s`
  const thing = many && things([{...one, text: many, forms: [{text: many, pre: ''}]}], 0)
  return thing ? heardTrade(words, thing.value, at - 1, at) : undefined
}

/** "I make cakes in my house" is told of cakes. */
function isWhereMade(sentence: Sentence, {trade, isWeak, at}: Found) {
  const before = {words: sentence.words.slice(0, at)}
  const isMade = [makes, prepares, mends].some(verbs => says(before, verbs))
  return (
    isWeak && trade.kind === 'stay' && isMade && [dishes, things].some(one => says(before, one))
  )
}

/** The kind of business that a sentence is about, without the business's own name. */
export function tradeIn(sentence: Sentence): Heard<Trade> | undefined {
  const {words} = sentence
  const all = tradesIn(sentence)
  const told = tradeOf(sentence, all)
  const found = told && isWhereMade(sentence, told) ? undefined : told
  const named = found && heardTrade(words, found.trade, found.at, found.next)
  if (found?.trade.name === 'handyman') return repairedIn(sentence) ?? named
  const sells = words.findIndex((_, at) => isSelling(words, at))
  const thing = firstOf(sentence, things)
  if (!found && says(sentence, rents)) {
    const rental = firstOf(sentence, rented)
    if (rental) return rental
  }
  if (!found && says(sentence, mends)) {
    const repair = repairedIn(sentence)
    if (repair) return repair
  }
  if (!found && thing && says(sentence, makes)) return thing
  // "I sell cakes from my house", but "I sell nights in my riad".
  // "I sell hair products" cuts no hair.
  const isBehind = found !== undefined && found.at > sells
  const isGoods =
    isBehind && (says(sentence, goods) || (found.trade.kind === 'services' && !!thing))
  const isSold =
    sells >= 0 &&
    (!found ||
      (isGoods && found.trade.kind !== 'shop') ||
      (found.at > sells && found.trade.kind === 'stay' && !sellsNights(words)))
  if (isSold) return thing ?? heardTrade(words, SHOP, sells, sells + 1)
  const isLetting =
    hasRooms(words) || all.some(({trade, isWeak}) => trade.kind === 'stay' && !isWeak)
  if (found?.trade.name === 'farm' && isLetting) return {...named!, value: GUESTHOUSE}
  return found?.isWeak && found.trade.kind === 'shop'
    ? (thing ?? thingBefore(words, found.at) ?? named)
    : named
}

const prepares = oneOf(
  'prepare|prepares|preparons|cook|cooking|cuisine|احضر|نحضر|كنوجد|كنحضر|كندير|kanwjed|kanwjd|kan7dder|kandir',
)
/** Whoever tells or asks something with a verb does not name their goods. */
const talks = oneOf(
  'i|we|you|they|he|she|it|guests|people|is|are|was|were|have|has|had|can|do|does|will|need|want|buy|read|open|closed|what|where|how|who|why|which|when|no|not|' +
    'je|j|on|nous|vous|tu|il|elle|ils|elles|est|sont|avons|ai|avez|veux|cherche|acheter|ouvert|ferme|que|quoi|quel|quelle|comment|qui|pas|' +
    'انا|نحن|هل|ما|ماذا|كيف|اين|متي|عندنا|لدينا|اريد|بغيت|فين|شنو|واش|كاين|wach|fin|chno|3ndna|ana|7na|bghit|kayn',
)
const MOST_BEFORE = 4

/** What somebody makes or sells, where no word names their trade: "wedding cakes", "kids clothes". */
function goodsIn(sentence: Sentence): Heard<Trade> | undefined {
  const {words} = sentence
  const dish = firstOf(sentence, dishes)
  if (dish && (says(sentence, makes) || says(sentence, prepares))) return dish
  if (words.some((_, at) => talks(words, at)?.pre === '')) return undefined
  const place = words.findIndex(
    (word, at) => at > 0 && (word.isMark || around(words, at)?.pre === ''),
  )
  const head = {
    ...sentence,
    words: words.slice(0, place < 0 ? MOST_BEFORE : Math.min(place, MOST_BEFORE)),
  }
  return firstOf(head, dishes) ?? firstOf(head, things)
}
const GUESTHOUSE = tradeNamed('guesthouse')
const SHOP: Trade = {name: 'shop', kind: 'shop', playbook: 'ecommerce'}

const roomWords = oneOf(
  'room|bedroom|guest room|guestroom|double|single|twin|triple|suite|chambre|tent|tente|cabin|cottage|cabane|yurt|yourte|dorm|dortoir|bungalow|غرفه|غرف|جناح|اجنحه|خيمه|خيام|بيوت|بيت|byout|byot|bit|chnabr|khiyam',
)
const pairOfRooms = oneOf('غرفتين|غرفتان|جناحين|جناحان|خيمتين|خيمتان')
/** One of them is counted beside others: "two rooms and a suite". */
const oneMore = oneOf('suite|dorm|dortoir|bungalow')
const suite = oneOf('جناح')
const beside = oneOf('and|et|plus|with|avec|&|+|و|مع')
/** Rooms that were counted lie in these: "4 rooms in 2 bungalows". */
const within = oneOf('in|inside|dans|في')
const which = oneOf(
  'guest|double|single|twin|family|big|small|nice|belle|belles|grande|grandes|petite|petites|beautiful|comfortable|private|large|d hote|d|ديال|kbira|kbar',
)
const notRooms = oneOf('bathroom|restroom|living room|meeting room|single bed|double bed|twin bed')
/** What follows these is counted already: "6 rooms, of which 2 suites". */
const among = oneOf('including|of which|among them|dont|y compris|منها|منهم|من بينها')

/** Who travels sleeps on a farm that has some. */
const hasRooms = (words: readonly Word[]) =>
  words.some((_, at) => {
    const next = numberAt(words, at)?.next
    return next !== undefined && (roomWords(words, next) ?? otherRoom(words, next)) !== undefined
  })

/** How many rooms a sentence tells of, taken out of it. "3 double rooms and 2 suites" are 5. */
function roomsIn(sentence: Sentence): Heard<number> | undefined {
  const {words} = sentence
  const stretches: Stretch[] = []
  let total = 0
  let first = 0
  let isTold = false
  let isWithin = false
  const add = (count: number, from: number, next: number) => {
    first ||= count
    if (!isTold && !isWithin) total += count
    stretches.push(take(sentence, from, next))
  }
  for (let at = 0; at < words.length; at++) {
    if (!isFree(sentence, at)) continue
    isTold ||= total > 0 && among(words, at) !== undefined
    isWithin = total > 0 && within(words, at - 1) !== undefined
    const isBeside = total > 0 && beside(words, at - 1) !== undefined
    const pair = pairOfRooms(words, at)
    if (pair) {
      add(2, at, pair.next)
      continue
    }
    const oneSuite = total ? suite(words, at) : undefined
    if (oneSuite && (isBeside || oneSuite.pre === 'و')) {
      add(1, at, at + 1)
      continue
    }
    const count = numberAt(words, at)
    if (!count?.value || count.value > 999) continue
    const adjective = which(words, count.next)
    const start = adjective && !roomWords(words, count.next) ? adjective.next : count.next
    const isOne = words[at]!.text === 'one' || (isBeside && oneMore(words, start))
    if (count.isArticle && !isOne) continue
    // "No. 1,200 rooms" and "2.5 rooms" are no counts.
    const isPart =
      words[at]!.isGlued && words[at - 1]?.isMark && words[at - 2]?.number !== undefined
    const room = notRooms(words, start)
      ? undefined
      : (roomWords(words, start) ?? otherRoom(words, start))
    if (!room || isPart) continue
    // "3 double rooms" is one kind.
    const more = roomWords(words, room.next)
    add(count.value, at, more?.next ?? room.next)
    at = room.next - 1
  }
  // "8 rooms: 3 doubles and 5 singles" are told twice.
  if (!total) return undefined
  const isTwice = total === 2 * first && total > first && says(sentence, colon)
  return {value: isTwice ? first : total, at: stretches}
}
const colon = oneOf(':|(')
/** One more word that tells which: "four sunny rooms". */
const otherRoom = (words: readonly Word[], at: number) =>
  words[at] && !words[at]!.isMark && words[at]!.number === undefined
    ? roomWords(words, at + 1)
    : undefined

const places = oneOf('in|at|a|en|au|في|ف|f|fi|near|vers|based in|a cote de')
/** "At home", "online", "wholesale": there are towns of that name. */
const noTown = oneOf(
  'home|domicile|ligne|gros|my|the house|la maison|ma maison|الجمله|التقسيط|المنزل|البيت|الدار|dar|ddar|online|line',
)
const endsPlace = oneOf(
  'with|avec|and|et|who|qui|that|since|depuis|for|pour|مع|به|بها|فيه|فيها|من|و|where|ou|m3a|smito|smitha',
)
const of = oneOf('of|de|d|ديال|dyal')

/** What stands where a town does, the longest stretch first: "Fez at the old gate", then "Fez". */
function placesIn(sentence: Sentence): Heard<string>[] {
  const {text, words, taken} = sentence
  const found: Heard<string>[] = []
  const add = (from: number, to: number, onto = 0) => {
    const place = to > from ? heardText(sentence, from, to, onto) : undefined
    if (place && !found.some(({value}) => value === place.value)) found.push(place)
  }
  for (let at = 0; at < words.length; at++) {
    const lead = places(words, at)
    const onto =
      /^[بف]/.test(words[at]!.text) && (/^[بف]ال/.test(words[at]!.text) || towns(words, at)?.pre)
    // Without its accent "à" is an English article, too.
    const isArticle = text[words[at]!.from]!.toLowerCase() === 'a' && words[at]!.text === 'a'
    const isLead = lead?.pre === '' && !(isArticle && !towns(words, lead.next))
    const from = isLead ? lead.next : onto ? at : words.length
    if (from >= words.length || noTown(words, from) || isVerb(sentence, from)) continue
    const cut = onto && from === at ? 1 : 0
    const ends = [from]
    let to = from
    const last = Math.min(words.length, from + MOST_WORDS)
    while (
      to < last &&
      !words[to]!.isMark &&
      !taken[to] &&
      (to === from || !endsPlace(words, to))
    ) {
      if (to > from && (places(words, to) || /^[بف]ال/.test(words[to]!.text))) ends.push(to)
      to++
    }
    add(from, to, cut)
    for (const end of ends.slice(1)) add(from, end, cut)
    // "The medina of Fez" is in Fez.
    for (let index = from; index < to - 1; index++) {
      const next = of(words, index)?.next
      if (next && next < to) add(next, to)
    }
  }
  for (let at = 0; at < words.length; at++) {
    const town = towns(words, at)
    if (town) add(at, town.next, town.pre.length)
  }
  return found
}

/** Words that belong to a kind without being a trade. */
const more = lexicon<ProjectKind>([
  ['room|chambre|غرف|stay|guests', 'stay'],
  ['food|menu|cuisine|ماكله', 'food'],
  ['service|repair|lesson|nails', 'services'],
  ['product|produit|منتج|منتجات', 'shop'],
])

/** All the kinds of business that words speak of, wherever they stand. */
export function kindsIn(text: string): Set<ProjectKind> {
  const sentence = sentenceOf(text)
  const {words} = sentence
  const found = tradesIn(sentence)
  const kinds = new Set([
    // "From my house" says nothing of it beside any other word.
    ...found
      .filter(({isWeak, trade}) => !isWeak || trade.kind !== 'stay')
      .map(({trade}) => trade.kind),
    ...words.flatMap((_, at) => more(words, at)?.value ?? []),
    ...(words.some((_, at) => isSelling(words, at)) ? (['shop'] as const) : []),
  ])
  return kinds.size ? kinds : new Set(found.map(({trade}) => trade.kind))
}

/** The trade of a sentence, or what somebody makes or sells. */
export const tradeOrGoodsIn = (sentence: Sentence) => tradeIn(sentence) ?? goodsIn(sentence)

/** What a sentence such as "A riad called Dar Lina in Fez with 5 rooms" says of a business. */
export function hearBusiness(line: string): HeardBusiness {
  const sentence = withoutTakenBack(sentenceOf(withoutName(line)), true)
  const trade = tradeOrGoodsIn(sentence)
  const rooms = roomsIn(sentence)
  return {trade, rooms, places: placesIn(sentence)}
}
