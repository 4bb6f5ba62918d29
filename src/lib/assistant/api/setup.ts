import {having, id, list, need, or, orNone, row, some, text} from '@/atproto/lexicon/read'
import {promised} from '@/lib/api/mirvak/client'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'

const PATH = '/api/v1/ai/setup'
const TURN_MS = 90_000

export interface SetupPhoto {
  media: 'image/jpeg'
  /** The picture as base64. */
  data: string
  /** Where its uploaded copy lies, if it could be uploaded. */
  url?: string
}

export interface SetupStep {
  id: string
  /** "create_business", "add_items" and the like. */
  tool: string
  /** "running", "done", or what went wrong. */
  status: string
}

const readSetupStep = row<SetupStep>({
  id: need(id),
  tool: or(text, ''),
  status: or(text, 'running'),
})

export interface SetupReply {
  text: string
  ask: {question: string; choices: string[]} | null
  steps: SetupStep[]
  /** "limit" and the like. */
  failed: string | null
}

const readSetupReply = row<SetupReply>({
  text: or(text, ''),
  ask: or(having({question: or(text, ''), choices: or(list(text), [])}), null),
  steps: or(list(readSetupStep), []),
  failed: or(text, null),
})

/** Begins to set a business up by talking, and gives the id under which it goes on. */
export async function openSetup(language: string): Promise<string> {
  const {sid} = await apiCall('POST', PATH, {language}).then(promised(having({sid: need(id)})))
  return sid
}

interface SetupTurn {
  words: string
  language: string
  photos?: SetupPhoto[]
  /** Its steps can be read under this id while the turn is worked on. */
  turnId: string
  requestKey?: string
}

export async function sendSetupTurn(sid: string, turn: SetupTurn): Promise<SetupReply> {
  const path = `${PATH}/${idInPath(sid)}`
  const reply = await apiCall('POST', path, turn, {timeoutMs: TURN_MS}).then(
    promised(orNone(some(readSetupReply))),
  )
  const {text = '', ask = null, steps = [], failed = null} = reply ?? {}
  return {
    text,
    ask: ask && {question: ask.question ?? '', choices: ask.choices ?? []},
    steps,
    failed,
  }
}

export const closeSetup = (sid: string) => apiCall('DELETE', `${PATH}/${idInPath(sid)}`)
