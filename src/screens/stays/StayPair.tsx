import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {PHOTO_ASPECT} from '@/components/stays/StayPhoto'
import {useTheme} from '@/components/theme'
import type {Stay} from '@/lib/stays/stay'
import {ListYoursTile} from './ListYoursTile'
import {StayTile} from './StayTile'

const SIDE = 16
const GAP = 12
/** Of the words under a tile's picture. */
const WORDS_H = 90

export type Cell = Stay | 'yours' | 'waiting'
export const keyOfPair = ([first]: Cell[], at: number) =>
  typeof first === 'object' ? first.id : `${first} ${at}`

export const inPairs = (cells: readonly Cell[]): Cell[][] =>
  cells.flatMap((_, at) => (at % 2 ? [] : [cells.slice(at, at + 2)]))

export const WAITING: Cell[] = Array(6).fill('waiting')

interface Props {
  cells: Cell[]
  /** Others are on their way. */
  faded: boolean
  onTake: (stay: Stay) => void
}

/** Two tiles side by side. */
export function StayPair({cells, faded, onTake}: Props) {
  const {row} = useReading()
  const {bg_contrast_25} = useTheme().atoms
  const window = useWindowDimensions()
  const width = (window.width - 2 * SIDE - GAP) / 2
  const height = width / PHOTO_ASPECT
  return (
    <View style={[row, styles.pair, faded && {opacity: 0.6}]}>
      {cells.map((cell, at) =>
        cell === 'waiting' ? (
          <View key={at} style={{width, height: height + WORDS_H}}>
            <View style={[bg_contrast_25, {height, borderRadius: 14}]} />
          </View>
        ) : cell === 'yours' ? (
          <ListYoursTile key={cell} w={width} h={height} />
        ) : (
          <StayTile key={cell.id} stay={cell} width={width} onTake={onTake} />
        ),
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  pair: {paddingHorizontal: SIDE, gap: GAP, paddingBottom: 20, alignItems: 'flex-start'},
})
