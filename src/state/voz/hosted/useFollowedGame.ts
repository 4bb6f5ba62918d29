import {useEffect, useEffectEvent, useState} from 'react'
import type {SigAction, Team} from '@/lib/voz/engine/types'
import {afterStep, NOTHING_HEARD, withStep} from './follow'
import type {HostedLine} from './line'
import {ASK, actWord, type Lobby, readLobby, readStep, sideWord} from './wire'

/** An action that got lost can be made again. */
const ANSWER_MS = 6000

/** A match that runs on its host's phone, for everybody else. */
export function useFollowedGame({host, isUp, isKept, send, onData}: HostedLine) {
  const [now, setNow] = useState(NOTHING_HEARD)
  const [lobby, setLobby] = useState<Lobby>({house: [0, 0], pieces: 'twigs'})
  const {shown, isSettled, answering} = now

  const take = useEffectEvent((data: unknown, from: string) => {
    if (from !== host) return
    const step = readStep(data)
    if (step) return setNow(before => withStep(before, step))
    const waiting = readLobby(data)
    if (!waiting) return
    setLobby(waiting)
    // A match that was given up is gone. One that ended stays until the player goes on.
    setNow(before => (before.shown?.state.phase === 'over' ? before : NOTHING_HEARD))
  })
  useEffect(() => onData((data, from) => take(data, from)), [onData])

  const ask = useEffectEvent(() => send(ASK))
  useEffect(() => {
    if (isUp && !isKept) ask()
  }, [isUp, isKept])
  useEffect(() => {
    if (answering === null) return
    const timer = setTimeout(() => {
      setNow(before => ({...before, answering: null}))
      ask()
    }, ANSWER_MS)
    return () => clearTimeout(timer)
  }, [answering])

  return {
    shown,
    lobby,
    isAnswering: answering !== null,
    act(action: SigAction) {
      if (!shown || !isUp || !isSettled || answering !== null) return false
      send(actWord(shown.key, shown.seq, action))
      setNow(before => ({...before, answering: shown.seq}))
      return true
    },
    settle: (seq: number) => setNow(before => afterStep(before, seq)),
    sit: (side: Team) => send(sideWord(side)),
    /** Back to a seat that the house has taken meanwhile. */
    comeBack: () => send(ASK),
    /** From the end of a match back to the others. */
    goOn: () => setNow(NOTHING_HEARD),
  }
}
