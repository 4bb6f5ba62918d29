import {useLingui} from '@lingui/react/macro'
import {useNavigation, usePreventRemove} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {useIsHere} from '@/base/useIsHere'
import {Alert} from '@/components/Alert/Alert'
import {type LeaveGuard, useSetLeaveGuard} from '@/components/forms/header-actions'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {useTellUnsaved} from './unsaved'

interface Words {
  title?: string
  /** What would be lost. */
  message: string
  stay: string
}

/**
 * Asks before what was written is lost, also where the studio shows the screen beside others. Gives the way out
 * once it is kept. `onDiscard` hears when it is not.
 */
export function useLeave(isDirty: boolean, onDiscard?: () => void, words?: Words) {
  const {t} = useLingui()
  const navigation = useNavigation<ScreenNavigation>()
  const goBack = useEffectEvent(useGoBack())
  const isHere = useIsHere()
  const [isDone, setDone] = useState(false)
  const ask: LeaveGuard = go =>
    Alert.alert(
      words?.title ?? t`Leave without saving?`,
      words?.message ?? t`What you have written will be lost.`,
      [
        {text: words?.stay ?? t`Keep writing`, style: 'cancel'},
        {
          text: t`Leave`,
          style: 'destructive',
          onPress: () => {
            // It was saved before somebody answered, and left: what would go now is another screen.
            if (!isHere()) return
            onDiscard?.()
            go()
          },
        },
      ],
    )
  const asks = isDirty && !isDone
  usePreventRemove(asks, ({data}) => ask(() => navigation.dispatch(data.action)))
  useSetLeaveGuard(asks ? ask : null)
  useTellUnsaved(asks ? ask : null)
  useEffect(() => {
    if (isDone) goBack()
  }, [isDone])
  return () => setDone(true)
}
