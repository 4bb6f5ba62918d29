import {parseAction} from '@/lib/assistant/words/parse-action'
import {withoutCalledOff} from '@/lib/sentences/called-off'
import {isKnownDoor} from '@/lib/sentences/doors'
import {hearStay, hearTime} from '@/lib/sentences/hear'
import {nameLeft} from '@/lib/sentences/left'
import {hearMeal} from '@/lib/sentences/meals'
import {numberAt} from '@/lib/sentences/numbers'
import {type Heard, type Sentence, says, sentenceOf} from '@/lib/sentences/sentence'
import {isAddress} from '@/lib/sentences/streets'
import {hearRide} from '@/lib/sentences/ways'
import {stayWish} from '@/lib/sentences/wishes'
import {oneOf} from '@/lib/sentences/words'
import {
  type ActionPlace,
  type ActionSlots,
  MEALS,
  type SentenceAction,
  type SlotName,
} from './action'

/** What was said of a sentence. A slot that is there without a value was said, and can't be read. */
interface HeardSlots {
  slots: ActionSlots
  asks: SlotName[]
}

const sure = <T>(value: T) => ({value, weak: false})
const place = (name: string) => sure<ActionPlace>({name, said: name})

const hasTimes = (key: SentenceAction['key']) => key === 'stay' || key === 'ride' || key === 'eat'

/** What it is about so far tells which hour is meant by "at 5". A meal that nobody has chosen tells nothing. */
const namesIn = ({what, from, where}: ActionSlots) =>
  what ? (what.weak ? '' : what.value) : [from, where].map(place => place?.value.name).join(', ')

/** What words change in a sentence: its times and people, its places, and the word that is open. */
export function hearSlots(
  action: Pick<SentenceAction, 'key' | 'editing' | 'slots'>,
  text: string,
  now = new Date(),
): HeardSlots | undefined {
  const {key, slots: before} = action
  const words = withoutCalledOff(text)
  if (!words) return undefined
  const named = key === 'eat' ? mealOf(action, words, now) : placesOf(action, words, now)
  const context = {...before.nights?.value, names: namesIn({...before, ...named})}
  const parsed = hasTimes(key) ? (parseAction(key, words, context, now) ?? {}) : {}
  const {nights: when, guests, at} = parsed
  const slots: ActionSlots = {
    ...(when && {nights: when}),
    ...(guests && {guests}),
    ...(at && {at}),
    ...named,
  }
  const asks: SlotName[] = (['nights', 'at'] as const).filter(
    name => name in parsed && !parsed[name],
  )
  const isOpen = !slots.what && !slots.where && !slots.from
  if (isOpen) Object.assign(slots, openWord(action, words, now))
  const isGuess = key === 'ride' && !slots.where && before.where?.weak !== false
  if (isGuess && hearRide(words, now).isGoalUnread) asks.unshift('where')
  return asks.length || Object.keys(slots).length ? {slots, asks} : undefined
}

/** What nobody can read more into is what the open word asks for. */
function openWord(
  {key, editing}: Pick<SentenceAction, 'key' | 'editing'>,
  words: string,
  now: Date,
): ActionSlots {
  const isTimed = hasTimes(key)
  const {sentence} = key === 'stay' ? hearStay(words, now) : hearTime(words, now)
  if (editing === 'guests') return countOf(words)
  const left = isTimed ? nameLeft(sentence) : words
  if (!left) return {}
  if (editing === 'what') return {what: sure(left)}
  if (editing !== 'where' && editing !== 'from') return {}
  return {
    [editing]: isTimed ? place(withoutLead(left)) : sure({name: left, asTyped: true as const}),
  }
}

/** "Three", by whoever was asked how many they are. */
function countOf(text: string): ActionSlots {
  const words = sentenceOf(text).words.filter(({isMark}) => !isMark)
  const count = numberAt(words, 0)
  return count?.value && count.next === words.length ? {guests: sure(count.value)} : {}
}

const inIt = oneOf('at|for|pour|في|f|fi')

/** "At the station", "pour mes parents", "للمطار" and "فالدار" name the station, the airport and the house. */
function withoutLead(name: string): string {
  const {words} = sentenceOf(name)
  const own = words[1] && inIt(words, 0)?.next === 1 ? name.slice(words[1].from) : name
  const rest = own.slice(1)
  const {words: behind} = sentenceOf(rest)
  const isOnto = /^[فل]/.test(own) && (isKnownDoor(behind, 0) || isAddress(behind, 0))
  return isOnto ? rest : own.replace(/^لل/, 'ال')
}

/** A meal by its name is one whatever was asked for. Other words are a dish only where one was. */
function mealOf({editing}: Pick<SentenceAction, 'editing'>, words: string, now: Date): ActionSlots {
  const {what, door} = hearMeal(words, now)
  const isMeal = MEALS.some(meal => meal === what)
  return {
    ...(what && (isMeal || editing === 'what') && {what: sure(what)}),
    ...(door && {from: place(door.value)}),
  }
}

function placesOf(
  {key, editing}: Pick<SentenceAction, 'key' | 'editing'>,
  words: string,
  now: Date,
): ActionSlots {
  if (key === 'stay') {
    const {place: town} = stayWish(words, now)
    return town ? {where: place(town.value)} : {}
  }
  if (key !== 'ride') return {}
  const {way, sentence} = hearRide(words, now)
  const {from, to} = way
  // "À la gare" answers where somebody is.
  const isStart = editing === 'from' && to && !from && !leadsTo(sentence, to)
  if (isStart) return {from: place(to.value)}
  return {...(from && {from: place(from.value)}), ...(to && {where: place(to.value)})}
}

const toward = oneOf('to|towards|toward|vers|pour|direction|destination|jusqu a|jusqu au|الي|l|tal')

/** Whether it was said of a place that somebody goes there: "to the station", "للمحطة". */
function leadsTo({text, words}: Sentence, {value, at: [place]}: Heard<string>) {
  const {from, to} = place!
  const before = words.filter(word => word.to <= from)
  return text.slice(from, to) !== value || says({words: before}, toward)
}
