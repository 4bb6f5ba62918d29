import {useState} from 'react'
import {type StyleProp, Text, type TextStyle, View} from 'react-native'
import {atoms as a} from '@/components/theme'

/**
 * How many lines a text takes at a width, for a bar that grows with what is typed. The measurer is to
 * stand somewhere in the bar; nobody sees it.
 */
export function useBarLines(text: string, width: number, style: StyleProp<TextStyle>) {
  const [heights, setHeights] = useState({one: 0, all: 0})
  const measure = (key: 'one' | 'all', words: string) => (
    <Text
      style={style}
      onLayout={({nativeEvent: {layout}}) => setHeights(now => ({...now, [key]: layout.height}))}
    >
      {words}
    </Text>
  )
  // An empty last line counts, too.
  const words = text === '' || text.endsWith('\n') ? `${text} ` : text
  const measurer = width > 0 && (
    <View
      aria-hidden
      accessibilityElementsHidden
      importantForAccessibility="no-hide-descendants"
      style={[a.absolute, a.pointer_events_none, {top: 0, left: 0, width, opacity: 0}]}
    >
      {measure('one', ' ')}
      {measure('all', words)}
    </View>
  )
  const lines = heights.one ? Math.max(1, Math.round(heights.all / heights.one)) : 1
  return {lines, measurer}
}
