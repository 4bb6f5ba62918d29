import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {logger} from '@/logger'

type Role = 'user' | 'assistant'
type ToolAction = 'book' | 'ride' | 'order'

/** A page that was opened to get something done for the user, and what became of it. */
export interface ToolSession {
  id: string
  kind: string
  notes: readonly {role: Role; text: string}[]
  result?: {label: string; action: ToolAction}
}

const MOST_SESSIONS = 20

const store = createStore<readonly ToolSession[]>([])
let started = 0

registerAccountReset('tool sessions', () => store.set([]))

/** For a view that tells how an errand goes. */
export const useToolSessions = () => store.useValue()

/** Opens a session; the page gets its id. */
export function startToolSession(kind: string): string {
  const id = `tool-${++started}`
  store.set(sessions => [...sessions, {id, kind, notes: []}].slice(-MOST_SESSIONS))
  return id
}

const change = (id: string | undefined, next: (session: ToolSession) => ToolSession) =>
  store.set(sessions =>
    sessions.some(one => one.id === id && !one.result)
      ? sessions.map(one => (one.id === id ? next(one) : one))
      : sessions,
  )

export const noteToolStep = (session: string, role: Role, text: string) =>
  change(session, one => ({...one, notes: [...one.notes, {role, text}]}))

/** What has no session, or one that is over, is left alone. */
export const finishToolSession = (
  session: string | undefined,
  label: string,
  {action}: {action: ToolAction},
) => change(session, one => ({...one, result: {label, action}}))

/** What happened on a page so far, for the assistant who is asked over it. */
export function storyOfSession(id: string | undefined): string | undefined {
  const session = store.get().find(one => one.id === id)
  if (!session?.notes.length && !session?.result) return
  const steps = session.notes.map(
    ({role, text}) => `${role === 'user' ? 'The person' : 'The page'}: ${text}`,
  )
  const end = session.result ? [`Done: ${session.result.label}`] : []
  return [`The person has the page "${session.kind}" open.`, ...steps, ...end].join('\n')
}

/** The steps of a page that may have been opened without a session. */
export function useToolNotes(session?: string) {
  const quietly = (step: () => void) => {
    try {
      if (session) step()
    } catch (error) {
      logger.warn('assistant: a step was not noted', {safeMessage: String(error)})
    }
  }
  return {
    note: (role: Role, text: string) => quietly(() => noteToolStep(session!, role, text)),
    finish: (label: string, action: ToolAction) =>
      quietly(() => finishToolSession(session, label, {action})),
  }
}
