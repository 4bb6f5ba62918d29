import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {Alert} from '@/components/Alert/Alert'
import {useAskBeforeChange, useHold} from '@/components/forms/hold'
import {hasChanged, type WizardContent, type WizardProps} from './state'

interface Options extends WizardProps {
  content?: WizardContent
  discard: () => void
}

/**
 * The way back leads through the steps. From the first it leads out, after a question if something would
 * be lost. Gives the way out once all is written.
 */
export function useLeave({state, dispatch, content, discard}: Options) {
  const {t} = useLingui()
  const [leave, setLeave] = useState<() => void>()
  const {currentStep, processing} = state
  const isFirst = currentStep === 'Details'
  const isChanged = hasChanged(state, content)
  useAskBeforeChange(isChanged && !leave, true)
  useHold((processing || !isFirst || isChanged) && !leave, go => {
    if (processing) return
    if (!isFirst) return dispatch({type: 'Back'})
    Alert.alert(t`Leave without saving?`, t`What you have chosen will be lost.`, [
      {text: t`Stay`, style: 'cancel'},
      {
        text: t`Leave`,
        style: 'destructive',
        onPress() {
          discard()
          go()
        },
      },
    ])
  })
  useEffect(() => leave?.(), [leave])
  return (next: () => void) => {
    discard()
    setLeave(() => next)
  }
}
