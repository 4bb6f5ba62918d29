/*
 * Lets the user switch post and reply notifications for one account and saves both together. The
 * switches change only local state, and nothing is sent until Save is pressed. A successful save
 * closes the dialog and shows a toast. A failed one leaves the dialog open with the choice intact
 * and the error above the button.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {FormError} from '@/components/forms/FormError'
import {Loader} from '@/components/Loader/Loader'
import * as ProfileCard from '@/components/people/ProfileCard'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {H3, P} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {parseActivitySubscription} from '@/lib/people/activity-subscription'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import {useSaveSubscription} from '@/state/people/useSaveSubscription'
import {useTellFailure} from '@/state/shell/tell-failure'

interface Props {
  control: Dialog.DialogControl
  profile: AnyProfileView
  moderationOpts: ModerationOpts
  /** Where nothing else says whose activity it is. */
  includeProfile?: boolean
}

/** Chooses what the user hears of an account. */
export function SubscribeProfileDialog(props: Props) {
  return (
    <Dialog.Outer control={props.control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Choice {...props} />
    </Dialog.Outer>
  )
}

/**
 * Separate from SubscribeProfileDialog because useDialogContext has to run beneath Dialog.Outer to
 * find the dialog it should close.
 */
function Choice({profile, moderationOpts, includeProfile = false}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // Read anew from the profile on each render, so it follows a profile that changes while the
  // dialog is open.
  const before = parseActivitySubscription(profile.viewer?.activitySubscription)
  // Takes its value from before on the first render only. Later changes to the profile do not
  // overwrite what the user has switched.
  const [wanted, setWanted] = useState(before)
  const {mutateAsync, error} = useSaveSubscription(profile.did)
  // Save runs through once, and isBusy disables the button and shows the loader while it runs.
  const {isBusy, once} = useOnce()
  const {close} = Dialog.useDialogContext()
  const {fail} = useTellFailure()
  const name = isolated(createSanitizedDisplayName(profile))
  // Compared field by field, because each switch makes a new object. Turning posts off and on
  // again therefore counts as no change, and Save is disabled again.
  const isSame = wanted.post === before.post && wanted.reply === before.reply

  // Passed to once by the Save button. It handles the failure of the request itself, so
  // mutateAsync does not reject through to the press handler.
  const save = async () => {
    try {
      // Sends both fields, also the one that was not touched.
      await mutateAsync(wanted)
    } catch (failure) {
      // Returning here skips close and the toast, so the user can try again with the same
      // switches. The mutation's own error is what FormError shows.
      return fail(failure)
    }
    // Off means that both switches are off. With one of them still on, the toast confirms the
    // subscription instead of its end.
    const isOn = wanted.post || wanted.reply
    // The toast is handed to close as a callback instead of being shown beforehand, which ties it
    // to the closing of the dialog.
    close(() =>
      Toast.show(
        isOn
          ? t`You will find ${name}’s posts among your notifications`
          : t`You will no longer hear from ${name}`,
      ),
    )
  }
  return (
    <Dialog.ScrollableInner label={t`Keep me posted`}>
      <View style={a.gap_lg}>
        <View style={a.gap_xs}>
          <H3>{t`Keep me posted`}</H3>
          <P emoji style={atoms.text_contrast_high}>
            {includeProfile
              ? t`Choose what you are notified of.`
              : t`Choose what you are notified of when ${name} is active.`}
          </P>
        </View>
        {includeProfile && (
          <ProfileCard.Header>
            <ProfileCard.Avatar profile={profile} moderationOpts={moderationOpts} disabledPreview />
            <ProfileCard.NameAndHandle profile={profile} moderationOpts={moderationOpts} />
          </ProfileCard.Header>
        )}
        <View style={a.gap_xs}>
          <SwitchRow
            name="post"
            label={t`Posts`}
            value={wanted.post}
            onChange={post => setWanted(now => ({...now, post}))}
          />
          <SwitchRow
            name="reply"
            label={t`Replies`}
            value={wanted.reply}
            onChange={reply => setWanted(now => ({...now, reply}))}
          />
        </View>
        <FormError error={error ? cleanError(error) : ''} />
        <Button
          testID="saveSubscription"
          label={t`Save`}
          size="large"
          color="primary"
          disabled={isSame || isBusy}
          onPress={() => once(save)}
        >
          {isBusy && <ButtonIcon icon={Loader} />}
          <ButtonText>{t`Save`}</ButtonText>
        </Button>
      </View>
    </Dialog.ScrollableInner>
  )
}
