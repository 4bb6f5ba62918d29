import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useEffectEvent, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {movesFor} from '@/lib/voz/engine/moves'
import type {SigAction, SigEvent, SigPiece, SigState} from '@/lib/voz/engine/types'
import {DOTS_FROM} from '@/lib/voz/look/marks'
import {PIECE_CM, pieceFoot} from '@/lib/voz/look/pieces'
import type {WorldChoice} from '@/lib/voz/look/room'
import {marksOf, throwSeed} from '@/lib/voz/plan/plan'
import type {PieceMotion, SigPlan} from '@/lib/voz/plan/types'
import type {SigPieces} from '@/lib/voz/seats/table'
import {type NumbersRoom, numbersRoom} from '@/lib/voz/stage/numbers-room'
import {
  heldPieceOf,
  landingsOf,
  restSpots,
  stepSpot,
  type TapTarget,
  whoseTargets,
} from '@/lib/voz/stage/spots'
import {plateTell, sandNumbers} from '@/lib/voz/stage/stamp'
import {throwCues} from '@/lib/voz/stage/throw/cues'
import type {SigStage} from '@/lib/voz/stage/types'
import type {IsMine, Translate} from '@/lib/voz/words/call'
import {promptFor} from '@/lib/voz/words/prompts'
import {touchWords} from '@/lib/voz/words/touches'
import {useHaptics} from '@/state/preferences/useHaptics'
import {moveAction} from '@/state/voz/driver/actions'
import type {VozFeed} from '@/state/voz/driver/match'
import {pieceArt, stickArt} from '../art'
import {Redouf} from '../pills/Redouf'
import {Backdrop} from '../scene/Backdrop'
import type {SeatCry} from '../seats/chips'
import {SeatLayer} from '../seats/SeatLayer'
import {useFarRow} from '../stage/useStage'
import {Air} from './Air'
import {Frees} from './Frees'
import {Landings} from './Landings'
import {PieceSprite} from './PieceSprite'
import {Prompt} from './Prompt'
import {Puffs} from './Puffs'
import {SandMarks} from './SandMarks'
import {SandNumbers} from './SandNumbers'
import {Stamp} from './Stamp'
import {Sticks} from './Sticks'
import {Told} from './Told'
import {type Touch, Touches, type Whose} from './Touches'
import type {VozFace} from './types'
import {useCalls} from './useCalls'
import {useAfter, usePlan} from './usePlan'
import {Walkers} from './WalkerChevrons'

interface BoardProps {
  stage: SigStage
  state: SigState
  feed: VozFeed
  /** The match's own number: its sticks fall alike wherever it is shown. */
  seed: number
  /** The pieces of each side. */
  kinds: [SigPieces, SigPieces]
  /** By seat. */
  faces: readonly VozFace[]
  isMine: IsMine
  world?: WorldChoice
  /** The last stage of the match has begun. */
  tense?: boolean
  /** The table calls it. */
  onAtyar?: () => void
  /** The person at this phone may act, once the board has shown the last step. */
  canAct: boolean
  /** False: nothing came of it, and the player may try again. */
  // biome-ignore lint/suspicious/noConfusingVoidType: a match on this phone has nothing to answer
  onAct: (action: SigAction) => boolean | void
  /** The last action is still on its way: the sticks stay in the hand. */
  isAnswering?: boolean
  onSettled: (seq: number) => void
  /** Hears which piece the player holds in mind. */
  onPick?: (piece: number | null) => void
  /** The sticks stay on the sand until they are thrown again. */
  leavesSticks?: boolean
  /** What players say, by seat. */
  cries?: Readonly<Record<number, SeatCry>>
  /** Over the faces. */
  children?: ReactNode
}

const NOTHING: PieceMotion[] = []
/** The winners hop one after the other, from left to right. */
const WAVE_MS = 600

/** A match of Voz: everything that lies, stands, flies and is said. */
export function Board(props: BoardProps) {
  const {state, feed, seed, kinds, faces, isMine, world, onAtyar} = props
  const {canAct, onAct, onSettled, onPick, leavesSticks = false, children} = props
  const {cries, isAnswering = false} = props
  const {stage, onNameFit} = useFarRow(props.stage)
  const {i18n} = useLingui()
  const {rtl, either} = useReading()
  const {plan, isShowing} = usePlan({stage, state, feed, seed, onSettled})
  const tense = useTense(plan, onAtyar) && !!props.tense
  const mayAct = canAct && !isShowing
  const names = faces.map(({name}) => name)
  const kindOf = (team: 0 | 1) => kinds[team]
  const call = useCalls({plan, state, names, isMine, kindOf})
  const say: Translate = text => i18n._(text)
  const prompt =
    isShowing || state.phase === 'over'
      ? ''
      : promptFor(state, names, isMine(state.turn), say, kindOf)
  const stamp = plateTell({prompting: !!prompt, stamp: call, ready: !isShowing})
  const [touched, setTouched] = useState<{state: SigState; whose: number[]}>()
  const isThrowing = state.phase === 'throwing' || state.phase === 'endgame'
  const numbers = numbersRoom(stage, rtl)
  // Where the numbers have no ground of their own, the sticks make room for them.
  const areInTheWay = numbers.overSticks && !isShowing && state.banked.length > 0
  return (
    <View testID="sigBoard" style={styles.board}>
      <Backdrop
        holes={stage.holes}
        stage={stage}
        plan={plan}
        world={world}
        scene={{
          team: 1,
          isFigureSeat: seat => state.seats[seat]?.team === 1,
          teamOfPiece: piece => feed.before.pieces[piece]?.team,
        }}
        tense={tense}
        thingsSide={either('right', 'left')}
      />
      <SandMarks stage={stage} marks={plan?.marks ?? marksOf(state)} />
      <Numbers
        room={numbers}
        state={state}
        feed={feed}
        plan={plan}
        isShowing={isShowing}
        rtl={rtl}
      />
      <Walkers stage={stage} state={state} plan={plan} kinds={kinds} />
      <Pieces
        stage={stage}
        state={state}
        feed={feed}
        plan={plan}
        kinds={kinds}
        faces={faces}
        tense={tense}
        mayAct={mayAct}
        onAct={onAct}
        onPick={onPick}
        onWhose={whose => setTouched({state, whose})}
      />
      <Sticks
        stage={stage}
        plan={plan}
        isHeld={((mayAct || isAnswering) && isThrowing && !leavesSticks) || areInTheWay}
        art={stickArt}
        lie={wanted => {
          const seq = wanted ?? feed.seq
          return state.last ? throwCues(stage, state.last, throwSeed(seed, seq), seq, 0) : undefined
        }}
      />
      <Puffs plan={plan} />
      <Air w={stage.w} h={stage.h} tense={tense} />
      <SeatLayer
        stage={stage}
        state={state}
        plan={plan}
        faces={faces}
        isMine={isMine}
        tense={tense}
        cries={cries}
        onNameFit={onNameFit}
      />
      {!!prompt && <Prompt stage={stage} text={prompt} />}
      {stamp && <Stamp stage={stage} words={stamp} state={state} numbers={numbers.box} />}
      {mayAct && isThrowing && (
        <>
          <Frees stage={stage} state={state} />
          <ThrowZone stage={stage} onThrow={() => onAct({type: 'throw', seat: state.turn})} />
          <Redouf stage={stage} state={state} faces={faces} onAct={onAct} />
        </>
      )}
      {mayAct && touched?.state === state && (
        <Told
          stage={stage}
          state={state}
          text={touchWords(state, touched.whose, names, say)}
          onGone={() => setTouched(undefined)}
        />
      )}
      {children}
    </View>
  )
}

/** The last stage begins when the table calls it, and not with the move that led there. */
function useTense(plan: SigPlan | undefined, onAtyar?: () => void): boolean {
  const calledAt = plan?.calls.find(({kind}) => kind === 'atyar')?.delay
  const isCalled = useAfter(plan, calledAt)
  const begins = useEffectEvent(() => onAtyar?.())
  const isNow = isCalled && calledAt !== undefined
  useEffect(() => {
    if (isNow) begins()
  }, [isNow])
  return isCalled
}

/** The whole sand before the board is the button. It acts as soon as the finger is there, and once. */
function ThrowZone({stage, onThrow}: {stage: SigStage; onThrow: () => unknown}) {
  const {t} = useLingui()
  const haptics = useHaptics()
  const [isThrown, setThrown] = useState(false)
  const {x, y, w, h} = stage.zone
  const act = () => {
    if (isThrown) return
    setThrown(true)
    haptics('Medium')
    if (onThrow() === false) setThrown(false)
  }
  return (
    <Pressable
      testID="sigThrow"
      role="button"
      accessibilityLabel={t`Throw the sticks`}
      onPressIn={act}
      onPress={act}
      style={{position: 'absolute', left: x, top: y, width: w, height: h}}
    />
  )
}

interface NumbersProps {
  room: NumbersRoom
  state: SigState
  feed: VozFeed
  plan: SigPlan | undefined
  isShowing: boolean
  rtl: boolean
}

const lostIn = (events: readonly SigEvent[]) =>
  events.flatMap(event => (event.type === 'donkey' || event.type === 'pass' ? event.lost : []))

/** What can still be played is written once the sticks have been counted. */
function Numbers({room, state, feed, plan, isShowing, rtl}: NumbersProps) {
  const {box, corner, overSticks} = room
  const isCalled = useAfter(plan, plan?.sticks?.clock.call)
  const isTold = isCalled && !(overSticks && isShowing)
  const [lost, setLost] = useState<{seq: number; numbers: number[]}>({seq: -1, numbers: []})
  const isThrow = feed.events.some(({type}) => type === 'throw')
  const gone = lostIn(feed.events)
  if (lost.seq !== feed.seq && (isThrow || gone.length)) setLost({seq: feed.seq, numbers: gone})
  const shown = isTold ? state : feed.before
  // In a chain the sticks come to rest where the numbers of the last throws stand.
  const isCovered = overSticks && isShowing && isThrow
  return (
    <SandNumbers
      numbers={isCovered || shown.phase === 'over' ? [] : sandNumbers(shown, shown.banked)}
      lost={isTold ? lost.numbers : []}
      box={box}
      corner={corner}
      rtl={rtl}
    />
  )
}

interface PiecesProps
  extends Pick<BoardProps, 'stage' | 'state' | 'feed' | 'kinds' | 'faces' | 'onAct' | 'onPick'> {
  plan: SigPlan | undefined
  tense: boolean
  mayAct: boolean
  /** Somebody touched a piece of their side that others play. */
  onWhose: (whose: number[]) => void
}

function Pieces(props: PiecesProps) {
  const {stage, state, feed, plan, kinds, faces, tense, mayAct, onAct, onWhose, onPick} = props
  const haptics = useHaptics()
  const [picked, setPicked] = useState<{state: SigState; piece: number}>()
  const chosen = picked?.state === state ? picked.piece : null
  const {turn} = state
  const team = state.seats[turn]?.team ?? 0
  const pitOf = (at: number) => stepSpot(stage, team, at)
  const moves = mayAct && state.phase === 'moving' ? movesFor(state) : []
  const movable = new Set(moves.map(({piece}) => piece))
  const landings = landingsOf(moves, chosen, pitOf)

  const rest = restSpots(stage, state)
  const before = restSpots(stage, feed.before)
  const held = heldPieceOf(state)
  const won = plan?.over
  const motionsOf = new Map<number, PieceMotion[]>()
  for (const [id, motion] of plan?.pieces ?? []) {
    motionsOf.set(id, [...(motionsOf.get(id) ?? []), motion])
  }
  const pieces = state.pieces
    .flatMap(piece => {
      const spot = rest.get(piece.id) ?? (motionsOf.has(piece.id) && before.get(piece.id))
      return spot ? [{piece, spot}] : []
    })
    // What stands nearer is drawn over what stands behind it.
    .sort((one, other) => one.spot.y - other.spot.y || one.piece.id - other.piece.id)

  const targets: TapTarget<Touch>[] =
    state.phase === 'moving'
      ? [
          ...landings.map(landing => ({at: landing.to, what: {landing}})),
          ...state.pieces
            .filter(({id, at}) => movable.has(id) && at >= 0)
            .map(piece => ({at: rest.get(piece.id) ?? pitOf(piece.at), what: {piece}})),
        ]
      : mayAct
        ? whoseTargets(state, turn, piece => rest.get(piece.id) ?? pitOf(piece.at))
        : []

  const whoseIs = (piece: SigPiece): Whose => {
    if (piece.team !== team) return 'other'
    return piece.owners?.length && !piece.owners.includes(turn) ? 'side' : 'own'
  }
  const others = pieces.flatMap(({piece, spot: at}) =>
    mayAct && piece.at >= 0 && !movable.has(piece.id) ? [{at, piece, whose: whoseIs(piece)}] : [],
  )

  const pick = (piece: number | null) => {
    setPicked(piece === null ? undefined : {state, piece})
    onPick?.(piece)
  }
  const touch = (what: Touch | null) => {
    if (!what) return pick(null)
    if ('whose' in what) {
      haptics('Light')
      return onWhose(what.whose)
    }
    if ('piece' in what) {
      haptics('Light')
      const {id} = what.piece
      return pick(chosen === id ? null : id)
    }
    const {steps, back, kill} = what.landing
    haptics(kill ? 'Heavy' : 'Light')
    pick(null)
    if (chosen !== null) onAct(moveAction(turn, {piece: chosen, steps, back}))
  }

  return (
    <>
      <Landings landings={landings} isTense={tense} />
      {pieces.map(({piece, spot}) => {
        const kind = kinds[piece.team]
        const whole = PIECE_CM * stage.cmNear.cm
        const {owners} = piece
        return (
          <PieceSprite
            key={piece.id}
            stage={stage}
            art={pieceArt[kind]}
            whole={whole}
            base={whole * (stage.pieceScale?.[kind] ?? 1)}
            foot={pieceFoot(kind, stage.board)}
            rest={spot}
            seq={plan?.seq ?? -1}
            motions={motionsOf.get(piece.id) ?? NOTHING}
            held={held === piece.id}
            cheer={won?.winner === piece.team ? won.delay + WAVE_MS * (spot.x / stage.w) : null}
            cheerId={`${plan?.seq}`}
            isMovable={movable.has(piece.id)}
            isPicked={chosen === piece.id}
            isTense={tense}
            owners={owners}
            colours={owners?.map(seat => faces[seat]?.colour ?? '')}
            hasDots={stage.holes >= DOTS_FROM}
          />
        )
      })}
      <Touches stage={stage} targets={targets} picked={chosen} others={others} onTouch={touch} />
    </>
  )
}

const styles = StyleSheet.create({
  // A quick second click on the sand selects nothing.
  board: {...StyleSheet.absoluteFill, direction: 'ltr', userSelect: 'none'},
})
