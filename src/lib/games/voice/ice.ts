import {STUN_URLS} from '@/env/games'
import {messageOf} from '@/lib/errors/log'
import {scrubError} from '@/lib/errors/scrub'
import type {Note} from './mesh/types'

/** How long an answer is used without asking again, at most. */
export const ICE_FRESH_MS = 1_800_000
const MARGIN_MS = 60_000
const LEAST_USABLE_MS = 60_000
const USUAL_TTL = 3600

/** Public servers, for the time when the backend names none. */
export const STUN_ONLY: RTCIceServer[] = STUN_URLS.map(urls => ({urls}))

interface IceAnswer {
  success?: boolean
  data?: {iceServers?: unknown; ttl?: number}
}

/** Whoever opens a connection may change what it is given. */
const copy = (servers: RTCIceServer[]) => servers.map(server => ({...server}))

function readServers({success, data}: IceAnswer) {
  const servers = success === true && Array.isArray(data?.iceServers) ? data.iceServers : []
  const isServer = (one: RTCIceServer | null) =>
    typeof one?.urls === 'string' || Array.isArray(one?.urls)
  return copy(servers.filter(isServer))
}

/**
 * The servers that help two phones to find each other, asked for once and kept while they are good. It never
 * fails. The entries hold passwords: they have no place in a log.
 */
export function makeIceCache(
  request: () => Promise<IceAnswer>,
  {now = Date.now, warn}: {now?: () => number; warn?: Note} = {},
) {
  let kept: {servers: RTCIceServer[]; freshUntil: number; usableUntil: number} | undefined
  let asking: Promise<RTCIceServer[]> | undefined

  async function ask(start: number) {
    try {
      const answer = await request()
      const servers = readServers(answer)
      if (servers.length) {
        const ttl = Number(answer.data?.ttl) > 0 ? Number(answer.data?.ttl) : USUAL_TTL
        const usable = Math.max(ttl * 1000 - MARGIN_MS, LEAST_USABLE_MS)
        const freshUntil = start + Math.min(ICE_FRESH_MS, usable)
        kept = {servers, freshUntil, usableUntil: start + usable}
        return servers
      }
      warn?.('game voice: no ice servers in the answer')
    } catch (error) {
      warn?.('game voice: ice servers could not be fetched', {error: scrubError(messageOf(error))})
    }
    return kept && now() < kept.usableUntil ? kept.servers : STUN_ONLY
  }

  return async function iceServers() {
    const start = now()
    if (kept && start < kept.freshUntil) return copy(kept.servers)
    asking ??= ask(start).finally(() => {
      asking = undefined
    })
    return copy(await asking)
  }
}
