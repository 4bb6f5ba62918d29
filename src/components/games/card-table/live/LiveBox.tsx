import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Drawn} from '../drawn-scale'

interface Size {
  width: number
  height: number
}

interface Props {
  testID: string
  box: Size
  /** A table needs so much height, or its players stand on each other's toes. */
  least: number
  /** Draws a table of that size. */
  children: (size: Size) => ReactNode
}

const RADIUS = 20

/** A card table that is as large as a live has room for. A low one is drawn smaller as a whole. */
export function LiveBox({testID, box, least, children}: Props) {
  const scale = Math.min(1, box.height / least)
  const width = Math.round(box.width / scale)
  const height = Math.round(box.height / scale)
  const place = {left: (box.width - width) / 2, top: (box.height - height) / 2, width, height}
  return (
    <View testID={testID} style={[styles.box, box]}>
      <View style={[styles.table, place, {transform: [{scale}]}]}>
        <Drawn scale={scale}>{children({width, height})}</Drawn>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  box: {overflow: 'hidden', borderRadius: RADIUS},
  table: {position: 'absolute'},
})
