import {useEffect, useEffectEvent, useRef} from 'react'
import {IS_GAMES_APP} from '@/env'
import type {TableOpening} from '@/lib/mariass/match/opening'
import {useTableVoice} from '@/state/games/voice/voice'
import {useOnlineTable} from '@/state/mariass/online/useOnlineTable'

/** The line to a table, and the voices that it brings together where the table is private. */
export function useTableTalk(opening: TableOpening, me: string) {
  const hear = useRef<(from: string, data: unknown) => void>(() => {})
  const online = useOnlineTable({opening, onRtc: (from, data) => hear.current(from, data)})
  const {table, ended, status, speaking} = online
  const voice = useTableVoice({
    me,
    send: online.rtc,
    lineUp: status === 'open' && !!table,
    micsOn: speaking,
    enabled: IS_GAMES_APP && !!table?.private && !ended,
  })
  const {take, on, setPeers} = voice
  useEffect(() => {
    hear.current = take
  }, [take])
  const here = table?.seats.flatMap(({person, connected}) =>
    person && connected ? person.did : [],
  )
  const dids = here?.join(' ') ?? ''
  useEffect(() => setPeers(dids.split(' ').filter(Boolean)), [dids, setPeers])

  // Everybody sees whose microphone is on. It begins off.
  const tellMic = useEffectEvent(online.mic)
  const wasOn = useRef(false)
  useEffect(() => {
    if (wasOn.current === on) return
    wasOn.current = on
    tellMic(on)
  }, [on])
  return {online, voice}
}
