/*
 * Derives the number and width of columns from the window and lays tiles out in them. Both the
 * grid and its skeleton use the two together, so they share the same measures.
 */
import type {ReactNode} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {atoms as a, useAlf} from '@/components/theme'
import {columnsFor, columnWidth, GRID_GAP, type Scales} from './layout'

interface Measures extends Scales {
  columns: number
  /** Of one column. */
  width: number
}

export function useMeasures(): Measures {
  const {width, fontScale} = useWindowDimensions()
  const {fonts} = useAlf()
  const columns = columnsFor(width)
  const textScale = fonts.scaleMultiplier
  // The system's font scale and the app's own multiplier are passed on separately, for the height
  // estimates.
  return {columns, width: columnWidth(width, columns), fontScale, textScale}
}

interface Props<Tile> {
  columns: readonly (readonly Tile[])[]
  width: number
  /**
   * The result goes straight into a list, so the element returned has to carry its own key.
   */
  render: (tile: Tile) => ReactNode
}

/** Columns side by side, the first where reading begins. */
export function Columns<Tile>({columns, width, render}: Props<Tile>) {
  const row = useRow()
  return (
    <View style={[row, a.align_start, {gap: GRID_GAP, padding: GRID_GAP, paddingBottom: 0}]}>
      {columns.map((column, index) => (
        <View key={index} style={{width, gap: GRID_GAP}}>
          {column.map(render)}
        </View>
      ))}
    </View>
  )
}
