import type {ReactNode} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'

/** As round as the screen itself: tall status bars come with rounder corners. */
const pageCorner = (topInset: number) => (topInset >= 40 ? 55 : 22)

interface Props {
  children: ReactNode
  style?: StyleProp<ViewStyle>
}

/** The sheet on which a page of Home is drawn. */
export function PageShell({children, style}: Props) {
  const {atoms} = useTheme()
  const {top} = useSafeAreaInsets()
  return (
    <View
      collapsable={false}
      style={[a.flex_1, a.overflow_hidden, atoms.bg, style, {borderRadius: pageCorner(top)}]}
    >
      {children}
    </View>
  )
}
