/*
 * Takes an e-mail address or a phone number and has the chosen hosting service send a reset code
 * to it. What was typed as the name on the sign-in form comes in through the shared ref typed, and
 * a contact that worked goes back the same way. Either kind of contact is first turned into an
 * e-mail address, as the request knows no other. The form stays locked after a success and opens
 * again after a failure.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {type RefObject, useRef, useState} from 'react'
import {Agent} from '@/atproto/agent'
import {QuietButton, SendButton} from '@/components/forms/buttons'
import {FormField} from '@/components/forms/FormField'
import {FormPage} from '@/components/forms/FormPage'
import {Envelope_Open_Stroke2_Corner0_Rounded as Envelope} from '@/components/icons/Envelope'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {readIdentifier} from '@/lib/account/identifier'
import {validate} from '@/lib/strings/email-address'
import {logger} from '@/logger'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {HostingProvider} from '../hosting/HostingProvider'
import {useServiceErrorText} from '../useServiceErrorText'
import type {Typed} from '../useSignIn'
import {WriteToUs} from './WriteToUs'

interface Props {
  /**
   * Shared with the caller and written to here. Changing a ref draws nothing, so the new
   * identifier shows up only where it is read later.
   */
  typed: RefObject<Typed>
  serviceUrl: string
  onSelectServiceUrl: (address: string) => void
  /**
   * Also called when the code went out as a text message.
   */
  onEmailSent: () => void
  onPressHasCode: () => void
  onPressBack: () => void
}

/** Asks the hosting service for a code with which a new password can be set. */
export function PasswordResetRequestForm(props: Props) {
  const {typed, serviceUrl, onSelectServiceUrl, onEmailSent, onPressHasCode, onPressBack} = props
  const {t} = useLingui()
  const {atoms} = useTheme()
  const serviceErrorText = useServiceErrorText()
  const known = typed.current.identifier.trim()
  // A name that can't receive a code, such as the handle amina, leaves the field empty. Otherwise
  // the text is kept as it was typed and not as the address made from it, so a phone number still
  // looks like one.
  const [contact, setContact] = useState(validate(readIdentifier(known)) ? known : '')
  const [isBusy, setIsBusy] = useState(false)
  const [error, setError] = useState('')
  const busy = useRef(false)

  const onPressNext = async () => {
    // The ref holds from the first press on, while isBusy is seen only after a redraw. Without it
    // two quick presses could ask for two codes.
    if (busy.current) return
    // What is told stands where it was.
    dismissKeyboard()
    // That of an account with a phone number is made of it; the code comes as a text message.
    const email = readIdentifier(contact)
    // A number needs its country code to pass: +212 0600-000104 is taken, 0600000104 is not.
    if (!validate(email)) {
      return setError(
        t`Please enter an e-mail address, or a phone number with its country code, like +212.`,
      )
    }
    setError('')
    busy.current = true
    setIsBusy(true)
    try {
      const agent = new Agent({service: serviceUrl})
      await agent.call('com.atproto.server.requestPasswordReset', {email})
    } catch (failure) {
      logger.warn('Failed to request password reset', {error: String(failure)})
      // Both marks are taken back before the error is shown, or the button would stay locked and a
      // new try would be impossible.
      busy.current = false
      setIsBusy(false)
      return setError(serviceErrorText(failure))
    }
    // Written only after the service has agreed, so a failed try leaves the earlier identifier
    // alone, and before the callback, so that whatever it opens finds the new one.
    typed.current.identifier = contact.trim()
    onEmailSent()
  }
  return (
    <FormPage
      testID="forgotPasswordForm"
      title={t`A new password`}
      error={error}
      onPressBack={onPressBack}
      footer={<SendButton label={t`Send the code`} isBusy={isBusy} onPress={onPressNext} />}
    >
      <Text style={[a.text_md, atoms.text_contrast_medium]}>
        <Trans>
          Enter the e-mail address or the phone number of your account. We’ll send a code to it.
        </Trans>
      </Text>
      <FormField
        testID="forgotPasswordEmail"
        icon={Envelope}
        label={t`E-mail or phone number`}
        isLatin
        value={contact}
        onChangeText={setContact}
        autoFocus
        autoComplete="username"
        keyboardType="email-address"
        returnKeyType="send"
        submitBehavior="submit"
        onSubmitEditing={onPressNext}
      />
      <QuietButton label={t`I have a code already`} onPress={onPressHasCode} />
      <WriteToUs contact={contact} />
      <HostingProvider serviceUrl={serviceUrl} onSelectServiceUrl={onSelectServiceUrl} />
    </FormPage>
  )
}
