import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {ArrowCornerDownRight_Stroke2_Corner2_Rounded as ReplyArrow} from '@/components/icons/ArrowCornerDownRight'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

interface Props {
  parentAuthor?: AnyProfileView
  isParentBlocked?: boolean
  isParentNotFound?: boolean
}

/** Where only the address of the answered post is known. */
export function PostRepliedToUri({uri}: {uri: string}) {
  const {data} = useProfileQuery({did: new AtUri(uri).host, staleTime: STALE.INFINITY})
  return <PostRepliedTo parentAuthor={data} />
}

/** Whom a post answers, where the answered post doesn't stand above it. */
export function PostRepliedTo({parentAuthor, isParentBlocked, isParentNotFound}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {did} = useAgent()
  const reading = useReading()
  const name = parentAuthor && createSanitizedDisplayName(parentAuthor)
  const words = isParentBlocked
    ? t`Reply to a blocked post`
    : isParentNotFound
      ? t`Reply to a deleted post`
      : parentAuthor && parentAuthor.did === did
        ? t`Reply to you`
        : name
          ? t`Reply to ${name}`
          : t`Reply`
  return (
    <View style={[reading.row, a.align_center, a.gap_xs, a.pb_2xs]}>
      <ReplyArrow size={13} style={[atoms.text_contrast_low, reading.mirror]} />
      <Text
        emoji
        numberOfLines={1}
        style={[a.flex_shrink, a.text_xs, a.leading_snug, atoms.text_contrast_medium]}
      >
        {words}
      </Text>
    </View>
  )
}
