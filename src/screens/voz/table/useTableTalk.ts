/*
 * Joins the table's connection with its voice chat: voice signals go out through `rtc` and come in
 * through `onRtc`, and the player's own microphone state is announced over the same line. `micOf`
 * then gives the mark for a person, or nothing where there is no voice.
 */
import {useEffect, useEffectEvent, useRef} from 'react'
import {IS_GAMES_APP} from '@/env'
import type {SigTableAsk} from '@/lib/voz/api/line/types'
import {useTableVoice} from '@/state/games/voice/voice'
import {useSigTable} from '@/state/voz/online/useSigTable'
import {useVoicesAt} from '@/state/voz/useVoicesAt'
import type {MicState} from './faces/FaceMark'

/** The line to a table, and the voices that it brings together where the table is private. */
export function useTableTalk(ask: SigTableAsk) {
  // The line needs a receiver before `useTableVoice`, which itself needs the line, can supply one.
  // The ref breaks that circle; until the effect below fills it, incoming data is dropped.
  const hear = useRef<(from: string, data: unknown) => void>(() => {})
  const line = useSigTable({ask, onRtc: (from, data) => hear.current(from, data)})
  const {table, ready, ended, speaking, rtc, mic} = line
  const me = line.me?.did ?? null
  const hasVoice = IS_GAMES_APP && !!table?.private && !ended
  const voice = useTableVoice({
    me: me ?? undefined,
    send: rtc,
    lineUp: ready,
    enabled: hasVoice,
    micsOn: speaking,
  })
  const {take, on} = voice
  useEffect(() => {
    hear.current = take
  }, [take])

  const seated = table?.seats.flatMap(({person, connected}) =>
    person && connected ? [person.did] : [],
  )
  const watching = table?.spectators.map(({did}) => did)
  const muted = useVoicesAt(table?.code, [...(seated ?? []), ...(watching ?? [])], voice)

  // Everybody sees whose microphone is on. It begins off.
  const tellMic = useEffectEvent(mic)
  // Starts as false to match a microphone that begins off, so mounting announces nothing and just
  // real changes are told.
  const wasOn = useRef(false)
  useEffect(() => {
    if (wasOn.current === on) return
    wasOn.current = on
    tellMic(on)
  }, [on])

  const micOf = (did: string): MicState | undefined => {
    if (!hasVoice) return undefined
    if (muted.has(did)) return 'muted'
    // One's own state comes from the local voice, others' from what the line reports. Being muted
    // has already taken precedence over both.
    const isOn = did === me ? on : speaking.has(did)
    return isOn ? 'on' : 'off'
  }
  return {line, me, voice, hasVoice, muted, micOf}
}
