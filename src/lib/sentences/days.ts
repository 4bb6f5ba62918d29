import {dateFromKey, localDateKey, shiftKey} from '@/lib/days'
import {arabicOrdinals, numberAt, ordinalAt} from './numbers'
import {type Heard, isFree, type Sentence, type Stretch, take} from './sentence'
import {type Hit, lexicon, oneOf, type Word} from './words'

export interface NightSpan {
  /** The first night. */
  from: string
  /** The day of leaving. */
  to: string
}

const MOST_NIGHTS = 59
const [MONDAY, FRIDAY, SATURDAY] = [1, 5, 6]

/** A day as somebody names it, which is another one each time. */
type Named =
  | {in: number}
  | {weekday: number; isNext?: boolean; weeks?: number}
  | {weekend: true; isNext?: boolean}
  | {week: true}
  | {day: number; month?: number; year?: number; on?: number}

export const away = lexicon([
  [
    'today|aujourd hui|aujourdhui|ajd|auj|ajrd|اليوم|ليوم|ليوما|lyoum|lyouma|lyom|lyoma|had nhar|هاد النهار',
    0,
  ],
  [
    'tonight|tonite|2nite|tnite|this evening|this night|ce soir|cette nuit|الليله|هذه الليله|هاد الليله|هذا المساء',
    0,
  ],
  [
    'llila|lila|had lila|had llila|had l3chiya|هاد العشيه|this afternoon|cet apres midi|cet aprem|this morning|ce matin',
    0,
  ],
  [
    'tomorrow|tomorow|tommorow|tommorrow|tmr|tmrw|tmw|2moro|2morrow|demain|dmain|غد|غدا|غدوه|بكره|بكرا',
    1,
  ],
  ['ghedda|gheda|ghda|ghdda|ghadda|rda|redda', 1],
  [
    'the day after tomorrow|day after tomorrow|after tomorrow|after tmr|overmorrow|apres demain|apres demin',
    2,
  ],
  ['بعد غد|بعد غدا|بعد الغد|بعد بكره|ba3d ghedda|ba3d ghda|b3d ghda|b3d ghedda|men b3d ghda', 2],
])

const weekdays = lexicon([
  ['sunday|dimanche|الاحد|الحد|لحد|l7ed|lhed|l7ad|lhad', 0],
  ['monday|lundi|الاثنين|الاتنين|التنين|الثنين|تنين|tnin|ltnin|letnin|ltnine', 1],
  ['tuesday|tues|tue|mardi|الثلاثاء|الثلاثا|الثلاث|التلاتاء|التلاتا|التلات', 2],
  [
    'wednesday|weds|wed|mercredi|الاربعاء|الاربعا|الاربع|لاربع|لاربعا|larb3|larb3a|larba3|larbe3|l2arb3a',
    3,
  ],
  ['thursday|thurs|thur|thu|jeudi|الخميس|khmis|lkhmis|khamis|lkhamis', 4],
  ['friday|fri|vendredi|vendr|الجمعه|jem3a|jjem3a|jm3a|jjm3a|ljem3a|joumou3a|jomo3a', 5],
  ['saturday|samedi|السبت|sebt|ssebt|sbt|ssbt', 6],
])
/** Much else is written like these. They are days where a day is expected. */
const shortDays = lexicon([
  ['sun|dim', 0],
  ['mon|lun', 1],
  ['mar|tlat|ttlat', 2],
  ['mer', 3],
  ['jeu', 4],
  ['ven', 5],
  ['sat|sam', 6],
])
const beforeShort = oneOf('on|this|next|from|to|till|until|du|au|ce|nhar|mn|men|l|-|–')
/** "Sat and sun", "ven - dim". */
const betweenDays = oneOf('to|till|until|through|thru|au|a|and|et|w|l|-|–|&|/')
const market = oneOf('سوق|souk|souq|soq')

const months = lexicon([
  ['january|jan|janvier|janv|يناير|جانفي|كانون الثاني|yanayer|yennayer|janfi', 1],
  ['february|feb|fevrier|fevr|fev|فبراير|شباط|fbrayer|febrayer', 2],
  ['march|mar|mars|مارس|اذار', 3],
  ['april|apr|avril|avr|ابريل|نيسان|abril|ibril', 4],
  ['may|mai|ماي|مايو|ايار|mayo', 5],
  ['june|jun|juin|يونيو|يونيه|حزيران|younyou|yunyu|yonyo', 6],
  ['july|jul|juillet|juil|يوليوز|يوليو|تموز|youlyouz|yulyuz|yolyoz', 7],
  ['august|aug|aout|غشت|اغسطس|ghocht|ghucht|ghoucht', 8],
  ['september|sept|sep|septembre|شتنبر|سبتمبر|ايلول|chotanbir|chtanbir|choutanbir', 9],
  ['october|oct|octobre|اكتوبر|تشرين الاول|oktobr', 10],
  ['november|nov|novembre|نونبر|نوفمبر|تشرين الثاني|nouwanbir|nowanbir', 11],
  ['december|dec|decembre|دجنبر|ديسمبر|كانون الاول|dojanbir|doujanbir', 12],
])

const feasts = lexicon([
  [
    'new year s eve|new years eve|new year eve|nye|the turn of the year|reveillon|le reveillon',
    {day: 31, month: 12},
  ],
  [
    'saint sylvestre|st sylvestre|nouvel an|jour de l an|new year|new years|new year s|bonane|bonanne|lbonane',
    {day: 31, month: 12},
  ],
  [
    'ليله راس السنه|راس السنه|ليله راس العام|راس العام|البوناني|بوناني|ras l3am|ras l 3am|ras sana|ras l3am jdid',
    {day: 31, month: 12},
  ],
  ['new year s day|new years day|premier de l an|premier janvier|اول يناير', {day: 1, month: 1}],
  [
    'christmas eve|xmas eve|reveillon de noel|veille de noel|ليله عيد الميلاد|ليله الميلاد',
    {day: 24, month: 12},
  ],
  [
    'christmas|christmas day|xmas|noel|jour de noel|عيد الميلاد|الكريسماس|الكريسمس|الميلاد',
    {day: 25, month: 12},
  ],
  [
    'valentine s day|valentines day|valentine|valentines|saint valentin|st valentin|عيد الحب',
    {day: 14, month: 2},
  ],
])

const weekend = oneOf(
  'weekend|week end|wkend|wknd|ce we|le we|fin de semaine|الويكند|ويكند|الويكاند|ويكاند|نهايه الاسبوع|نهايه هذا الاسبوع|اخر الاسبوع|عطله نهايه الاسبوع|wikend|wikand|wikanda|lwikend|lwikand',
)
const week = oneOf('week|semaine|اسبوع|الاسبوع|سيمانه|السيمانه|simana|ssimana|semana')
const nextBefore = oneOf('next|coming|the next|the coming|following')
const nextAfter = oneOf(
  'prochain|prochaine|suivant|suivante|qui vient|القادم|القادمه|المقبل|المقبله|الجاي|الجايه|جاي|جايه|اللي جاي|اللي جايه|li jay|li jaya|jay|jaya|ljay|ljaya|lmouqbil',
)
/** "Mardi en huit", "Tuesday week": so many weeks after the coming one. */
const weeksOn = lexicon([
  ['en huit|en 8|week', 1],
  ['en quinze|en 15', 2],
])
const thisBefore = oneOf(
  'this|ce|cette|the|le|la|هذا|هذه|هاد|had|يوم|يومي|نهار|nhar|youm|this coming',
)

/** What is said of a time, but names no day that one could book. */
const vague = lexicon([
  [
    'next month|this month|mois prochain|ce mois|الشهر القادم|الشهر المقبل|هذا الشهر|هاد الشهر|الشهر الجاي|chhar jay|had chhar',
    true,
  ],
  ['this week|cette semaine|هذا الاسبوع|هاد السيمانه|هاد الاسبوع|had simana|had ssimana', true],
  [
    'summer|winter|spring break|this spring|in spring|in autumn|en ete|cet ete|l ete|en hiver|cet hiver|au printemps|en automne|في الصيف|هاد الصيف|fsif|f sif|في الشتاء|في الربيع',
    true,
  ],
  [
    'easter|paques|eid|aid|l aid|laid|l3id|العيد|ramadan|رمضان|the holidays|les vacances|العطله|l3otla',
    true,
  ],
  ['in a few days|dans quelques jours|بعد ايام|bientot', true],
] as const)
const nextYear = oneOf(
  'next year|the next year|following year|l annee prochaine|annee prochaine|l an prochain|an prochain|السنه القادمه|السنه المقبله|السنه الجايه|العام القادم|العام المقبل|العام الجاي|عام جاي|l3am jay|l3am ljay|3am jay',
)
/** These take a day out: "not tonight but tomorrow", "any day except Sunday". */
const without = oneOf(
  'not|except|except for|excluding|other than|instead of|anything but|pas|sauf|excepte|hormis|au lieu de|a part|' +
    'ليس|ماشي|ما عدا|ماعدا|باستثناء|بدل|بدلا من|من غير|الا|machi|mashi|machy|men ghir|mn ghir|bla',
)
const why = oneOf('why|pourquoi|لماذا|علاش|3lach')
const either = oneOf('or|nor|ni|او|ولا|wla')
/** "In March", "au mois de mars". By themselves many months are other words, too. */
const inMonth = oneOf(
  'in|en|for|during|over|around|the first week of|first week of|the last week of|the second week of|premiere semaine de|derniere semaine de|اول اسبوع من|early|late|mid|end of|debut|fin|mi|au mois de|mois de|courant|pour|في شهر|شهر|خلال شهر|في|f|fi|chhar|f chhar',
)

const joins = {
  from: oneOf(
    'from|from the|starting|starting from|starting on|beginning|as of|du|des|a partir de|a partir du|a partir d|a compter du|de|d|من|من يوم|ابتداء من|انطلاقا من|بدايه من|mn|men|mn nhar|between|entre|entre le|بين|arriving|arriving on|arrivee|arrivee le|check in|checking in|checking in on|check in on',
  ),
  to: oneOf('to|to the|au|a|-|–|—|الي|الي يوم|الي غايه|ل|l|la|tal|و حتي'),
  until: oneOf(
    'until|until the|till|till the|til|through|thru|jusqu au|jusqu a|jusqua|jusquau|jusqu|حتي|حتي يوم|لغايه|الي غايه|تال|تل|7ta l|hta l|7tal|htal|7ta|hta|departing|returning|repars|repartons|on repart|reviens|revenons|المغادره|leaving|leave|leave on|leaving on|checkout|check out|check out on|checking out|checking out on|out|out on|depart|depart le|back on|retour le',
  ),
  and: oneOf('and|and the|et|et le|و|o|w|ou|&|+'),
  on: oneOf(
    'ليله|night of|the night of|nuit du|la nuit du|lilt|on|on the|for|for the|le|pour|pour le|في|يوم|نهار|في يوم|ف|f|nhar|l nhar|ب|by|ce',
  ),
}
type Join = keyof typeof joins

const isDay = (day: number) => day >= 1 && day <= 31
const isMonth = (month: number) => month >= 1 && month <= 12
const isYear = (year: number) => year >= 2000 && year < 2100
const yearOf = (said: number) => (said < 100 ? 2000 + said : said)

const of = oneOf('of|de|d|من|في|د|ديال|dyal')
const the = oneOf('the|le|l')

function yearAt(words: readonly Word[], at: number): Hit<number> | undefined {
  const skip = words[at]?.text === ',' || words[at]?.text === '،' ? at + 1 : at
  const year = words[skip]?.number
  return year !== undefined && isYear(year) ? {value: year, next: skip + 1, pre: ''} : undefined
}

const isStroke = (word?: Word) => word !== undefined && '-–—'.includes(word.text)

/** 20/1, 20.1., 20.1.2027, 2027-01-20. */
function writtenDate(words: readonly Word[], at: number): Hit<Named | null> | undefined {
  const [first, mark, second, again, third] = words.slice(at, at + 5)
  if (first?.number === undefined || second?.number === undefined || !mark?.isGlued) return
  if (!second.isGlued || !'/.-'.includes(mark.text)) return
  const isWhole = again?.text === mark.text && again.isGlued && third?.number !== undefined
  // 7.30 is a time or a price, and 20-23 are two days.
  const isDotted =
    mark.text === '.' &&
    again?.text === '.' &&
    again.isGlued &&
    isMonth(second.number) &&
    // "At 7.10." ends a sentence.
    (second.to - second.from === 1 || words[at + 4] !== undefined || isStroke(words[at - 1]))
  if (isDotted && !isWhole)
    return {
      value: isDay(first.number) ? {day: first.number, month: second.number} : null,
      next: at + 4,
      pre: '',
    }
  // "28-12" can be nothing else.
  const isDayMonth =
    mark.text === '-' && first.number > 12 && isMonth(second.number) && !months(words, at + 3)
  if (!isWhole && mark.text !== '/' && !isDayMonth) return
  const next = at + (isWhole ? 5 : 3)
  const numbers = [first.number, second.number]
  if (isWhole && isYear(first.number)) {
    const [month, day] = [second.number, third.number!]
    return {
      value: isMonth(month) && isDay(day) ? {day, month, year: first.number} : null,
      next,
      pre: '',
    }
  }
  const [day, month] = isMonth(numbers[1]!) ? numbers : numbers.toReversed()
  const isDate = isDay(day!) && isMonth(month!)
  const year = isWhole ? yearOf(third.number!) : undefined
  return {value: isDate ? {day: day!, month: month!, ...(year && {year})} : null, next, pre: ''}
}

/** A day of the month, with its month where that is said. Without it any number could be one. */
function dateAt(
  words: readonly Word[],
  at: number,
): (Hit<Named | null> & {isBare?: boolean}) | undefined {
  const written = writtenDate(words, at)
  if (written) return written
  const month = months(words, at)
  if (month) {
    const start = the(words, month.next)?.next ?? month.next
    const day = ordinalAt(words, start) ?? numberAt(words, start)
    // "Mar 5 janvier" is a Tuesday.
    const isPart =
      !day ||
      months(words, day.next) !== undefined ||
      ('isArticle' in day && day.isArticle) ||
      isYear(day.value)
    if (isPart) return undefined
    const year = yearAt(words, day.next)
    const value = isDay(day.value)
      ? {day: day.value, month: month.value, ...(year && {year: year.value})}
      : null
    return {value, next: year?.next ?? day.next, pre: month.pre}
  }
  const ordinal = ordinalAt(words, at)
  const number = ordinal ?? arabicOrdinals(words, at) ?? numberAt(words, at)
  if (!number || ('isArticle' in number && number.isArticle)) return undefined
  const named = months(words, of(words, number.next)?.next ?? number.next)
  if (named) {
    const year = yearAt(words, named.next)
    const value = isDay(number.value)
      ? {day: number.value, month: named.value, ...(year && {year: year.value})}
      : null
    return {value, next: year?.next ?? named.next, pre: number.pre}
  }
  if (!isDay(number.value)) return undefined
  return {value: {day: number.value}, next: number.next, pre: number.pre, isBare: !ordinal}
}

interface Mention {
  join?: Join
  day: Named | null
  /** A number that could be anything: it is a day beside another one, or behind what leads to one. */
  isBare?: boolean
  /** All of its week. */
  isWeek?: boolean
  from: number
  next: number
}

/** A day by its name. */
function namedAt({words}: Sentence, at: number): Hit<Named> | undefined {
  const isNextSaid = nextBefore(words, at)
  const start = isNextSaid?.next ?? thisBefore(words, at)?.next ?? at
  const own = away(words, at)
  const feast = feasts(words, at) ?? feasts(words, start)
  if (feast && feast.next > (own?.next ?? 0)) return feast
  if (own) return {...own, value: {in: own.value}}
  const ends = weekend(words, at) ?? weekend(words, start)
  if (ends) {
    const after = nextAfter(words, ends.next)
    const isNext = isNextSaid !== undefined || after !== undefined
    return {value: {weekend: true, isNext}, next: after?.next ?? ends.next, pre: ends.pre}
  }
  const whole = week(words, start)
  if (whole) {
    const after = nextAfter(words, whole.next)
    return isNextSaid || after
      ? {value: {week: true}, next: after?.next ?? whole.next, pre: whole.pre}
      : undefined
  }
  const isPlace =
    at > 0 && market(words, at - 1) !== undefined && !words[at - 1]!.text.includes('ال')
  // "Sat to mon", and "mon-wed", whose stroke only joins.
  const isDayAt = (index: number) => weekdays(words, index) ?? shortDays(words, index)
  const isBeside = [1, -1].some(
    step =>
      isDayAt(start + step) || (betweenDays(words, start + step) && isDayAt(start + 2 * step)),
  )
  const isDated = words[start + 1]?.number !== undefined && months(words, start + 2)
  const short =
    isBeside || isDated || beforeShort(words, start - 1) ? shortDays(words, start) : undefined
  const day = (isPlace ? undefined : weekdays(words, start)) ?? short
  if (!day) return undefined
  const later = weekend(words, day.next) ? undefined : weeksOn(words, day.next)
  if (later)
    return {value: {weekday: day.value, weeks: later.value}, next: later.next, pre: day.pre}
  const after = nextAfter(words, day.next)
  const isNext = isNextSaid !== undefined || after !== undefined
  return {value: {weekday: day.value, isNext}, next: after?.next ?? day.next, pre: day.pre}
}

/** A length of time, in nights. */
const lengths = lexicon([
  ['night|nuit|nuitee|ليله|ليالي|ليال|lila|lyali|layali|lilat|llyali', 1],
  ['day|jour|journee|يوم|ايام|يام|نهار|yam|iyam|ayam|ayyam|youm', 1],
  ['week|semaine|اسبوع|اسابيع|سيمانه|سيمانات|simana|simanat|semana', 7],
  ['month|mois|شهر|شهور|اشهر|chhar|chhour', 30],
])
const nightUnit = oneOf('night|nuit|nuitee|ليله|ليالي|ليال|lila|lyali|layali|lilat|llyali')
const pairs = lexicon([
  [
    'ليلتين|ليلتان|liltayn|liltin|lilatayn|a couple of nights|couple of nights|يومين|يومان|youmayn|yumayn|yomayn|yawmayn',
    2,
  ],
  ['a couple of days|couple of days', 2],
  ['ليله واحده|ليله وحده|يوم واحد|lila wahda|lila we7da', 1],
  ['اسبوعين|اسبوعان|simantayn|usbu3ayn|fortnight|a fortnight|quinzaine|une quinzaine', 14],
])
const moroccanWeek = oneOf('simana|semana|chi simana')
/** Before a length that has no number: "لمدة أسبوع". */
const lasting = oneOf('لمده|مده|l|for|pour|dyal|ديال')
const inSoLong = oneOf('in|dans|d ici|after|بعد|من هنا|من هنا ل|mn hna l|men hna l|mn daba')
/** "جوج ديال الليالي". */
const ofMany = oneOf('ديال|د|dyal|d')
const whole = oneOf('whole|full|entire|entiere|complete|belle|bonne')
/** "2 more nights", "une nuit de moins". */
const changes = lexicon([
  [
    'more|extra|additional|longer|another|de plus|en plus|encore|autre|supplementaire|add|اضافي|اضافيه|اضافيتين|اخري|اخرين|زياده|كمان|زيد|زيدني|khra|khrin|okhra|zyada|zid|ziyada',
    1,
  ],
  ['less|fewer|shorter|de moins|en moins|اقل|ناقص|n9ass|na9es', -1],
] as const)
/** "2 nights, less than 500" are two. */
const than = oneOf('than|من')
const changeAfter = (words: readonly Word[], at: number) => {
  const change = changes(words, at)
  return change && !than(words, change.next) ? change : undefined
}
/** "Another night" is one more, and "another day" is any other. */
const other = oneOf('another|autre|اخري|okhra|khra')

interface Length extends Hit<number> {
  isNights: boolean
}

/** How long something lasts: "2 nights", "a week". */
export function lengthAt(words: readonly Word[], at: number): Length | undefined {
  if (!words[at]) return undefined
  const pair = pairs(words, at)
  if (pair) return {...pair, isNights: true}
  const number = numberAt(words, at)
  if (number) {
    const joined = ofMany(words, number.next)?.next ?? number.next
    const unitAt = (whole(words, joined) ?? changes(words, joined))?.next ?? joined
    const unit = lengths(words, unitAt)
    if (!unit) return undefined
    const isNights = nightUnit(words, unitAt) !== undefined
    if (number.isArticle && !isNights && other(words, joined)) return undefined
    return {value: number.value * unit.value, next: unit.next, pre: number.pre, isNights}
  }
  // "Another night", "ليلة أخرى".
  const change = changes(words, at)
  const changed = nightUnit(words, change?.next ?? at)
  if (changed && (change ?? changeAfter(words, changed.next)))
    return {...changed, value: 1, isNights: true}
  // Arabic has no article: "a night" is one word.
  const [unit, isArabic] = [lengths(words, at), words[at]!.text >= '\u0600']
  const isWeek =
    unit?.value === 7 &&
    !nextAfter(words, unit.next) &&
    (isArabic ? !words[at]!.text.startsWith('ال') : moroccanWeek(words, at) !== undefined)
  const isLong = unit && (isWeek || unit.pre.includes('ل') || lasting(words, at - 1)?.next === at)
  return isLong && (isArabic || unit.value === 7)
    ? {...unit, isNights: nightUnit(words, at) !== undefined}
    : undefined
}

/** The next date that fits, on or after a day. */
function dateFrom(day: number, month: number | undefined, year: number | undefined, first: string) {
  const [thisYear, thisMonth] = first.split('-').map(Number)
  const months = month ? 8 : 13
  for (let at = 0; at < months; at++) {
    const index = month ? month - 1 : thisMonth! - 1 + at
    const itsYear = year ?? thisYear! + (month ? at : Math.floor(index / 12))
    const key = [itsYear, padded((index % 12) + 1), padded(day)].join('-')
    if (key >= first && !Number.isNaN(+dateFromKey(key))) return key
    if (year && month) return undefined
  }
  return undefined
}
const padded = (value: number) => String(value).padStart(2, '0')

interface Days {
  from: string
  /** How many nights it means by itself. */
  nights: number
  /** Their number is a guess. */
  isGuess?: boolean
}

/** The days that a name means, seen from `first` on. */
function daysOf(named: Named, first: string): Days | undefined {
  const today = dateFromKey(first).getDay()
  const coming = (weekday: number) => shiftKey(first, (weekday - today + 7) % 7)
  const nextWeek = shiftKey(first, (MONDAY - today + 7) % 7 || 7)
  if ('in' in named) return {from: shiftKey(first, named.in), nights: 1}
  if ('week' in named) return {from: nextWeek, nights: 7, isGuess: true}
  if ('weekend' in named) {
    // On a Saturday the weekend has begun, and the next one begins in six days.
    const isOn = today === SATURDAY
    if (named.isNext) return {from: shiftKey(coming(FRIDAY), isOn ? 0 : 7), nights: 2}
    return isOn ? {from: first, nights: 1} : {from: coming(FRIDAY), nights: 2}
  }
  if ('weekday' in named) {
    const {weekday, isNext, weeks = 0} = named
    const day = isNext ? shiftKey(nextWeek, (weekday + 6) % 7) : coming(weekday)
    return {from: shiftKey(day, 7 * weeks), nights: 1}
  }
  const from = dateFrom(named.day, named.month, named.year, first)
  // "Monday 8" is an hour or a count where the 8th is no Monday.
  if (named.on !== undefined && !named.month && from && dateFromKey(from).getDay() !== named.on)
    return {from: coming(named.on), nights: 1}
  return from ? {from, nights: 1} : undefined
}

/** These lead to a date even where no month is said: "le 3", "on the 3", "يوم 3". */
const leadsToDate = oneOf(
  'on the|the|le|au|du|يوم|نهار|في يوم|nhar|l nhar|jusqu au|until the|till the|from the|to the',
)
/** Then it is no date: "the 3 of us", "the 3rd floor". */
const otherThings = oneOf(
  'week|weekend|days|half|floor|time|street|avenue|etage|fois|arrondissement|person|personne|people|bed|lit|double|single|twin|adult|adulte|suite|star|etoile|room|chambre|of us|th|km|min|minute|h|am|pm|dh|dhs|mad|euro|€|$|%|نجوم|غرف|درهم',
)

/** "The 3rd floor", "the first week": without its month a number can be that of anything. */
const isThing = (words: readonly Word[], day: Named | null, next: number) =>
  day !== null && 'day' in day && !day.month && otherThings(words, next) !== undefined

/** "Place du 20 août" and "avenue du 11 janvier" are where they are all year. */
const streets = oneOf(
  'avenue|av|boulevard|bd|blvd|place|rue|street|square|quartier|lycee|ecole|ساحه|شارع|زنقه|حي|درب|derb|hay|7ay|zan9a',
)

const nightOf = oneOf('lila dyal|lila d|llila dyal|llila d|ليله ديال|الليله ديال|ليله د|الليله د')
const weekOf = oneOf('la semaine du|semaine du|the week of|week of|اسبوع')
const ofStreet = oneOf('du|de|d|of')

/** Finds the day at a place of the sentence, with what leads to it. */
function mentionAt(sentence: Sentence, at: number): Mention | undefined {
  const {words} = sentence
  const before = ofStreet(words, at - 1) ? at - 2 : at - 1
  if (streets(words, before)) return undefined
  const dayFrom = (start: number) => {
    const [named, date] = [namedAt(sentence, start), dateAt(words, start)]
    // "1 week" begins with no day.
    if (!named && date?.isBare && lengthAt(words, start)) return undefined
    const day = date && !date.isBare && (named?.next ?? 0) <= date.next ? date : (named ?? date)
    if (!day || !isFree(sentence, start, day.next)) return undefined
    // "Monday the 4th", "lundi 4 janvier": the date tells more.
    const isWeekday = named === day && 'weekday' in named.value
    const comma = words[day.next]?.text === ',' ? day.next + 1 : day.next
    const more = isWeekday ? dateAt(words, the(words, comma)?.next ?? comma) : undefined
    const isLong = more?.isBare && lengthAt(words, comma)
    const isMore =
      more &&
      !isLong &&
      !otherThings(words, more.next) &&
      (!more.isBare || (comma === day.next && words[comma]!.number !== undefined))
    if (isMore && isFree(sentence, start, more.next)) {
      const {value, isBare} = more
      const on = 'weekday' in day.value! ? day.value.weekday : undefined
      const isUnsure = isBare && value && 'day' in value
      return {...more, value: isUnsure ? {...value, on} : value, isBare: false}
    }
    return {...day, isBare: date === day && date.isBare}
  }
  const ofNight = nightOf(words, at)
  const night = ofNight && dayFrom(ofNight.next)
  if (night) return {join: 'on', day: night.value, from: at, next: night.next}
  const direct = dayFrom(at)
  if (direct) {
    const {value, next, pre, isBare} = direct
    if (isThing(words, value, next)) return undefined
    const join = pre.endsWith('ل') ? 'to' : pre === 'و' ? 'and' : undefined
    return {day: value, from: at, next, ...(isBare && {isBare}), ...(join && {join})}
  }
  const ofWeek = weekOf(words, at)
  const first = ofWeek && dayFrom(ofWeek.next)
  if (first) return {day: first.value, from: at, next: first.next, isWeek: true}
  let best: Mention | undefined
  for (const join of Object.keys(joins) as Join[]) {
    const lead = joins[join](words, at)
    if (!lead || (best && lead.next <= best.from)) continue
    const start = the(words, lead.next)?.next ?? lead.next
    const day = dayFrom(lead.next) ?? dayFrom(start)
    if (!day) continue
    const isDate = leadsToDate(words, at) ?? leadsToDate(words, lead.next - 1)
    const isBare = day.isBare && !isDate
    // "Du 20 au 23 janvier à 3": a date comes behind "au".
    if (day.isBare && words[at]!.text === 'a' && lead.next === at + 1) continue
    if (isThing(words, day.value, day.next)) continue
    // Where its own words begin; what leads to it is taken out, too.
    best = {join, day: day.value, from: lead.next, next: day.next, ...(isBare && {isBare})}
  }
  return best && {...best, from: at}
}

const isDated = (mention?: Mention) => !!mention?.day && 'day' in mention.day
const endsSomething = (mention?: Mention) =>
  mention?.join === 'to' || mention?.join === 'until' || mention?.join === 'and'

/** A number is a day only beside another one: "20 to 23 January", "du 20 au 23". */
function isSure(mention: Mention, before: Mention | undefined, after: Mention | undefined) {
  if (!mention.isBare) return true
  const isBeside = before?.next === mention.from && isDated(before)
  // "Du 27 au 29 à 2": one end is enough.
  const isEnd = isBeside && endsSomething(mention) && !endsSomething(before)
  if (isEnd) return !before.isBare || before.join === 'from'
  const isFollowed = after?.from === mention.next && endsSomething(after)
  return isFollowed && (!after.isBare || mention.join === 'from')
}

/** "Dans 3 jours", "in two weeks". */
function waitingAt({words}: Sentence, at: number): Mention | undefined {
  const lead = inSoLong(words, at)
  const length = lead && lengthAt(words, lead.next)
  return length && length.value < 366 && !length.isNights
    ? {day: {in: length.value}, from: at, next: length.next}
    : undefined
}

interface Times {
  mentions: Mention[]
  /** In nights. */
  length?: number
  /** That many come on top of those there are, or go. */
  more?: 1 | -1
  /** Something was said that names no day, or none that there is. */
  isOpen: boolean
  /** A date that no calendar has: what else is said is not what is meant. */
  isWrong: boolean
  at: Stretch[]
}

/** Where the days end that do not count: "not tonight", "except on Friday or Saturday". */
function withoutDays(sentence: Sentence, at: number): number | undefined {
  const {words} = sentence
  const lead = without(words, at)
  if (lead?.pre !== '' || why(words, at - 1)) return undefined
  let next: number | undefined
  for (let from = lead.next; from < words.length; from = either(words, next)?.next ?? next) {
    const mention = mentionAt(sentence, from)
    if (!mention || mention.isBare || (next === from && !endsSomething(mention))) break
    next = mention.next
  }
  return next
}

/** "From 30 December to 2 January next year": the first of these lies in the year before. */
function inYear(mentions: readonly Mention[], year: number): Mention[] {
  const monthOf = ({day}: Mention) => (day && 'day' in day ? day.month : undefined)
  const last = mentions.flatMap(one => monthOf(one) ?? []).at(-1) ?? 12
  return mentions.map(mention => {
    const [{day}, month] = [mention, monthOf(mention)]
    return month && day && 'day' in day && !day.year
      ? {...mention, day: {...day, year: month > last ? year - 1 : year}}
      : mention
  })
}

/** All that a sentence says of days, taken out of it. */
export function daysIn(sentence: Sentence, now: Date): Times {
  const {words} = sentence
  const at: Stretch[] = []
  let isOpen = false
  let month: number | undefined
  let isNextYear = false
  let isDenied = false
  let more: Times['more']
  const found: Mention[] = []
  const lengthsFound: Length[] = []
  for (let index = 0; index < words.length; index++) {
    if (!isFree(sentence, index)) continue
    const waiting = waitingAt(sentence, index)
    const length = waiting ? undefined : lengthAt(words, index)
    if (length && isFree(sentence, index, length.next)) {
      const isNamed = length.next === index + 1 && weekdays(words, length.next)
      if (!isNamed) lengthsFound.push(length)
      const isLed =
        index > 0 &&
        isFree(sentence, index - 1) &&
        (lasting(words, index - 1) ?? changes(words, index - 1))
      const start = isLed ? index - 1 : index
      const next = changeAfter(words, length.next)?.next ?? length.next
      for (let word = start; word < next; word++) more ??= changes(words, word)?.value
      at.push(take(sentence, start, next))
      index = next - 1
      continue
    }
    const mention = waiting ?? mentionAt(sentence, index)
    const isWeekend = mention?.day && 'weekend' in mention.day
    const ofMonth = isWeekend && months(words, of(words, mention.next)?.next ?? mention.next)
    if (ofMonth) {
      // "The first weekend of January".
      isOpen = true
      at.push(take(sentence, index, ofMonth.next))
      index = ofMonth.next - 1
      continue
    }
    if (mention) {
      found.push(mention)
      index = mention.next - 1
      continue
    }
    const denied = withoutDays(sentence, index)
    if (denied) {
      isDenied = true
      at.push(take(sentence, index, denied))
      index = denied - 1
      continue
    }
    const year = nextYear(words, index)
    if (year) {
      isNextYear = true
      at.push(take(sentence, index, year.next))
      index = year.next - 1
      continue
    }
    const lead = inMonth(words, index)
    const named = lead && months(words, lead.next)
    const unclear = vague(words, index) ?? named ?? (lead && vague(words, lead.next))
    if (unclear) {
      isOpen = true
      month ??= named?.value
      at.push(take(sentence, index, unclear.next))
      index = unclear.next - 1
    }
  }
  const mentions = found.filter((one, index) => isSure(one, found[index - 1], found[index + 1]))
  for (const {from, next} of mentions) at.push(take(sentence, from, next))
  // "Monday next week" and "Saturday this weekend" are one day.
  const inWeek = mentions.findIndex(({day}) => day && ('week' in day || 'weekend' in day))
  const week = mentions[inWeek]?.day
  const inIt = mentions[1 - inWeek]
  const isRange = mentions.some(endsSomething)
  if (mentions.length === 2 && week && !isRange && inIt?.day && 'weekday' in inIt.day) {
    inIt.day = {...inIt.day, isNext: 'week' in week || ('weekend' in week && week.isNext)}
    mentions.splice(inWeek, 1)
  }
  const isWrong = mentions.some(({day}) => day === null)
  // "3 days, 2 nights" are two.
  const length = (lengthsFound.find(one => one.isNights) ?? lengthsFound[0])?.value
  const dated = mentions.map(one => inThat(one, month))
  // Without a day beside it, neither "next year" nor "not on Sunday" names one.
  isOpen ||= (isNextYear || isDenied) && dated.length === 0
  return {
    mentions: isNextYear && dated.length ? inYear(dated, now.getFullYear() + 1) : dated,
    length,
    more,
    isOpen,
    isWrong,
    at,
  }
}

/** "In March, from the 5th to the 8th". */
function inThat(mention: Mention, month?: number): Mention {
  const {day} = mention
  const isInMonth = month && day && 'day' in day && !day.month
  return isInMonth ? {...mention, day: {...day, month}} : mention
}

/** The first day that is named, and the last where one is. */
function endsOf(mentions: readonly Mention[]) {
  let start: Mention | undefined
  let end: Mention | undefined
  for (const mention of mentions) {
    const {join} = mention
    if (join === 'until') end ??= mention
    else if (!join && start?.next === mention.from) end ??= mention
    else if (start && (join === 'to' || join === 'and')) end ??= mention
    // "Today I need a room for Friday": what leads to a day tells which is meant.
    else if (
      !start ||
      (isDated(mention) && start.day && 'weekend' in start.day) ||
      (!start.join && !isDated(start) && (join === 'on' || join === 'from'))
    )
      start = mention
  }
  return {start, end}
}

export interface SaidNights extends NightSpan {
  /** How many they are was not said. */
  isGuess?: boolean
}

export interface DaysContext {
  /** The day from which counted nights start. */
  from?: string
  /** The day of leaving so far: "2 more nights" begin there. */
  to?: string
}

/** The nights that the days of a sentence mean. */
function nightsIn(
  {mentions, length, more, isOpen, isWrong}: Times,
  now: Date,
  {from, to}: DaysContext = {},
): SaidNights | undefined {
  const today = localDateKey(now)
  const {start, end} = endsOf(mentions)
  if (isWrong) return undefined
  if (length !== undefined && (length < 1 || length > MOST_NIGHTS)) return undefined
  if (!start && !end) {
    if (length === undefined || isOpen) return undefined
    const first = from ?? today
    if (more && from && to) {
      const last = shiftKey(to, more * length)
      return last > from ? {from, to: last} : undefined
    }
    return {from: first, to: shiftKey(first, length)}
  }
  // "1 night, leaving Sunday" begins on Saturday.
  const leaving =
    !start && length !== undefined && end?.day ? daysOf(end.day, today)?.from : undefined
  const arrival = leaving && shiftKey(leaving, -length!)
  if (arrival && arrival >= today) return {from: arrival, to: leaving}
  const days = start?.day ? firstOf(start, end, today) : {from: from ?? today, nights: 1}
  if (!days) return undefined
  const first = days.from
  if (length !== undefined) return {from: first, to: shiftKey(first, length)}
  if (!end?.day)
    return start?.isWeek
      ? {from: first, to: shiftKey(first, 7), isGuess: true}
      : {from: first, to: shiftKey(first, days.nights), ...(days.isGuess && {isGuess: true})}
  const isWith = end.join === 'and' && start?.join !== 'from'
  // "Tonight and tomorrow": both are seen from today.
  const isNextTwice = 'isNext' in end.day && start?.day && 'isNext' in start.day && start.day.isNext
  const isWeeksTwice = 'weeks' in end.day && start?.day && 'weeks' in start.day
  const endDay = isNextTwice || isWeeksTwice ? {...end.day, isNext: false, weeks: 0} : end.day
  const last = daysOf(endDay, 'in' in end.day ? today : shiftKey(first, 1))?.from
  if (!last || last < first || (last === first && !isWith)) return undefined
  return {from: first, to: isWith ? shiftKey(last, 1) : last}
}

/** The first day of some. It lies in the month of the last one where it has none itself. */
function firstOf({day}: Mention, end: Mention | undefined, today: string): Days | undefined {
  const [first, last] = [day!, end?.day]
  const isOpen = 'day' in first && !first.month && last && 'day' in last && last.month
  if (!isOpen) return daysOf(first, today)
  const month = first.day < last.day ? last.month! : ((last.month! + 10) % 12) + 1
  const year = last.year && month > last.month! ? last.year - 1 : last.year
  return daysOf({day: first.day, month, ...(year && {year})}, today)
}

/** The first day that a sentence names. */
export function dayIn({mentions}: Times, now: Date): string | undefined {
  const {start} = endsOf(mentions)
  return start?.day ? daysOf(start.day, localDateKey(now))?.from : undefined
}

/** The nights of a sentence, taken out of it. */
export function readNights(sentence: Sentence, now: Date, context?: DaysContext) {
  const days = daysIn(sentence, now)
  const nights = nightsIn(days, now, context)
  const isSaid = days.isOpen || days.mentions.length > 0 || days.length !== undefined
  const heard: Heard<SaidNights> | undefined = nights && {value: nights, at: days.at}
  return {nights: heard, isOpen: isSaid && !nights}
}

/** Whether a day is named there. */
export const dayFollows = (words: readonly Word[], at: number) =>
  (away(words, at) ?? weekdays(words, at) ?? months(words, at)) !== undefined

export const isWeekdaySaid = ({mentions}: Times) => {
  const day = endsOf(mentions).start?.day
  return !!day && 'weekday' in day
}

/** Something looks like days, and nobody has understood it: "Fes 26-28", "Fes january". */
export const leavesDays = (sentence: Sentence) =>
  sentence.words.some(({text, number}, at, words) => {
    if (!isFree(sentence, at)) return false
    if (text.length > 4 && months(words, at)) return true
    const other = words[at + 2]?.number
    const isRange = number && other && words[at + 1]!.text === '-' && isFree(sentence, at, at + 3)
    return !!isRange && isDay(number) && isDay(other) && !otherThings(words, at + 3)
  })
