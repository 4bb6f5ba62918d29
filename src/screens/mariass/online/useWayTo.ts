import {useState} from 'react'
import {createLatest} from '@/base/latest'
import {useIsHere} from '@/base/useIsHere'
import {playsAt} from '@/state/mariass/online/tables'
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
    const plays = await playsAt(kept, me)
    if (!isWanted() || !isHere()) return
    // A match that began since then has taken the stake.
    const stake = kept.playing ? kept.stake : undefined
    const answer = plays ? await question('players', stake) : 'leave'
    // By a code the service itself has them get up.
    if (plays && answer === 'leave' && !code && (await getUpFrom(kept.code))) forgetSeat()
    if (answer && isWanted() && isHere()) go(answer === 'leave' ? code : kept.code)
  }
  return {leadTo, stop: latest.cancel}
}
