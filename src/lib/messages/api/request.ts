import {idInPath} from '@/lib/api/mirvak/request'

const CHAT = '/api/v1/chat'

type Query = Record<string, string | number | boolean | null | undefined>

/** Values go out only when they say something, in the order in which they are given. */
export function chatPath(steps: string[], query: Query = {}): string {
  const path = [CHAT, ...steps.map(idInPath)].join('/')
  const given = Object.entries(query).filter(([, value]) => value)
  const pairs = given.map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
  return pairs.length ? `${path}?${pairs.join('&')}` : path
}
