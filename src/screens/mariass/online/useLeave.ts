import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useRef} from 'react'
import {showNotice} from '@/components/NoticeSheet'
import {forgetSeat} from '@/state/mariass/online/useKeptSeat'
import type {OnlineTableHook} from '@/state/mariass/online/useOnlineTable'
import {useBackButton} from '@/state/shell/layers'

/** The way out. In the middle of a match it is asked about. */
export function useLeave(online: OnlineTableHook, onLeave: () => void) {
  const {t} = useLingui()
  const {table, watching, ended} = online
  const isPlaying = table?.phase === 'playing' && !watching && !ended
  const isAsking = useRef(false)

  const getUp = () => {
    const isTold = online.leave()
    if (table && isTold) forgetSeat()
  }
  const ask = async () => {
    if (isAsking.current) return
    if (isPlaying) {
      isAsking.current = true
      const answer = await showNotice({
        title: t`Leave the match?`,
        body: t`The house plays on for you.`,
        actions: [
          {key: 'stay', label: t`Keep playing`, tone: 'strong'},
          {key: 'leave', label: t`Leave`},
        ],
      })
      isAsking.current = false
      if (answer !== 'leave') return
    }
    getUp()
    onLeave()
  }
  const leave = () => void ask()
  useBackButton(leave, useIsFocused())
  return {getUp, leave}
}
