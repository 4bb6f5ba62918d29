import {denialAt, denialBefore} from './denied'
import {numberedDoors} from './prices'
import {type Heard, heardText, isFree, type Sentence, sentenceOf, take, withoutTo} from './sentence'
import {isAddress, isHouseNumber, streets} from './streets'
import {endsName, towns} from './towns'
import {lexicon, oneOf, type Word} from './words'

const ownPlaces = lexicon([
  ['chez moi|chez nous|عندي|عندنا|3ndi|3ndna', 'home'],
  ['home|house|place|maison|domicile|بيت|بيتي|منزل|منزلي|دار|داري|dar|ddar|dari', 'home'],
  [
    'work|office|job|desk|travail|boulot|taf|bureau|عمل|عملي|شغل|شغلي|مكتب|مكتبي|خدمه|خدمتي|بيرو|khdma|khedma|lkhedma|biro',
    'work',
  ],
] as const)
export const theirs = oneOf(
  'the|my|our|this|la|le|l|les|au|mon|ma|notre|nos|mes|ce|cette|cet|هاد|had',
)

/** How people call the two places that everybody has one of: "chez moi", "my office", "الدار". */
export function ownPlaceNamed(text: string): 'home' | 'work' | undefined {
  const {words} = sentenceOf(text)
  const own = ownPlaces(words, theirs(words, 0)?.next ?? 0) ?? ownPlaces(words, 0)
  return own?.pre === '' && own.next === words.length ? own.value : undefined
}

const here = oneOf(
  'here|right here|where i am|my location|ici|d ici|ma position|هنا|من هنا|موقعي|مكاني|hna|mn hna',
)

/** Whether somebody means where they are. */
export function isHereNamed(text: string): boolean {
  const {words} = sentenceOf(text)
  const named = here(words, 0)
  return named?.pre === '' && named.next === words.length
}

/** Where else a meal is brought to. A dish is cooked "au four", and eaten "à la plage". */
const doors = oneOf(
  [
    'hotel|riad|hostel|guesthouse|room|airport|station|beach|school|university|uni|campus|hospital|clinic|pharmacy|shop|store|gym|park|library|port|factory|door|reception|lobby|stadium|address',
    'auberge|chambre|aeroport|gare|plage|ecole|lycee|college|fac|faculte|universite|hopital|clinique|pharmacie|magasin|boutique|atelier|salle|parc|bibliotheque|usine|porte|accueil|stade|chantier|agence|residence|piscine|marina|corniche|adresse|villa|appartement|appart|studio',
    'فندق|اوطيل|رياض|مطار|محطه|شاطئ|شاطي|مدرسه|جامعه|كليه|مستشفي|عياده|متجر|محل|حانوت|حديقه|معمل|باب|ملعب|شقه|برطمه',
    'otel|matar|mdrasa|koliya|sbitar|hanout|7anout|ma3mal|bab|bartma',
  ].join('|'),
)
/** Whether a word is a place that needs no name: "home", "aéroport". */
export const isKnownDoor = (words: readonly Word[], at: number) =>
  (ownPlaces(words, at) ?? doors(words, at))?.pre === ''

const nounAt = (words: readonly Word[], at: number) =>
  ownPlaces(words, at) ?? doors(words, at) ?? streets(words, at)

/** "Gare agdal", "12 rue Atlas", "Fes". */
export function beginsWithPlace(name: string): boolean {
  const {words} = sentenceOf(name)
  return [isKnownDoor, isAddress, towns].some(place => place(words, 0))
}

const leads = oneOf(
  'delivered to|livre a|livre au|livree a|livree au|livres a|livres au|at|to|in|into|a|au|aux|dans|chez|vers|pour|jusqu a|jusqu au|في|الي|ل|ف|f|fi|l|' +
    'عند|3nd|3end|3and|3ind',
)
/** Before a name these lead to a place. "Pizza à la Reine" has an article, and is a dish. */
const beforeName = oneOf('at|to|in|a|chez|vers|في|الي|f|l')
/** Words that lead to a place, whatever stands behind them. */
const always = oneOf('في|f|fi|chez|عند|3nd|3end|3and|3ind')
/** "At my mother's", "à mon atelier". */
const mine = oneOf('my|our|mon|ma|mes|notre')
const ways = oneOf('way|style|taste|gout|facon|sauce')
const goesOn = oneOf(
  'at|for|with|without|and|or|then|please|now|a|pour|avec|sans|et|ou|plus|puis|w|و|vers|svp|stp|merci|thanks|thank you|مع|علي|بلا|بدون|عافاك|من فضلك|شكرا|m3a|bla|3afak|chokran|choukran|shukran',
)
/** Words that belong to a dish, not to a place: "à la crème", "في الفرن". */
export const sauces = oneOf(
  'creme|carbonara|bolognaise|bolognese|mariniere|provencale|sauce|viande|fraise|banane|vanille|menthe|tomate|mozzarella|moutarde|vapeur|plancha|broche|volonte|emporter|coque|marocaine|fassie|marrakchia|mexicaine|italienne|grecque|orientale|ancienne|francaise|americaine|turque|libanaise|thai|ail|orange|ananas|huile|avocat|oignon|confiture|cannelle|pistache|cheval|point|' +
    'dinde|coco|noix|truffe|citrouille|courgette|aubergine|betterave|framboise|myrtille|rhubarbe|ricotta|feta|kefta|merguez|harissa|chermoula|cocotte|braise|poele|casserole|minute|' +
    'anglaise|basquaise|nicoise|milanaise|napolitaine|bourguignonne|forestiere|japonaise|chinoise|indienne|cantonaise|creole|tunisienne|algerienne|royale|parisienne|' +
    'bed|cream|butter|ferran|frran|فران|garlic|vinegar|الفرن|الصلصه|الكريمه|البخار',
)
const MOST_WORDS = 8
/** In English the name of a street stands before these. */
const afterName = oneOf('street|road|lane')
const streetFood = oneOf('street food')

/** Whether nothing stands there that belongs to what is before it: "home, please". */
const isEnd = (sentence: Sentence, at: number) =>
  !isFree(sentence, at) || sentence.words[at]!.isMark || goesOn(sentence.words, at) !== undefined

/** "Home", "12 rue Atlas" and "rue Atlas 8" are doors with nothing before them. "Home made" is none. */
function isBareDoor(sentence: Sentence, at: number, isBehindDish: boolean): boolean {
  const {text, words} = sentence
  if (words[at]!.text === 'home') return isEnd(sentence, at + 1)
  if (!isAddress(words, at) || streetFood(words, at)) return false
  // "Street tacos" are a dish, and "street Mohammed V" is none.
  const name = words[at + 1]
  const isCapital = name && text[name.from] !== text[name.from]!.toLowerCase()
  const isStreet = isCapital || !afterName(words, at)
  // A dish ends at a comma, and where the day or the hour is told.
  const isApart = at > 0 && (words[at - 1]!.isMark || !isFree(sentence, at - 1))
  const door = words.slice(at, endOfDoor(sentence, at))
  return door.some(word => /^[0-9]/.test(word.text))
    ? isApart || isStreet
    : isApart && (isBehindDish || isStreet)
}

/** The first word of a door, where one is said at a word. */
function startsAt(sentence: Sentence, at: number, isBehindDish: boolean): number | undefined {
  const {text, words} = sentence
  if (isBareDoor(sentence, at, isBehindDish)) return at
  const own = nounAt(words, at)
  // "فالدار", "للمكتب", "فشارع الأطلس", "chez moi".
  if (own && (own.next > at + 1 || /^[فبل]/.test(own.pre))) return at
  const lead = leads(words, at)
  const first = words[lead?.next ?? words.length]
  if (lead?.pre !== '' || !first || first.isMark) return undefined
  const noun = theirs(words, lead.next)?.next ?? lead.next
  const isKnown = isKnownDoor(words, noun)
  const isCapital = text[first.from] !== text[first.from]!.toLowerCase()
  const isName = isCapital && noun === lead.next && beforeName(words, at) !== undefined
  const isIn = always(words, at) !== undefined && !sauces(words, lead.next)
  const isMine = mine(words, lead.next) && beforeName(words, at) && !ways(words, noun)
  const isPlace =
    isAddress(words, noun) || towns(words, noun)?.pre === '' || isName || isIn || !!isMine
  return isKnown || isPlace ? lead.next : undefined
}

/** "Chez moi, pas au bureau": where another door begins that is not meant. */
function isDenied({words}: Sentence, at: number): boolean {
  const next = denialAt(words, at)
  return (
    next !== undefined &&
    (leads(words, next) ?? theirs(words, next) ?? ownPlaces(words, next)) !== undefined
  )
}

/** "12 rue Atlas Rabat", "… à Rabat". */
const townAt = (words: readonly Word[], at: number) =>
  towns(words, leads(words, at)?.next ?? at) !== undefined

/** "12 rue Atlas à Salé" and "… f sla" as a map reads them: "12 rue Atlas, Salé". */
export function addressOfDoor(door: string): string {
  const {words} = sentenceOf(door)
  for (let at = 1; at < words.length; at++) {
    const lead = leads(words, at)
    const town = towns(words, lead?.next ?? at)
    if (town && (lead || town.pre))
      return `${door.slice(0, words[at - 1]!.to)}, ${town.value}${door.slice(words[town.next - 1]!.to)}`
  }
  return door
}

/**
 * "Rue Atlas 8": the number behind a street is that of its house, unless it counts what follows. Behind a dish all
 * numbers are those of the door: "pizza ce soir rue Atlas 8 étage 2".
 */
function endOfDoor(sentence: Sentence, first: number, isBehindDish = false): number {
  const {words} = sentence
  const noun = theirs(words, first)?.next ?? first
  const isStreet = isAddress(words, noun) && !isHouseNumber(words, noun)
  const own = ownPlaces(words, noun) ?? ownPlaces(words, first)
  // The longest address still has its town.
  const isLong = (at: number) =>
    at >= first + MOST_WORDS && !townAt(words, words[at]!.isMark ? at + 1 : at)
  let isHoused = false
  let next = first + 1
  for (; isFree(sentence, next) && !isLong(next); next++) {
    const {text, number, isGlued} = words[next]!
    // "Rue Atlas 8 - pizza": no hyphen.
    const isDash = text === '-' && !isGlued && (isHoused || townAt(words, next - 2))
    // "Chez moi à Rabat" is found without its town.
    const isOwn = own?.next === next || mine(words, first)
    const isOver = goesOn(words, next) && (isOwn || !townAt(words, next))
    if (isDash || isOver || endsName(words, next) || isDenied(sentence, next)) break
    if (number === undefined || numberedDoors(words, next - 1)) continue
    const isLast = isEnd(sentence, next + 1) || townAt(words, next + 1)
    if (!isStreet || !(isBehindDish || (isLast && !isHoused))) break
    isHoused = true
  }
  return next
}

/**
 * The door to which a meal is brought, taken out of what the readers of times have left. `dishAt` is where a dish begins
 * that stands before it.
 */
export function takeDoor(sentence: Sentence, dishAt: number): Heard<string> | undefined {
  const {words} = sentence
  for (let at = 0; at < words.length; at++) {
    const first = isFree(sentence, at) ? startsAt(sentence, at, dishAt < at) : undefined
    if (first === undefined || !isFree(sentence, at, first + 1)) continue
    const next = endOfDoor(sentence, first, dishAt < at)
    const denied = denialBefore(words, at)
    if (denied !== undefined) {
      take(sentence, denied, next)
      at = next - 1
      continue
    }
    // What Arabic writes onto it leads to it: "فالدار" and "للدار" are "الدار".
    const pre = first === at ? nounAt(words, at)?.pre : ''
    const said = heardText(sentence, first, next, pre === 'ل' ? 0 : pre?.length)
    const name = pre === 'ل' ? {...said, value: withoutTo(said.value)} : said
    take(sentence, at, next)
    return name
  }
  return undefined
}
