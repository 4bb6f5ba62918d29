import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {Point} from '@/lib/places/geocode'
import {namesNothing} from '@/lib/sentences/left'
import {type Gap, namesIn, writtenOut} from '@/lib/sentences/phrases'
import {plainLetters} from '@/lib/sentences/words'

export type SentenceWord = 'ride' | 'eat' | 'stay' | 'book' | 'see'

export interface SentencePlace extends Partial<Point> {
  /** "here", or one of the user's own places, "saved:…". Drivers read its address in place of its name. */
  id?: string
  label: string
  /** Good for looking around, and nowhere to deliver to. */
  isTown?: boolean
}

export interface SentenceSlot {
  kind: 'place' | 'dish' | 'service'
  /** Where its words begin in the text. */
  start: number
  /** Empty until it is filled. */
  words: string
  /** The place that was picked for it, and the words that stand for that. */
  value?: SentencePlace
  picked?: string
}

/** Words with gaps, which say what somebody wants to do. */
export interface SpineSentence {
  action: SentenceWord
  /** What stands around the slots: one more than there are slots. */
  around: readonly string[]
  slots: readonly SentenceSlot[]
  text: string
}

/** Stands in the text where a slot is empty. */
const GAP = '…'

const KINDS: Record<SentenceWord, SentenceSlot['kind'][]> = {
  ride: ['place', 'place'],
  eat: ['dish', 'place'],
  stay: ['place'],
  book: ['service', 'place'],
  see: ['place'],
}

/** As they are offered. Each gap is a slot, in the order of the kinds above. */
const BEGINNINGS: Record<SentenceWord, MessageDescriptor> = {
  ride: msg`A ride from … to …`,
  eat: msg`Eat … in …`,
  stay: msg`Sleep in …`,
  book: msg`Book … near …`,
  see: msg`What to see in …`,
}
export const SENTENCE_WORDS = Object.keys(BEGINNINGS) as SentenceWord[]

type NewSlot = Omit<SentenceSlot, 'start'>

function build(action: SentenceWord, around: readonly string[], slots: NewSlot[]): SpineSentence {
  let text = around[0] ?? ''
  const placed = slots.map((slot, at) => {
    const start = text.length
    text += (slot.words || GAP) + (around[at + 1] ?? '')
    return {...slot, start}
  })
  return {action, around, slots: placed, text}
}

export function beginSentence(
  action: SentenceWord,
  translate: (message: MessageDescriptor) => string,
): SpineSentence {
  const around = translate(BEGINNINGS[action]).split(GAP)
  const kinds = KINDS[action].slice(0, around.length - 1)
  return build(
    action,
    around,
    kinds.map(kind => ({kind, words: ''})),
  )
}

/** French writes "de le" as one word: "une course du bureau à …". */
const headsOf = (head: string) =>
  head.endsWith(' de ')
    ? [head, ...['du ', 'des ', "d'", 'd’'].map(of => head.slice(0, -3) + of)]
    : [head]

/** A dictation ends with a point, which belongs to no place. */
function withoutEnd(text: string): string {
  let end = text.length
  while (end && ' .!?؟'.includes(text[end - 1]!)) end--
  return text.slice(0, end)
}

/** The sentence that somebody wrote out themselves, in the words that are offered. */
export function findSentence(
  text: string,
  translate: (message: MessageDescriptor) => string,
): SpineSentence | undefined {
  const said = withoutEnd(text.trim().replace(/\s+/g, ' '))
  // Accents and capitals are left out in a hurry.
  const plain = plainLetters(said)
  for (const action of SENTENCE_WORDS) {
    const offered = beginSentence(action, translate)
    const [first = '', ...tails] = offered.around.map(plainLetters)
    const head = headsOf(first).find(one => plain.startsWith(one))
    if (head === undefined) continue
    const sentence = cutAt(offered, said, head.length, tails) ?? written(offered, said, head.length)
    if (sentence) return sentence
  }
  return undefined
}

/** Fills the gaps with what stands between the words of the phrase. */
function cutAt(offered: SpineSentence, said: string, from: number, tails: readonly string[]) {
  const plain = plainLetters(said)
  let sentence = offered
  let start = from
  for (const [at, tail] of tails.entries()) {
    const isLast = at === tails.length - 1
    const end = isLast ? said.length - tail.length : plain.indexOf(tail, start)
    if (end <= start || !plain.startsWith(tail, end)) return undefined
    sentence = fill(sentence, at, said.slice(start, end).trim()).sentence
    start = end + tail.length
  }
  return isComplete(sentence) ? sentence : undefined
}

/** Fills them by what is understood, where something else stands between: "… au bureau". */
function written({action}: SpineSentence, said: string, from: number): SpineSentence | undefined {
  const found = writtenOut(action, said, from, new Date())
  const slots = found?.words.map((words, at) => ({kind: KINDS[action][at]!, words}))
  return found && slots && build(action, found.around, slots)
}

export const firstEmpty = ({slots}: SpineSentence) => slots.findIndex(({words}) => !words.trim())
export const isComplete = (sentence: SpineSentence) => firstEmpty(sentence) < 0

export function fill(
  sentence: SpineSentence,
  index: number,
  words: string,
  value?: SentencePlace,
): {sentence: SpineSentence} {
  const slots = sentence.slots.map((slot, at) =>
    at === index ? {...slot, words, value, picked: value && words.trim()} : slot,
  )
  return {sentence: build(sentence.action, sentence.around, slots)}
}

const endOf = ({start, words}: SentenceSlot) => start + (words || GAP).length

/** What is selected for the next key: an empty slot's gap makes way for it. */
export function caretIn({slots, text}: SpineSentence, index: number): [start: number, end: number] {
  const slot = slots[index]
  if (!slot) return [text.length, text.length]
  return slot.words ? [endOf(slot), endOf(slot)] : [slot.start, endOf(slot)]
}

/** The slot that the caret stands in, or at; -1 beside them all. */
export const slotAt = ({slots}: SpineSentence, caret: number) =>
  slots.findIndex(slot => caret >= slot.start && caret <= endOf(slot))

/** The sentence after something was typed in one of its slots; null once other words were changed. */
export function typeInto(sentence: SpineSentence, text: string, caret: number) {
  const {slots, text: before} = sentence
  const near = slotAt(sentence, caret)
  const order = [...slots.keys()].sort((a, b) => Number(b === near) - Number(a === near))
  for (const at of order) {
    const slot = slots[at]!
    const head = before.slice(0, slot.start)
    const tail = before.slice(endOf(slot))
    const fits = text.length >= head.length + tail.length
    if (!fits || !text.startsWith(head) || !text.endsWith(tail)) continue
    const words = text.slice(head.length, text.length - tail.length).replace(GAP, '')
    const {value, picked} = slot
    const next = fill(sentence, at, words).sentence
    // What is typed behind a place may say when.
    if (!value || !picked || !words.startsWith(picked)) return next
    return {...next, slots: next.slots.with(at, {...next.slots[at]!, value, picked})}
  }
  return null
}

/** What a complete sentence says, for whoever carries it out. */
export interface SentenceHandover {
  action: SentenceWord
  said: string
  /** That without the names in it: what else it tells, such as when. */
  rest: string
  places: ({text: string; id?: string} & Partial<Point>)[]
  things: string[]
}

/** What was picked for a slot stays its name where only a time was typed behind it. */
function gapOf({around, slots}: SpineSentence, at: number): Gap {
  const {words, value, picked} = slots[at]!
  const more = value && picked && words.startsWith(picked) ? words.slice(picked.length) : undefined
  const isPicked = more === '' || (/^[\s,،]/.test(more ?? '') && namesNothing(more!))
  return {before: around[at]!, words: words.trim(), ...(isPicked && {picked})}
}

export function readSentence(sentence: SpineSentence, now = new Date()): SentenceHandover | null {
  if (!isComplete(sentence)) return null
  const {action, text, slots, around} = sentence
  const gaps = slots.map((_, at) => gapOf(sentence, at))
  const {places, thing} = namesIn(action, gaps, now)
  const names = [...places, thing].filter(name => name !== undefined)
  const withoutNames = (words = '') => names.reduce((rest, name) => rest.replace(name, GAP), words)
  const pickedFor = (name: string) =>
    slots.find(({value, picked}) => value && picked === name)?.value ?? {label: ''}
  return {
    action,
    said: text.trim(),
    rest: around.map((part, at) => part + withoutNames(slots[at]?.words)).join(''),
    places: places.map((name = '') => {
      const {id, lat, lng, isTown} = pickedFor(name)
      // A meal is brought to a door, and a town has none: it counts as if it were only written.
      if (isTown && action === 'eat') return {text: name}
      return {text: name, lat, lng, ...(id && {id})}
    }),
    things: thing === undefined ? [] : [thing],
  }
}

/** The sentence in the island's field, and where the caret stands in it. */
interface Writing {
  sentence: SpineSentence | null
  caret: number
}
const writing = createStore<Writing>({sentence: null, caret: 0})

export const useSentence = () => writing.useValue()
export const getSentence = () => writing.get().sentence
export const setSentence = (sentence: SpineSentence) => writing.set(now => ({...now, sentence}))
export const clearSentence = () => writing.set(now => ({...now, sentence: null}))
export const setCaret = (caret: number) =>
  writing.set(now => (now.caret === caret ? now : {...now, caret}))

/** The slot that is being filled; -1 without one. */
export const activeSlot = ({sentence, caret} = writing.get()) =>
  sentence ? slotAt(sentence, caret) : -1

let handover: SentenceHandover | null = null

export function setHandover(next: SentenceHandover) {
  handover = next
}

/** The page of an action takes what was said, once. */
export function takeHandover(action: string): SentenceHandover | null {
  if (handover?.action !== action) return null
  const taken = handover
  handover = null
  return taken
}

const MOST_PLACES = 8
const places = createStore<readonly SentencePlace[]>([])
export const usePlaces = () => places.useValue()

/** The latest places that were picked, each once. */
export function rememberPlace(place: SentencePlace) {
  const label = place.label.trim()
  if (!label || places.get().some(known => known.label === place.label)) return
  places.set(known => [place, ...known].slice(0, MOST_PLACES))
}

registerAccountReset('spine sentence', () => {
  handover = null
  writing.set({sentence: null, caret: 0})
  places.set([])
})
