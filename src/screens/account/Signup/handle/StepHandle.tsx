/*
 * Lets a newcomer choose a username and asks for the account to be made with it. The typed name is
 * checked against the rules at once, and one that fits is also looked up for availability at a
 * slower pace. Both results feed the hints below the field and decide whether the press on the
 * button submits or sets an error. The state keeps the name without its domain, while lookups and
 * the submission use the full handle.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {HANDLE_SUFFIX} from '@/atproto/services'
import {SendButton} from '@/components/forms/buttons'
import {FormPage} from '@/components/forms/FormPage'
import {HandleField} from '@/components/forms/HandleField'
import {CircleCheck_Stroke2_Corner0_Rounded as CircleCheck} from '@/components/icons/CircleCheck'
import {useAnnounced} from '@/components/kit/announced'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import {useThrottledValue} from '@/lib/async/slow-values'
import {createFullHandle, toLatinName, validateServiceHandle} from '@/lib/strings/handles'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useHandleAvailability} from '@/state/account/handle-query'
import {Position} from '../Position'
import type {StepProps} from '../Signup'
import {HandleSuggestions} from './HandleSuggestions'
import {Requirement, RequirementText, useMissing} from './requirements'

/**
 * Milliseconds: fast typing does not send a lookup for each letter.
 */
const ASK_EVERY = 500

/** The name under which people will find the account. */
export function StepHandle({state, dispatch, onPressBack}: StepProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {success} = useStatusColors()
  const {handle} = state
  // The own service's domain is known, should it not have said so yet.
  const userDomain = state.userDomain || HANDLE_SUFFIX
  const checks = validateServiceHandle(handle, userDomain)
  const missing = useMissing(checks)
  const full = createFullHandle(handle, userDomain)
  // A name that breaks the rules becomes undefined here, so it is not offered for a lookup.
  const asked = useThrottledValue(checks.overall ? full : undefined, ASK_EVERY)
  const availability = useHandleAvailability(asked)
  // The throttled handle lags behind the field. While 'amina2' is typed and 'amina' was the last
  // one asked about, the answer belongs to the older name and must not be shown for the new one.
  const answer = asked === full ? availability.data : undefined
  // An account whose making was never answered may be there by now.
  const isOwn = state.unanswered?.handle === full
  // Stays false while no answer is there, so a slow or failed lookup does not block going on.
  // One's own earlier attempt is let through as well, because submitting it again is what opens
  // that account.
  const isTaken = answer?.isFree === false && !isOwn
  useAnnounced(
    isTaken ? t`Somebody already has this username.` : answer?.isFree && t`This username is free`,
  )

  // Serves the field and the suggestions alike, so a suggested name takes the same path as a typed
  // one. The first change also clears the error, which spoke of the previous name.
  const type = (text: string) => {
    dispatch({type: 'setHandle', value: toLatinName(text)})
    if (state.error) dispatch({type: 'clearError'})
  }
  const onPressNext = () => {
    // The keyboard's submit key leads here too, without passing the busy button.
    if (state.isLoading) return
    // What is told stands where it was.
    dismissKeyboard()
    // The rules come first, as a name that breaks them has no availability to speak of.
    if (!checks.overall) {
      const value = t`Please choose a username that fits the rules.`
      return dispatch({type: 'setError', value, field: 'handle'})
    }
    if (isTaken) {
      const value = t`Somebody already has this username.`
      return dispatch({type: 'setError', value, field: 'handle'})
    }
    // Carries the domain, the form in which an unanswered attempt is remembered and compared
    // above.
    dispatch({type: 'submit', task: {handle: full}})
  }

  // These lines are shown as soon as something is typed, before any press; an empty field shows
  // none of them.
  const lacks = [...missing, ...(isTaken ? [t`Somebody already has this username.`] : [])]

  return (
    <FormPage
      testID="signupHandleForm"
      title={t`Choose your username`}
      error={state.error}
      onPressBack={onPressBack}
      position={<Position step={state.activeStep} />}
      footer={
        <SendButton
          testID="nextBtn"
          label={t`Create account`}
          isBusy={state.isLoading}
          onPress={onPressNext}
        />
      }
    >
      <Text style={[a.text_md, atoms.text_contrast_medium]}>
        {IS_GAMES_APP ? (
          <Trans>The other players find you by it.</Trans>
        ) : (
          <Trans>People find and mention you by it. You can change it later.</Trans>
        )}
      </Text>
      <HandleField
        testID="handleInput"
        label={t`Username`}
        ending={userDomain}
        isInvalid={state.errorField === 'handle'}
        value={handle}
        onChangeText={type}
        onSubmitEditing={onPressNext}
      >
        {answer?.isFree && (
          <View accessible accessibilityLabel={t`This username is free`} style={[a.z_20, a.pl_xs]}>
            <CircleCheck size="md" fill={success} />
          </View>
        )}
      </HandleField>
      {handle !== '' &&
        lacks.map(line => (
          <Requirement key={line}>
            <RequirementText>{line}</RequirementText>
          </Requirement>
        ))}
      {isTaken && (
        <HandleSuggestions
          names={answer.suggestions.map(one => one.replace(userDomain, ''))}
          onSelect={type}
        />
      )}
    </FormPage>
  )
}
