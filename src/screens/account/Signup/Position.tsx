/*
 * Shows how far the sign-up has come, counting from one where the step values count from zero.
 */
import {Trans} from '@lingui/react/macro'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {SignupStep} from './state'

/**
 * Takes HANDLE for the last step; one added after it must replace it here.
 */
const LAST = SignupStep.HANDLE + 1

export function Position({step}: {step: SignupStep}) {
  const {atoms} = useTheme()
  const at = step + 1
  return (
    <Text style={[a.text_sm, a.font_medium, a.tabular, a.px_sm, atoms.text_contrast_medium]}>
      <Trans>
        Step {at} of {LAST}
      </Trans>
    </Text>
  )
}
