import {Children, type ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {GS} from '@/lib/games/look/hub'

const IN_A_ROW = 3

/** Tiles, three in a row, or two where their words need it; those of the last row are no wider than the others. */
export function Thirds({children}: {children: ReactNode}) {
  const {row} = useReading()
  const inRow = useRoomForWords() ? 2 : IN_A_ROW
  const tiles = Children.toArray(children)
  const rows = Array.from({length: Math.ceil(tiles.length / inRow)}, (_, index) =>
    tiles.slice(inRow * index, inRow * (index + 1)),
  )
  return (
    <View style={styles.all}>
      {rows.map((tiles, index) => (
        <View key={index} style={[row, styles.row]}>
          {Array.from({length: inRow}, (_, place) => (
            <View key={place} style={styles.tile}>
              {tiles[place]}
            </View>
          ))}
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  all: {gap: GS.gap},
  row: {gap: GS.gap},
  tile: {flex: 1},
})
