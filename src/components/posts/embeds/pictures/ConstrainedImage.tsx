import type {ReactNode} from 'react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_NATIVE} from '@/env'

interface Props {
  /** Width by height. */
  aspectRatio: number
  fullBleed?: boolean
  /** The tallest that the box may be on a phone, height by width. */
  minMobileAspectRatio?: number
  children?: ReactNode
}

const TALLEST = 16 / 9

/** As wide as there is room, and as tall as its picture asks for, within reason. */
export function ConstrainedImage({
  aspectRatio,
  fullBleed = false,
  minMobileAspectRatio = TALLEST,
  children,
}: Props) {
  const {atoms} = useTheme()
  const reading = useReading()
  const tallest = IS_NATIVE ? minMobileAspectRatio : 1
  const height = Math.min(1 / aspectRatio, tallest)
  return (
    <View style={[a.w_full, {aspectRatio: 1 / height}]}>
      <View style={[a.flex_1, reading.row]}>
        <View
          style={[
            a.h_full,
            a.rounded_lg,
            a.overflow_hidden,
            atoms.bg_contrast_50,
            fullBleed ? a.w_full : {aspectRatio},
          ]}
        >
          {children}
        </View>
      </View>
    </View>
  )
}
