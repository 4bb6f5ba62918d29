/*
 * Draws a still board behind the lobby in one of two ways, chosen by the layout's mode. In the
 * side mode the board is pushed away from the card and a dark wash lies under the card; otherwise
 * a strip at the top shows the middle of a board that may be wider than the window. Both first ask
 * for a stage and draw the board only when there is one, while the gradients are there from the
 * start. As `onShown` goes to the backdrop, it can't be called before the stage exists.
 */
import {LinearGradient} from 'expo-linear-gradient'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Air} from '@/components/voz/board/Air'
import {Backdrop} from '@/components/voz/scene/Backdrop'
import {StillPieces} from '@/components/voz/scene/StillPieces'
import {useLiveStage, useStage} from '@/components/voz/stage/useStage'
import type {SigState} from '@/lib/voz/engine/types'
import {S, WORLDS} from '@/lib/voz/look/look'
import type {SigBoard} from '@/lib/voz/look/pieces'
import type {WorldChoice} from '@/lib/voz/look/room'
import type {LobbyLayout} from '@/lib/voz/screen/layout'
import type {SigPieces} from '@/lib/voz/seats/table'
import type {SigStage} from '@/lib/voz/stage/types'

/** The match that lies on the sand. */
interface ShownMatch {
  state: SigState
  board: SigBoard
  /**
   * The set of the player's own side comes first and that of the other side second, as the lobby
   * view builds the pair.
   */
  kinds: readonly [SigPieces, SigPieces]
}

interface Props extends ShownMatch {
  layout: LobbyLayout
  world: WorldChoice
  onShown: () => void
}

/**
 * The same colour as `shade` at no opacity, so a gradient between them changes only in strength
 * and not in hue. Change the two together.
 */
const CLEAR = 'rgba(27, 21, 18, 0)'
const shade = (alpha: number) => `rgba(27, 21, 18, ${alpha})`

/** The board as the eye finds it from beside: under the lobby, never touched. */
export const LobbyScene = (props: Props) =>
  props.layout.mode === 'side' ? <SideScene {...props} /> : <BandScene {...props} />

/** The board and all that lies on it, moved sideways. What stands around it stays. */
const moved = (stage: SigStage, by: number): SigStage => ({
  ...stage,
  img: {...stage.img, x: stage.img.x + by},
  pits: stage.pits.map(row => row.map(pit => ({...pit, x: pit.x + by}))),
})

/** The whole board, a little away from the card. */
function SideScene({layout, state, board, kinds, world, onShown}: Props) {
  const {width} = useWindowDimensions()
  const {rtl, sign, leftFirst, either, atStart} = useReading()
  const whole = useStage(state.rules.holes, state.seats, board, {}, rtl)
  // The width that the card claims, its gutter included. Both the shift of the board and the width
  // of the wash follow from it.
  const reach = layout.gutter + layout.cardW
  // With a gutter of 24 and a card of 400 the reach is 424, and the board moves by 424 / 2.6,
  // about 163. The sign comes from the reading direction, so the board moves away from the card in
  // either one.
  const stage = whole && moved(whole, (sign * reach) / 2.6)
  // For a reach of 424 this is about 602, held to the window's width if that is less. The stop at
  // 0.6 then lies near 361, so the wash stays dark under most of the card and fades out beyond it.
  const washW = Math.min(width, 1.42 * reach)
  const [from, to] = leftFirst({x: 0, y: 0}, {x: 1, y: 0})
  return (
    <View testID="sigLobbyScene" style={styles.whole}>
      {stage && (
        <>
          <Backdrop
            holes={stage.holes}
            stage={stage}
            world={world}
            thingsSide={either('right', 'left')}
            onShown={onShown}
          />
          <StillPieces stage={stage} state={state} kinds={kinds} />
          <Air w={stage.w} h={stage.h} tense={false} />
        </>
      )}
      <LinearGradient
        colors={[shade(0.95), shade(0.88), CLEAR]}
        locations={[0, 0.6, 1]}
        start={from}
        end={to}
        style={[styles.wash, atStart(0), {width: washW}]}
      />
      <LinearGradient colors={[CLEAR, shade(0.72)]} style={styles.foot} />
    </View>
  )
}

/** A part of the board above the rows. */
function BandScene({layout, state, board, kinds, world, onShown}: Props) {
  const window = useWindowDimensions()
  const {rtl} = useReading()
  const {band} = layout
  // A band of 300 asks for a width of 570. In a window of 390 the crop then starts at -90, and 90
  // is cut off at each side; a window of 800 is wide enough, so the crop starts at 0.
  const width = Math.max(window.width, 1.9 * band)
  const stage = useLiveStage(
    state.rules.holes,
    state.seats,
    {width, height: band},
    false,
    board,
    undefined,
    rtl,
  )
  return (
    <View testID="sigLobbyScene" style={styles.whole}>
      <View style={[styles.band, {height: band}]}>
        <LinearGradient colors={WORLDS[world.world].edge} style={StyleSheet.absoluteFill} />
        {stage && (
          <View style={[styles.crop, {width, left: (window.width - width) / 2}]}>
            <Backdrop holes={stage.holes} stage={stage} onShown={onShown} />
            <StillPieces stage={stage} state={state} kinds={kinds} />
          </View>
        )}
        <LinearGradient
          colors={[shade(0.7), shade(0.1), shade(0), S.duskDeep]}
          locations={[0, 0.34, 0.6, 1]}
          style={StyleSheet.absoluteFill}
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  whole: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  wash: {position: 'absolute', top: 0, bottom: 0},
  foot: {position: 'absolute', left: 0, right: 0, bottom: 0, height: '55%'},
  band: {position: 'absolute', left: 0, right: 0, top: 0, overflow: 'hidden'},
  crop: {position: 'absolute', top: 0, bottom: 0},
})
