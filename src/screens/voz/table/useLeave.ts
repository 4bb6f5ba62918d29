import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useAskToLeave} from '@/components/voz/match/useAskToLeave'
import {leaveSigTable} from '@/lib/voz/api/tables'
import {isPlaying} from '@/lib/voz/table/record'
import {hasSeat} from '@/lib/voz/table/signs'
import {useBackButton} from '@/state/shell/layers'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {VozTableHook} from '@/state/voz/online/useSigTable'

/** The way out. In the middle of a match it is asked about. `onLeave` runs while the seat is still there. */
export function useLeave(
  {table, ended, status, leave}: VozTableHook,
  me: string | null,
  onLeave: (isTold: boolean) => void,
) {
  const {t} = useLingui()
  const goBack = useGoBack()

  const giveUp = () => {
    if (ended) return
    // A line that is down says nothing. The seat of a private match is kept in any case.
    const isTold = status === 'open'
    onLeave(isTold)
    if (!isTold && table && !(table.private && isPlaying(table))) {
      leaveSigTable(table.code).catch(() => {})
    }
    leave()
  }
  const go = () => {
    giveUp()
    goBack()
  }
  const isFree = !!ended || !isPlaying(table) || !hasSeat(table, me)
  const body = table?.private
    ? t`The house plays on for you. You can come back to your seat.`
    : t`The house takes your seat for good.`
  const ask = useAskToLeave(isFree, {body}, go)
  useBackButton(() => void ask(), useIsFocused())
  return {ask, go, giveUp}
}
