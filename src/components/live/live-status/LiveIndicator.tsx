import {Trans} from '@lingui/react/macro'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, STATUS_FILL, useTheme} from '@/components/theme'

interface Props {
  size?: 'tiny' | 'small' | 'large'
  style?: StyleProp<ViewStyle>
}

/** Over the lower edge of the picture of somebody who is live. */
export const LiveIndicator = ({size = 'small', style}: Props) => (
  <View style={[styles.row, {bottom: size === 'large' ? -8 : -5}, style]}>
    <LivePill size={size} />
  </View>
)

/** The same mark among other things. */
export function LivePill({size = 'small'}: Pick<Props, 'size'>) {
  const {atoms} = useTheme()
  return (
    <View
      style={[
        styles.pill,
        size === 'large' && styles.largePill,
        {borderColor: atoms.bg.backgroundColor},
      ]}
    >
      <Text allowFontScaling={false} style={[styles.text, a.text_center, TEXTS[size]]}>
        <Trans comment="On the picture of somebody who is live now">LIVE</Trans>
      </Text>
    </View>
  )
}

const TEXTS = {
  tiny: {fontSize: 7, lineHeight: 9, letterSpacing: 0.25},
  small: {fontSize: 11, lineHeight: 14},
  large: {fontSize: 13, lineHeight: 18},
}

const styles = StyleSheet.create({
  row: {position: 'absolute', left: -8, right: -8, alignItems: 'center', pointerEvents: 'none'},
  pill: {
    borderRadius: 6,
    borderWidth: 1.5,
    paddingHorizontal: 4,
    backgroundColor: STATUS_FILL.danger,
  },
  largePill: {borderRadius: 8, paddingHorizontal: 6, paddingVertical: 1},
  text: {color: '#FFFFFF', fontWeight: '700'},
})
