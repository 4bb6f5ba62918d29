import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {S, WORLDS} from '@/lib/voz/look/look'
import type {WorldChoice} from '@/lib/voz/look/room'
import type {SigPlan} from '@/lib/voz/plan/types'
import type {Box, SigStage} from '@/lib/voz/stage/types'
import {boardImage} from '../art'
import {Dressing} from './Dressing'
import {type SceneFigure, ScenePlate} from './ScenePlate'
import type {Side} from './set-pieces'

interface Props {
  holes: number
  stage?: SigStage
  plan?: SigPlan
  /** Who the figure of a painted scene is. Without it, it looks on. */
  scene?: SceneFigure
  world?: WorldChoice
  tense?: boolean
  /** The side on which the lantern, the tea and the fire stand. */
  thingsSide?: Side
  /** The board's picture stands. */
  onShown?: () => void
}

const ONLOOKER: SceneFigure = {
  team: 1,
  isFigureSeat: () => false,
  teamOfPiece: () => undefined,
}

/** What lies behind the lobby and a match. */
export function Backdrop(props: Props) {
  const {holes, stage, plan, scene = ONLOOKER, world, tense = false} = props
  const {thingsSide = 'right', onShown} = props
  const {width, height} = useWindowDimensions()
  if (stage?.scene)
    return <ScenePlate stage={stage} plan={plan} tense={tense} onShown={onShown} {...scene} />
  const {x, y, w, h} = stage?.img ?? coverBox(width, height)
  const edge = world ? WORLDS[world.world].edge : ([S.sandEdgeTop, S.sandEdgeBottom] as const)
  return (
    <View style={styles.layer}>
      <LinearGradient colors={edge} style={StyleSheet.absoluteFill} />
      <Image
        source={boardImage(holes, stage?.board)}
        contentFit="fill"
        transition={180}
        onLoad={onShown}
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
