/*
 * Ties one `SigTableLine` to the life of a component. The line is built once, started and stopped
 * by an effect, and read through `useSyncExternalStore`. Callers get its snapshot, its own
 * methods, and small wrappers that each send one message tagged by `t`.
 */
import {useEffect, useRef, useState, useSyncExternalStore} from 'react'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {SigTableLine} from '@/lib/voz/api/line/line'
import type {SigTableAsk} from '@/lib/voz/api/line/types'
import {readMySig} from '@/lib/voz/api/players'
import {sigSocketUrl} from '@/lib/voz/api/socket'
import type {SigRules} from '@/lib/voz/engine/rules'
import type {Team} from '@/lib/voz/engine/types'
import type {SigPieces} from '@/lib/voz/seats/table'
import {useGameToken} from '@/state/games/token'

interface Input {
  /** The first one holds: another wish needs another view. */
  ask: SigTableAsk
  enabled?: boolean
  onRtc?: (from: string, data: unknown) => void
}

export interface VozLayout {
  sides?: [number, number]
  pieces?: SigPieces
  rules?: Partial<SigRules>
  name?: string
}

/** Life at one online table, for as long as the view is there. */
export function useSigTable({ask, enabled = true, onRtc}: Input) {
  const token = useGameToken()
  // The line is built on the first render and keeps its callbacks, so they read through this ref.
  // Captured directly, `token` and `onRtc` would stay those of the first render.
  const latest = useRef({token, onRtc})
  useEffect(() => {
    latest.current = {token, onRtc}
  })
  const [line] = useState(
    () =>
      new SigTableLine(ask, {
        connect: given => new WebSocket(sigSocketUrl(given)),
        token: () => getMirvakApiClient().getJwtToken() ?? latest.current.token,
        // Any request of the account has its token renewed where it is refused.
        renew: () => void readMySig(),
        onRtc: (from, data) => latest.current.onRtc?.(from, data),
      }),
  )
  // Only having a token counts, not which one: a renewed token leaves this true and the line
  // running, while losing it stops the line.
  const isOn = enabled && token !== undefined
  useEffect(() => {
    if (!isOn) return
    line.start()
    return () => line.stop()
  }, [isOn, line])

  const snapshot = useSyncExternalStore(line.subscribe, line.getSnapshot, line.getSnapshot)
  // These are handed out detached from `line`, so they have to work without `this`.
  const {act, settle, newest, invited, back, atyarNow, say, leave, reconnect, stay, go} = line
  const {send} = line
  return {
    ...snapshot,
    ready: line.ready,
    act,
    settle,
    newest,
    invited,
    back,
    atyarNow,
    say,
    leave,
    reconnect,
    stay,
    go,
    side: (team: Team | null) => send({t: 'side', team}),
    sit: (seat: number) => send({t: 'sit', seat}),
    seat: (did: string, team: Team | null) => send({t: 'seat', did, team}),
    layout: (patch: VozLayout) => send({t: 'layout', ...patch}),
    kick: (did: string) => send({t: 'kick', did}),
    // Goes out as `start`, not under its own name.
    deal: () => send({t: 'start'}),
    rtc: (to: string, data: unknown) => send({t: 'rtc', to, data}),
    mic: (on: boolean) => send({t: 'mic', on}),
  }
}

export type VozTableHook = ReturnType<typeof useSigTable>
