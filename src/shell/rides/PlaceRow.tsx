import {Pressable, StyleSheet, View} from 'react-native'
import {PencilLine_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/PencilLine'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

interface Props {
  testID: string
  label: string
  place: string
  hint: string
  onPress: () => void
}

/** A place that can still be changed. */
export function PlaceRow({testID, label, place, hint, onPress}: Props) {
  const {fill, muted} = useSheetTones()
  const press = useIslandPress()
  const {listed, row} = useReading()
  return (
    <Pressable
      {...press(onPress)}
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={listed([label, place])}
      accessibilityHint={hint}
      style={({pressed}) => [
        styles.box,
        row,
        a.align_center,
        a.gap_md,
        {backgroundColor: fill, opacity: pressed ? 0.7 : 1},
      ]}
    >
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text style={[a.text_sm, a.leading_snug, {color: muted}]}>{label}</Text>
        <Text numberOfLines={2} style={[a.text_lg, a.font_semi_bold, a.leading_snug]}>
          {place}
        </Text>
      </View>
      <Pencil size="sm" fill={muted} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  box: {borderRadius: 18, paddingHorizontal: 16, paddingVertical: 12},
})
