/*
 * Offers a dialog with one text field, whose message goes to the network's moderators. The form
 * sits inside the dialog because it takes `close` from the dialog's context. A successful sending
 * empties the field, closes the dialog and then shows a toast, while a failed one leaves the words
 * in place and shows the reason above the button.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useAnnounced} from '@/components/kit/announced'
import {Loader} from '@/components/Loader/Loader'
import {H3, P, Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {LONGEST_AGE_APPEAL} from '@/lib/age/limits'
import {useCleanError} from '@/lib/errors/texts'
import {useAppealAgeAssurance} from '@/state/age/verification'
import {useKeptWords} from '@/state/kept-forms'
import {useTellFailure} from '@/state/shell/tell-failure'
import {AgeAssuranceBadge} from './AgeAssuranceBadge'

/** Lets people ask the network's moderators about their age. */
export function AgeAssuranceAppealDialog({control}: {control: Dialog.DialogControl}) {
  const {t} = useLingui()
  return (
    <Dialog.Outer control={control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Ask about your age check`}>
        <Form />
        <Dialog.Close />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}

function Form() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {danger} = useStatusColors()
  const {close} = Dialog.useDialogContext()
  const cleanError = useCleanError()
  const [message, setMessage] = useKeptWords('age check')
  const {mutateAsync: send, isPending, error} = useAppealAgeAssurance()
  const {fail} = useTellFailure()
  // Gives the words for a failure in both places that need them: the alert in the form and the
  // call to `fail`. An empty `clean` text falls through to the general sentence.
  const wordsFor = (error: unknown) =>
    cleanError(error).clean || t`Your question could not be sent. Please try again.`
  const failure = error ? wordsFor(error) : undefined
  useAnnounced(failure)
  // The message is emptied only here, after success, so that a failed sending costs nobody their
  // words. The toast is handed to `close` as a callback instead of being shown at once.
  const isSent = () => {
    setMessage('')
    close(() => Toast.show(t`Your question was sent`, {type: 'success'}))
  }
  return (
    <View style={a.gap_lg}>
      <View style={a.gap_sm}>
        <AgeAssuranceBadge />
        <H3>{t`Is something wrong?`}</H3>
        <P style={atoms.text_contrast_high}>
          {t`Tell the network’s moderators what happened with your age check.`}
        </P>
      </View>
      <TextField.Root>
        <TextField.Input
          label={t`Your message`}
          value={message}
          onChangeText={setMessage}
          maxLength={LONGEST_AGE_APPEAL}
          multiline
          numberOfLines={4}
        />
      </TextField.Root>
      {failure && (
        <Text accessibilityRole="alert" style={[a.text_sm, {color: danger}]}>
          {failure}
        </Text>
      )}
      <Button
        label={t`Send`}
        size="large"
        color="primary"
        disabled={isPending || !message.trim()}
        onPress={() => {
          if (isPending) return
          // What is sent is trimmed, just as the button's test is: "  hello " goes out as "hello",
          // and a message of spaces alone keeps the button disabled. The second argument of `then`
          // handles a rejected sending, but not an error thrown by `isSent`.
          void send(message.trim()).then(isSent, error => fail(error, wordsFor(error)))
        }}
      >
        <ButtonText>{t`Send`}</ButtonText>
        {isPending && <ButtonIcon icon={Loader} />}
      </Button>
    </View>
  )
}
