/*
 * Sends a question as a stream request and folds the events of the reply into one answer, passing
 * words on as they come. One stream runs at a time, held in `running`: the next one, stopStream or
 * an account reset aborts it. An answer is final for askCloud, even one that only names a limit or
 * a stop, whereas undefined makes it ask the plain way.
 */
import {registerAccountReset} from '@/base/account-scope'
import {fetchWithin} from '@/base/fetch-within'
import {ANSWER_MS, streamRequest, type WireQuestion} from '@/lib/assistant/api/assistant'
import {readEvents} from '@/lib/assistant/api/events'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {readCards, splitMessages} from '@/lib/assistant/cards/read'
import {type AssistantAnswer, noAnswer} from '../engine/question'

let running: AbortController | undefined

/** Ends the answer that is streaming. */
export const stopStream = () => running?.abort()

registerAccountReset('streamed answer', stopStream)

/** An answer piece by piece. It gives nothing when the question must be asked plainly instead. */
export async function askStream(
  question: WireQuestion,
  onToken: (piece: string) => void,
): Promise<AssistantAnswer | undefined> {
  const request = streamRequest(question)
  if (!request) return undefined
  // Stands after the check for a request, so a question that cannot be streamed leaves the running
  // answer alone.
  stopStream()
  const mine = new AbortController()
  running = mine
  const {signal} = mine
  const [url, init] = request
  try {
    const read = (reply: Response, onSign: () => void) =>
      readReply(reply, {signal, onToken, onSign})
    // However long the whole takes: only silence is a broken line.
    return await fetchWithin(url, read, {...init, signal, within: ANSWER_MS})
  } catch {
    // An abort must come back as an answer, or askCloud would ask again what was just stopped.
    // Every other failure gives undefined, even after pieces were passed on.
    return signal.aborted ? noAnswer('cloud', 'stopped') : undefined
  } finally {
    // A stream that was replaced ends after its successor has begun. Clearing without this check
    // would take the successor's controller away from stopStream.
    if (running === mine) running = undefined
  }
}

interface Reading {
  signal: AbortSignal
  onToken: (piece: string) => void
  onSign: () => void
}

async function readReply(reply: Response, {signal, onToken, onSign}: Reading) {
  if (reply.status === 429) return noAnswer('cloud', await limitOf(reply))
  if (!reply.ok || !reply.body) return undefined
  const answer = createAnswer(onToken)
  const take = (name: string, data: Record<string, unknown>) => {
    if (!signal.aborted) answer.take(name, data)
  }
  await readEvents(reply.body, take, onSign)
  return answer.end()
}

async function limitOf(reply: Response) {
  // A body that is no JSON gives null, which finds no entry in LIMITS and so counts as
  // 'rate-limited'.
  const body = await reply.json().catch(() => null)
  return LIMITS[String(body?.error?.code)] ?? 'rate-limited'
}

const LIMITS: Record<string, string> = {DAILY_LIMIT: 'daily-limit', AI_BUDGET: 'ai-budget'}

/** Puts the events of a stream together. */
function createAnswer(onToken: (piece: string) => void) {
  let text = ''
  let isRetracted = false
  let hasFailed = false
  let cards: AnswerCard[] = []
  let navigate: string | null = null
  let usage: Record<string, unknown> | null = null

  const take = (name: string, data: Record<string, unknown>) => {
    const piece = typeof data.text === 'string' ? data.text : ''
    switch (name) {
      case 'text':
        if (isRetracted || !piece) return
        text += piece
        return onToken(piece)
      case 'retract':
        // This is not undone: later text is dropped and the reason becomes 'refused'. The event's
        // own text replaces all that came before, a blank one leaving ''. onToken hears nothing of
        // it, so the caller learns it from the final answer.
        isRetracted = true
        text = piece.trim() && piece
        return
      case 'cards':
        cards = [...cards, ...readCards(data.cards)]
        return
      case 'navigate':
        navigate = typeof data.tab === 'string' ? data.tab : null
        return
      case 'start':
      case 'done':
        // Both events may bring the usage; one without queriesUsed leaves the earlier figures
        // standing.
        if (data.queriesUsed !== undefined) usage = data
        return
      case 'error':
        hasFailed = true
    }
  }
  const end = (): AssistantAnswer | undefined => {
    // An error event after "Start with" still yields those words as an answer. Without any words
    // it gives undefined, even if cards had arrived, unless the text was retracted.
    if (hasFailed && !text && !isRetracted) return undefined
    const reason = isRetracted ? 'refused' : 'cloud'
    return {text, cards: splitMessages(cards).cards, navigate, from: 'cloud', reason, usage}
  }
  return {take, end}
}
