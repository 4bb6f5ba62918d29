import {readFileSync} from 'node:fs'
import {dirname, join} from 'node:path'
import {fileURLToPath} from 'node:url'
import type {DocumentTimestamp} from '@/lib/library/api/types'
import TIMES from '../voices/times.json'
import {linesOf} from './lines'

/** When a recording reads each line, in seconds. `scripts/voices.mts` writes it down. */
export type Voice = {print: string; seconds: number; starts: number[]}

export type LibraryText = {
  markdown: string
  /** Empty ones are left out. */
  lines: string[]
  /** What can be read aloud: no headings, no signs. */
  passages: string[]
  quotes: {text: string; importance: number; start?: number; end?: number}[]
  times: DocumentTimestamp[]
  words: number
  /** The length of its voice. */
  seconds?: number
}

const FOLDER = join(dirname(fileURLToPath(import.meta.url)), 'texts')
const WORDS_A_MINUTE = 200

export const VOICES: Record<string, Voice | undefined> = TIMES

export const wordsIn = (text: string) => text.split(/\s+/).filter(Boolean).length
export const minutesFor = (words: number) => Math.max(1, Math.round(words / WORDS_A_MINUTE))

/** "4:05". */
export const clock = (seconds: number) =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds) % 60).padStart(2, '0')}`

export const sourceOf = (name: string) => readFileSync(join(FOLDER, `${name}.md`), 'utf8')

const read = new Map<string, LibraryText>()

export function textOf(name: string): LibraryText {
  const found = read.get(name) ?? readText(name)
  read.set(name, found)
  return found
}

function readText(name: string): LibraryText {
  const voice = VOICES[name]
  let heard = 0
  const lines = linesOf(sourceOf(name)).map(({text, isTimed, spoken, importance}) => {
    const start = voice?.starts[heard]
    if (spoken) heard++
    const end = voice?.starts[heard] ?? voice?.seconds
    const time = isTimed && start !== undefined && `[${clock(start)}]`
    return {
      text: [time, text].filter(Boolean).join(' '),
      words: spoken?.text,
      importance,
      start,
      end,
    }
  })
  const said = lines.flatMap(({words: text, ...line}) => (text ? {...line, text} : []))
  const passages = said.map(({text}) => text)
  return {
    markdown: lines.map(({text}) => text).join('\n'),
    lines: lines.flatMap(({text}) => text || []),
    passages,
    quotes: said.flatMap(({importance, ...quote}) =>
      importance === undefined ? [] : {...quote, importance},
    ),
    times: said.flatMap(({text, start}) => (start === undefined ? [] : {text, start_sec: start})),
    words: wordsIn(passages.join(' ')),
    seconds: voice?.seconds,
  }
}
