/*
 * Runs the search for friends as a screen of its own on a phone, and elsewhere only says that a
 * phone is needed. Flow holds the state, gives it to FindContactsFlow and animates the change from
 * step to step. It passes neither onBack nor context, so the steps run as 'Standalone'.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {LayoutAnimationConfig} from 'react-native-reanimated'
import {ErrorScreen} from '@/components/ErrorBoundary/ErrorScreen'
import {useHold} from '@/components/forms/hold'
import {type Direction, ScreenTransition} from '@/components/forms/ScreenTransition'
import * as Layout from '@/components/Layout'
import {atoms as a} from '@/components/theme'
import {IS_NATIVE} from '@/env'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {FindContactsFlow} from './FindContactsFlow'
import {useFindContactsFlowState} from './state'

type Props = ScreenProps<'FindContactsFlow'>

export function FindContactsFlowScreen(props: Props) {
  const {t} = useLingui()
  // Flow is a component of its own so that its hooks, which act on the keyboard and the shell, run
  // only where the flow is shown.
  if (IS_NATIVE) return <Flow {...props} />
  return (
    <ErrorScreen
      title={t`Only on your phone`}
      message={t`Your contacts are there: open Mirvak on your phone to find your friends.`}
      showHeader
    />
  )
}

function Flow({navigation}: Props) {
  const [state, dispatch] = useFindContactsFlowState()
  const [direction, setDirection] = useState<Direction>('Forward')
  useEnableKeyboardControllerScreen(true)
  useMinimalShell()

  // From the code the way back leads to the number, which is then there to be corrected.
  useHold(state.step === '2: verify number', () => {
    // The direction changes together with the step, so the new transition is mounted as
    // 'Backward'. The timeout sets 'Forward' again only afterwards; set at once, it would be
    // batched with the first call and win.
    setDirection('Backward')
    dispatch({type: 'BACK'})
    setTimeout(() => setDirection('Forward'))
  })
  const leave = () => {
    if (navigation.canGoBack()) navigation.goBack()
    else navigation.navigate('FindContactsFlow', undefined, {pop: true})
  }
  // The key gives each step a ScreenTransition of its own. Without it React would keep the old
  // one, and no step would enter or leave.
  return (
    <Layout.Screen testID="findContactsFlow">
      <LayoutAnimationConfig skipEntering skipExiting>
        <ScreenTransition key={state.step} direction={direction} style={a.flex_1}>
          <FindContactsFlow state={state} dispatch={dispatch} onCancel={leave} />
        </ScreenTransition>
      </LayoutAnimationConfig>
    </Layout.Screen>
  )
}
