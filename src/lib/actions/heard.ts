import {parseAction} from '@/lib/assistant/words/parse-action'
import {hearStay, hearTime} from '@/lib/sentences/hear'
import {nameLeft} from '@/lib/sentences/left'
import {hearMeal} from '@/lib/sentences/meals'
import {hearRide} from '@/lib/sentences/ways'
import {stayWish} from '@/lib/sentences/wishes'
import {type ActionPlace, type ActionSlots, MEALS, type SentenceAction} from './action'

/** What was said of a sentence. A slot that is there without a value was said, and can't be read. */
interface HeardSlots {
  slots: ActionSlots
  asks: ('nights' | 'at')[]
}

const sure = <T>(value: T) => ({value, weak: false})
const place = (name: string) => sure<ActionPlace>({name, said: name})

const hasTimes = (key: SentenceAction['key']) => key === 'stay' || key === 'ride' || key === 'eat'

/** What words change in a sentence: its times and people, its places, and the word that is open. */
export function hearSlots(
  action: Pick<SentenceAction, 'key' | 'editing' | 'slots'>,
  words: string,
  now = new Date(),
): HeardSlots | undefined {
  const {key, slots: before} = action
  const parsed = hasTimes(key) ? (parseAction(key, words, before.nights?.value, now) ?? {}) : {}
  const {nights: when, guests, at} = parsed
  const slots: ActionSlots = {
    ...(when && {nights: when}),
    ...(guests && {guests}),
    ...(at && {at}),
    ...(key === 'eat' ? mealOf(action, words, now) : placesOf(key, words, now)),
  }
  const asks = (['nights', 'at'] as const).filter(name => name in parsed && !parsed[name])
  const isOpen = !slots.what && !slots.where && !slots.from
  if (isOpen) Object.assign(slots, openWord(action, words, now))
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
  const left = isTimed ? nameLeft(sentence) : words
  if (!left) return {}
  if (editing === 'what') return {what: sure(left)}
  if (editing !== 'where' && editing !== 'from') return {}
  return {[editing]: sure({name: left, ...(isTimed ? {said: left} : {asTyped: true as const})})}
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

function placesOf(key: SentenceAction['key'], words: string, now: Date): ActionSlots {
  if (key === 'stay') {
    const {place: town} = stayWish(words, now)
    return town ? {where: place(town.value)} : {}
  }
  if (key !== 'ride') return {}
  const {from, to} = hearRide(words, now).way
  return {...(from && {from: place(from.value)}), ...(to && {where: place(to.value)})}
}
