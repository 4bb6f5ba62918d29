import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Layout from '@/components/Layout'
import {atoms as a} from '@/components/theme'
import type {WizardProps} from './state'

interface Props extends WizardProps {
  /** What was written is too long to go on with. */
  isInvalid?: boolean
  children: ReactNode
}

/** The frame of a step. Lists of people and of feeds scroll by themselves. */
export function Container({state, dispatch, isInvalid = false, children}: Props) {
  const {t} = useLingui()
  if (state.currentStep !== 'Details') return <View style={a.flex_1}>{children}</View>
  return (
    <Layout.KeyboardAwareContent style={a.flex_1} contentContainerStyle={[a.px_lg, a.pt_md]}>
      {children}
      <Button
        testID="wizardNextBtn"
        label={t`Next`}
        size="large"
        color="primary"
        disabled={isInvalid}
        style={{marginTop: 35}}
        onPress={() => dispatch({type: 'Next'})}
      >
        <ButtonText>{t`Next`}</ButtonText>
      </Button>
    </Layout.KeyboardAwareContent>
  )
}
