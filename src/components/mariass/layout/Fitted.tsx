import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Drawn} from '@/components/games/card-table/drawn-scale'

interface Props {
  width: number
  height: number
  /** What the children need. */
  least: number
  children: ReactNode
}

/** A board over the table. Where the table is lower than it, it is drawn smaller as a whole. */
export function Fitted({width, height, least, children}: Props) {
  const scale = Math.min(1, height / least)
  return (
    <View
      style={{
        position: 'absolute',
        left: 0,
        top: 0,
        width: width / scale,
        height: height / scale,
        zIndex: 90,
        transformOrigin: 'top left',
        transform: [{scale}],
        pointerEvents: 'box-none',
      }}
    >
      <Drawn scale={scale}>{children}</Drawn>
    </View>
  )
}
