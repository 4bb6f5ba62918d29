import {anything, having, orNone} from '@/atproto/lexicon/read'
import {promised} from '@/lib/api/mirvak/client'
import {apiCall} from '@/lib/api/mirvak/request'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {readCards} from '@/lib/assistant/cards/read'
import {type AssistantSurface, forWire, getSurface} from '../surface/surface'
import {deviceTimeZone} from './clock'

const TIMEOUT_MS = 30_000

interface Options {
  /** Of the place that it is about: the phone’s without it. */
  timezone?: string
  /** In place of what is on screen; null sends none. */
  surface?: AssistantSurface | null
  timeoutMs?: number
  /** One for each intent: the backend does what it names once, however often it is asked. */
  requestKey?: string
}

interface ToolReply {
  cards: AnswerCard[]
  result: unknown
}

/** Runs a tool of the backend's assistant for a card. */
export async function runTool(
  name: string,
  args: Record<string, unknown> = {},
  {
    surface = getSurface(),
    timeoutMs = TIMEOUT_MS,
    requestKey,
    timezone = deviceTimeZone(),
  }: Options = {},
): Promise<ToolReply> {
  const body = {
    name,
    args,
    timezone,
    surface: forWire(surface),
    ...(requestKey && {requestKey}),
  }
  const reply = await apiCall('POST', '/api/v1/ai/tools/run', body, {timeoutMs}).then(
    promised(orNone(having({cards: anything, result: anything}))),
  )
  return {cards: readCards(reply?.cards), result: reply?.result ?? null}
}
