import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import * as Toast from '@/components/Toast'
import {IS_GAMES_APP} from '@/env'
import type {OnlineTableHook} from '@/state/mariass/online/useOnlineTable'

interface Options {
  hasSeat: boolean
  getUp: () => void
  onLeave: () => void
}

/**
 * The next match would cost chips, which nobody has in this edition, and begins without asking: whoever sits there
 * gets up before.
 */
export function useStakeRule({table}: OnlineTableHook, {hasSeat, getUp, onLeave}: Options) {
  const {t} = useLingui()
  const hasStake = (table?.stake ?? 0) > 0
  const costsChips = !IS_GAMES_APP && hasStake && hasSeat && table?.phase !== 'playing'
  const isOver = table?.phase === 'over'
  const refuse = useEffectEvent(() => {
    getUp()
    // Who came during a match has played it for nothing, and may see how it ended.
    if (isOver) return
    Toast.show(t`This table plays for chips. Join it in Mirvak Games.`, {type: 'warning'})
    onLeave()
  })
  useEffect(() => {
    if (costsChips) refuse()
  }, [costsChips, isOver])
}
