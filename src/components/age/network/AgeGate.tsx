/*
 * Stands in front of a screen and lets its content through only with full access. Otherwise it
 * draws a screen of its own under the same title, with either the notice that the rules could not
 * be loaded or an explanation and a button that begins a check. Access is read on each render, so
 * the content appears in place of the gate when the state becomes full.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Layout from '@/components/Layout'
import {SimpleInlineLinkText} from '@/components/Link/Link'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useAgeAssurance} from '@/state/age/age-assurance'
import {urls} from '@/state/age/provider'
import type {GateProps} from '../AgeRestrictedScreen'
import {AgeAssuranceBadge} from './AgeAssuranceBadge'
import {AgeAssuranceConfigUnavailableError} from './AgeAssuranceConfigUnavailableError'
import {AgeAssuranceInitDialog, useDialogControl} from './AgeAssuranceInitDialog'
import {useAgeAssuranceCopy} from './copy'

export function AgeGate({screenTitle, infoText, rightHeaderSlot, children}: GateProps) {
  const {state, Access} = useAgeAssurance()
  // While the gate is closed the children are not rendered at all, so their effects and requests
  // do not run behind it.
  if (state.access === Access.Full) return children
  return (
    <Layout.Screen>
      <Layout.ViewHeader title={screenTitle} renderButton={() => rightHeaderSlot} />
      <Layout.Content contentContainerStyle={a.p_lg}>
        {state.error === 'config' ? (
          <AgeAssuranceConfigUnavailableError />
        ) : (
          <Closed infoText={infoText} />
        )}
      </Layout.Content>
    </Layout.Screen>
  )
}

/**
 * The reason comes from the screen as `infoText`, and the general notice from the shared copy. The
 * dialog's control lives here, so the dialog goes together with this view once access becomes
 * full.
 */
function Closed({infoText}: {infoText: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {notice} = useAgeAssuranceCopy()
  const control = useDialogControl()
  return (
    <View style={[a.gap_lg, a.pt_md]}>
      <AgeAssuranceBadge />
      <Text style={[a.text_lg, a.font_semi_bold, a.leading_snug]}>{infoText}</Text>
      <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
        {notice}{' '}
        <SimpleInlineLinkText to={urls.kwsHome} label={t`Who checks ages?`}>
          <Trans>Who checks ages?</Trans>
        </SimpleInlineLinkText>
      </Text>
      <Button
        label={t`Confirm your age`}
        size="large"
        color="primary"
        onPress={() => control.open()}
      >
        <ButtonText>{t`Confirm your age`}</ButtonText>
      </Button>
      <AgeAssuranceInitDialog control={control} />
    </View>
  )
}
