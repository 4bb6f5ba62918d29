import {IS_DEV} from '@/env'

const MARKS = {
  SOCKET: '🔌',
  HTTP: '🌐',
  DB: '🗄\uFE0F',
  ROUTER: '🔀',
  AGENT: '🧠',
  PROVIDER: '📦',
  VOICE: '🎤',
  'WS-EVENT': '⚡',
}

type DebugLayer = keyof typeof MARKS

type Data = Record<string, unknown>

interface DebugEntry {
  layer: DebugLayer
  action: string
  data?: Data
  timestamp: number
}

/**
 * A trace of the network and realtime layers for a developer, off until `enabled` is set. Tokens and
 * whole DIDs have no place in it.
 */
export class MirvakDebugLogger {
  enabled = false
  /** Empty lets every layer through. */
  filter: DebugLayer[] = []
  history: DebugEntry[] = []
  maxHistory = 200

  log(layer: DebugLayer, action: string, data?: Data) {
    if (!this.enabled) return
    if (this.filter.length > 0 && !this.filter.includes(layer)) return
    const entry = {layer, action, data, timestamp: Date.now()}
    this.history.push(entry)
    if (this.history.length > this.maxHistory) this.history.shift()
    print(entry)
  }

  error(layer: DebugLayer, action: string, err: unknown, data?: Data) {
    if (!this.enabled) return
    const isError = err instanceof Error
    this.log(layer, `❌ ${action}`, {
      error: isError ? err.message : String(err),
      ...(isError && err.stack ? {stack: err.stack.split('\n').slice(0, 3).join('\n')} : {}),
      ...data,
    })
  }

  transition(layer: DebugLayer, from: string, to: string, data?: Data) {
    if (this.enabled) this.log(layer, `${from} → ${to}`, data)
  }

  time(layer: DebugLayer, action: string, data?: Data) {
    const start = Date.now()
    if (this.enabled) this.log(layer, `⏱ START ${action}`, data)
    return () => {
      if (this.enabled) this.log(layer, `⏱ END ${action} (${Date.now() - start}ms)`, data)
    }
  }

  dump() {
    for (const entry of this.history) print(entry)
  }

  clear() {
    this.history = []
  }

  getHistory() {
    return [...this.history]
  }
}

function print({layer, action, data, timestamp}: DebugEntry) {
  if (!IS_DEV) return
  const time = new Date(timestamp).toISOString().slice(11, 23)
  const line = `${MARKS[layer]} [${layer}] ${time} — ${action}`
  if (data && Object.keys(data).length > 0) console.log(line, data)
  else console.log(line)
}

export const MirvakDebug = new MirvakDebugLogger()
