import {useState} from 'react'
import {isPlaying} from '@/lib/voz/table/record'
import type {VozTableHook} from '@/state/voz/online/useSigTable'

/** The board stays until the player goes on from it, though the table waits for the next match by then. */
export function useBoard({table, ended, newest}: VozTableHook) {
  const [board, setBoard] = useState<'none' | 'match' | 'end'>('none')
  const [matches, setMatches] = useState(0)
  const plays = isPlaying(table) && !ended
  if (plays && board !== 'match') {
    setBoard('match')
    setMatches(matches + 1)
  }
  if (!plays && board === 'match') setBoard(newest()?.phase === 'over' ? 'end' : 'none')
  return {isOpen: board !== 'none', matches, close: () => setBoard('none')}
}
