import type {Ref} from 'react'
import {type HostInstance, View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {type Tone, toneColor} from './tones'

interface Props {
  ref?: Ref<HostInstance>
  label: string
  tone?: Tone
  /** At the end of a row: a long one takes two lines, and leaves the row's words their room. */
  atEnd?: boolean
}

/** How something stands, in a word with a dot of its colour. */
export function Status({ref, label, tone, atEnd}: Props) {
  const theme = useTheme()
  const isLarge = useIsTextLarge()
  return (
    <View ref={ref} style={[useRow(), a.align_center, a.gap_xs]}>
      {tone && (
        <View
          aria-hidden
          importantForAccessibility="no"
          style={[a.rounded_full, {width: 7, height: 7, backgroundColor: toneColor(theme, tone)}]}
        />
      )}
      <Text
        numberOfLines={isLarge || atEnd ? 2 : 1}
        style={[a.flex_shrink, a.text_sm, a.font_medium, atEnd && !isLarge && {maxWidth: 96}]}
      >
        {label}
      </Text>
    </View>
  )
}
