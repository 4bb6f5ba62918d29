import {useIsFocused} from '@react-navigation/native'
import {forgetSeat} from '@/state/mariass/online/useKeptSeat'
import type {OnlineTableHook} from '@/state/mariass/online/useOnlineTable'
import {useBackButton} from '@/state/shell/layers'
import {useLeaveQuestion} from './useLeaveQuestion'

interface Options {
  me: string
  /** The chips that they have put in for this match, if that is known. */
  stake: number | undefined
  onLeave: () => void
}

/** The ways out. In the middle of a match it is asked about. */
export function useLeave(online: OnlineTableHook, {me, stake, onLeave}: Options) {
  const {table, watching, ended} = online
  const isPlaying = table?.phase === 'playing' && !watching && !ended
  const isAwaited =
    table?.owner === me && table.seats.some(({person}) => person && person.did !== me)
  const question = useLeaveQuestion()

  const getUp = () => {
    const isTold = online.leave()
    if (table && isTold) forgetSeat()
  }
  const ask = async () => {
    if (isPlaying && (await question('players', stake)) !== 'leave') return
    getUp()
    onLeave()
  }
  /** From the room before the match to another game. Friends can't begin without the owner. */
  const leaveFor = async (game: () => void) => {
    if (isAwaited && (await question('friends')) !== 'leave') return
    getUp()
    game()
  }
  const leave = () => void ask()
  useBackButton(leave, useIsFocused())
  return {getUp, leave, leaveFor}
}
