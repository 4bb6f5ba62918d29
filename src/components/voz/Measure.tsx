import {type LayoutChangeEvent, StyleSheet, type TextStyle, View} from 'react-native'
import {Text} from '@/components/Text/Text'

interface Props {
  words: string
  style: TextStyle
  onWidth: (width: number) => void
  /** How far the phone's own text size counts. */
  mostScale?: number
}

/** Sets words where nobody sees them, on one line however long, and tells how wide they are. */
export const Measure = ({words, style, onWidth, mostScale = 1}: Props) => (
  <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.away}>
    <Text
      numberOfLines={1}
      maxFontSizeMultiplier={mostScale}
      onLayout={({nativeEvent}: LayoutChangeEvent) => onWidth(nativeEvent.layout.width)}
      style={style}
    >
      {words}
    </Text>
  </View>
)

const styles = StyleSheet.create({
  away: {
    position: 'absolute',
    width: 2000,
    flexDirection: 'row',
    opacity: 0,
    pointerEvents: 'none',
  },
})
