/*
 * Wraps a screen's own words in a tip with a button that opens the dialog for beginning an age
 * check. It vanishes once access is full, and gives way to the notice with a retry when the rules
 * could not be loaded. The words come in as children, so the screen decides what is said to be
 * missing.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import {ButtonText} from '@/components/Button/Button'
import * as Admonition from '@/components/notes/Admonition'
import {MIRVAK_AGE_POLICY} from '@/lib/age/policy'
import {useAgeAssurance} from '@/state/age/age-assurance'
import {AgeAssuranceConfigUnavailableError} from './AgeAssuranceConfigUnavailableError'
import {AgeAssuranceInitDialog, useDialogControl} from './AgeAssuranceInitDialog'

interface Props {
  children?: ReactNode
  style?: StyleProp<ViewStyle>
}

/**
 * Says in a screen's own words what is missing there until an age is confirmed. For screens under the network's
 * age rules: the app's own road is `AgeRestrictedScreen`.
 */
export const AgeAssuranceAdmonition = (props: Props) =>
  MIRVAK_AGE_POLICY ? null : <NetworkAdmonition {...props} />

function NetworkAdmonition({children, style}: Props) {
  const {t} = useLingui()
  const {state, Access} = useAgeAssurance()
  // Called before the early returns below, since React needs the same hooks in the same order on
  // each render. The state can change from restricted to full while this is mounted.
  const control = useDialogControl()
  if (state.access === Access.Full) return null
  if (state.error === 'config') return <AgeAssuranceConfigUnavailableError style={style} />
  return (
    <>
      <Admonition.Outer type="tip" style={style}>
        <Admonition.Row>
          <Admonition.Icon />
          <Admonition.Content>
            <Admonition.Text>{children}</Admonition.Text>
          </Admonition.Content>
          <Admonition.Button
            label={t`Confirm your age`}
            color="primary_subtle"
            onPress={() => control.open()}
          >
            <ButtonText>
              <Trans>Confirm</Trans>
            </ButtonText>
          </Admonition.Button>
        </Admonition.Row>
      </Admonition.Outer>
      <AgeAssuranceInitDialog control={control} />
    </>
  )
}
