/*
 * Answers a question with the model on the phone: it loads the model, gathers remembered facts and
 * recent turns within token budgets, and runs the completion. Two counters tie overlapping calls
 * together: one tells a waiting call that it was called off, the other tells a finishing call
 * whether the busy flag is still its own. An answer that ran unstopped also updates the engine's
 * speed, and a slow one marks it hot for a while.
 */
import {hasArabicChars} from '@/locale/direction'
import type {ChatMessage} from '@/platform/model-runtime'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {memoryWithin} from '../memory'
import {ensureLoaded} from '../model/model'
import {getEngine, noteEngine, setEngine} from '../model/state'
import type {AssistantAnswer, AssistantQuestion, AssistantTurn} from './question'
import {StoppedError} from './stopped'

const HISTORY_TURNS = 4
const HISTORY_TOKENS = 1000
const MEMORY_TOKENS = 300
const MEMORY_MS = 1000
/** What is left of a turn below this many letters says nothing. */
const SHORTEST_END = 40
const MOST_TOKENS = {quick: 256, explain: 768}
const HOT_BELOW = 3
const TELLING_TOKENS = 16
const COOLING_MS = 600_000

const NAMES: Record<string, string> = {en: 'English', fr: 'French', ar: 'Arabic'}

export const localSystemPrompt = (language: string) =>
  [
    `You are the assistant of a phone app. Answer in ${NAMES[language] ?? language}, in a few plain sentences.`,
    'When you do not know something, say so.',
    'You can only talk: never claim that you have booked, ordered or looked up anything.',
  ].join(' ')

/** Arabic takes more of them for as many letters. */
export const approxTokens = (text: string) =>
  Math.ceil(text.length / (hasArabicChars(text) ? 2 : 3))

/** As much of the conversation as the model has room for, oldest first. */
export function recentTurns(history: AssistantTurn[] = []): ChatMessage[] {
  const turns: ChatMessage[] = []
  let room = HISTORY_TOKENS
  // Newest first, so that the latest turns get the room before older ones.
  for (const {role, text} of history.slice(-HISTORY_TURNS).toReversed()) {
    const tokens = approxTokens(text)
    if (tokens <= room) {
      turns.unshift({role, content: text})
      room -= tokens
      continue
    }
    // The turn that no longer fits keeps its end, cut in proportion: 900 Latin letters are 300
    // tokens, so with 100 left the last 300 letters stay. Nothing older follows it, which keeps
    // the conversation without gaps.
    const letters = Math.floor((text.length * room) / Math.max(1, tokens))
    if (letters > SHORTEST_END) turns.unshift({role, content: text.slice(-letters)})
    break
  }
  return turns
}

/** What the user wants to be kept in mind, as much as there is room for. */
async function toKeepInMind(): Promise<string[]> {
  let room = MEMORY_TOKENS
  const lines = ['Keep in mind what the user has told you:']
  for (const {mkey, value} of await memoryWithin(MEMORY_MS)) {
    const line = `- ${mkey}: ${value}`
    room -= approxTokens(line)
    if (room < 0) break
    lines.push(line)
  }
  return lines.length > 1 ? lines : []
}

let stops = 0
let runs = 0

/** Ends the answer that is being made on the phone. */
export async function stopLocal() {
  stops++
  if (getEngine().busy) await (await ensureLoaded()).stop()
}

export async function askLocal(
  {history, lang, mode = 'quick', onToken}: AssistantQuestion,
  words: string,
): Promise<AssistantAnswer> {
  // This raises the stop counter before it is read below, so a call does not take its own stop for
  // one meant against it.
  if (getEngine().busy) await stopLocal()
  const before = stops
  const [model, facts] = await Promise.all([ensureLoaded(), toKeepInMind()])
  // While the model loads, busy is not yet set by this call, so a stop in that time shows only in
  // the counter.
  if (stops !== before) throw new StoppedError()
  const messages: ChatMessage[] = [
    {
      role: 'system',
      content: [localSystemPrompt(lang || resolveAppLanguageCode()), ...facts].join('\n'),
    },
    ...recentTurns(history),
    {role: 'user', content: words},
  ]
  const mine = ++runs
  setEngine({busy: true})
  const begun = Date.now()
  try {
    const done = await model.complete(messages, {maxTokens: MOST_TOKENS[mode], onToken})
    if (stops === before) noteSpeed(done.tokens, done.tokPerSec, Date.now() - begun)
    // Text that was made before a stop is still given back; only an empty result throws.
    if (done.text) {
      const {text} = done
      return {text, cards: [], navigate: null, from: 'local', reason: 'on this phone'}
    }
    throw stops === before ? new Error('empty answer') : new StoppedError()
  } finally {
    // One that was stopped may end after the next has begun.
    if (mine === runs) setEngine({busy: false})
  }
}

function noteSpeed(tokens: number, told: number | null, ms: number) {
  // Without a speed from the runtime it is worked out: 30 tokens in 15,000 ms are 2 a second,
  // which is below 3 and so counts as hot.
  const speed = Number.isFinite(told) ? Number(told) : (tokens * 1000) / Math.max(1, ms)
  setEngine({tokPerSec: Math.round(speed * 10) / 10})
  noteEngine(`local answer: ${tokens} tokens, ${Math.round(speed)} tok/s`)
  if (speed >= HOT_BELOW || tokens < TELLING_TOKENS) return
  setEngine({hot: true})
  setTimeout(() => setEngine({hot: false}), COOLING_MS)
}
