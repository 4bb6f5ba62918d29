import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {attempt} from '@/base/attempt'
import {unwrap} from '@/lib/api/mirvak/client'
import {backendNow} from '@/lib/api/mirvak/clock'
import {acceptBattle, challengeBattle, declineBattle, getActiveBattle} from '@/lib/live/api/battles'
import type {LiveStreamRecord} from '@/lib/live/api/streaming/streams'
import {isolated} from '@/lib/strings/text'
import * as Toast from '@/state/shell/toasts'
import {type BattleState, NO_BATTLE, useBattleEvents} from './battle'
import type {LiveSession} from './session/useLiveSession'

/** How long a challenged host has to answer. */
export const ANSWER_MS = 30_000
/** Whoever asks waits a little longer: the answer has a way to go. */
const LATE_MS = 5000
/**
 * How long the result stands. By then the server has parted the rooms, so that the other host is never taken
 * for a guest.
 */
const RESULT_MS = 6400

/** What this host has asked another, and still waits for. */
interface Sent {
  battleId: string
  did: string
  name: string
}

export interface RoomBattle extends BattleState {
  sent: Sent | null
  challenge(stream: LiveStreamRecord): Promise<void>
  withdraw(): void
  /** Says yes or no to whoever asks. */
  answer(isYes: boolean): Promise<void>
}

interface Options {
  session: LiveSession
  isHost: boolean
  /** Names of both directions in one line. */
  inLine: (words: string) => string
}

/** The battle of the room, and what its host says to others about one. */
export function useBattle({session, isHost, inLine}: Options): RoomBattle {
  const {t} = useLingui()
  const {on, streamId, phase} = session
  const isLive = phase === 'live'
  const {battle, dropAsk} = useBattleEvents({on, streamId, isHost, enabled: isLive})
  const [sent, setSent] = useState<Sent | null>(null)
  /** The beginning of the last one that has been shown to its end. Not every battle has an id. */
  const [seen, setSeen] = useState<number>()

  const {since} = battle
  const isOver = battle.phase === 'over'
  useEffect(() => {
    if (!isOver) return
    const timer = setTimeout(() => setSeen(since), RESULT_MS)
    return () => clearTimeout(timer)
  }, [isOver, since])

  // The end was told while this phone was in a tunnel.
  const {until} = battle
  useEffect(() => {
    if (until === null || !streamId) return
    const look = async () => {
      const answer = await getActiveBattle(streamId).catch(() => undefined)
      if (answer?.success && !answer.data) setSeen(since)
    }
    const timer = setTimeout(look, Math.max(0, until - backendNow()) + LATE_MS)
    return () => clearTimeout(timer)
  }, [until, streamId, since])

  if (sent && (!isLive || battle.phase === 'on')) setSent(null)
  const withdraw = () => {
    if (sent) void declineBattle(sent.battleId).catch(() => {})
    setSent(null)
  }
  const tellNo = useEffectEvent((name: string) => {
    withdraw()
    Toast.show(inLine(t`${name} can’t battle right now`))
  })
  useEffect(() => {
    if (!sent) return
    const stop = on('battle-declined', ({battleId: declined}) => {
      if (String(declined) === sent.battleId) tellNo(sent.name)
    })
    const timer = setTimeout(() => tellNo(sent.name), ANSWER_MS + LATE_MS)
    return () => {
      stop()
      clearTimeout(timer)
    }
  }, [on, sent])

  const isShown = isLive && seen !== since
  return {
    ...(isShown ? battle : {...NO_BATTLE, ask: battle.ask}),
    sent,
    withdraw,
    async challenge({id, broadcasterDid, broadcasterName, broadcasterHandle = ''}) {
      if (!streamId) return
      await attempt(async () => {
        const {id: battleId} = unwrap(await challengeBattle(streamId, id))
        const name = isolated(broadcasterName?.trim() || broadcasterHandle)
        setSent({battleId: String(battleId), did: broadcasterDid, name})
      }, Toast.showError)
    },
    async answer(isYes) {
      const {ask} = battle
      if (!ask) return
      await attempt(
        async () => {
          unwrap(await (isYes ? acceptBattle : declineBattle)(ask.battleId))
        },
        error => {
          if (isYes) Toast.showError(error)
        },
      )
      dropAsk()
    },
  }
}
