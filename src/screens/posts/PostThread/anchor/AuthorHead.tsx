/*
 * Draws a row with the avatar, name, handle, time and follow button for the author of a post. The
 * author goes through the profile shadow first, and the name, handle, badge, avatar and link are
 * taken from that result, so that they agree with each other. The time is worked out at render
 * from the post's indexedAt and a ticking now.
 */
import {useQueryClient} from '@tanstack/react-query'
import {Pressable, View} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {useLink} from '@/components/Link/useLink'
import {PreviewableUserAvatar} from '@/components/people/UserAvatar/PreviewableUserAvatar'
import {ProfileBadge} from '@/components/people/VerificationCheck/ProfileBadge'
import {authorLine} from '@/components/posts/thread/author-line'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useTickEveryMinute} from '@/state/device/tick'
import {unstableCacheProfileView} from '@/state/people/queries/profile/unstable'
import {ThreadItemAnchorFollowButton} from './ThreadItemAnchorFollowButton'

interface Props {
  post: PostView
  /**
   * When left out, the name is sanitized and the avatar drawn with no moderation given.
   */
  moderation?: ModerationDecision
  avatarSize: number
}

/** Who wrote the thread's main post. */
export function AuthorHead({post, moderation, avatarSize}: Props) {
  const {atoms} = useTheme()
  const reading = useReading()
  const {rtl} = reading
  const row = reading.row
  const queryClient = useQueryClient()
  const timeAgo = useGetTimeAgo()
  // Coming from a hook, it draws the row again as it moves, which keeps the age of the post from
  // standing still while the thread is open.
  const now = useTickEveryMinute()
  const profile = useProfileShadow(post.author)
  const handle = displayHandle(profile.handle)
  // May come out empty. Then the first line shows the handle and the second just the time. With a
  // name, the first line shows that, and the handle moves down to stand beside the time.
  const name = sanitizeDisplayName(profile.displayName, moderation?.ui('displayName'))
  const when = timeAgo(post.indexedAt, now, {format: reading.either('short', 'long')})
  const link = useLink({
    to: makeProfileLink(profile),
    displayText: '',
    // Puts the profile already at hand into the query cache on the way to its screen.
    onPress: () => unstableCacheProfileView(queryClient, profile),
  })
  // The follow button stands outside the Pressable, so pressing it does not open the profile.
  // Inside, minWidth 0 lets a long name be cut short instead of pushing the button out of the row.
  return (
    <View style={[row, a.flex_1, a.align_center, a.gap_sm]}>
      <PreviewableUserAvatar
        profile={profile}
        size={avatarSize}
        moderation={moderation?.ui('avatar')}
      />
      <Pressable
        accessibilityRole="link"
        onPress={link.onPress}
        style={({pressed}) => [a.flex_1, {minWidth: 0}, pressed && {opacity: 0.6}]}
      >
        <View style={[row, a.align_center, a.gap_xs]}>
          <Text
            emoji
            numberOfLines={1}
            maxFontSizeMultiplier={MOST_SCALE}
            style={[a.flex_shrink, a.text_md, a.font_semi_bold, a.leading_snug]}
          >
            {name || handle}
          </Text>
          <ProfileBadge profile={profile} />
        </View>
        <Text
          numberOfLines={1}
          maxFontSizeMultiplier={MOST_SCALE}
          style={[a.text_xs, a.leading_snug, a.tabular, atoms.text_contrast_medium]}
        >
          {name ? authorLine(handle, when, rtl) : when}
        </Text>
      </Pressable>
      <ThreadItemAnchorFollowButton did={profile.did} />
    </View>
  )
}
