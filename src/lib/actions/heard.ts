import {parseAction} from '@/lib/assistant/words/parse-action'
import {hearStay, hearTime} from '@/lib/sentences/hear'
import {nameLeft} from '@/lib/sentences/left'
import {hearRide} from '@/lib/sentences/ways'
import {stayWish} from '@/lib/sentences/wishes'
import type {ActionPlace, ActionSlots, SentenceAction} from './action'

/** What was said of a sentence. A slot that is there without a value was said, and can't be read. */
export interface HeardSlots {
  slots: ActionSlots
  asks: ('nights' | 'at')[]
}

const sure = <T>(value: T) => ({value, weak: false})
const place = (name: string) => sure<ActionPlace>({name, said: name})

/** What words change in a sentence: its times and people, its places, and the word that is open. */
export function hearSlots(
  {key, editing, slots: {nights}}: Pick<SentenceAction, 'key' | 'editing' | 'slots'>,
  words: string,
  now = new Date(),
): HeardSlots | undefined {
  const isTimed = key === 'stay' || key === 'ride' || key === 'eat'
  const {sentence} = key === 'stay' ? hearStay(words, now) : hearTime(words, now)
  const parsed = isTimed ? (parseAction(key, words, nights?.value, now) ?? {}) : {}
  const {nights: when, guests, at} = parsed
  const slots: ActionSlots = {
    ...(when && {nights: when}),
    ...(guests && {guests}),
    ...(at && {at}),
    ...placesOf(key, words, now),
  }
  const asks = (['nights', 'at'] as const).filter(name => name in parsed && !parsed[name])
  // What nobody can read more into is what the open word asks for.
  const left = isTimed ? nameLeft(sentence) : words
  const isOpen = editing === 'what' || editing === 'where' || editing === 'from'
  if (isOpen && left && !slots.where && !slots.from) {
    if (editing === 'what') slots.what = sure(left)
    else slots[editing] = sure({name: left, ...(isTimed ? {said: left} : {asTyped: true as const})})
  }
  return asks.length || Object.keys(slots).length ? {slots, asks} : undefined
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
