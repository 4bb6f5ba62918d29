/*
 * Explains in a sheet what it means that an account verifies others. The caller holds the control,
 * which opens the sheet and which the button at the end uses to close it. The profile supplies
 * just a name and a picture, so nothing is loaded here. The link for further reading is the one
 * that the sheet with the verifications shows, too.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {VerifiedCheck, VerifierCheck} from '@/components/people/VerificationCheck/badges'
import {H3, P} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import {MoreAboutVerification} from './VerificationsDialog'

export {useDialogControl} from '@/components/Dialog'

interface Props {
  control: Dialog.DialogControl
  /**
   * Any of the profile views will do, as only the names, the handle and the avatar are used.
   */
  profile: AnyProfileView
}

/** What it means that an account vouches for others. */
export function VerifierDialog({control, profile}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // Used twice below, as the label of the sheet and as its heading, so both name the account
  // alike.
  const name = isolated(createSanitizedDisplayName(profile))
  return (
    <Dialog.Outer control={control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`${name} verifies others`}>
        <Illustration profile={profile} />
        <View style={[a.gap_xs, a.pb_lg]}>
          <H3 emoji style={a.text_center}>{t`${name} verifies others`}</H3>
          <P style={[a.text_center, atoms.text_contrast_high]}>
            {t`The app trusts this account to know who others are. Everybody it verifies has a badge beside their name.`}
          </P>
        </View>
        <View style={[a.align_center, a.pb_xl]}>
          <MoreAboutVerification />
        </View>
        <Button label={t`Close`} size="large" color="primary" onPress={() => control.close()}>
          <ButtonText>{t`Close`}</ButtonText>
        </Button>
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}

/** The account with its badge, and those that it gives to others. */
function Illustration({profile}: {profile: AnyProfileView}) {
  const reading = useReading()
  // Hidden from screen readers, because the heading under it says the same in words: aria-hidden
  // covers the element, and the Android property also covers what is inside it. The large badge
  // hangs over the corner of the 72 wide avatar by 6 to the right and 4 below, so the view around
  // them must not clip. The small badges on both sides stand for the accounts that were verified.
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[reading.row, a.align_center, a.justify_center, a.gap_lg, a.pb_lg]}
    >
      <VerifiedCheck width={22} />
      <View>
        <UserAvatar
          size={72}
          avatar={profile.avatar}
          name={profile.displayName || profile.handle}
        />
        <View style={[a.absolute, {right: -6, bottom: -4}]}>
          <VerifierCheck width={32} />
        </View>
      </View>
      <VerifiedCheck width={22} />
    </View>
  )
}
