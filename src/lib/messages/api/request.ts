import {MirvakApiError} from '@/lib/api/mirvak/client'

const CHAT = '/api/v1/chat'

type Query = Record<string, string | number | boolean | null | undefined>

/** Values go out only when they say something, in the order in which they are given. */
export function chatPath(steps: string[], query: Query = {}): string {
  const path = [CHAT, ...steps.map(inPath)].join('/')
  const given = Object.entries(query).filter(([, value]) => value)
  const pairs = given.map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
  return pairs.length ? `${path}?${pairs.join('&')}` : path
}

/** Ids come from links and pushes, too: each stays one step of the path. */
function inPath(step: string) {
  if (!step || step === '.' || step === '..')
    throw new MirvakApiError('Not an id', 400, 'INVALID_ID')
  return encodeURIComponent(step)
}
