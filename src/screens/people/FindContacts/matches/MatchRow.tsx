/*
 * Shows one account that was found, with a button to follow it and, where the caller wants it, one
 * to take it off the list. The profile passes through useProfileShadow first, and the name, the
 * picture and the follow state are all read from the result. The second line tells who the account
 * is in the address book, or gives its handle when there is no contact to name.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {moderateProfile} from '@/atproto/moderation/decide'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Contacts_Stroke2_Corner2_Rounded as Contacts} from '@/components/icons/Contacts'
import {TimesLarge_Stroke2_Corner0_Rounded as Times} from '@/components/icons/TimesLarge'
import {useRow} from '@/components/kit/row'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {useFollowPress} from '@/components/people/useFollowPress'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useModerationOpts} from '@/state/moderation/options'
import {contactName} from '../address-book'
import type {ContactMatch} from '../state'

interface Props {
  match: ContactMatch
  /**
   * Left out for a list that nobody can be taken off, as in the settings; the round button is then
   * not drawn.
   */
  onDismiss?: (did: string) => void
}

/** An account that was found, and who it is in the address book. */
export function MatchRow({match: {profile: found, contact}, onDismiss}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const moderationOpts = useModerationOpts()
  // What follows has to use profile and not found, or the name and the follow button could show
  // different states of the same account.
  const profile = useProfileShadow(found)
  const {isFollowing, press} = useFollowPress(profile, 'FindContacts')
  // Without moderation options this is undefined, and the && and ?. carry that on to the name and
  // the avatar instead of failing.
  const moderation = moderationOpts && moderateProfile(profile, moderationOpts)
  const name = createSanitizedDisplayName(profile, false, moderation?.ui('displayName'))
  // Undefined without a contact, and an empty string for a contact with neither name nor number.
  // Both are falsy, so the icon is left out and the second line falls back to the handle. A
  // contact with only the first name 'Tom' and a number gives 'Tom'.
  const known = contact && contactName(contact)
  // An account that is followed cannot be dismissed: the round button goes when isFollowing turns
  // true and returns after an unfollow. The labels carry the name, so that a screen reader can
  // tell the buttons of different rows apart.
  return (
    <View
      testID={`match-${profile.handle}`}
      style={[row, a.align_center, a.gap_md, a.px_xl, a.py_sm]}
    >
      <UserAvatar
        size={44}
        avatar={profile.avatar}
        name={name}
        moderation={moderation?.ui('avatar')}
      />
      <View style={a.flex_1}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
          {name}
        </Text>
        <View style={[row, a.align_center, a.gap_xs]}>
          {known && <Contacts size="xs" fill={atoms.text_contrast_medium.color} />}
          <Text
            emoji
            numberOfLines={1}
            accessibilityLabel={known && t`${known} in your contacts`}
            style={[a.flex_1, a.text_sm, atoms.text_contrast_medium]}
          >
            {known || displayHandle(profile.handle)}
          </Text>
        </View>
      </View>
      <Button
        label={isFollowing ? t`Unfollow ${name}` : t`Follow ${name}`}
        size="small"
        color={isFollowing ? 'secondary' : 'primary'}
        onPress={press}
      >
        <ButtonText>{isFollowing ? t`Following` : t`Follow`}</ButtonText>
      </Button>
      {onDismiss && !isFollowing && (
        <Button
          label={t`Not ${name}: remove this person from the list`}
          size="small"
          shape="round"
          color="secondary"
          variant="ghost"
          onPress={() => onDismiss(profile.did)}
        >
          <ButtonIcon icon={Times} />
        </Button>
      )}
    </View>
  )
}
