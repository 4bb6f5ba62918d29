import {type Heard, heardText, isFree, type Sentence} from './sentence'
import {isAddress} from './streets'
import {towns} from './towns'
import {oneOf, type Word} from './words'

const houseWords = oneOf(
  'guest house|guesthouse|hotel|hostel|logement|lodging|gite|riad|ryad|accommodation|auberge|hebergement|maison d hote|chambre d hote|sejour|sejours|' +
    'فندق|فندقا|فنادق|اوتيل|اوطيل|لوطيل|نزل|دار ضيافه|رياض|رياضا|otel|lotel|hotil|lhotil|wtil|dar diafa|dar dyafa|pension|lodge|airbnb|bnb|b&b|aparthotel|' +
    'اقامه|اقامات|مبيت|سكن|mbit',
)
const noHouses = oneOf(
  'hotel de ville|hotel des impots|رياض اطفال|رياض الاطفال|hotel dieu|' +
    'sejour linguistique|اقامه حفل|اقامه حفله|اقامه عرس|اقامه مشروع|اقامه معرض|' +
    'hotel school|hotel chain|hotel management|hotel manager|hotel industry|hotel job|hotel staff|hotel owner|hotel business',
)

/** In French this is a living room, too, and in Arabic any place to live in. */
const maybeHouses = oneOf('sejour|sejours|سكن')
/** Behind these somebody wants to stay there. */
const beforeStay = oneOf(
  'a|un|une|des|mon|mes|notre|nos|votre|ce|quel|quels|petit|petits|beau|beaux|bon|bons|long|longs|court|courts|joli|prochain|meilleur|meilleurs|super|' +
    'cherche|cherchons|chercher|recherche|rechercher|trouve|trouvez|trouver|reserve|reserver|reservez|reservation|veux|voudrais|voudrions|besoin|organiser|bonjour|salut|' +
    'ارخص|افضل|احسن|اقرب|اجمل|عن|علي|اريد|نريد|اود|احتاج|نحتاج|محتاج|محتاجين|ابحث|نبحث|احجز|نحجز|حجز|ايجاد|يوجد|شي|بغيت|بغينا|خاصني|خاصنا|كنقلب|نلقي',
)

const isStay = (words: readonly Word[], at: number) =>
  !words[at - 1] || words[at - 1]!.isMark || beforeStay(words, at - 1) !== undefined

/** Where people sleep. In Arabic "the hotel" is one that they have, and "نزل المطر" is rain. */
export const houses: typeof houseWords = (words, at) => {
  const found = houseWords(words, at)
  const text = words[at]?.text ?? ''
  const isTheirs =
    /^ال(?!فنادق)/.test(text) || (text === 'نزل' && words[at + 1]?.text.startsWith('ال'))
  const isOther = noHouses(words, at) || (maybeHouses(words, at) && !isStay(words, at))
  return found && !isTheirs && !isOther ? found : undefined
}

/** Much else is a room or a bed, too. */
export const rooms = oneOf(
  'bed|room|lit|chambre|سرير|سريرا|غرفه|غرف|غرفتين|بيت للكراء|شامبر|شمبر|شنبر|شومبر|برطمه|برطما|bartma|barttma|bit|chambre|chombre|chambra|studio|شقه|appart|appartement|apartment|flat|villa|suite',
)

/** What can stand after a place: what else is wished for, and how a sentence goes on. */
const after = oneOf(
  [
    'en famille|en couple|en amoureux|for|from|on|with|until|before|near|nearby|close|by|here|and|or|that|which|is|are|have|in the|in a|at the|has',
    'but|if|so|not|where|my|our|we|i|as|now|right now|asap|available|please|pls|plz|thank|thanks|thx|cheap|under|around|max|any|next to',
    'pour|du|des|avec|jusqu|avant|pres|proche|au|dans|face|ici|et|ou|qui|ont|vers|s il|svp|stp|merci|bon marche|a moins|moins|a cote|on|il',
    'mais|si possible|pas|car|mon|notre|je|j|nous|maintenant|disponible|libre|mes|nos|ma|sur',
    'ابتداء|ابتداءا|انطلاقا|نهايه|فيه|فيها|علي|هنا|او|لو|عافاك|شكرا|قريب|رخيص|نظيف|جيد|فاخر|لمده|من|مع|حتي|في|قرب|بالقرب|من فضلك|هل|ديال|و|الي|لي',
    '3afak|3lach|lah|f|fih|fiha|dyal|m3a|ila|hit|7it|ykoun|rkhis|mzyan|chokran|l|wla',
  ].join('|'),
)
/** Arabic writes "with the" like "in the", as one word with what follows. */
const withThe = oneOf(
  'الفطور|الافطار|المسبح|الواي|الجاكوزي|الحمام|السعر|الثمن|المجان|العائله|الكليم|البيسين',
)
const isWithThe = (words: readonly Word[], at: number) => withThe(words, at)?.pre === 'ب'

const within = oneOf('in|at|a|au|aux|en|في|ف|f|fi|fe')
/** "Near Bab Sbaa in Essaouira" is in Essaouira. */
const beside = oneOf(
  'near|close to|around|vers|pres de|proche de|pres d|proche d|du cote de|قرب|بالقرب من|قريب من|قريبا من|قريبه من|hda|7da|9rib l|بجانب|حدا|جنب',
)
const ofPlace = oneOf('de|of|sur|d')

/** What stands where a place does, and is none: "un lit à deux places", "near the beach". */
const none = oneOf(
  [
    'the|a|an|my|this|that|la|le|les|un|une|mon|ma|our|your|all|any|some|town|ville|l|ce|cet|cette',
    'deux|coucher|louer|vendre|dortoir|gare|plage|air|here|me|us|ici|moi|nous|cote|proximite|bord|centre|coeur|hotel|home|domicile|night|once|touch',
    'هنا|مني|منا|محطه|المحطه|المطار|البحر|الشاطي|الشاطئ|الجبل|القرب|الليل|النهار|الغد|الويكند|الله|فضلك|فاخر|هاد|شي',
    'had|chi|lmdina|lb7r|lbhar|lmatar',
  ].join('|'),
)
const oldTown = oneOf('المدينه')
const medina = oneOf('المنوره')

/** Whether it is written like a name: "La Ciotat" is a town, and "la gare" is none. */
const isCapital = (text: string, {from}: Word) => text[from] !== text[from]!.toLowerCase()

/** "Une chambre à partager", "une machine à laver": but Tanger is a town. */
export const isVerb = ({text, words}: Sentence, at: number) =>
  words[at - 1]?.text === 'a' &&
  /..(?:er|dre|ire)$/.test(words[at]!.text) &&
  !isCapital(text, words[at]!) &&
  !towns(words, at)

/** No place has a longer name. */
export const MOST_WORDS = 8

/** The name that begins at a word, up to where the sentence goes on. That of a spot ends where its town is said. */
function nameAt(
  sentence: Sentence,
  from: number,
  onto = 0,
  isSpot = false,
): Heard<string> | undefined {
  const {text, words} = sentence
  const first = words[from]
  if (!first || first.isMark || !isFree(sentence, from) || first.number !== undefined)
    return undefined
  const isNone = none(words, from)?.next === from + 1 || isAfter(words, from)
  if ((isNone && !isCapital(text, first)) || isVerb(sentence, from)) return undefined
  if (
    houses(words, from) ||
    isWithThe(words, from) ||
    (oldTown(words, from) && !medina(words, from + 1))
  )
    return undefined
  let to = from + 1
  const isJoined = (at: number) => words[at]!.text === '-' && words[at]!.isGlued
  const last = Math.min(words.length, from + MOST_WORDS)
  while (to < last && isFree(sentence, to)) {
    const word = words[to]!
    if ((word.isMark && !isJoined(to)) || word.number !== undefined) break
    if (isWithThe(words, to) || isAfter(words, to)) break
    if (isSpot && saysTown(sentence, to)) break
    to++
  }
  // "Fes every Saturday": behind a town that is known the sentence goes on.
  const town = towns(words, from)
  if (town && town.next < to && !isCapital(text, words[town.next]!)) to = town.next
  // "Asilah the first week" ends with the town.
  while (to > from + 1 && none(words, to - 1)?.next === to && !isCapital(text, words[to - 1]!)) to--
  return heardText(sentence, from, to, onto)
}

/** Arabic writes "and" and "for" onto the next word: a name has none of them written onto it. */
function isAfter(words: readonly Word[], at: number) {
  const found = after(words, at)
  return found !== undefined && (found.pre === '' || found.next > at + 1)
}

/** Takes off what Arabic writes onto a town: "فالصويرة", "فطنجة", "بالداخلة". */
function nameWithin(sentence: Sentence, at: number, isExpected: boolean) {
  const {words} = sentence
  const word = words[at]!
  const [first] = word.text
  if ((first !== 'ف' && first !== 'ب') || !isFree(sentence, at) || isWithThe(words, at))
    return undefined
  const rest = word.text.slice(1)
  if ((none(words, at) ?? oldTown(words, at))?.pre === first) return undefined
  const known = towns(words, at)
  const isIn = known?.pre === first || rest.startsWith('ال')
  const isOnto = isExpected && first === 'ف' && rest.length > 2 && !/^(?:ي|اخر)/.test(rest)
  return isIn || isOnto ? nameAt(sentence, at, 1) : undefined
}

/** "Un hotel pas cher a Rabat": in a hurry "à" has no accent. Anywhere else "a" is an English article. */
const beforeA = oneOf('cher|dormir|loger|nuit|sejour|rester|passer')
const isLead = ({text, words}: Sentence, at: number, next: number) =>
  words[at]!.text !== 'a' ||
  text[words[at]!.from]!.toLowerCase() !== 'a' ||
  [houses, rooms, beforeA].some(one => one(words, at - 1)) ||
  towns(words, next) !== undefined

const sleeps = oneOf('نبات|نباتو|nbat|nbato|nbatou')

/** Whether a town begins behind a word, or is written onto it: "… in Essaouira", "… فمراكش". */
function saysTown(sentence: Sentence, at: number) {
  const {words} = sentence
  const lead = within(words, at)
  const isLed = lead?.pre === '' && isLead(sentence, at, lead.next)
  return (isLed && words[lead.next] !== undefined) || /^[فب]/.test(towns(words, at)?.pre ?? '')
}

interface Led {
  name: Heard<string>
  /** The town is on the list. */
  isKnown: boolean
  /** Only a street, or what the house is near to. */
  isSpot: boolean
}

/** The names that "in", "near" and the like lead to. */
function ledNames(sentence: Sentence): Led[] {
  const {words} = sentence
  return words.flatMap((_, at) => {
    const near = isFree(sentence, at) ? beside(words, at) : undefined
    const lead = near ?? (isFree(sentence, at) ? within(words, at) : undefined)
    if (lead?.pre !== '' || !isLead(sentence, at, lead.next)) return []
    const isSpot = near !== undefined || isAddress(words, lead.next)
    const name = nameAt(sentence, lead.next, 0, isSpot)
    return name ? [{name, isKnown: towns(words, lead.next) !== undefined, isSpot}] : []
  })
}

/** A town that is written onto its word, or onto that of its house. */
function townOnto(sentence: Sentence): Heard<string> | undefined {
  const {words} = sentence
  for (let at = 0; at < words.length; at++) {
    const isExpected = [at - 1, at - 2].some(
      before => before >= 0 && (houses(words, before) ?? sleeps(words, before)),
    )
    const name = nameWithin(sentence, at, isExpected)
    if (name) return name
  }
  return undefined
}

function listedTown(sentence: Sentence): Heard<string> | undefined {
  const {words} = sentence
  for (let at = 0; at < words.length; at++) {
    const town = isFree(sentence, at) ? towns(words, at) : undefined
    if (town) return heardText(sentence, at, town.next, town.pre.length)
  }
  return undefined
}

/** Where somebody wants to spend the night, by what is left once days and people are taken out. */
export function townIn(sentence: Sentence, isDated: boolean): Heard<string> | undefined {
  const {text, words} = sentence
  const led = ledNames(sentence)
  const town = led.find(({isKnown, isSpot}) => isKnown && !isSpot) ?? led.find(one => !one.isSpot)
  if (town) return town.name
  const [spot] = led
  if (spot) {
    const near = led.find(({isKnown}) => isKnown)
    return (near ?? {name: townOnto(sentence) ?? listedTown(sentence) ?? spot.name}).name
  }
  const onto = townOnto(sentence)
  if (onto) return onto
  for (let at = 0; at < words.length; at++) {
    const lead = isFree(sentence, at) ? ofPlace(words, at) : undefined
    const first = words[lead?.next ?? words.length]
    const isCalled = lead && first && (isCapital(text, first) || towns(words, lead.next))
    const name = isCalled ? nameAt(sentence, lead.next) : undefined
    if (name) return name
  }
  // Beside nights or people, or behind a comma, it is a town and no name of a house.
  const listed = listedTown(sentence)
  return isDated || (listed && isApart(sentence, listed)) ? listed : undefined
}

/** Whether a name stands behind a mark. */
const isApart = ({text, words}: Sentence, {at: [name]}: Heard<string>) =>
  words.some(
    ({isMark, to}) => isMark && text.slice(to, name!.from).trim() === '' && to <= name!.from,
  )
