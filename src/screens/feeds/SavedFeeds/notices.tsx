import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {TIMELINE_SAVED_FEED} from '@/atproto/built-in-feeds'
import {ListSparkle_Stroke2_Corner0_Rounded as Feeds} from '@/components/icons/ListSparkle'
import {createStaticClick, InlineLinkText} from '@/components/Link/Link'
import {Empty} from '@/components/notes/Empty'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useAddSavedFeedsMutation} from '@/state/queries/preferences/mutations'

/** Offers to put the timeline back where it is missing among the saved feeds. */
export function NoFollowingFeed({onAddFeed}: {onAddFeed?: () => void}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {mutate: add} = useAddSavedFeedsMutation()
  const link = createStaticClick(() => {
    add([{...TIMELINE_SAVED_FEED, pinned: true}])
    onAddFeed?.()
  })
  return (
    <View style={[a.px_lg, a.py_md]}>
      <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
        <Trans>
          The posts of the people you follow are not among your feeds.{' '}
          <InlineLinkText
            {...link}
            label={t`Add the Following feed`}
            style={[a.font_semi_bold, {color: palette.primary_600}]}
          >
            Add them back
          </InlineLinkText>
        </Trans>
      </Text>
    </View>
  )
}

/** Nothing is saved at all. `onFind` leads to where feeds are found. */
export function NoSavedFeedsOfAnyType({onFind}: {onFind: () => void}) {
  const {t} = useLingui()
  return (
    <Empty
      icon={Feeds}
      sentence={t`You have saved no feeds yet.`}
      action={{label: t`Find feeds`, onPress: onFind}}
    />
  )
}
