import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import type {ReactNode} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {useReading} from '@/components/kit/reading'
import {useLink} from '@/components/Link/useLink'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {ProfileBadge} from '@/components/people/VerificationCheck/ProfileBadge'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {niceDate} from '@/lib/strings/dates'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useProfileFace} from '@/state/cache/profile-shadow'
import {useTickEveryMinute} from '@/state/device/tick'
import {useRTL} from '@/state/language/direction'
import {unstableCacheProfileView} from '@/state/people/queries/profile/unstable'

interface Props {
  author: ProfileViewBasic
  moderation?: ModerationDecision
  showAvatar?: boolean
  avatarSize?: number
  /** The path of the post, to which its time leads. */
  postHref: string
  timestamp: string
  /** Runs before the author's name opens the profile. */
  onOpenAuthor?: () => void
  /** Stands at the end of the line. */
  end?: ReactNode
  style?: StyleProp<ViewStyle>
}

/** Who wrote a post, and when. One line, whatever the names are. */
export function PostMeta({
  author,
  moderation,
  showAvatar = false,
  avatarSize = 18,
  postHref,
  timestamp,
  onOpenAuthor,
  end,
  style,
}: Props) {
  const profile = useProfileFace(author)
  const {atoms} = useTheme()
  const reading = useReading()
  const queryClient = useQueryClient()
  const handle = displayHandle(profile.handle)
  const name = sanitizeDisplayName(profile.displayName, moderation?.ui('displayName'))
  const toProfile = useLink({
    to: makeProfileLink(profile),
    displayText: '',
    onPress() {
      onOpenAuthor?.()
      unstableCacheProfileView(queryClient, profile)
    },
  })
  const toPost = useLink({to: postHref, displayText: ''})
  return (
    <View style={[reading.row, styles.line, style]}>
      {showAvatar && (
        <UserAvatar
          avatar={profile.avatar}
          name={name || profile.handle}
          size={avatarSize}
          type={profile.associated?.labeler ? 'labeler' : 'user'}
          moderation={moderation?.ui('avatar')}
          style={reading.marginEnd(2)}
        />
      )}
      <Text
        emoji
        numberOfLines={1}
        accessibilityRole="link"
        style={[a.font_semi_bold, styles.name]}
        onPress={toProfile.onPress}
      >
        {name || handle}
      </Text>
      <ProfileBadge profile={profile} />
      {name !== '' && (
        <Text
          numberOfLines={1}
          style={[a.text_sm, atoms.text_contrast_medium, styles.handle]}
          onPress={toProfile.onPress}
        >
          {handle}
        </Text>
      )}
      <Text aria-hidden style={[a.text_sm, atoms.text_contrast_medium, styles.time]}>
        ·
      </Text>
      <PostTime timestamp={timestamp} onPress={toPost.onPress} />
      {end && <View style={[styles.end, reading.marginStart('auto')]}>{end}</View>}
    </View>
  )
}

interface TimeProps {
  timestamp: string
  onPress: ReturnType<typeof useLink>['onPress']
}

/** Apart, so that the minute redraws the time alone. */
function PostTime({timestamp, onPress}: TimeProps) {
  const {i18n} = useLingui()
  const {atoms} = useTheme()
  const timeAgo = useGetTimeAgo()
  const now = useTickEveryMinute()
  // Arabic has no letters that stand for an hour or a day.
  const format = useRTL() ? 'long' : 'short'
  return (
    <Text
      accessibilityRole="link"
      accessibilityLabel={niceDate(i18n, timestamp)}
      style={[a.text_sm, a.tabular, atoms.text_contrast_medium, styles.time]}
      onPress={onPress}
    >
      {timeAgo(timestamp, now, {format})}
    </Text>
  )
}

const styles = StyleSheet.create({
  line: {alignItems: 'center', gap: 4, minHeight: 21},
  name: {flexShrink: 1},
  // The handle gives way first. Of a name that yields a part of a point, whole letters are cut off.
  handle: {flexShrink: 10_000},
  time: {flexShrink: 0},
  // A finger needs more height than the line has.
  end: {flexShrink: 0, marginVertical: -10},
})
