import {useEffect, useState} from 'react'
import type {SigState} from '@/lib/voz/engine/types'
import {CHEER_MS} from '../board/cheer'
import {useWinHaptic} from '../sound/useWinHaptic'
import {useWinMusic} from '../sound/useWinMusic'

interface Input {
  state: SigState
  /** Whoever comes when all is over has nothing to see before the card. */
  isLate: boolean
  /** Somebody at this phone is on the side that won. */
  hasWon: boolean
  sound: boolean
  inFront: boolean
  holdsAudio?: boolean
}

/** A match ends with a cheer, and then with a card, behind which the music plays on. */
export function useMatchEnd(input: Input) {
  const {state, isLate, hasWon, sound, inFront, holdsAudio = false} = input
  const [shown, setShown] = useState<'cheer' | 'card'>()
  const end = shown ?? (isLate ? 'card' : undefined)
  const playMusic = useWinMusic(sound, holdsAudio, !!shown || !isLate, inFront)
  const buzz = useWinHaptic()
  useEffect(() => {
    if (shown !== 'cheer') return
    const timer = setTimeout(setShown, CHEER_MS, 'card')
    return () => clearTimeout(timer)
  }, [shown])
  /** The board has shown the last step. */
  const finish = () => {
    if (state.phase !== 'over' || end) return
    setShown(state.winner === null ? 'card' : 'cheer')
    if (!hasWon) return
    playMusic()
    buzz()
  }
  return {end, finish}
}
