import {numberAt, writtenOnto} from './numbers'
import {type Heard, isFree, type Sentence, type Stretch, take} from './sentence'
import {weekdays} from './weekdays'
import {lexicon, oneOf, type Word} from './words'

export interface People {
  /** All of them. */
  guests: number
  /** How many of them are children. */
  children: number
}

const persons = oneOf(
  'people|person|persons|persona|ppl|pple|pers|pax|personne|guest|adult|adulte|invite|voyageur|traveller|traveler|friend|ami|amie|copain|copine|pote|mate|man|men|woman|women|girl|boy|garcon|guy|couchage|of us|d entre nous|' +
    'شخص|اشخاص|ضيوف|ضيف|افراد|فرد|نفر|انفار|نفرات|ناس|الناس|د الناس|د ناس|ديال الناس|بالغ|بالغين|بالغون|كبار|راشد|راشدين|اصدقاء|اصحاب|صحاب|صحابي|' +
    'nas|nnas|lnas|d nas|dnas|dyal nas|d n nas|nfar|d nfar|chkhas|s7ab|shab|s7abi|shabi|kbar',
)
const children = oneOf(
  'child|children|kid|enfant|bebe|baby|babies|toddler|infant|gosse|ado|teenager|' +
    'طفل|اطفال|طفله|دري|ولد|ولاد|اولاد|وليدات|دراري|درري|رضيع|صغار|' +
    'drari|drri|derri|wlad|wlidat|d drari|d wlad|sghar|drari sghar',
)
const oneChild = oneOf('طفل|طفله|رضيع|دري|ولد|bebe|wld|drri|derri|bnt')
/** Arabic has a word for two of something. */
const pairs = lexicon([
  [
    'nous deux|us two|both of us|tous les deux|toutes les deux|بجوج|b jouj|شخصين|شخصان|ضيفين|فردين|نفرين|بالغان|بالغين اثنين|chakhsayn|couple|a couple|un couple|en couple|deux amoureux',
    [2, 0],
  ],
  ['صديقين|صديقان|صاحبين|زميلين', [2, 0]],
  ['طفلين|طفلان|طفلتين|ولدين|بنتين|twins|jumeaux', [2, 2]],
  ['شخص واحد|فرد واحد|نفر واحد|chakhs wahd|wahd chakhs', [1, 0]],
] as const)
const parents = oneOf(
  'parents|my parents|mes parents|grands parents|mes grands parents|beaux parents|mes beaux parents|والدي|والداي|الوالدين|walidin|lwalidin',
)
/** Somebody who comes along. */
const relatives = oneOf(
  [
    'wife|husband|girlfriend|boyfriend|partner|fiance|fiancee|spouse|friend|mother|father|mum|mom|dad|brother|sister|son|daughter|cousin|boss|colleague|grandmother|grandfather|grandma|grandpa|aunt|uncle|neighbour|neighbor',
    'femme|mari|copine|copain|compagne|compagnon|epouse|epoux|ami|amie|mere|pere|maman|papa|frere|soeur|fils|fille|collegue|cheri|cherie|grand mere|grand pere|belle mere|beau pere|belle soeur|beau frere|mamie|papi|tante|oncle|patron|voisin|voisine',
    'زوجتي|زوجي|مراتي|مرتي|راجلي|امي|ابي|اخي|اختي|خويا|ختي|صديقي|صديقتي|صاحبي|صاحبتي|ابني|ابنتي|ولدي|بنتي|الواليده|الواليد|مي|با|ماما|بابا|الوالده|والدتي|جدتي|جدي|خالتي|عمتي',
    'mrati|lmra|mra|rajli|mmi|mama|baba|khoya|khouya|khti|sa7bi|sahbi|sa7ebti|sahebti|wldi|bnti|lwalida|lwalid|jdati|jdatti|jeddati|jeddi',
  ].join('|'),
)
const my = oneOf('my|mes|nos|ma|mon|notre|our|a|an|un|une|l')
const me = oneOf('me|myself|i|moi|je|nous deux|انا|لي|ليا|ana|liya|lia')
const with_ = oneOf('with|avec|مع|m3a')
const hosts = oneOf('chez|to|vers|الي|عند|3nd')
const joined = oneOf('and|et|plus|with|avec|و|o|w|ou|&|+|,|،|مع|m3a')
const adds = oneOf('and|et|plus|و|o|w|ou|&|+')
const including = oneOf('dont|including|incl|of which|of whom|y compris|منهم|بينهم|منهما')
const alone = oneOf(
  'just me|only me|alone|by myself|on my own|solo|seul|seule|moi seul|moi seule|juste moi|وحدي|لوحدي|بوحدي|بمفردي|غير انا|غير ليا|bouhdi|bou7di|bo7di|b wahdi|bwahdi|wa7di|wahdi|ghir ana',
)
const one = oneOf('un|une')
export const weAre = oneOf(
  'we are|we re|we will be|we ll be|there are|there will be|there ll be|were|on est|on sera|on sera a|nous sommes|nous serons|nous serons a|party of|group of|family of|for a party of|for a group of|for a family of|groupe de|famille de|pour un groupe de|pour une famille de|table for|نحن|حنا|احنا|لينا|lina|غنكونو|عائله من|مجموعه من|7na|hna|ghankouno',
)
export const forSome = oneOf('for|pour|just|only|juste|seulement|ل|لـ|l|ldyal|ديال|dyal')
/** "À 3" at the end, or before what tells more. Before a noun it is an English article. */
const at = oneOf('a')
const goesOn = oneOf('a|pour|pendant|du|dans|en|avec|sur|et|svp|stp|merci|ce|le|vers|pres')
/** What a count after "for" can be of, other than people. */
const things = oneOf(
  'night|nuit|day|jour|week|semaine|month|mois|hour|heure|minute|min|h|am|pm|year|an|ans|km|star|etoile|bed|lit|room|bedroom|chambre|double|place|th|st|nd|rd|time|fois|dh|dhs|mad|euro|eur|€|$|%|درهم|ليله|ليالي|ليال|ايام|يوم|ساعه|دقيقه|نجوم|غرف|سنه|سنوات|شهر|dqiqa|sa3a|nhar|lyali|yam|chhar',
)
const of = oneOf(
  'seul|seule|d|de|ديال|د|dyal|of|young|small|little|jeune|petit|petits|grand|grands|other|autre|more|good',
)

interface Some {
  guests: number
  children: number
  next: number
  /** Whoever speaks is among them. */
  hasMe?: boolean
  /** Somebody who comes along is spoken of, such as "my wife". */
  isRelative?: boolean
  /** They were told one by one: "2 adults and 3 kids". */
  isSum?: boolean
}

/** "A couple of nights" and "a couple hours" are no people. */
const isCoupleOf = (words: readonly Word[], next: number) =>
  words[next]?.text === 'of' || (words[next - 1]!.text === 'couple' && !!things(words, next))

/** One part of a sum: "2 adults", "a baby", "my wife", "me". */
function partAt(words: readonly Word[], from: number, isMore = false): Some | undefined {
  const pair = pairs(words, from)
  if (pair && !isCoupleOf(words, pair.next)) {
    return {guests: pair.value[0], children: pair.value[1], next: pair.next}
  }
  const isOnto = writtenOnto(words, from, 'ل') || writtenOnto(words, from, 'و')
  // "My 2 kids".
  const start =
    isOnto || (my(words, from) && numberAt(words, from + 1)?.isArticle === false) ? from + 1 : from
  const count = numberAt(words, start)
  if (count) {
    const noun = of(words, count.next)?.next ?? count.next
    const many = {guests: count.value, children: 0}
    const couples = pairs(words, count.next)
    // "يوم 2 لشخصين" are two.
    if (couples && !couples.pre.includes('ل') && !isCoupleOf(words, couples.next))
      return {guests: 2 * count.value, children: 0, next: couples.next}
    const kids = children(words, noun) ?? children(words, count.next)
    // "لاثنين وطفل" are two, and a child.
    if (kids && !kids.pre.startsWith('و')) return {...many, children: count.value, next: kids.next}
    const some =
      persons(words, noun) ??
      persons(words, count.next) ??
      (count.isArticle ? undefined : relatives(words, noun))
    const isHouse = some && words[some.next]?.text === 'house'
    // "ليلة واحدة لشخص" is one night.
    if (some && !isHouse && !/[ول]/.test(some.pre)) return {...many, next: some.next}
  }
  // "Two people and a child": Arabic has no article.
  const child = isMore ? oneChild(words, start) : undefined
  if (child) return {guests: 1, children: 1, next: child.next}
  const both = parents(words, start)
  if (both) return {guests: 2, children: 0, next: both.next, isRelative: true}
  const own = my(words, start)
  const ownChild = own && children(words, own.next)
  if (ownChild && isMore) return {guests: 1, children: 1, next: ownChild.next}
  const relative = relatives(words, own?.next ?? start)
  if (relative) return {guests: 1, children: 0, next: relative.next, isRelative: true}
  const self = me(words, from)
  if (!self || (isMore && tellsMore(words, from, self.next))) return undefined
  return {guests: 1, children: 0, next: self.next, hasMe: true}
}

const subject = oneOf('i|je|انا|ana')
const beside = oneOf(
  'in|on|at|for|from|to|this|next|near|until|tonight|today|tomorrow|with|and|who|a|au|en|pour|du|de|le|ce|des|demain|avec|et|في|ف|من|الي|يوم|نهار|هاد|غدا|اليوم|الليله|و|مع|f|fi|mn|men|nhar|had|ghedda|lyoum|lila|m3a|w|o',
)
/** "For 2 adults, I need parking" begins anew, and "for my wife and I" does not. */
const tellsMore = (words: readonly Word[], at: number, next: number) =>
  subject(words, at) !== undefined &&
  words[next] !== undefined &&
  !words[next]!.isMark &&
  !(beside(words, next) ?? weekdays(words, next) ?? numberAt(words, next)) &&
  !/^[فب]/.test(words[next]!.text)

/** "For 2 with a baby", "on est 4 et un bébé": children come on top of a number alone. */
function numberBeforeKids(words: readonly Word[], from: number): Some | undefined {
  const count = numberAt(words, from)
  const isFor = count?.pre.endsWith('ل') || forSome(words, from - 1)
  // "From 2 to 3 and a child".
  const isRange = words[from - 2]?.number !== undefined
  if (!count || count.isArticle || count.value < 1 || count.value > 99 || isRange) return undefined
  const onTop = isFor ? joined(words, count.next) : adds(words, count.next)
  const isOnto = words[count.next]?.text.startsWith('و')
  const isMark = words[count.next]?.text === ',' || words[count.next]?.text === '،'
  if (isMark || !(onTop || isOnto)) return undefined
  const isLed = isFor || [1, 2, 3, 4].some(back => weAre(words, from - back)?.next === from)
  const more = isLed ? partAt(words, onTop?.next ?? count.next, true) : undefined
  return more?.children ? {guests: count.value, children: 0, next: count.next} : undefined
}

/** "For my mother" and "pour moi" lead to no place, and "for my mother's house" does. */
export function isSomebody(words: readonly Word[], at: number) {
  const own = my(words, at)?.next ?? (words[at]?.text === 'les' ? at + 1 : undefined)
  const some = children(words, own ?? at)
  const kids = own !== undefined || some?.pre.includes('ل') ? some : undefined
  const one = me(words, at) ?? parents(words, at) ?? kids ?? relatives(words, own ?? at)
  return one !== undefined && words[one.next]?.text !== 's'
}

/** "2 adults, 2 kids and a baby", "me and 3 friends", "my wife and I". */
export function sumAt(sentence: Sentence, from: number): Some | undefined {
  const {words} = sentence
  const first = partAt(words, from) ?? numberBeforeKids(words, from)
  if (!first) return undefined
  const sum = {...first}
  let parts = 1
  for (;;) {
    const join = joined(words, sum.next)
    // Arabic writes "and" onto the next word.
    const isOnto = words[sum.next]?.text.startsWith('و') && !join
    if (!join && !isOnto) break
    const start = join ? (joined(words, join.next)?.next ?? join.next) : sum.next
    const part = partAt(words, start, true)
    if (!part || !isFree(sentence, start, part.next)) break
    sum.guests += part.guests
    sum.children += part.children
    sum.hasMe ||= part.hasMe
    sum.isRelative ||= part.isRelative
    sum.next = part.next
    parts++
    sum.isSum = true
  }
  // "3 people including a child".
  const within = including(words, sum.next)
  const among = within && partAt(words, within.next, true)
  if (among?.children) {
    sum.children += among.children
    sum.next = among.next
  }
  // "I" and "my wife" by themselves tell of nobody who sleeps there, "mum, dad and 3 kids" do.
  const isCounted = !first.hasMe && (!first.isRelative || parts > 1)
  const isAlong = !sum.hasMe && with_(words, from - 1) !== undefined
  return isCounted || isAlong || (parts > 1 && sum.hasMe) ? sum : undefined
}

const years = oneOf(
  'ans|an|years old|year old|year olds|yo|سنوات|سنين|سنه|عام|اعوام|snin|snine|sna|3am',
)
const aged = oneOf(
  'de|d|aged|ages de|age de|agee de|agees de|عمره|عمرها|عمرهم|عندهم|عنده|3ndhom|3ndo',
)

/** "2 enfants de 5 et 8 ans": their ages are neither days nor people. */
function takeAges(sentence: Sentence) {
  const {words} = sentence
  words.forEach((_, at) => {
    const unit = words[at - 1]?.number === undefined ? undefined : years(words, at)
    if (!unit) return
    let from = at - 1
    while (joined(words, from - 1) && words[from - 2]?.number !== undefined) from -= 2
    const lead = [1, 2].find(back => aged(words, from - back)?.next === from)
    if (lead ?? children(words, from - 1)) take(sentence, from - (lead ?? 0), unit.next)
  })
}

/** How many come by the words for them, taken out of the sentence. */
export function readPeople(sentence: Sentence): Heard<People> | undefined {
  const {words} = sentence
  takeAges(sentence)
  const all: Stretch[] = []
  const total: People = {guests: 0, children: 0}
  const add = ({guests, children}: People, from: number, next: number) => {
    total.guests += guests
    total.children += children
    all.push(take(sentence, from, next))
  }
  const leadOf = (from: number) =>
    from > 0 && isFree(sentence, from - 1) && (forSome(words, from - 1) ?? with_(words, from - 1))
      ? from - 1
      : from
  for (let from = 0; from < words.length; from++) {
    if (!isFree(sentence, from)) continue
    // "Chez moi avec ma tante": the host is a place, and not one who comes along.
    const host = hosts(words, from - 1) && isSomebody(words, from) && partAt(words, from)
    if (host) {
      from = host.next - 1
      continue
    }
    const sum = sumAt(sentence, from)
    if (!sum || !isFree(sentence, from, sum.next)) continue
    const lead = leadOf(from)
    // "With 3 friends" are four.
    const isAlong = !sum.hasMe && lead < from && !total.guests && with_(words, lead) !== undefined
    // "We are 5, 2 adults and 3 kids" tells the same people twice.
    const isSame = sum.isSum && sum.guests === total.guests
    const guests = isSame ? 0 : sum.guests + (isAlong ? 1 : 0)
    add({guests, children: sum.children}, lead, sum.next)
    from = sum.next - 1
  }
  return total.guests ? {value: total, at: all} : undefined
}

/**
 * How many come by a number alone, once days and hours are taken out. `isStay` is where "à 3" speaks of
 * people, and not of an hour.
 */
export function readNumberOfPeople(sentence: Sentence, isStay = true): Heard<People> | undefined {
  for (let from = 0; from < sentence.words.length; from++) {
    const found = looseAt(sentence, from, isStay)
    if (!found) continue
    const at = take(sentence, from, found.next)
    return {value: {guests: found.guests, children: 0}, at: [at]}
  }
  return undefined
}

/** "We are five", "for 3", "à 3", "just me". */
function looseAt(
  sentence: Sentence,
  from: number,
  isStay: boolean,
): {guests: number; next: number} | undefined {
  const {words} = sentence
  if (!isFree(sentence, from)) return undefined
  // "Une seule nuit" says nothing of people.
  const self = one(words, from - 1) ? undefined : alone(words, from)
  if (self) return {guests: 1, next: self.next}
  const we = weAre(words, from)
  const lead = we ?? forSome(words, from) ?? (isStay ? at(words, from) : undefined)
  const start = lead?.next ?? from
  const count = numberAt(words, start)
  if (!count || !isFree(sentence, from, count.next)) return undefined
  const isWritten = !lead && count.pre.endsWith('ل')
  if (!lead && !isWritten) return undefined
  const isCut = count.next >= words.length || words[count.next]!.isMark
  if (count.isArticle && !isCut) return undefined
  const isEnd = isCut || !isFree(sentence, count.next) || goesOn(words, count.next) !== undefined
  if (!we && !forSome(words, from) && !isWritten && !isEnd) return undefined
  const isMany = count.value > 0 && count.value < 100
  // "L 3 nhar sebt" are three, on Saturday.
  const isOfThings = isFree(sentence, count.next) && things(words, count.next) !== undefined
  return isMany && !isOfThings ? {guests: count.value, next: count.next} : undefined
}
