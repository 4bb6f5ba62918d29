import type {Line} from '../../sandbox/library/lines'
import {type Vowel, vowelsOf} from './syllables'
import {Throat} from './throat'

export const RATE = 24_000
const SYLLABLE = 0.15
const REST = {word: 0.015, comma: 0.16, sentence: 0.32, line: 0.3}
const LEVEL = 0.7

/** A murmur that follows the lines, and the second at which each begins. It is no speech. */
export function murmur(lines: Line[], pitchOf: (speaker?: string) => number) {
  const throat = new Throat(RATE)
  const starts: number[] = []
  let isTimed = false
  let speaker = undefined as string | undefined
  for (const line of lines) {
    isTimed ||= line.isTimed
    if (!line.spoken) continue
    // A time in the text is told in whole seconds.
    if (isTimed) throat.rest(Math.ceil(throat.seconds) - throat.seconds)
    isTimed = false
    speaker = line.spoken.speaker ?? speaker
    starts.push(throat.seconds)
    for (const sentence of line.spoken.text.split(/(?<=[.!?؟:…]["”»’]?)\s+/)) {
      say(throat, sentence, pitchOf(speaker))
    }
    throat.rest(REST.line)
  }
  return {samples: levelled(throat.samples()), starts}
}

/** The voice begins above its pitch and ends below it; a question goes up again. */
function say(throat: Throat, sentence: string, pitch: number) {
  const words = sentence.split(/\s+/).map(word => ({word, vowels: vowelsOf(word)}))
  const count = words.reduce((sum, {vowels}) => sum + vowels.length, 0)
  const asks = /[?؟]/.test(sentence)
  let said = 0
  for (const {word, vowels} of words) {
    vowels.forEach((vowel: Vowel, index) => {
      const way = said++ / Math.max(1, count - 1)
      const last = asks && way > 0.8 ? (way - 0.8) * 1.6 : 0
      const accent = index === 0 && word.length > 3 ? 0.05 : 0
      throat.say(vowel, SYLLABLE, pitch * (1.14 - 0.26 * way + last + accent))
    })
    throat.rest(/[,;،؛–]["”»’]?$/.test(word) ? REST.comma : REST.word)
  }
  throat.rest(REST.sentence)
}

function levelled(samples: Float32Array<ArrayBuffer>) {
  const peak = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0)
  return samples.map(sample => (sample / peak) * LEVEL)
}
