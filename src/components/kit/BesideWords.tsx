import type {ReactNode} from 'react'
import {View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {useRoomForWords, useRow} from './row'

/**
 * The words of a row and what stands beside them. Only these two share the line that breaks: what falls
 * below begins under the words, and the row's icon stays before both.
 */
export function BesideWords({children}: {children: ReactNode}) {
  const row = useRow()
  const room = useRoomForWords()
  if (!room) return children
  return (
    <View style={[row, a.flex_1, a.align_center, room.row, {columnGap: 12, rowGap: 4}]}>
      {children}
    </View>
  )
}
