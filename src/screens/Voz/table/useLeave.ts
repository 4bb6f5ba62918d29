import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useRef} from 'react'
import {showNotice} from '@/components/NoticeSheet'
import {isPlaying, type SigOnlineTable} from '@/lib/sig/table/record'
import {seatLeft, seatOut} from '@/lib/sig/table/signs'
import {onBackButton} from '@/platform/back-button'
import type {SigTableHook} from '@/state/games/sig/online/useSigTable'
import {useGoBack} from '@/state/shell/navigation/go-back'

const hasSeat = (table: SigOnlineTable, me: string | null) =>
  table.seats.some(seat => seat.person?.did === me && !seatLeft(seat) && !seatOut(seat))

/** The way out. In the middle of a match it is asked about. */
export function useLeave({table, ended, leave}: SigTableHook, me: string | null) {
  const {t} = useLingui()
  const goBack = useGoBack()
  const isAsking = useRef(false)

  const go = () => {
    if (!ended) leave()
    goBack()
  }
  const ask = async () => {
    if (isAsking.current) return
    if (ended || !isPlaying(table) || !hasSeat(table, me)) return go()
    isAsking.current = true
    const answer = await showNotice({
      title: t`Leave the match?`,
      body: table.private
        ? t`The house plays on for you. You can come back to your seat.`
        : t`The house takes your seat for good.`,
      actions: [
        {key: 'stay', label: t`Stay`, tone: 'strong'},
        {key: 'leave', label: t`Leave`},
      ],
    })
    isAsking.current = false
    if (answer === 'leave') go()
  }
  const onBack = useEffectEvent(() => {
    void ask()
    return true
  })
  const isFocused = useIsFocused()
  useEffect(() => {
    if (isFocused) return onBackButton(() => onBack())
  }, [isFocused])
  return {ask, go}
}
