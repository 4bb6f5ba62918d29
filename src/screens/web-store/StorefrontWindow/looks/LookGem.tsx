/*
 * Draws one look as a round swatch in two colours with its name below, the whole of it being one
 * button. It holds no state: the caller says whether it is selected and what a tap does. The
 * ring's colour and the weight of the name show the selection.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {TwoColors} from '../page/pieces'

interface Props {
  label: string
  bg: string
  accent: string
  selected: boolean
  onPress: () => void
  testID?: string
  style?: StyleProp<ViewStyle>
}

/** A look, by its two strongest colours. */
export function LookGem({label, bg, accent, selected, onPress, testID, style}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={t`Puts this look on your shop`}
      aria-selected={selected}
      onPress={onPress}
      style={({pressed}) => [
        a.align_center,
        a.gap_2xs,
        styles.gem,
        pressed && {opacity: 0.6},
        style,
      ]}
    >
      <View style={[styles.ring, selected && {borderColor: palette.primary_500}]}>
        <TwoColors
          bg={bg}
          accent={accent}
          style={{...styles.colors, borderColor: atoms.border_contrast_medium.borderColor}}
        />
      </View>
      <Text
        numberOfLines={1}
        style={[a.text_xs, selected ? a.font_semi_bold : atoms.text_contrast_medium]}
      >
        {label}
      </Text>
    </Pressable>
  )
}

/**
 * An unselected ring keeps its border, only transparent, so selecting a look doesn't change the
 * ring's size. The radii fit into each other: 15 for the circle of 30, plus 2 of padding and 2 of
 * border, makes 19.
 */
const styles = StyleSheet.create({
  gem: {minWidth: 52, paddingVertical: 2},
  ring: {borderWidth: 2, borderColor: 'transparent', borderRadius: 19, padding: 2},
  colors: {width: 30, height: 30, borderRadius: 15, borderWidth: 1},
})
