/*
 * Shows where an account stands with its age check, or nothing once its access is full. The
 * exported component rules out the other edition, the next one chooses between nothing, a notice
 * with a retry and the card, and the card puts the state into words. From the card two dialogs can
 * be opened, one that begins a check and one that writes to the moderators. Both are mounted with
 * the card and stay shut until their controls open them.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {createStaticClick, InlineLinkText} from '@/components/Link/Link'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {
  AgeAssuranceAccess,
  type AgeAssuranceState,
  AgeAssuranceStatus,
  MIRVAK_AGE_POLICY,
} from '@/lib/age/policy'
import {LONG_DATE} from '@/lib/strings/dates'
import {useAgeAssurance} from '@/state/age/age-assurance'
import {useComputeAgeAssuranceRegionAccess} from '@/state/age/network-context'
import {useGeolocation} from '@/state/device/geolocation'
import {AgeAssuranceAppealDialog} from './AgeAssuranceAppealDialog'
import {AgeAssuranceBadge} from './AgeAssuranceBadge'
import {AgeAssuranceConfigUnavailableError} from './AgeAssuranceConfigUnavailableError'
import {AgeAssuranceInitDialog, useDialogControl} from './AgeAssuranceInitDialog'

interface Props {
  style?: StyleProp<ViewStyle>
}

/**
 * Where an account stands with its age, and what can be done about it. For account settings under the
 * network's age rules: the main edition has rules of its own, and the games edition no such page.
 */
export const AgeAssuranceAccountCard = (props: Props) =>
  MIRVAK_AGE_POLICY ? null : <NetworkCard {...props} />

function NetworkCard({style}: Props) {
  const {state, Access} = useAgeAssurance()
  // Full access is tested before the error: an account that is already let through sees nothing
  // here, even when the rules could not be loaded.
  if (state.access === Access.Full) return null
  if (state.error !== 'config') return <Card state={state} style={style} />
  return (
    <View style={style}>
      <AgeAssuranceConfigUnavailableError />
    </View>
  )
}

function Card({state, style}: Props & {state: AgeAssuranceState}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const explain = useExplanation()
  const start = useDialogControl()
  const appeal = useDialogControl()
  // A blocked account loses the button that begins a check, but keeps the link to the moderators,
  // which stands outside that condition.
  const isBlocked = state.status === AgeAssuranceStatus.Blocked
  const action = state.lastInitiatedAt ? t`Send a new e-mail` : t`Confirm your age`
  return (
    <View style={[a.gap_md, a.p_lg, a.rounded_lg, atoms.bg_contrast_25, style]}>
      <AgeAssuranceBadge />
      <Text style={[a.text_md, a.leading_snug]}>{explain(state)}</Text>
      {!isBlocked && (
        <Button label={action} size="small" color="primary" onPress={() => start.open()}>
          <ButtonText>{action}</ButtonText>
        </Button>
      )}
      <Text style={[a.text_sm, atoms.text_contrast_medium]}>
        <Trans>
          Is something wrong?{' '}
          <InlineLinkText
            {...createStaticClick(() => appeal.open())}
            label={t`Ask the moderators about your age`}
            style={a.text_sm}
          >
            Ask the moderators
          </InlineLinkText>
        </Trans>
      </Text>
      <AgeAssuranceInitDialog control={start} />
      <AgeAssuranceAppealDialog control={appeal} />
    </View>
  )
}

/**
 * Returns a function, so that the hooks run on each render while the state is passed in later. The
 * first match wins: blocked, then a check already begun, then the rules of the place.
 */
function useExplanation() {
  const {t, i18n} = useLingui()
  const accessAt = useComputeAgeAssuranceRegionAccess()
  const place = useGeolocation()
  return ({status, lastInitiatedAt}: AgeAssuranceState) => {
    if (status === AgeAssuranceStatus.Blocked) return t`Your age could not be confirmed.`
    if (lastInitiatedAt) {
      const day = i18n.date(lastInitiatedAt, LONG_DATE)
      return t`You asked for a check on ${day}. Its e-mail should be in your inbox.`
    }
    // What counts here is the access that the place gives, not the account's own `state.access`.
    // None yields the stronger sentence, and every other answer the milder one.
    return accessAt(place) === AgeAssuranceAccess.None
      ? t`Where you are, most of the network opens once your age is confirmed.`
      : t`Where you are, some things stay hidden until your age is confirmed.`
  }
}
