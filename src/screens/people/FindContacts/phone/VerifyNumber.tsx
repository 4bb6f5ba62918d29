/*
 * Takes the code that was sent to the user's phone and trades it for a token. A full code is
 * checked by itself, without a button, and a new code can be asked for after a wait. Both requests
 * go through one shared wrapper and report through one status, which also locks the field and
 * colours it. A right code moves the flow to the contacts step by way of the reducer; a resent one
 * keeps this step and restarts the wait.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {isXrpcError} from '@/atproto/xrpc'
import {createOnce} from '@/base/once'
import {useIsHere} from '@/base/useIsHere'
import {SendAgain} from '@/components/forms/SendAgain'
import {ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateCounterClockwise'
import {CircleCheck_Stroke2_Corner0_Rounded as CircleCheck} from '@/components/icons/CircleCheck'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {isNetworkError} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {constructFullPhoneNumber} from '@/lib/people/phone-numbers'
import {forceLTR} from '@/lib/strings/text'
import {logger} from '@/logger'
import {useAgent} from '@/state/session'
import {Frame} from '../Frame'
import type {StepProps} from '../state'
import {CODE_LENGTH, OTPInput} from './OTPInput'

interface Props extends StepProps<'2: verify number'> {
  onSkip: () => void
}

/** A code needs some time to arrive. */
const SEND_AGAIN_AFTER = 30_000

/**
 * What is going on with the last request; undefined when there is nothing to say. 'busy' also
 * locks the field, and 'error' marks its boxes.
 */
interface Status {
  tone: 'busy' | 'success' | 'error'
  text: string
}

/** Asks for the code that was sent to the number. */
export function VerifyNumber({state, dispatch, context, onSkip}: Props) {
  const {t} = useLingui()
  const agent = useAgent()
  const [code, setCode] = useState('')
  const [status, setStatus] = useState<Status>()
  // Date.now is handed over uncalled, so React calls it once, at the first render, and the time
  // stays the same afterwards.
  const [openedAt] = useState(Date.now)
  const isHere = useIsHere()
  const [once] = useState(() => createOnce((act: () => Promise<void>) => act()))
  // Built anew from the stored parts; checking and resending both use it, so they always mean the
  // same number.
  const phone = constructFullPhoneNumber(state.phoneCountryCode, state.phoneNumber)

  // ofCode tells whether a code was being checked or a new one asked for, as the same failure
  // needs a different text.
  const textOf = (failure: unknown, ofCode: boolean): string => {
    if (isNetworkError(failure)) {
      return t`We can’t reach the network. Check your connection and try again.`
    }
    if (isXrpcError(failure, 'RateLimitExceeded')) {
      return t`That was one code too many. Please wait a while and try again.`
    }
    logger.warn('contacts: the code was not taken', {safeMessage: String(failure)})
    // Trouble on the server's side says nothing about the code, so it is told apart before the
    // code gets the blame.
    if (isXrpcError(failure) && failure.status >= 500) {
      return t`The service is having trouble. Please try again in a moment.`
    }
    return ofCode ? t`That code is not right. Please check it.` : cleanError(failure)
  }
  const fail = (failure: unknown, ofCode: boolean) =>
    setStatus({tone: 'error', text: textOf(failure, ofCode)})

  // Gets the code as an argument, because the state set in the same event still holds the old one
  // in this render.
  const check = async (typed: string) => {
    setStatus({tone: 'busy', text: t`Checking the code…`})
    try {
      const {data} = await agent.call('app.zudi.contact.verifyPhone', {phone, code: typed})
      if (!isHere()) return
      // The status stays 'busy' here: the action ends this step, so there is nothing to unlock.
      dispatch({type: 'VERIFY_PHONE_NUMBER_SUCCESS', payload: {token: data.token}})
    } catch (failure) {
      if (isHere()) fail(failure, true)
    }
  }
  const sendAgain = async () => {
    setStatus({tone: 'busy', text: t`Sending a new code…`})
    try {
      await agent.call('app.zudi.contact.startPhoneVerification', {phone})
      if (!isHere()) return
      // Sets lastSentAt to now, which starts a new wait below.
      dispatch({type: 'RESEND_VERIFICATION_CODE'})
      // Digits typed for the earlier code go, so the field is ready for the new one. After a
      // failure they stay.
      setCode('')
      setStatus({tone: 'success', text: t`A new code is on its way.`})
    } catch (failure) {
      if (isHere()) fail(failure, false)
    }
  }

  // Any change takes the old message away, and with it the red boxes, so a user who corrects a
  // wrong code starts afresh.
  const type = (next: string) => {
    setCode(next)
    setStatus(undefined)
    // Reached only when the code has changed, since OTPInput does not report the same one twice; a
    // wrong code is therefore not sent again by itself.
    if (next.length === CODE_LENGTH) void once(() => check(next))
  }
  // After the first code lastSentAt is null, and the time this screen opened takes its place. A
  // code sent at 12:00:00 can be sent again from 12:00:30. The time is also the key of SendAgain,
  // so a new one mounts it afresh with the new deadline.
  const sentAt = state.lastSentAt?.getTime() ?? openedAt
  const shownNumber = forceLTR(phone)
  return (
    <Frame
      testID="findContactsCode"
      context={context}
      title={t`Enter the code`}
      description={t`We sent it to ${shownNumber}.`}
      aside={{label: t`Skip`, onPress: onSkip}}
    >
      <OTPInput
        label={t`Code that we sent you`}
        value={code}
        onChange={type}
        isInvalid={status?.tone === 'error'}
        editable={status?.tone !== 'busy'}
      />
      {status && <OTPStatus {...status} />}
      <SendAgain
        key={sentAt}
        icon={Again}
        deadline={sentAt + SEND_AGAIN_AFTER}
        onPress={() => void once(sendAgain)}
      />
    </Frame>
  )
}

/**
 * One line under the field for the current status. Changes are announced politely to screen
 * readers, and an error has the role of an alert as well.
 */
function OTPStatus({tone, text}: Status) {
  const {atoms} = useTheme()
  const {success, danger} = useStatusColors()
  const row = useRow()
  const color = {busy: atoms.text_contrast_medium.color, success, error: danger}[tone]
  // 'busy' would get the warning too, but the loader is drawn in its place.
  const Icon = tone === 'success' ? CircleCheck : Warning
  return (
    <View
      accessibilityRole={tone === 'error' ? 'alert' : undefined}
      accessibilityLiveRegion="polite"
      style={[row, a.align_center, a.gap_sm]}
    >
      {tone === 'busy' ? <Loader size={20} /> : <Icon size="md" fill={color} />}
      <Text style={[a.flex_1, a.text_md, {color}]}>{text}</Text>
    </View>
  )
}
