import {isDay, type Named} from './calendar'
import {arabicOrdinals, numberAt, ordinalAt} from './numbers'
import type {Sentence} from './sentence'
import {weekdayBeside, weekdays} from './weekdays'
import {type Hit, lexicon, oneOf, type Word} from './words'

export const away = lexicon([
  [
    'today|tdy|aujourd hui|aujourdui|aujourd ui|aujourduit|aujourdhui|ajd|auj|ajrd|اليوم|ليوم|ليوما|lyoum|lyouma|lyom|lyoma|had nhar|هاد النهار',
    0,
  ],
  [
    'tonight|tonite|2nite|tnite|tonigt|tonigth|this evening|this night|ce soir|c soir|se soir|cette nuit|الليله|هذه الليله|هاد الليله|هذا المساء',
    0,
  ],
  [
    'llila|lila|had lila|had llila|had l3chiya|هاد العشيه|this afternoon|cet apres midi|cet aprem|this morning|ce matin',
    0,
  ],
  [
    'tomorrow|tomorow|tommorow|tommorrow|tomorro|tomoro|tomorrw|tomarrow|tomrow|tomrrow|tommorw|tmr|tmrw|tmrow|tmw|2moro|2mrw|2mro|2morrow|' +
      'demain|dmain|demin|deman|demian|demai|demaim|2main|2m1|dem1|dem|dmn|غد|غدا|غدوه|بكره|بكرا',
    1,
  ],
  ['ghedda|gheda|ghda|ghdda|ghadda|rda|redda', 1],
  [
    'the day after tomorrow|day after tomorrow|after tomorrow|after tmr|overmorrow|apres demain|apres demin|apres dem1|apres dem|apres dmn|ap demain|ap dem|ap dmn|apres 2m1|apres 2main|day after tmrw|day after tmr|day after tomorow|the day after tomorow',
    2,
  ],
  [
    'بعد غد|بعد غدا|بعد الغد|بعد بكره|من بعد غد|من بعد غدا|مور غدا|مورا غدا|ba3d ghedda|ba3d ghda|b3d ghedda|b3d ghda|mn b3d ghda|mn b3d ghedda|men b3d ghda|men b3d ghedda|' +
      'mor ghedda|mor ghda|mora ghedda|mora ghda|moura ghedda|moura ghda',
    2,
  ],
])

/** Much else is written like these. They are days where a day is expected. */
const shortDays = lexicon([
  ['sun|dim', 0],
  ['mon|lun', 1],
  ['mar|tlat|ttlat', 2],
  ['mer|merc', 3],
  ['jeu', 4],
  ['ven|vend', 5],
  ['sat|sam', 6],
])
const beforeShort = oneOf('on|this|next|from|to|till|until|du|au|ce|nhar|mn|men|l|-|–')
/** "Lun 8h", "mon 8am". But "la mer 8h" is the sea, "mon 8h" in French my own, and "Sam 8pm" somebody. */
const ofHour = oneOf('h|heure|am|pm|:')
const beforeNames = oneOf('la|the|chez|avec|with|de|for|pour|vue|bord|front|en|mr|mme|up|see|meet')
const ofOtherLanguage: Record<string, string[]> = {mon: ['h', 'heure'], sam: ['am', 'pm']}
const isBeforeHour = (words: readonly Word[], at: number) =>
  words[at + 1]?.number !== undefined &&
  words[at + 2]?.isGlued === true &&
  ofHour(words, at + 2) !== undefined &&
  !ofOtherLanguage[words[at]!.text]?.includes(words[at + 2]!.text) &&
  !beforeNames(words, at - 1)
/** "Sat at 9", "mon morning", "sun next week". But "some sun next week" is none. */
const englishShort = oneOf('sat|sun|mon')
const behindShort = oneOf(
  'morning|noon|afternoon|evening|night|next week|this week|next weekend|this weekend',
)
const beforeClock = oneOf('at|by|around|about|before|after|from')
const clockWords = oneOf('noon|midday|midnight|half|quarter')
const noDay = oneOf('the|le|some|more|need|want|get|of|in|under|with|and|see|i|we|he|she|they|who')
function isEnglishDay(words: readonly Word[], at: number) {
  if (!englishShort(words, at) || noDay(words, at - 1)) return false
  const hour = beforeClock(words, at + 1) ? at + 2 : words.length
  return [numberAt, clockWords].some(one => one(words, hour)) || !!behindShort(words, at + 1)
}
/** "Sat and sun", "ven - dim". */
const betweenDays = oneOf('to|till|until|through|thru|au|a|and|et|w|l|-|–|&|/')
const market = oneOf('سوق|souk|souq|soq')

export const months = lexicon([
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
    {day: 31, month: 12, isFeast: true},
  ],
  [
    'saint sylvestre|st sylvestre|nouvel an|jour de l an|new year|new years|new year s|bonane|bonanne|lbonane',
    {day: 31, month: 12, isFeast: true},
  ],
  [
    'ليله راس السنه|راس السنه|ليله راس العام|راس العام|البوناني|بوناني|ras l3am|ras l 3am|ras sana|ras l3am jdid',
    {day: 31, month: 12, isFeast: true},
  ],
  [
    'new year s day|new years day|premier de l an|1er de l an|premier janvier|اول يناير',
    {day: 1, month: 1, isFeast: true},
  ],
  [
    'christmas eve|xmas eve|reveillon de noel|veille de noel|ليله عيد الميلاد|ليله الميلاد',
    {day: 24, month: 12, isFeast: true},
  ],
  [
    'christmas|christmas day|xmas|noel|jour de noel|عيد الميلاد|الكريسماس|الكريسمس|الميلاد',
    {day: 25, month: 12, isFeast: true},
  ],
  [
    'valentine s day|valentines day|valentine|valentine s|valentines|saint valentin|st valentin|عيد الحب',
    {day: 14, month: 2, isFeast: true},
  ],
])

const weekend = oneOf(
  'weekend|week end|wkend|wknd|weekand|wikend|ce we|le we|fin de semaine|الويكند|ويكند|الويكاند|ويكاند|نهايه الاسبوع|نهايه اسبوع|نهايه هذا الاسبوع|اخر الاسبوع|عطله نهايه الاسبوع|wikend|wikand|wikanda|lwikend|lwikand',
)
/** "We prochain". By itself it is the English word. */
const frenchWeekend: typeof weekend = (words, at) =>
  words[at]?.text === 'we' && nextAfter(words, at + 1)
    ? {value: true, next: at + 1, pre: ''}
    : undefined
const week = oneOf('week|semaine|اسبوع|الاسبوع|سيمانه|السيمانه|simana|ssimana|semana')
const nextBefore = oneOf('next|coming|the next|the coming|following')
export const nextAfter = oneOf(
  'prochain|prochaine|prochin|prochene|pro|suivant|suivante|qui vient|القادم|القادمه|المقبل|المقبله|الجاي|الجايه|جاي|جايه|اللي جاي|اللي جايه|li jay|li jaya|jay|jaya|ljay|ljaya|lmouqbil',
)
/** "Mardi en huit", "Tuesday week": so many weeks after the coming one. */
const weeksOn = lexicon([
  ['en huit|en 8|week', 1],
  ['en quinze|en 15', 2],
])
/** "The weekend after next" is the one behind next weekend. */
const afterNext = oneOf(
  'after next|after the next|after the next one|apres le prochain|apres la prochaine|بعد القادم|بعد المقبل|بعد الجاي|بعد القادمه|بعد المقبله',
)
/** Words by which people mean the next day as well as the one behind it. */
const nextOrLater = oneOf(
  'after|after that|after this|after this one|d apres|d apres ca|li mn b3d|li men b3d|li mn be3d|li mor|li mora|li mn mora|اللي من بعد|لي من بعد|اللي مور|الذي بعده|الذي يليه|التي تليها',
)
const after = oneOf('after|apres|بعد|من بعد|mor|mn b3d')
/** Where words end that leave a day open. "Friday after 8" is a Friday. */
function endOfUnclear(words: readonly Word[], at: number): number | undefined {
  const later = nextOrLater(words, at)
  if (later && (later.next > at + 1 || !words[later.next] || words[later.next]!.isMark))
    return later.next
  // "The weekend after Christmas".
  const day = after(words, at)?.next ?? words.length
  const first = the(words, day)?.next ?? day
  const date = dateAt(words, first)
  return (date && !date.isBare ? date : feasts(words, first))?.next
}

const thisBefore = oneOf(
  'this|ce|cette|the|le|la|هذا|هذه|هاد|had|يوم|يومي|نهار|nhar|youm|this coming',
)

const isMonth = (month: number) => month >= 1 && month <= 12
const isYear = (year: number) => year >= 2000 && year < 2100
const yearOf = (said: number) => (said < 100 ? 2000 + said : said)

export const of = oneOf('of|de|d|من|في|د|ديال|dyal')
export const the = oneOf('the|le|l')

function yearAt(words: readonly Word[], at: number): Hit<number> | undefined {
  const skip = words[at]?.text === ',' || words[at]?.text === '،' ? at + 1 : at
  const year = words[skip]?.number
  return year !== undefined && isYear(year) ? {value: year, next: skip + 1, pre: ''} : undefined
}

const isStroke = (word?: Word) => word !== undefined && '-–—'.includes(word.text)

const theDay = oneOf('le|on the|du|nhar|نهار')
/** Behind these a number with a point is a date: "to 7.10". */
const dateBefore = oneOf('on|the|au|to|until|from|يوم|من|الي|mn|men|l|ل|-|–')

const measures = oneOf(
  'star|etoile|km|m|kg|h|hour|heure|day|jour|night|nuit|dh|dhs|mad|euro|€|$|%|نجوم|نجمه|درهم|njoum',
)

/** "20.01", "le 7.2" and "5.2 to 7.2", but no "7.30" and no "2.4". */
function isPointed(words: readonly Word[], at: number): boolean {
  const isOne = (index: number) =>
    words[index]?.number !== undefined &&
    words[index + 1]?.text === '.' &&
    words[index + 1]!.isGlued &&
    words[index + 2]?.isGlued === true &&
    words[index + 2]!.number !== undefined &&
    words[index + 2]!.number! <= 31 &&
    !measures(words, index + 3)
  if (!isOne(at)) return false
  const month = words[at + 2]!
  const isTwo = month.to - month.from === 2
  const isRange =
    (dateBefore(words, at + 3) && isOne(at + 4)) || (dateBefore(words, at - 1) && isOne(at - 4))
  const isSure = isTwo && month.text.startsWith('0') && isDay(words[at]!.number!)
  return isSure || !!isRange || !!theDay(words, at - 1) || (isTwo && !!dateBefore(words, at - 1))
}

/** 20/1, 20.1., 20.01, 20.1.2027, 2027-01-20. */
function writtenDate(words: readonly Word[], at: number): Hit<Named | null> | undefined {
  const [first, mark, second, again, third] = words.slice(at, at + 5)
  if (first?.number === undefined || second?.number === undefined || !mark?.isGlued) return
  if (!second.isGlued || !'/.-'.includes(mark.text)) return
  const isWhole =
    again?.text === mark.text &&
    again.isGlued &&
    third?.number !== undefined &&
    (third.isGlued || isYear(third.number))
  // 7.30 is a time or a price, and 20-23 are two days.
  const isDotted =
    mark.text === '.' &&
    again?.text === '.' &&
    again.isGlued &&
    isMonth(second.number) &&
    // "At 7.10." ends a sentence.
    (second.to - second.from === 1 || words[at + 4] !== undefined || isStroke(words[at - 1]))
  if (!isWhole && (isDotted || isPointed(words, at)))
    return {
      value:
        isDay(first.number) && isMonth(second.number)
          ? {day: first.number, month: second.number}
          : null,
      next: at + (isDotted ? 4 : 3),
      pre: '',
    }
  const hasMonth = months(words, at + 3) !== undefined
  // "9/10 janvier" are two days of one month.
  if (!isWhole && hasMonth && first.number < second.number) return
  // "28-12" and "03-01" can be nothing else.
  const isMonthBehind = second.text.startsWith('0') && first.number > second.number
  const isDayMonth =
    mark.text === '-' && (first.number > 12 || isMonthBehind) && isMonth(second.number) && !hasMonth
  if (!isWhole && mark.text !== '/' && !isDayMonth) return
  const next = at + (isWhole ? 5 : 3)
  const numbers = [first.number, second.number]
  if (isWhole && isYear(first.number)) {
    const month = second.number
    const day = third.number!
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

const theMonth = oneOf('f chhar|fchhar|d chhar|dyal chhar|chhar|في شهر|ديال شهر|من شهر|شهر')

/** Moroccan counts its months: "chhar 3" is March, and "chhar 2 d nas" a month for two. */
export function countedMonth(words: readonly Word[], at: number): Hit<number> | undefined {
  const next = theMonth(words, at)?.next ?? words.length
  const value = words[next]?.number
  const isOfThings = of(words, next + 1) !== undefined
  return value && isMonth(value) && !isOfThings ? {value, next: next + 1, pre: ''} : undefined
}

/** The month behind a day: "of March", "f chhar 3". */
const monthBehind = (words: readonly Word[], at: number) =>
  months(words, of(words, at)?.next ?? at) ?? countedMonth(words, at)

/** "Paris 15ème" is a part of the town: in French only the first of a month is "1er". */
const isPartOfTown = (words: readonly Word[], at: number) =>
  words[at]?.number !== undefined &&
  !!words[at + 1]?.isGlued &&
  inOrder(words, at + 1) !== undefined
const inOrder = oneOf('e|eme|ieme|ere')

/** A day of the month, with its month where that is said. Without it any number could be one. */
export function dateAt(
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
  if (isPartOfTown(words, at)) return undefined
  const ordinal = ordinalAt(words, at)
  const number = ordinal ?? arabicOrdinals(words, at) ?? numberAt(words, at)
  if (!number || ('isArticle' in number && number.isArticle)) return undefined
  const named = monthBehind(words, number.next)
  if (named) {
    const year = yearAt(words, named.next)
    const value = isDay(number.value)
      ? {day: number.value, month: named.value, ...(year && {year: year.value})}
      : null
    return {value, next: year?.next ?? named.next, pre: number.pre}
  }
  // "The 32nd" is a date that no month has.
  const isSaid = ordinal ?? theDay(words, at - 1)
  if (!isDay(number.value) && !(isSaid && number.value < 100)) return undefined
  return {value: {day: number.value}, next: number.next, pre: number.pre, isBare: !ordinal}
}

/** "In two weekends" can mean two of them, and so can "dans deux samedis". */
export function countedDays(
  words: readonly Word[],
  at: number,
  isLed: boolean,
): Hit<null> | undefined {
  const count = numberAt(words, at)
  if (!count || count.isArticle || count.value < 2) return undefined
  const day = weekend(words, count.next) ?? (isLed ? weekdays(words, count.next) : undefined)
  return day && {...day, value: null}
}

/** A day by its name; null where that can mean several. */
export function namedAt({words}: Sentence, at: number): Hit<Named | null> | undefined {
  const next = nextBefore(words, at)
  const start = next?.next ?? thisBefore(words, at)?.next ?? at
  // "Nhar ghedda" is tomorrow.
  const own = away(words, at) ?? away(words, start)
  const feast = feasts(words, at) ?? feasts(words, start)
  if (feast && feast.next > (own?.next ?? 0)) return feast
  if (own) return {...own, value: {in: own.value}}
  const ends = weekend(words, at) ?? weekend(words, start) ?? frenchWeekend(words, start)
  const whole = ends ? undefined : week(words, start)
  const day = ends || whole ? undefined : weekdayAt(words, start)
  const found = ends ?? whole ?? day
  if (!found) return undefined
  const second = day ? undefined : afterNext(words, found.next)
  if (second) {
    const value: Named = ends ? {weekend: true, isNext: true, weeks: 1} : {week: true, weeks: 1}
    return {...second, value}
  }
  const unclear = afterNext(words, found.next)?.next ?? endOfUnclear(words, found.next)
  if (unclear) return {value: null, next: unclear, pre: found.pre}
  const later = day && !weekend(words, day.next) ? weeksOn(words, day.next) : undefined
  if (later)
    return {value: {weekday: day!.value, weeks: later.value}, next: later.next, pre: day!.pre}
  const after = nextAfter(words, found.next)
  const isNext = (next ?? after) !== undefined
  const end = {next: after?.next ?? found.next, pre: found.pre}
  if (ends) return {value: {weekend: true, isNext}, ...end}
  if (day) return {value: {weekday: day.value, isNext}, ...end}
  return isNext ? {value: {week: true}, ...end} : undefined
}

/** A weekday, however it is written. Much that looks like a short one is none. */
function weekdayAt(words: readonly Word[], at: number): Hit<number> | undefined {
  // "Souk Lhad" is a place.
  const isPlace =
    at > 0 && market(words, at - 1) !== undefined && !words[at - 1]!.text.includes('ال')
  const day = isPlace ? undefined : weekdays(words, at)
  if (day) return day
  const spelled = weekdayBeside(words, at)
  // "Nhar tlata yanayer" is the 3rd of January.
  if (spelled && (dateAt(words, at)?.next ?? 0) <= spelled.next) return spelled
  // "Sat to mon", and "mon-wed", whose stroke only joins.
  const isDayAt = (index: number) => weekdays(words, index) ?? shortDays(words, index)
  const isBeside = [1, -1].some(
    step => isDayAt(at + step) || (betweenDays(words, at + step) && isDayAt(at + 2 * step)),
  )
  const isDated = words[at + 1]?.number !== undefined && months(words, at + 2)
  const isShort =
    isBeside ||
    isDated ||
    beforeShort(words, at - 1) ||
    isBeforeHour(words, at) ||
    isEnglishDay(words, at)
  return isShort ? shortDays(words, at) : undefined
}
