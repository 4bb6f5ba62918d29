import type {ReactNode} from 'react'
import {View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {useReading} from './reading'
import {useRoomForWords} from './row'

/** The lines at the end of a row; they begin where its words do once they may fall below them. */
export function RowEnd({children}: {children: ReactNode}) {
  const {alignStart, alignEnd} = useReading()
  return <View style={[a.gap_2xs, useRoomForWords() ? alignStart : alignEnd]}>{children}</View>
}
