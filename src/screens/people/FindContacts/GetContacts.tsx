/*
 * Explains the search for friends and, at a press, reads the address book and has it matched. find
 * runs the whole way: read opens the book and deals with a refusal, then upload saves the profile
 * if needed, asks matchContacts and dispatches the result that leads to the matches. Both read and
 * upload handle their own errors, so find reaches its end and frees the button. The token and the
 * user's own number come with state from the earlier steps.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {View} from 'react-native'
import {isXrpcError} from '@/atproto/xrpc'
import {createOnce} from '@/base/once'
import {useIsHere} from '@/base/useIsHere'
import {Alert} from '@/components/Alert/Alert'
import {SendButton} from '@/components/forms/buttons'
import {Contacts_Stroke2_Corner2_Rounded as Contacts} from '@/components/icons/Contacts'
import {Lock_Stroke2_Corner0_Rounded as Lock} from '@/components/icons/Lock'
import {PersonPlus_Stroke2_Corner2_Rounded as PersonPlus} from '@/components/icons/PersonPlus'
import type {IconComponent} from '@/components/icons/template'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {isNetworkError} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {logger} from '@/logger'
import {openAppSettings} from '@/platform/app-settings'
import type {DeviceContact} from '@/platform/contacts'
import {useMaybeOnboardingState} from '@/screens/account/Onboarding/state'
import {saveProfile} from '@/state/account/onboarding/save-profile'
import {useAnalytics} from '@/state/analytics/analytics'
import {rememberFound} from '@/state/people/queries/graph/find-contacts'
import {useAgent} from '@/state/session'
import {currentAccount} from '@/state/session/current-account'
import {Frame} from './Frame'
import {matchContacts, openAddressBook, PermissionDeniedError} from './import-contacts'
import type {StepProps} from './state'

interface Props extends StepProps<'3: get contacts'> {
  onCancel: () => void
}

/** Says what happens with the address book, then reads and matches it. */
export function GetContacts({state, dispatch, context, onCancel}: Props) {
  const {t} = useLingui()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {metric} = useAnalytics()
  const onboarding = useMaybeOnboardingState()
  const [isBusy, setIsBusy] = useState(false)
  const isHere = useIsHere()

  // Yields undefined for a failure, which tells find to stop; an empty list is a success and goes
  // on. Only a refusal gets a dialog, with a way to the phone's settings, since the system may not
  // ask a second time. Other errors are logged without a word to the user.
  const read = async (): Promise<DeviceContact[] | undefined> => {
    try {
      return await openAddressBook(metric)
    } catch (error) {
      if (error instanceof PermissionDeniedError) {
        Alert.alert(
          t`Mirvak can’t see your contacts`,
          t`You can allow it in your phone’s settings, under Mirvak, and then try again.`,
          [
            {text: t`OK`, style: 'default'},
            {text: t`Open settings`, onPress: () => void openAppSettings()},
          ],
        )
      } else {
        logger.error('Error getting contacts', {safeMessage: String(error)})
      }
      return undefined
    }
  }

  /** Friends who are told of the new account should find it with its name. */
  const createProfileRecord = async () => {
    // The results of the profile step exist only in the onboarding state. If saving them fails,
    // the error is logged and swallowed, so that the search still goes on.
    if (context !== 'Onboarding' || !onboarding) return
    try {
      await saveProfile(agent, onboarding.state.profileStepResults)
    } catch (error) {
      logger.debug('Error creating profile record:', {error})
    }
  }

  // Puts an error into words. The known cases return before the logging, so only unexpected errors
  // reach the logger, and their cleaned text becomes part of the message.
  const textOf = (error: unknown): string => {
    if (isNetworkError(error)) {
      return t`We can’t reach the network. Check your connection and try again.`
    }
    if (isXrpcError(error, 'TooManyContacts')) return t`That is too many contacts at once.`
    if (isXrpcError(error, 'InvalidToken')) {
      return t`Your number is no longer confirmed. Please start again.`
    }
    logger.error('Error uploading contacts', {safeMessage: String(error)})
    const reason = cleanError(error)
    return t`Your friends could not be looked up: ${reason}`
  }

  const upload = async (contacts: DeviceContact[]) => {
    try {
      await createProfileRecord()
      const found = await matchContacts(agent, contacts, state)
      if (context === 'Onboarding') metric('onboarding:contacts:contactsShared', {})
      // Counts matched numbers, while contactCount counts people. One person with two matched
      // numbers adds 2 here and 1 there, so matchCount can be the larger.
      const matchCount = found.matches.length
      if (matchCount) {
        const contactCount = contacts.length
        metric('contacts:import:success', {contactCount, matchCount, entryPoint: context})
      } else {
        metric('contacts:import:failure', {reason: 'noValidNumbers', entryPoint: context})
      }
      // The settings show what was found, also to those who did not wait for it here.
      if (currentAccount.get()?.did === agent.did) {
        // The account may have been switched while the request ran. Without the comparison of the
        // dids, these matches would be remembered while another account is in use.
        rememberFound(
          queryClient,
          found.matches.map(({profile}) => profile),
        )
      }
      // Asked only after the awaits, as the user may have skipped the step meanwhile. In that case
      // neither a change of step nor, below, a toast should still come from here.
      if (isHere()) dispatch({type: 'SYNC_CONTACTS_SUCCESS', payload: found})
    } catch (error) {
      const reason = isNetworkError(error) ? 'networkError' : 'unknown'
      metric('contacts:import:failure', {reason, entryPoint: context})
      if (isHere()) Toast.showError(error, textOf(error))
    }
  }

  const find = async () => {
    setIsBusy(true)
    const contacts = await read()
    // An empty list passes this test too: matchContacts then answers with no matches and makes no
    // call, and the flow still moves on.
    if (contacts && isHere()) {
      dispatch({type: 'GET_CONTACTS_SUCCESS', payload: {contacts}})
      await upload(contacts)
    }
    setIsBusy(false)
  }
  // Made in the state's initializer so that the same function serves every render. It takes the
  // work as an argument, so a press runs the find of the latest render, with that render's state,
  // and not the one of the first.
  const [once] = useState(() => createOnce((act: () => Promise<void>) => act()))

  return (
    <Frame
      testID="findContactsImport"
      context={context}
      title={t`Who do you know here?`}
      aside={{label: t`Skip`, onPress: onCancel}}
      controls={
        <SendButton
          testID="contactsNext"
          label={t`Look in my contacts`}
          isBusy={isBusy}
          onPress={() => void once(find)}
        />
      }
    >
      <View style={[a.gap_xl, a.pt_sm]}>
        <Point
          icon={Contacts}
          text={t`We compare the phone numbers in your contacts with those of people here.`}
        />
        <Point icon={Lock} text={t`Only the numbers leave your phone: no names, no pictures.`} />
        <Point
          icon={PersonPlus}
          text={t`You choose whom to follow. Friends who have your number may hear that you are here.`}
        />
      </View>
    </Frame>
  )
}

/**
 * The text takes the rest of the row, so a long sentence wraps beside the icon and not below it.
 */
function Point({icon: Icon, text}: {icon: IconComponent; text: string}) {
  const {atoms} = useTheme()
  return (
    <View style={[useRow(), a.gap_md]}>
      <Icon size="lg" fill={atoms.text.color} />
      <Text style={[a.flex_1, a.text_md, atoms.text_contrast_high]}>{text}</Text>
    </View>
  )
}
