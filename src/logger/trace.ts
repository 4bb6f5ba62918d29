import {IS_GAMES_APP} from '@/env'
import {logger, type Metadata} from './index'

type NativeHook = (line: string, level: number) => void

/** Where the phone's script engine writes to the system's own log. */
const nativeHook = () => (globalThis as {nativeLoggingHook?: unknown}).nativeLoggingHook

const INFO = 1

function textOf(context: Metadata) {
  if (!Object.keys(context).length) return ''
  try {
    return ` ${JSON.stringify(context)}`
  } catch {
    return ''
  }
}

/** A line of the system's log, for phones that no developer's console is joined to. */
export function nativeLine(message: string, context: Metadata = {}, hook = nativeHook()) {
  if (typeof hook !== 'function') return
  try {
    ;(hook as NativeHook)(`[sig] ${message}${textOf(context)}`, INFO)
  } catch {
    // Whatever is traced goes on.
  }
}

/** What the online tables and their voices do, step by step. */
export function traceNote(message: string, context: Metadata = {}) {
  logger.info(message, context)
  nativeLine(message, context)
}

/** Voices are traced in the games edition alone. */
export const voiceNote = IS_GAMES_APP ? traceNote : undefined
