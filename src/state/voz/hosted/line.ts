import {isRecord} from '@/base/values'
import type {GameRoomHook} from '@/state/games/rooms/useGameRoom'
import type {LiveSession} from '@/state/live/session/useLiveSession'

/** What carries a hosted match between the phones that play it. */
export interface HostedLine {
  me: string | undefined
  /** On whose phone it runs. */
  host: string | undefined
  isUp: boolean
  /** Whoever comes hears from the server what the host said last. */
  isKept?: true
  /** The host speaks to everybody, all others to the host. */
  send(word: object): void
  /** `from` is who the server says it was. */
  onData(listener: (data: unknown, from: string) => void): () => void
}

export function roomLine({me, room, status, send, onData}: GameRoomHook): HostedLine {
  const host = room?.host
  const to = host === me ? undefined : host
  return {me, host, isUp: !!room && status === 'open', send: word => send(word, to), onData}
}

type Live = Pick<
  LiveSession,
  'hostDid' | 'phase' | 'isReconnecting' | 'sendGame' | 'sendGameTo' | 'onGame'
>

/** In a live, other games are told over the same line. */
const HEAD = {g: 'sig', v: 1}

export function liveLine(session: Live, me: string | undefined): HostedLine {
  const {hostDid: host, phase, isReconnecting, sendGame, sendGameTo, onGame} = session
  return {
    me,
    host,
    isKept: true,
    isUp: phase === 'live' && !isReconnecting,
    send(word) {
      const message = {...HEAD, ...word}
      if (host === me) sendGame(message)
      else if (host) sendGameTo(host, message)
    },
    onData: listener =>
      onGame(({payload, fromDid}) => {
        const isOurs = isRecord(payload) && payload.g === HEAD.g && payload.v === HEAD.v
        if (isOurs && fromDid) listener(payload, fromDid)
      }),
  }
}
