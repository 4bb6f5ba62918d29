import {anything, having, orNone, row} from '@/atproto/lexicon/read'
import {MIRVAK_STREAMING_API_URL} from '@/env'
import {getMirvakApiClient, promised} from '@/lib/api/mirvak/client'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import type {CardRef} from '@/lib/assistant/cards/card'

/** How long the assistant may think without a sign. */
export const ANSWER_MS = 90_000

interface WireTurn {
  role: string
  text: string
  refs?: CardRef[]
}

/** What both ways of asking have in common. */
export interface WireQuestion {
  query: string
  context: Record<string, unknown>
  surface?: object
  history: WireTurn[]
  /** Without one, the backend chooses. */
  model?: string
}

interface PlainQuestion extends WireQuestion {
  turnId?: string
  images?: unknown[]
  hiddenContext?: string
}

/** Each of them may be missing, or be something else. */
export interface PlainAnswer {
  aiText?: unknown
  cards?: unknown
  navigate?: unknown
  usage?: unknown
}

const readPlainAnswer = row<PlainAnswer>({
  aiText: anything,
  cards: anything,
  navigate: anything,
  usage: anything,
})

/** The whole answer at once. */
export function askAssistant({query, context, surface, history, ...more}: PlainQuestion) {
  const {turnId, images, hiddenContext, model} = more
  const body = {
    ...(turnId && {turnId}),
    supportsInteractiveQuestions: false,
    query,
    ...(images?.length && {images}),
    ...(hiddenContext && {hiddenContext}),
    ...(model && {model}),
    context,
    surface,
    history,
  }
  return apiCall('POST', '/api/v1/ai/assistant', body, {timeoutMs: ANSWER_MS}).then(
    promised(orNone(readPlainAnswer)),
  )
}

/** A step of a turn that is being worked on; the last one is under way. */
export interface TurnStep {
  id?: string
  label: string
  tool?: string
  status?: string
}

export async function readTurnSteps(turnId: string): Promise<TurnStep[]> {
  const path = `/api/v1/ai/assistant/progress/${idInPath(turnId)}`
  const steps = (await apiCall('GET', path).then(promised(orNone(having({steps: anything})))))
    ?.steps
  return Array.isArray(steps) ? steps.filter(one => typeof one?.label === 'string') : []
}

/** Begins an answer that comes piece by piece. Nothing without a token of the backend. */
export function streamRequest(
  question: WireQuestion,
): [url: string, init: RequestInit] | undefined {
  const token = getMirvakApiClient().getJwtToken()
  if (!token) return undefined
  const headers = {'Content-Type': 'application/json', Authorization: `Bearer ${token}`}
  const url = `${MIRVAK_STREAMING_API_URL}/api/v1/ai/stream`
  return [url, {method: 'POST', headers, body: JSON.stringify(question)}]
}
