import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {Button} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {PreviewableUserAvatar} from '@/components/people/UserAvatar/PreviewableUserAvatar'
import {ProfileBadge} from '@/components/people/VerificationCheck/ProfileBadge'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {canBeMessaged} from '@/lib/messages/permission'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {displayHandle, sanitizeHandle} from '@/lib/strings/handles'

interface Props {
  profile: AnyProfileView
  moderationOpts: ModerationOpts
  onPress: (did: string) => void
}

/** Somebody to write to. Who takes no messages stands there dimmed. */
export function DefaultProfileCard({profile, moderationOpts, onPress}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const isOpen = canBeMessaged(profile)
  const handle = sanitizeHandle(profile.handle, '@')
  const moderation = moderateProfile(profile, moderationOpts)
  const name = createSanitizedDisplayName(profile, true, moderation.ui('displayName'))
  return (
    <Button
      testID={`person-${profile.handle}`}
      label={name}
      // Two people can have one name.
      accessibilityHint={displayHandle(profile.handle)}
      disabled={!isOpen}
      onPress={() => onPress(profile.did)}
      style={a.w_full}
    >
      {({hovered, pressed, focused}) => (
        <View
          style={[
            reading.row,
            a.flex_1,
            a.align_center,
            a.gap_md,
            a.px_lg,
            a.py_sm,
            isOpen && (pressed || focused || hovered) && atoms.bg_contrast_25,
            !isOpen && {opacity: 0.5},
          ]}
        >
          <PreviewableUserAvatar
            disableHoverCard
            disableNavigation
            profile={profile}
            size={42}
            moderation={moderation.ui('avatar')}
          />
          <View style={[a.flex_1, {minWidth: 0}]}>
            <View style={[reading.row, a.align_center, a.gap_xs]}>
              <Text
                emoji
                numberOfLines={1}
                style={[a.flex_shrink, a.text_md, a.font_semi_bold, a.leading_snug]}
              >
                {name}
              </Text>
              <ProfileBadge profile={profile} />
            </View>
            {isOpen ? (
              <Text
                numberOfLines={1}
                style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
              >
                {displayHandle(profile.handle)}
              </Text>
            ) : (
              <Text numberOfLines={2} style={[a.text_sm, a.leading_snug, atoms.text_contrast_high]}>
                {t`${handle} takes no messages from you`}
              </Text>
            )}
          </View>
        </View>
      )}
    </Button>
  )
}

export function ProfileCardSkeleton() {
  const {bg_contrast_25} = useTheme().atoms
  const reading = useReading()
  const bar = (width: number, height: number) => (
    <View style={[a.rounded_xs, bg_contrast_25, {width, height}]} />
  )
  return (
    <View style={[reading.row, a.align_center, a.gap_md, a.px_lg, a.py_sm]}>
      <View style={[a.rounded_full, bg_contrast_25, {width: 42, height: 42}]} />
      <View style={[a.gap_sm, reading.alignStart]}>
        {bar(80, 14)}
        {bar(120, 10)}
      </View>
    </View>
  )
}
