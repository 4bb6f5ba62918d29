import type {GameRoomHook} from '@/state/games/rooms/useGameRoom'

/** What carries a hosted match between the phones that play it. */
export interface HostedLine {
  me: string | undefined
  /** On whose phone it runs. */
  host: string | undefined
  isUp: boolean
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
