/*
 * Draws a profile's display name, badge and handle, stacked or on one line. NameAndHandle picks
 * the layout, and both layouts are built from the same Name and Handle. Name applies the
 * moderation decision before anything is shown, so callers must bring moderationOpts.
 */
import type {ReactNode} from 'react'
import {type StyleProp, type TextStyle, View, type ViewStyle} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {useReading} from '@/components/kit/reading'
import {ProfileBadge} from '@/components/people/VerificationCheck/ProfileBadge'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {sanitizeHandle} from '@/lib/strings/handles'

export interface OfProfile {
  profile: AnyProfileView
  moderationOpts: ModerationOpts
}

/**
 * Lays its children out in reading direction, for instance an avatar followed by NameAndHandle.
 */
export const Header = ({children}: {children: ReactNode}) => (
  <View style={[useReading().row, a.align_center, a.gap_sm]}>{children}</View>
)

/**
 * Stacked unless inline is set. The minWidth of 0 lets the column become narrower than its text,
 * and without it a long name could push its neighbours out of the row instead of being cut off.
 */
export const NameAndHandle = ({inline = false, ...shown}: OfProfile & {inline?: boolean}) =>
  inline ? (
    <InlineNameAndHandle {...shown} />
  ) : (
    <View style={[a.flex_1, {minWidth: 0}]}>
      <Name {...shown} />
      <Handle profile={shown.profile} />
    </View>
  )

/**
 * Name and handle may both shrink, so a long name does not take the whole line from the handle.
 */
const InlineNameAndHandle = (shown: OfProfile) => (
  <View style={[useReading().row, a.flex_1, a.align_center, a.gap_xs, {minWidth: 0}]}>
    <Name {...shown} style={a.flex_shrink} />
    <Handle profile={shown.profile} textStyle={a.flex_shrink} />
  </View>
)

interface NameProps extends OfProfile {
  /**
   * Applies to the row that holds name and badge, whereas textStyle reaches the name's text alone.
   */
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
}

export function Name({profile, moderationOpts, style, textStyle}: NameProps) {
  const {row} = useReading()
  // The decision for the displayName context goes in with the profile, so a label on the account
  // can change which name appears.
  const name = createSanitizedDisplayName(
    profile,
    true,
    moderateProfile(profile, moderationOpts).ui('displayName'),
  )
  // Only the text shrinks here. The badge stays outside it, so cutting off a long name does not
  // cut off the badge.
  return (
    <View style={[row, a.align_center, a.gap_xs, style]}>
      <Text
        emoji
        numberOfLines={1}
        style={[a.flex_shrink, a.text_md, a.font_semi_bold, a.leading_snug, textStyle]}
      >
        {name}
      </Text>
      <ProfileBadge profile={profile} />
    </View>
  )
}

interface HandleProps {
  profile: AnyProfileView
  textStyle?: StyleProp<TextStyle>
}

/**
 * The caller's textStyle comes last and so overrides the size and colour set here.
 */
export const Handle = ({profile, textStyle}: HandleProps) => (
  <Text
    numberOfLines={1}
    style={[a.text_sm, a.leading_snug, useTheme().atoms.text_contrast_medium, textStyle]}
  >
    {sanitizeHandle(profile.handle, '@')}
  </Text>
)
