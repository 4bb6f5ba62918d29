/*
 * Asks whether to delete an office and sends the deletion once that is confirmed. useSend runs the
 * request and holds its busy and error state. Both `done` and `gone` close the dialog, since
 * either way there is no office left to ask about, while an error is shown above the buttons. As
 * long as the request runs, both buttons are disabled and the native sheet can't be dismissed.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {FormError} from '@/components/forms/FormError'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Office} from '@/lib/distribution/api/types'
import {isolated} from '@/lib/strings/text'
import {useOfficeMutations} from '@/state/distribution/queries/mutations'
import {useSend} from '@/state/distribution/useSend'

interface Props {
  control: Dialog.DialogControl
  /**
   * Undefined until the parent has picked one, as the dialog is mounted before that. The name is
   * then an empty text and `remove` sends nothing.
   */
  office?: Office
}

/** Asks first. Where the backend refuses, the question stays with its reason. */
export function DeleteOffice({control, office}: Props) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {isBusy, error, setError, send} = useSend()
  const {mutateAsync} = useOfficeMutations().remove
  const title = t`Delete this office?`
  const name = isolated(office?.name ?? '')
  // Wrapped in a function without parameters, so that neither the press event nor anything that
  // useSend may pass reaches control.close as an argument.
  const close = () => control.close()
  const remove = () =>
    office &&
    send({
      act: () => mutateAsync(office.id),
      failed: t`The office could not be deleted.`,
      done: close,
      gone: close,
    })
  // The error is cleared on closing because this component stays mounted between openings.
  // Otherwise the reason given for one office would still stand in the question about the next.
  return (
    <Dialog.Outer
      control={control}
      onClose={() => setError(undefined)}
      nativeOptions={{preventExpansion: true, preventDismiss: isBusy}}
    >
      <Dialog.Handle />
      <Dialog.ScrollableInner label={title}>
        <View style={a.gap_lg}>
          <View style={a.gap_xs}>
            <Text accessibilityRole="header" style={[a.text_xl, a.font_bold]}>
              {title}
            </Text>
            <Text style={[a.text_md, a.leading_snug, text_contrast_medium]}>
              {t`${name} will be gone. Its agents stay.`}
            </Text>
          </View>
          <FormError error={error} />
          <View style={a.gap_sm}>
            <Button
              testID="deleteOffice"
              label={t`Delete`}
              color="negative"
              size="large"
              disabled={isBusy}
              onPress={remove}
            >
              <ButtonText>{t`Delete`}</ButtonText>
              {isBusy && <ButtonIcon icon={Loader} />}
            </Button>
            <Button
              label={t`Cancel`}
              color="secondary"
              size="large"
              disabled={isBusy}
              onPress={close}
            >
              <ButtonText>{t`Cancel`}</ButtonText>
            </Button>
          </View>
        </View>
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}
