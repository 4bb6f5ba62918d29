import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {S, WORLDS} from '@/lib/sig/look/look'
import type {WorldChoice} from '@/lib/sig/look/room'
import type {SigPlan} from '@/lib/sig/plan/types'
import type {Box, SigStage} from '@/lib/sig/stage/types'
import {boardImage} from '../art'
import {Dressing} from './Dressing'
import type {Side} from './dressing'

interface Props {
  holes: number
  stage?: SigStage
  plan?: SigPlan
  world?: WorldChoice
  tense?: boolean
  /** The side on which the lantern, the tea and the fire stand. */
  thingsSide?: Side
}

/** What lies behind the lobby and a match. */
export function Backdrop({holes, stage, world, tense = false, thingsSide = 'right'}: Props) {
  const {width, height} = useWindowDimensions()
  const {x, y, w, h} = stage?.img ?? coverBox(width, height)
  const edge = world ? WORLDS[world.world].edge : ([S.sandEdgeTop, S.sandEdgeBottom] as const)
  return (
    <View style={styles.layer}>
      <LinearGradient colors={edge} style={StyleSheet.absoluteFill} />
      <Image
        source={boardImage(holes, stage?.board)}
        contentFit="fill"
        transition={180}
        style={{position: 'absolute', left: x, top: y, width: w, height: h}}
      />
      {world && stage && <Dressing {...world} stage={stage} tense={tense} side={thingsSide} />}
    </View>
  )
}

/** Where a board's picture covers a box of that size. */
export function coverBox(width: number, height: number): Box {
  const w = Math.max(width, height * 2)
  return {x: (width - w) / 2, y: (height - w / 2) / 2, w, h: w / 2}
}

const styles = StyleSheet.create({layer: {...StyleSheet.absoluteFill, pointerEvents: 'none'}})
