/*
 * Names the hosting service that a password would go to and lets it be changed in a dialog. The
 * choice is kept by the parent: serviceUrl comes down, the dialog reports through
 * onSelectServiceUrl, and the next render shows the result. An address that can be read on its way
 * adds a warning, on the screen and through useAnnounced.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {MIRVAK_SERVICE} from '@/atproto/services'
import {Button, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {useAnnounced} from '@/components/kit/announced'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {hostOf, isReadableOnTheWay} from '@/lib/account/hosting-address'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {ServerInputDialog} from './ServerInputDialog'

interface Props {
  serviceUrl: string
  /**
   * Runs when the dialog closes, also if the address is the same as before, so it must bear being
   * called without a change.
   */
  onSelectServiceUrl: (address: string) => void
  onOpenDialog?: () => void
}

/** Whom the password goes to, and the way to somebody else. */
export function HostingProvider({serviceUrl, onSelectServiceUrl, onOpenDialog}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const row = useRow()
  const control = useDialogControl()
  // Either false or the text, so one value decides both whether the line is drawn and what is
  // announced. The hook below is called in both cases, as hooks may not depend on a condition.
  const warning =
    isReadableOnTheWay(serviceUrl) &&
    t`This address is not encrypted: others could read your password on its way.`
  useAnnounced(warning)
  // The whole string is compared: an address that differs from the constant in any character is
  // shown by its host.
  const host = serviceUrl === MIRVAK_SERVICE ? 'Mirvak' : hostOf(serviceUrl)
  const open = () => {
    dismissKeyboard()
    control.open()
    onOpenDialog?.()
  }
  return (
    <View style={a.gap_xs}>
      <View style={[row, a.align_center, a.gap_sm, a.py_xs]}>
        <Globe size="sm" fill={atoms.text_contrast_medium.color} />
        <Text testID="chosenService" style={[a.flex_1, a.text_sm, atoms.text_contrast_medium]}>
          <Trans>
            Your account is with <Text style={[a.font_semi_bold, atoms.text]}>{host}</Text>
          </Trans>
        </Text>
        <Button
          testID="selectServiceButton"
          label={t`Change the hosting service`}
          accessibilityHint={t`Opens a list of the services you can sign in with`}
          size="tiny"
          variant="solid"
          color="secondary"
          onPress={open}
          style={a.z_10}
        >
          <ButtonText>{t`Change`}</ButtonText>
        </Button>
      </View>
      {warning && (
        <Text accessibilityRole="alert" style={[a.text_sm, {color: palette.negative_600}]}>
          {warning}
        </Text>
      )}
      <ServerInputDialog control={control} chosen={serviceUrl} onSelect={onSelectServiceUrl} />
    </View>
  )
}
