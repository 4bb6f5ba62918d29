/*
 * Draws the worlds, the boards, the loose pictures and a scene with a figure, all fitted to the
 * width of the page. The first two share `rooms` and take them by the index of the world. The
 * boards are laid out at phone size and scaled as a whole, while the scenes scale their own
 * coordinates. In the last block a pressed moment becomes a plan with a new `seq`, which the
 * backdrop receives.
 */
import {Image} from 'expo-image'
import {useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Svg from 'react-native-svg'
import {atoms as a} from '@/components/theme'
import {boardImage, pieceArt, stickArt, trophyArt} from '@/components/voz/art'
import {WinCheer} from '@/components/voz/board/WinCheer'
import {Fire, Steam} from '@/components/voz/scene/Ambient'
import {Backdrop} from '@/components/voz/scene/Backdrop'
import {ROOM_SPOTS, Room} from '@/components/voz/scene/room/Room'
import type {SceneFigure} from '@/components/voz/scene/ScenePlate'
import {StillPieces} from '@/components/voz/scene/StillPieces'
import {VH, VW} from '@/components/voz/scene/worlds/size'
import {WorldBack} from '@/components/voz/scene/worlds/WorldBack'
import {newSigGame} from '@/lib/voz/engine/engine'
import type {Team} from '@/lib/voz/engine/types'
import {ART_HOLES} from '@/lib/voz/look/board-art'
import {
  CUSHION_IDS,
  type CushionId,
  LANTERN_IDS,
  type LanternId,
  RUG_IDS,
  S,
  TEA_IDS,
  type TeaId,
  WORLD_IDS,
  type WorldId,
} from '@/lib/voz/look/look'
import type {SigBoard} from '@/lib/voz/look/pieces'
import type {RoomChoice} from '@/lib/voz/look/room'
import {SCENE_12} from '@/lib/voz/look/scene-12'
import type {PieceMotion, PlanCall, SigPlan} from '@/lib/voz/plan/types'
import {makeSceneStage, makeStage} from '@/lib/voz/stage/stage'
import {throwClock} from '@/lib/voz/stage/throw/clock'
import {Line, Sample} from '../pieces'
import {Choice} from './Choice'

/** The four worlds with the room in front of them, the boards in their light, and every picture. */
export function Scenes() {
  return (
    <View style={a.gap_lg}>
      <Worlds />
      <Boards />
      <Things />
      <Painted />
    </View>
  )
}

/**
 * One room for each rug; the other things repeat when their lists are shorter. With three
 * cushions, say, the rug at index 3 would get cushion 3 % 3 = 0. Worlds look up their room by
 * index, so there must be at least as many rugs as worlds.
 */
const rooms = RUG_IDS.map(
  (rug, i): RoomChoice => ({
    rug,
    cushion: CUSHION_IDS[i % CUSHION_IDS.length] as CushionId,
    tea: TEA_IDS[i % TEA_IDS.length] as TeaId,
    lantern: LANTERN_IDS[i % LANTERN_IDS.length] as LanternId,
  }),
)

/**
 * Leaves 32 free beside the scene and stops at 844: a window of 390 gives 358, one of 1200 gives
 * 844. That cap equals `PHONE.w`, so the boards are never enlarged.
 */
function useWidth() {
  const {width} = useWindowDimensions()
  return Math.min(width - 32, 844)
}

const Worlds = () =>
  WORLD_IDS.map((world, i) => (
    <Sample key={world} label={`${world}, ${rooms[i].rug}`}>
      <Scene world={world} room={rooms[i]} />
    </Sample>
  ))

/**
 * The view box scales what is inside the Svg. Fire and steam lie above it as views of their own,
 * so their places and sizes are multiplied by `k` by hand, or they would drift off the hearth as
 * the width changes. Each steam starts 900 after the one before, and `x` is its key, so no two
 * spots may share it.
 */
function Scene({world, room}: {world: WorldId; room: RoomChoice}) {
  const w = useWidth()
  const k = w / VW
  return (
    <View style={[styles.frame, {width: w, height: VH * k}]} testID={`gallery-voz-${world}`}>
      <Svg width={w} height={VH * k} viewBox={`0 0 ${VW} ${VH}`}>
        <WorldBack world={world} />
        <Room room={room} />
      </Svg>
      <Fire x={ROOM_SPOTS.flame.x * k} y={ROOM_SPOTS.flame.y * k} size={26 * k} />
      {ROOM_SPOTS.steam.map(({x, y}, i) => (
        <Steam key={x} x={x * k} y={y * k} size={44 * k} delay={900 * i} />
      ))}
    </View>
  )
}

const INSETS = {top: 0, bottom: 0, left: 0, right: 0}
const SEATS = [{team: 0}, {team: 1}] as const
/**
 * In the order of the labels Sand and Wood below, since the choice is only an index.
 */
const KINDS: readonly SigBoard[] = ['sand', 'wood']
const PHONE = {w: 844, h: 390}

/** As a phone of that size shows them, made to fit the page. */
function Boards() {
  const w = useWidth()
  // At a width of 358 this is about 0.42, so the frame is about 165 high. The inner view keeps its
  // full 844 by 390 and shrinks towards its top left corner; from the default centre it would end
  // up shifted in the frame.
  const k = w / PHONE.w
  // An index into `ART_HOLES`, not a number of holes. The choice of calm or tense below is kept as
  // 0 or 1 for the same reason.
  const [size, setSize] = useState(1)
  const [kind, setKind] = useState(0)
  const [isTense, setTense] = useState(0)
  // Counts the presses and is the key of the cheer, so every press mounts a new one that starts
  // over. At 0 no cheer is drawn.
  const [cheers, setCheers] = useState(0)
  const holes = ART_HOLES[size]
  const stage = makeStage(PHONE.w, PHONE.h, holes, SEATS, INSETS, undefined, KINDS[kind])
  return (
    <View style={a.gap_sm}>
      <Choice options={ART_HOLES.map(String)} chosen={size} onPick={setSize} />
      <Choice options={['Sand', 'Wood']} chosen={kind} onPick={setKind} />
      <Choice options={['Calm', 'Tense']} chosen={isTense} onPick={setTense} />
      <Choice options={['Cheer']} chosen={-1} onPick={() => setCheers(cheers + 1)} />
      {WORLD_IDS.map((world, i) => (
        <View key={world} style={[styles.frame, {width: w, height: PHONE.h * k}]}>
          <View
            style={{
              width: PHONE.w,
              height: PHONE.h,
              transformOrigin: 'top left',
              transform: [{scale: k}],
            }}
          >
            <Backdrop
              holes={holes}
              stage={stage}
              world={{world, room: rooms[i]}}
              tense={isTense === 1}
              thingsSide={i % 2 ? 'left' : 'right'}
            />
            {cheers > 0 && (
              <WinCheer key={cheers} stage={stage} name={i % 2 ? 'سيدي محمد' : 'Amina'} />
            )}
          </View>
        </View>
      ))}
    </View>
  )
}

function Things() {
  // The trophy joins the pieces in one loop under its own name, which would replace a piece of
  // that name.
  const pictures = {...pieceArt, trophy: trophyArt}
  return (
    <Line style={{...styles.sand, ...a.p_lg}}>
      {Object.entries(pictures).map(([name, art]) => (
        <Image key={name} source={art} style={styles.thing} contentFit="contain" />
      ))}
      <View style={a.gap_md}>
        <Image source={stickArt.bare} style={styles.stick} contentFit="fill" />
        <Image source={stickArt.painted} style={styles.stick} contentFit="fill" />
      </View>
      <Image source={boardImage(10)} style={{width: 160, height: 80}} />
    </Line>
  )
}

const spot = {x: 0, y: 0, cm: 1}
/**
 * The path starts and ends on one spot with a length of 0, so what sets one motion apart from
 * another here is its kind and the piece it is given to.
 */
const motion = (kind: PieceMotion['kind']): PieceMotion => ({
  kind,
  delay: 300,
  length: 0,
  path: [spot, spot],
})
/**
 * The seat can be the team because `SEATS` has one seat for each team, in that order.
 */
const call = (kind: 'sig' | 'donkeyFirst' | 'duelMiss', team: Team) =>
  ({kind, seat: team, team, delay: 0}) as PlanCall
/** What makes the figure move, and what makes it pull a face. */
const MOMENTS: Record<string, Partial<SigPlan>> = {
  Rest: {},
  Throw: {sticks: {seat: 1, delay: 0, cues: [], clock: throwClock({plain: 0, count: 8})}},
  Move: {pieces: [[12, motion('walk')]]},
  Cheer: {pieces: [[1, motion('die')]]},
  Sulk: {pieces: [[12, motion('die')]]},
  Smile: {calls: [call('sig', 1)]},
  Frown: {calls: [call('sig', 0)]},
  Smirk: {calls: [call('donkeyFirst', 0)]},
  Surprise: {calls: [call('duelMiss', 0)]},
}
/**
 * Lacks only `seq`, which each plan adds. A moment is spread over it and replaces whole lists, so
 * these shared arrays stay empty as long as nobody writes into them.
 */
const NOTHING = {pieces: [], calls: [], news: [], deaths: [], marks: [], puffs: [], length: 0}

/** The one who sits across, in the pictures of his own scene. */
function Painted() {
  // Narrower than the other blocks, at most 480, with the height following from the proportions of
  // the scene.
  const w = Math.min(useWidth(), 480)
  const h = (w * SCENE_12.height) / SCENE_12.width
  const [step, setStep] = useState({at: 0, seq: 0})
  const [isTense, setTense] = useState(0)
  const names = Object.keys(MOMENTS)
  const [plan, setPlan] = useState<SigPlan>({...NOTHING, seq: 0})
  // `seq` grows even when the same moment is pressed twice, so the second press is a new plan too.
  // Pressing Smile first stores {at: 5, seq: 1} and makes a plan with seq 1 whose only content is
  // the call of team 1.
  const show = (at: number) => {
    const seq = step.seq + 1
    setStep({at, seq})
    setPlan({...NOTHING, seq, ...MOMENTS[names[at]]})
  }
  const stage = makeSceneStage(w, h, SEATS, SCENE_12)
  return (
    <View style={a.gap_sm} testID="gallery-voz-painted">
      <Choice options={names} chosen={step.at} onPick={show} />
      <Choice options={['Calm', 'Tense']} chosen={isTense} onPick={setTense} />
      <View style={[styles.frame, {width: w, height: h}]}>
        <Backdrop holes={12} stage={stage} plan={plan} scene={ACROSS} tense={isTense === 1} />
        <StillPieces stage={stage} state={MATCH} kinds={['twigs', 'dung']} />
      </View>
    </View>
  )
}

/**
 * Stands below the component that reads it, which works because it is read on render, after the
 * module has loaded.
 */
const MATCH = newSigGame({
  seed: 1,
  seats: SEATS.map(({team}) => ({team, house: team === 1})),
  rules: {edition: 2, sharib: true},
})

const ACROSS: SceneFigure = {
  team: 1,
  isFigureSeat: seat => seat === 1,
  // Pieces 0 to 11 are of team 0, the rest of team 1, the figure's own. That is why the death of
  // piece 1 is the moment to cheer and the death of piece 12 the moment to sulk.
  teamOfPiece: piece => (piece < 12 ? 0 : 1),
}

/**
 * Frames stay left to right because their content is placed by x from the left; an Arabic layout
 * would mirror it.
 */
const styles = StyleSheet.create({
  frame: {overflow: 'hidden', borderRadius: 14, direction: 'ltr'},
  sand: {backgroundColor: S.sand, borderRadius: 14},
  thing: {width: 84, height: 84},
  stick: {width: 208, height: 16},
})
