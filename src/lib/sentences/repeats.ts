import {TAXIS} from './journeys'
import {numberAt} from './numbers'
import {type Sentence, take} from './sentence'
import {spelledAt, weekdays} from './weekdays'
import {oneOf, type Word} from './words'

const every = oneOf(
  'every|each|every single|chaque|tous les|tout les|toutes les|toute les|كل|kol|koul|kul|koula|kola',
)
const weekends = oneOf('weekend|week end|wkend|wknd|we|ويكند|ويكاند|نهايه اسبوع|wikend|wikand')
const days = oneOf(
  'day|morning|noon|afternoon|evening|night|weekday|week|month|jour|matin|midi|apres midi|aprem|soir|nuit|semaine|mois|' +
    'يوم|نهار|صباح|عشيه|مساء|ليله|اسبوع|سيمانه|شهر|nhar|youm|yom|sbah|sba7|3chiya|lila|simana|semana|chhar',
)
const daily = oneOf(
  'daily|everyday|every other day|weekly|weekdays|all week|quotidiennement|un jour sur deux|en semaine|toute la semaine|يوميا|طول الاسبوع|youmiyan|simana kamla',
)
/** "Daily special" and "weekly market" are names, and "a daily taxi" is none. */
const ofNames = oneOf('daily|weekly|everyday')
const noNames = oneOf(`at|to|from|for|in|on|until|please|${TAXIS}`)
const isInName = (words: readonly Word[], at: number) => {
  const next = words[at + 1]
  const isName = next && !next.isMark && next.number === undefined && !noNames(words, at + 1)
  return isName === true && ofNames(words, at) !== undefined
}
/** "Like every day" tells nothing new. */
const asEver = oneOf('like|as|than|comme|بحال|مثل|bhal|b7al')

/** "On mondays", "les lundis". */
const isPlural = (word: Word) => /^[a-z]+(?:day|di|che)s$/.test(word.text)

/** Where the words end that ask for something again and again. Those who sleep somewhere are there every day. */
function repeatAt(words: readonly Word[], at: number, isStay: boolean): number | undefined {
  // "In two Saturdays" is one day.
  if (isPlural(words[at]!) && weekdays(words, at) && !numberAt(words, at - 1)) return at + 1
  const once = isStay || isInName(words, at) ? undefined : daily(words, at)
  const lead = every(words, at)
  if (once || lead?.pre !== '') return once?.next
  const dayAt = (first: number) =>
    weekdays(words, first) ??
    spelledAt(words, first) ??
    weekends(words, first) ??
    (isStay ? undefined : days(words, first))
  // In Arabic "Monday" is also two.
  const day = dayAt(lead.next) ?? dayAt(numberAt(words, lead.next)?.next ?? lead.next)
  return day?.next
}

/** Takes out "every day" and "chaque lundi". One thing is booked at a time: for when is asked. */
export function takeRepeats(sentence: Sentence, isStay = false): boolean {
  const {words} = sentence
  let isSaid = false
  for (let at = 0; at < words.length; at++) {
    const next = repeatAt(words, at, isStay)
    if (next === undefined) continue
    take(sentence, at, next)
    isSaid ||= !asEver(words, at - 1)
  }
  return isSaid
}
