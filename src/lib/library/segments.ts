import {inlineRuns} from './blocks/inline'
import {listItems} from './blocks/list-items'
import {parseBlocks} from './blocks/parse'
import {parseTimestampToSeconds} from './blocks/time'

/** A sentence of a spoken text, and when the voice is there. */
export interface TimedSegment {
  index: number
  text: string
  /** Who speaks, where that changes. */
  speaker?: string
  startSec: number
  endSec: number
}

type Said = Pick<TimedSegment, 'text' | 'speaker'>

/** What is said from one time in the text to the next. */
interface Stretch {
  from: number
  said: Said[]
}

/** Lays a text along its voice: what stands between two times shares that stretch by its letters. */
export function parseTimedSegments(content: string, durationMs: number): TimedSegment[] {
  const length = durationMs / 1000
  const stretches = stretchesOf(content, length)
  const starts = stretches.flatMap(({from, said}, at) => {
    const to = stretches[at + 1]?.from ?? length
    const letters = said.reduce((sum, {text}) => sum + text.length, 0)
    let before = 0
    return said.map(one => {
      const startSec = from + ((to - from) * before) / letters
      before += one.text.length
      return {...one, startSec}
    })
  })
  return starts.map((one, index) => ({
    ...one,
    index,
    endSec: starts[index + 1]?.startSec ?? length,
  }))
}

const SPEAKER = /^\*\*([^*]+):\*\*\s*/

function stretchesOf(content: string, length: number): Stretch[] {
  let last: Stretch = {from: 0, said: []}
  const stretches = [last]
  let speaker: string | undefined
  let isNew = false
  const hear = (name: string) => {
    isNew ||= name !== speaker
    speaker = name
  }
  const say = (words: string) => {
    // Behind a time in the same line, a name is a part of the text.
    const name = words.match(SPEAKER)?.[1]
    if (name) hear(name)
    for (const text of sentencesOf(plain(words.replace(SPEAKER, '')))) {
      last.said.push({text, ...(isNew && {speaker})})
      isNew = false
    }
  }

  for (const {type, content: words} of parseBlocks(content)) {
    if (type === 'timestamp') {
      const from = parseTimestampToSeconds(words)
      // A time at which the voice can't be is one that the text tells of.
      if (from < last.from || from >= length) continue
      last = {from, said: []}
      stretches.push(last)
    } else if (type === 'speaker') hear(words)
    else if (type === 'list') for (const item of listItems(words)) say(item.text)
    else if (type !== 'heading') say(words)
  }
  return stretches
}

const plain = (text: string) =>
  inlineRuns(text)
    .map(run => run.text)
    .join('')
    .trim()

/** "a.m." ends no sentence that goes on with a small letter. French marks stand apart from their words. */
const SENTENCE_END = /(?<=[.!?…؟](?:\s?["”’'»)\]])*)\s+(?![\p{Ll}»])/u
/** What is shorter is said in one breath with its neighbour. */
const SHORT = 24

function sentencesOf(text: string): string[] {
  const sentences: string[] = []
  const parts = text.split(SENTENCE_END).filter(Boolean)
  parts.forEach((part, at) => {
    const before = sentences.at(-1) ?? ''
    const isRest = at === parts.length - 1 && part.length < SHORT
    if (before && (before.length < SHORT || isRest)) sentences.splice(-1, 1, `${before} ${part}`)
    else sentences.push(part)
  })
  return sentences
}

/** A voice that was sent to a sentence may stand a breath before it. */
const BREATH = 0.05

/** The place of the sentence that is heard; -1 before the first. */
export function segmentAt(segments: readonly TimedSegment[], seconds: number): number {
  let low = 0
  let high = segments.length
  while (low < high) {
    const middle = (low + high) >> 1
    if (segments[middle].startSec <= seconds + BREATH) low = middle + 1
    else high = middle
  }
  return low - 1
}

export interface Parsed {
  content: string
  durationMs: number
}

/** A length that the phone only knows better by now moves no sentence. */
export const isParsed = (last: Parsed | undefined, {content, durationMs}: Parsed) =>
  last?.content === content &&
  Math.abs(durationMs - last.durationMs) / Math.max(last.durationMs, 1) < 0.1
