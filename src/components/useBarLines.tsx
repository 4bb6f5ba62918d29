import {useState} from 'react'
import {type TextStyle, View} from 'react-native'
import {Text} from './Text/Text'
import {atoms as a} from './theme'

/** How many lines a text takes at this width. The measurer has to stand in the tree, unseen. */
export function useBarLines(text: string, width: number, style: TextStyle & {lineHeight: number}) {
  const [lines, setLines] = useState(1)
  const measured = text === '' ? ' ' : text.endsWith('\n') ? `${text} ` : text
  const measurer = width > 0 && (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[a.absolute, a.pointer_events_none, {top: 0, left: 0, width, opacity: 0}]}
    >
      <Text
        style={style}
        onLayout={({nativeEvent}) =>
          setLines(Math.max(1, Math.round(nativeEvent.layout.height / style.lineHeight)))
        }
      >
        {measured}
      </Text>
    </View>
  )
  return {lines, measurer}
}
