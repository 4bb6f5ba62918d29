import type {ReactNode} from 'react'
import {View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {useRoomForWords} from './row'

/** The lines that a row is read by. */
export function RowWords({children}: {children: ReactNode}) {
  return <View style={[a.flex_1, a.gap_2xs, useRoomForWords()?.words]}>{children}</View>
}
