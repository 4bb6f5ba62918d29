import {Trans} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import {useRow} from '@/components/kit/row'
import {AVATAR} from '@/components/posts/PostFrame'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** Stands for the posts of a thread that a feed leaves out between its first and its last ones. */
export function ViewFullThread({uri}: {uri: string}) {
  const {atoms, palette} = useTheme()
  const navigation = useNavigationDeduped()
  const row = useRow()
  const {host, rkey} = new AtUri(uri)
  const dot = <View style={[a.rounded_full, atoms.bg_contrast_200, {width: 3, height: 3}]} />
  return (
    <Pressable
      accessibilityRole="link"
      onPress={() => navigation.push('PostThread', {name: host, rkey})}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_sm,
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <View style={[a.align_center, a.gap_xs, {width: AVATAR}]}>
        {dot}
        {dot}
        {dot}
      </View>
      <Text style={[a.flex_1, a.text_sm, {color: palette.primary_600}]}>
        <Trans>Show the whole thread</Trans>
      </Text>
    </Pressable>
  )
}
