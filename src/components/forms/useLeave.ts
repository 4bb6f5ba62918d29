import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {useIsHere} from '@/base/useIsHere'
import {Alert} from '@/components/Alert/Alert'
import {type LeaveGuard, useSetLeaveGuard} from '@/components/forms/header-actions'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {useAskBeforeChange, useHold} from './hold'
import {useTellUnsaved} from './unsaved'

interface Words {
  title?: string
  /** What would be lost. */
  message: string
  stay: string
}

/**
 * Asks before what was written is lost, also where the studio shows the screen beside others. Gives the way out
 * once it is kept. `onDiscard` hears when it is not: a form that has one waits for its writer while others take their
 * turn on the phone. All others go with their page, so whoever changes the account is asked as well.
 */
export function useLeave(isDirty: boolean, onDiscard?: () => void, words?: Words) {
  const {t} = useLingui()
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
  useHold(asks, ask)
  useAskBeforeChange(asks, !!onDiscard)
  useSetLeaveGuard(asks ? ask : null)
  useTellUnsaved(asks ? ask : null)
  useEffect(() => {
    if (isDone) goBack()
  }, [isDone])
  return () => setDone(true)
}
