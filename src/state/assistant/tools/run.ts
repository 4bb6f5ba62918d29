import type {AnswerCard} from '@/lib/assistant/cards/card'
import {readCards} from '@/lib/assistant/cards/read'
import {apiCall} from '@/lib/trade/api/request'
import {type AssistantSurface, forWire, getSurface} from '../surface/surface'
import {deviceTimeZone} from './clock'

const TIMEOUT_MS = 30_000

interface Options {
  /** In place of what is on screen; null sends none. */
  surface?: AssistantSurface | null
  timeoutMs?: number
  /** One for each intent: the backend does what it names once, however often it is asked. */
  requestKey?: string
}

export interface ToolReply {
  cards: AnswerCard[]
  result: unknown
}

/** Runs a tool of the backend's assistant for a card. */
export async function runTool(
  name: string,
  args: Record<string, unknown> = {},
  {surface = getSurface(), timeoutMs = TIMEOUT_MS, requestKey}: Options = {},
): Promise<ToolReply> {
  const body = {
    name,
    args,
    timezone: deviceTimeZone(),
    surface: forWire(surface),
    ...(requestKey && {requestKey}),
  }
  const reply = await apiCall<{cards?: unknown; result?: unknown} | null>(
    'POST',
    '/api/v1/ai/tools/run',
    body,
    {timeoutMs},
  )
  return {cards: readCards(reply?.cards), result: reply?.result ?? null}
}
