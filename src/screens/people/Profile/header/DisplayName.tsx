import type {ModerationDecision} from '@/atproto/moderation/decision'
import {useReading} from '@/components/kit/reading'
import {titleLeading} from '@/components/kit/title-leading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useBreakpoints} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'

interface Props {
  profile: {displayName?: string; handle: string}
  moderation: ModerationDecision
}

/** An account's name as the title of its profile. Presses fall through to what lies under it. */
export function ProfileHeaderDisplayName({profile, moderation}: Props) {
  const {gtMobile} = useBreakpoints()
  const name = createSanitizedDisplayName(profile, true, moderation.ui('displayName'))
  return (
    <Text
      emoji
      testID="profileHeaderDisplayName"
      accessibilityRole="header"
      // Names from elsewhere can be of any length.
      numberOfLines={3}
      style={[
        gtMobile ? a.text_4xl : a.text_3xl,
        a.font_bold,
        titleLeading(name),
        a.flex_shrink,
        a.pointer_events_none,
        useReading().textStart,
      ]}
    >
      {name}
    </Text>
  )
}
