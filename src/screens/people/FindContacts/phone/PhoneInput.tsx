/*
 * Reads the user's own phone number and country, checks them on the device and asks the server to
 * send a code. Text and country are edited apart, but a pasted number may set both. Submitting
 * parses the text, writes the tidied result back, refuses countries without the feature and only
 * then calls the server. When that succeeds, the reducer moves the flow on to the code step;
 * failures become a text under the field.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {isXrpcError} from '@/atproto/xrpc'
import {attempt} from '@/base/attempt'
import {createOnce} from '@/base/once'
import {useIsHere} from '@/base/useIsHere'
import {SendButton} from '@/components/forms/buttons'
import {FormField} from '@/components/forms/FormField'
import {useRow} from '@/components/kit/row'
import {atoms as a} from '@/components/theme'
import {isNetworkError} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {isFindContactsFeatureEnabled} from '@/lib/people/find-contacts'
import {
  constructFullPhoneNumber,
  getCountryCodeFromPastedNumber,
  processPhoneNumber,
} from '@/lib/people/phone-numbers'
import {logger} from '@/logger'
import {PhoneIcon} from '@/screens/account/Signup/info/PhoneIcon'
import {useGeolocation} from '@/state/device/geolocation'
import {useAgent} from '@/state/session'
import {ErrorText, Frame} from '../Frame'
import type {StepProps} from '../state'
import {CountrySelect} from './CountrySelect'

interface Props extends StepProps<'1: phone input'> {
  onSkip: () => void
}

/** Asks for the user's own number, to which a code is sent. */
export function PhoneInput({state, dispatch, context, onSkip}: Props) {
  const {t} = useLingui()
  const agent = useAgent()
  const row = useRow()
  const here = useGeolocation().countryCode
  // The country sent before comes first, then the one the device seems to be in, then 'US'.
  // useState reads this at the first render only, so a location that arrives later does not
  // overrule the field.
  const [countryCode, setCountryCode] = useState(state.phoneCountryCode ?? here ?? 'US')
  // Filled when the user comes back from the code step, as the BACK action keeps the number.
  const [text, setText] = useState(state.phoneNumber ?? '')
  const [error, setError] = useState('')
  const [isBusy, setIsBusy] = useState(false)
  const isHere = useIsHere()

  const type = (next: string) => {
    setError('')
    // One key changes the length by one, so a bigger jump counts as pasted or filled in: from
    // nothing to '+4917012345' it is 11. Only then is the text searched for a country, so typing
    // by hand does not switch it midway.
    const isPasted = Math.abs(next.length - text.length) > 1
    const pasted = isPasted ? getCountryCodeFromPastedNumber(next) : undefined
    if (pasted) setCountryCode(pasted.countryCode)
    // Without a recognised country the text stays just as it came.
    setText(pasted?.rest ?? next)
  }

  const choose = (country: string) => {
    setError('')
    setCountryCode(country)
  }

  const textOf = (failure: unknown): string => {
    if (isNetworkError(failure)) {
      return t`We can’t reach the network. Check your connection and try again.`
    }
    if (isXrpcError(failure, 'RateLimitExceeded')) {
      return t`That was one code too many. Please wait a while and try again.`
    }
    if (isXrpcError(failure, 'InvalidPhone')) {
      return t`This number can’t receive our code. Please check it.`
    }
    // Only failures without a text of their own get this far and are logged.
    logger.error('Verify phone number failed', {safeMessage: String(failure)})
    const reason = cleanError(failure)
    // An empty reason is passed on as it is, and then no error text is shown.
    return reason && t`The code could not be sent: ${reason}`
  }

  // Takes number and country as arguments, because the values set in submit do not reach this
  // render's text and countryCode.
  const sendCode = async (phoneCountryCode: string, phoneNumber: string) => {
    setIsBusy(true)
    await attempt(
      async () => {
        const phone = constructFullPhoneNumber(phoneCountryCode, phoneNumber)
        await agent.call('app.zudi.contact.startPhoneVerification', {phone})
        // The answer may come after the user has left, and the reducer throws on this action
        // outside the phone step.
        if (!isHere()) return
        dispatch({type: 'SUBMIT_PHONE_NUMBER', payload: {phoneCountryCode, phoneNumber}})
      },
      failure => {
        if (isHere()) setError(textOf(failure))
      },
    )
    setIsBusy(false)
  }
  const submit = async () => {
    // An empty field is left alone, without an error.
    if (!text.trim()) return
    const number = processPhoneNumber(text, countryCode)
    if (!number.valid) {
      return setError(number.reason ?? t`This is not a phone number. Please check it.`)
    }
    // Written back before the country is checked, so that the user sees how the number was read
    // even if it is refused.
    setText(number.formatted)
    setCountryCode(number.countryCode)
    // Asks about the country that parsing returned, which need not be the one chosen in the
    // select.
    if (!isFindContactsFeatureEnabled(number.countryCode)) {
      return setError(t`We can’t find friends by numbers from this country yet.`)
    }
    setError('')
    await sendCode(number.countryCode, number.formatted)
  }
  // The button and the keyboard's send key share this one wrapper, which state keeps the same over
  // all renders, so both ways of submitting meet in one place.
  const [once] = useState(() => createOnce((act: () => Promise<void>) => act()))

  return (
    <Frame
      testID="findContactsPhone"
      context={context}
      title={t`Find your friends`}
      description={t`First, your own number: we send you a code. Nobody will see it.`}
      aside={{label: t`Skip`, onPress: onSkip}}
      controls={
        <SendButton
          testID="phoneNext"
          label={t`Send the code`}
          isBusy={isBusy}
          onPress={() => void once(submit)}
        />
      }
    >
      <View>
        <View style={[row, a.gap_sm]}>
          <CountrySelect value={countryCode} onChange={choose} />
          <View style={a.flex_1}>
            <FormField
              testID="phoneInput"
              icon={PhoneIcon}
              label={t`Your phone number`}
              isLatin
              placeholder={t`Your number`}
              value={text}
              onChangeText={type}
              isInvalid={!!error}
              autoFocus
              autoComplete="tel"
              keyboardType="phone-pad"
              returnKeyType="send"
              submitBehavior="submit"
              onSubmitEditing={() => void once(submit)}
            />
          </View>
        </View>
        {!!error && <ErrorText>{error}</ErrorText>}
      </View>
    </Frame>
  )
}
