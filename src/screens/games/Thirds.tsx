import {Children, type ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {GS} from '@/lib/games/look/hub'

const IN_A_ROW = 3

/** Tiles, three in a row; those of the last row are no wider than the others. */
export function Thirds({children}: {children: ReactNode}) {
  const {row} = useReading()
  const tiles = Children.toArray(children)
  const rows = Array.from({length: Math.ceil(tiles.length / IN_A_ROW)}, (_, index) =>
    tiles.slice(IN_A_ROW * index, IN_A_ROW * (index + 1)),
  )
  return (
    <View style={styles.all}>
      {rows.map((tiles, index) => (
        <View key={index} style={[row, styles.row]}>
          {Array.from({length: IN_A_ROW}, (_, place) => (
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
