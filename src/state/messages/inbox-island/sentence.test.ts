import {beforeEach, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {
  beginSentence,
  fill,
  isComplete,
  readSentence,
  type SentenceWord,
  type SpineSentence,
  setHandover,
  slotAt,
  takeHandover,
  typeInto,
} from './sentence'

const begin = (action: SentenceWord) =>
  beginSentence(action, message => message.message ?? message.id)

/** Types at a place, as a field does it. */
const type = (sentence: SpineSentence | null, at: number, key: string) =>
  sentence &&
  typeInto(sentence, sentence.text.slice(0, at) + key + sentence.text.slice(at), at + key.length)

beforeEach(() => void resetAccountData())

test('words that are typed at a gap fill it, and an emptied slot is a gap again', () => {
  const ride = begin('ride')
  const from = ride.slots[0]!.start
  let typed = type(ride, from, 'F')
  expect(typed?.text).toBe('A ride from F to …')
  typed = type(typed, from + 1, 'ès')
  expect(typed?.text).toBe('A ride from Fès to …')
  expect(slotAt(typed!, from + 3)).toBe(0)
  expect(isComplete(typed!)).toBe(false)
  typed = type(typed, typed!.text.length, 'Rabat')
  expect(readSentence(typed!)).toMatchObject({
    action: 'ride',
    said: 'A ride from Fès to Rabat',
    places: [{text: 'Fès'}, {text: 'Rabat'}],
    things: [],
  })
  expect(typeInto(typed!, 'A ride from  to Rabat', from)?.text).toBe('A ride from … to Rabat')
})

test('typing outside of the slots makes it plain words', () => {
  const eat = begin('eat')
  expect(typeInto(eat, `I ${eat.text}`, 2)).toBeNull()
  expect(typeInto(eat, 'Eat', 3)).toBeNull()
  expect(readSentence(eat)).toBeNull()
})

test('a pick keeps its place, and another word forgets it', () => {
  const place = {id: 'saved:1', label: 'Rue Oued Ziz 12', lat: 34, lng: -6.8}
  const {sentence} = fill(begin('stay'), 0, 'Home', place)
  const kept = {id: 'saved:1', text: 'Home', lat: 34, lng: -6.8}
  expect(readSentence(sentence)?.places).toEqual([kept])
  const other = typeInto(sentence, `${sentence.text}!`, sentence.text.length + 1)!
  expect(readSentence(other)?.places[0]).toEqual({text: 'Home!'})
})

test('a town that was picked is none that a meal is brought to', () => {
  const town = {label: 'Rabat', lat: 34, lng: -6.8, isTown: true}
  const {sentence} = fill(fill(begin('eat'), 0, 'salad').sentence, 1, 'Rabat', town)
  expect(readSentence(sentence)?.places).toEqual([{text: 'Rabat'}])
})

test('what was said is taken once, by the page that it is for', () => {
  const said = readSentence(fill(begin('stay'), 0, 'Rabat').sentence)!
  setHandover(said)
  expect([takeHandover('ride'), takeHandover('stay'), takeHandover('stay')]).toEqual([
    null,
    said,
    null,
  ])
})
