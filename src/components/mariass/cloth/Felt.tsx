/*
 * Lays the cloth flat at the felt's own position, or, when the layout has a camera, centres it on
 * the camera and applies the table's transform. `memo` skips redrawing while the same layout
 * object is passed.
 */
import {memo} from 'react'
import {StyleSheet, View} from 'react-native'
import {Cloth} from '@/components/games/card-table/cloth/Cloth'
import {useLooks} from '@/state/games/looks-context'
import {type TableLayout, tableTransform} from '../layout/layout'

/** The cloth of a table. It is drawn once. */
export const Felt = memo(function Felt({layout}: {layout: TableLayout}) {
  const {felt, cam} = layout
  const tones = useLooks()?.felt
  // Centred across and slightly above the middle: a felt 500 high is lit at 230.
  const light = {x: felt.w / 2, y: felt.h * 0.46}
  const cloth = <Cloth width={felt.w} height={felt.h} light={light} tones={tones} />
  if (!cam) {
    return <View style={[styles.felt, {left: felt.x, top: felt.y}]}>{cloth}</View>
  }
  const place = {left: cam.cx - cam.w / 2, top: cam.cy - cam.h / 2}
  return <View style={[styles.felt, place, {transform: tableTransform(cam)}]}>{cloth}</View>
})

const styles = StyleSheet.create({felt: {position: 'absolute', pointerEvents: 'none'}})
