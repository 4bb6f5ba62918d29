import {useLingui} from '@lingui/react/macro'
import {useNavigation, usePreventRemove} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {Alert} from '@/components/Alert/Alert'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenNavigation} from '@/state/shell/navigation/params'

/** Asks before what was written is lost. Gives the way out once it is kept. */
export function useLeave(isDirty: boolean) {
  const {t} = useLingui()
  const navigation = useNavigation<ScreenNavigation>()
  const goBack = useEffectEvent(useGoBack())
  const [isDone, setDone] = useState(false)
  usePreventRemove(isDirty && !isDone, ({data}) => {
    Alert.alert(t`Leave without saving?`, t`What you have written would be lost.`, [
      {text: t`Keep writing`, style: 'cancel'},
      {
        text: t`Leave`,
        style: 'destructive',
        onPress: () => navigation.dispatch(data.action),
      },
    ])
  })
  useEffect(() => {
    if (isDone) goBack()
  }, [isDone])
  return () => setDone(true)
}
