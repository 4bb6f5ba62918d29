import {useState} from 'react'
import {createLatest} from '@/base/latest'
import {useIsHere} from '@/base/useIsHere'
import {seatAt} from '@/state/mariass/online/tables'
import {forgetSeat} from '@/state/mariass/online/useKeptSeat'
import {getUpFrom} from '@/state/mariass/online/useOnlineTable'
import {getKeptTable} from '@/state/mariass/table'
import {useLeaveQuestion} from './useLeaveQuestion'

/**
 * Leads to a table by its code, or to a new one without. Whoever sits down there gets up elsewhere: in the middle of a
 * match they are asked before, and may be led back to it. `stop`: they have gone somewhere else.
 */
export function useWayTo() {
  const question = useLeaveQuestion()
  const isHere = useIsHere()
  const [latest] = useState(createLatest)

  const leadTo = async (code: string | undefined, me: string, go: (code?: string) => void) => {
    const kept = getKeptTable()
    if (!kept || kept.code === code?.toUpperCase()) return go(code)
    const isWanted = latest.start()
    const {sits, plays} = await seatAt(kept, me)
    if (!isWanted() || !isHere()) return
    // A match that began since then has taken the stake.
    const stake = kept.playing ? kept.stake : undefined
    const answer = plays ? await question('players', stake) : 'leave'
    // By a code the service itself has them get up. In a room of their own they begin whatever they like.
    const isOwnRoom = !plays && kept.private && kept.owner === me
    const getsUp = sits && answer === 'leave' && !code && !isOwnRoom
    if (getsUp && (await getUpFrom(kept.code))) forgetSeat()
    if (answer && isWanted() && isHere()) go(answer === 'leave' ? code : kept.code)
  }
  return {leadTo, stop: latest.cancel}
}
