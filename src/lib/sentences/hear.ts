import {leavesDays} from './days'
import {DEPARTURE, OUT, type Usual} from './instants'
import {isDeparture} from './journeys'
import {type DaysContext, readNights, type SaidNights} from './nights'
import {type People, readNumberOfPeople, readPeople} from './people'
import {takePrices} from './prices'
import {type Heard, type Sentence, sentenceOf} from './sentence'
import {withAddresses} from './streets'
import {withoutTakenBack} from './taken-back'
import {clockIn, readTime, type SaidTime, takeParts} from './times'

/** A sentence as its readers begin with it. */
export const saidIn = (text: string): Sentence => withAddresses(withoutTakenBack(sentenceOf(text)))

interface HeardStay {
  nights?: Heard<SaidNights>
  people?: Heard<People>
  /** Days were spoken of, and could not be read: they are asked for. */
  isWhenOpen: boolean
  /** With what is left for the next reader. */
  sentence: Sentence
}

/** What a sentence says of nights and people. Each reader finds what those before it have left. */
export function hearStay(text: string, now: Date, context?: DaysContext): HeardStay {
  const sentence = saidIn(text)
  takePrices(sentence, true)
  const counted = readPeople(sentence)
  clockIn(sentence, true)
  const {nights, isOpen} = readNights(sentence, now, context)
  takeParts(sentence)
  const all = readNumberOfPeople(sentence)
  // "À 4 avec un bébé" are four.
  const isMore = counted && all && all.value.guests > counted.value.guests
  const people = isMore
    ? {value: {...counted.value, guests: all.value.guests}, at: [...counted.at, ...all.at]}
    : (counted ?? all)
  return {nights, people, isWhenOpen: isOpen || (!nights && leavesDays(sentence)), sentence}
}

export interface HeardTime {
  at?: Heard<SaidTime>
  people?: Heard<People>
  isWhenOpen: boolean
  sentence: Sentence
}

/** What a sentence says of an hour. `places` are names that belong to it, and stand elsewhere. */
export function hearTime(text: string, now: Date, places = ''): HeardTime {
  const sentence = saidIn(text)
  const isEarly = isDeparture(sentence) || isDeparture(sentenceOf(places))
  return hearTimeIn(sentence, now, isEarly ? DEPARTURE : OUT)
}

export function hearTimeIn(sentence: Sentence, now: Date, usual: Usual): HeardTime {
  takePrices(sentence)
  const counted = readPeople(sentence)
  const {at, isOpen} = readTime(sentence, now, usual)
  const people = counted ?? readNumberOfPeople(sentence, false)
  return {at, people, isWhenOpen: isOpen, sentence}
}
