/*
 * Picks one of three lines to put over a post, by the kind of reason it is given. A feed source is
 * tested first and links to the feed, a pin is plain text, and what remains is treated as a repost
 * that links to the reposter's profile. The pin and the repost share one layout, and all three
 * share one text style.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {FeedNameText} from '@/components/feeds/FeedNameText'
import {Pin_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/Pin'
import {Repeat} from '@/components/icons/Repeat'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isReasonFeedSource} from '@/lib/posts/reason'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import type {FeedDisplaySlice} from '@/state/feeds/queries/types'
import {useAgent} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {nameOf} from './open-post'
import {AVATAR} from './PostFrame'

interface Props {
  reason: NonNullable<FeedDisplaySlice['reason']>
  onOpenReposter?: () => void
}

/** Why a post stands in the feed: who reposted it, that it is pinned, or the feed it came from. */
export function PostReason({reason, onOpenReposter}: Props) {
  const {t} = useLingui()
  const {did} = useAgent()
  const navigation = useNavigationDeduped()
  if (isReasonFeedSource(reason)) {
    return <FeedNameText uri={reason.uri} href={reason.href} numberOfLines={1} style={look} />
  }
  if (reason.$type === 'app.zudi.feed.defs#reasonPin') {
    return <Line icon={Pin}>{t({message: 'Pinned', context: 'Of a post'})}</Line>
  }
  // Both other kinds have returned by now, so the type is narrowed to the one that has `by`.
  const {by} = reason
  const name = createSanitizedDisplayName(by)
  return (
    <Pressable
      accessibilityRole="link"
      hitSlop={{top: 6, bottom: 4}}
      onPress={() => {
        // Called before the push, so a report is made while the feed is still the current screen.
        onOpenReposter?.()
        navigation.push('Profile', {name: nameOf(by)})
      }}
    >
      <Line icon={Repeat}>{by.did === did ? t`Reposted by you` : t`Reposted by ${name}`}</Line>
    </Pressable>
  )
}

const look = [a.text_xs, a.font_medium, a.leading_snug]

/**
 * The icon's column is as wide as the avatar and the gap is the one `PostFrame` uses, so the words
 * start where the post's content does. The icon, 14 wide, sits at the end of those 42 points.
 */
function Line({icon: Icon, children}: {icon: IconComponent; children: ReactNode}) {
  const {text_contrast_medium} = useTheme().atoms
  const reading = useReading()
  return (
    <View style={[reading.row, a.align_center, a.gap_md, a.pb_xs]}>
      <View style={[reading.alignEnd, {width: AVATAR}]}>
        <Icon size={14} style={text_contrast_medium} />
      </View>
      <Text emoji numberOfLines={1} style={[a.flex_1, look, text_contrast_medium]}>
        {children}
      </Text>
    </View>
  )
}
