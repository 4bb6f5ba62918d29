import type {ReactNode} from 'react'
import {View} from 'react-native'
import {atoms as a, useLayoutBreakpoints} from '@/components/theme'
import {IS_WEB} from '@/env'

/** The column that holds the results. On wide web pages it leaves the navigation its place. */
export function SearchShellColumn({children}: {children: ReactNode}) {
  const {leftNavMinimal} = useLayoutBreakpoints()
  const beside = {paddingLeft: leftNavMinimal ? 86 : 240}
  const column = [a.w_full, a.self_center, {maxWidth: 600}]
  return (
    <View testID="searchResults" style={[a.flex_1, IS_WEB && beside]}>
      {IS_WEB ? <View style={[a.flex_1, column]}>{children}</View> : children}
    </View>
  )
}
