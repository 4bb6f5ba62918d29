import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {type BubbleCorners, useChatBubbleColors} from '../message/look'

interface Props {
  corners: BubbleCorners
  isPending?: boolean
  children: ReactNode
}

/** A bubble that holds something other than words, in one row. */
export function Card({corners, isPending = false, children}: Props) {
  const reading = useReading()
  const colors = useChatBubbleColors()
  return (
    <View
      style={[
        reading.row,
        a.align_center,
        corners,
        {
          gap: 12,
          paddingHorizontal: 12,
          borderWidth: StyleSheet.hairlineWidth,
          borderColor: colors.bubbleLine,
          backgroundColor: colors.otherBubbleBg,
          opacity: isPending ? 0.7 : 1,
        },
      ]}
    >
      {children}
    </View>
  )
}
